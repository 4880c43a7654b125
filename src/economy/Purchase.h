#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "economy/EconTypes.h"
#include "engine/core/Vectors.h"
#include "foundation/CurrencyID.h"

namespace Quorlan::Velmora {

class DrawnObject;
class MatchObjectDefinition;

enum class PurchaseResult {
    Bought,
    NotAffordable,  // also: gems, while a child plays
    NothingGiven,   // and so nothing was charged
};

/// Something that a purse pays for. Buying is one step that happens wholly or not at all: it is checked,
/// given, charged and saved, and a game that is killed comes back with both the price and the thing, or with
/// neither.
struct Purchase {
    static constexpr const char* k_worldMap = "World_Map";

    CurrencyID Currency = CurrencyID::NONE;
    /// As the player read it.
    std::int32_t Cost = 0;
    /// None for what the statistics don't follow.
    std::optional<EnumEconSpendType> SpendType = EnumEconSpendType::BUY_ITEM;
    /// What is bought, for the statistics; may be null.
    const MatchObjectDefinition* Item = nullptr;
    /// On the board, or -1.
    std::int64_t ItemInstanceID = -1;
    /// Where the statistics say that it was bought, if in no level.
    const char* PlaceOutsideLevels = "";
    /// Of the live event that sells it, which the statistics name in place of the level.
    std::string EventName = {};

    /// `give` hands it over and notes all that must be remembered; false when it could not.
    PurchaseResult Make(const std::function<bool()>& give) const;

    /// The usual case: `Item` comes to the board, near a point or the middle of the screen. On a full board
    /// `bought` is the orb that holds it. `remember` runs before all is saved.
    PurchaseResult MakeOnBoard(std::optional<Engine::Vec2> nearPoint, DrawnObject*& bought,
                               const std::function<void()>& remember = {}) const;

  private:
    void TellStatistics() const;
};

}  // namespace Quorlan::Velmora
