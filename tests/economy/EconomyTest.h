#pragma once

#include "economy/Currencies.h"
#include "tests/game/Finger.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {

/// A board under a camera, and a player with full purses.
class EconomyTest : public BoardObjectTest {
  protected:
    EconomyTest() {
        Currencies::Init();
        for (const CurrencyID currency : {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Premium})
            Currencies::SetCurrencyAmount(currency, k_startAmount, true);
    }

    static constexpr std::int32_t k_startAmount = 100'000;
    static std::int32_t Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }

    DrawnObject* bought = nullptr;

  private:
    Finger m_camera{[] {}};
};

}  // namespace Quorlan::Velmora
