#pragma once

#include "engine/scene/Component.h"
#include "foundation/CategoryID.h"
#include "foundation/CurrencyID.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

/// Sees to it that the purses hold at least what the camp's storage buildings say: at the first visit after
/// the installation, and every five minutes. It never takes room away.
class CurrencyStorage_FixUp : public Engine::Component {
  public:
    static void CheckStorage();

    void OnStart() override;
    void OnUpdate() override;

  private:
    static void CheckCoinStorageForType(CategoryID storageCategory, CurrencyID currency);

    Timer m_secondsBetweenChecks{300};
    bool forceFix = false;
};

}  // namespace Quorlan::Velmora
