#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/sound/AudioClip.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Ranges.h"
#include "objects/taps/Component_OnTapBehavior.h"

namespace Quorlan::Velmora {

class DrawnObject;
class ExcelRow;
class LootListDefinition;
class LootTable;

/// What happens when the player taps an object of a kind.
class OnTapBehaviorDefinition {
  public:
    std::int32_t OnTapGemCost = 0;
    LootTable* CreateOnTap = nullptr;
    std::optional<RangeI> CreationCount_Range;
    bool ShrinkOnTap = false;
    bool DieOnTap = false;
    ObjectTemplate OnTapParticles = nullptr;
    /// What is created comes in an orb.
    bool UseLootOrb = false;
    const Engine::AudioClip* AudioClip = nullptr;
    /// Null for none.
    Component_OnTapBehavior::CustomCall Event_CustomTapFunction = nullptr;
    /// Taps itself after so many seconds.
    bool Has_AutoTap = false;
    float AutoTap_Seconds = -1;
    bool RechargesTaps = false;
    float RechargeTapEveryNSeconds = 0;
    const LootListDefinition* BonusLootList = nullptr;
    LootTable* BonusLoot = nullptr;
    std::optional<RangeI> BonusLootCount_Range;
    LootTable* BonusLoot_2 = nullptr;
    std::optional<RangeI> BonusLoot_2_CountRange;
    float BonusLoot_2_Chance = 1;

    explicit OnTapBehaviorDefinition(const ExcelRow& row);

    bool HasOnTapGemCost() const { return OnTapGemCost > 0; }
    /// A tap does something by itself; bonus loot, recharging, a price and the like alone are nothing.
    bool HasBehaviors() const;

    /// The player, or the object's own timer, has tapped it.
    void ActivateTapBehavior(DrawnObject& objectTapped) const;

  private:
    void TryCollectTapPayment(DrawnObject& objectTapped) const;
};

}  // namespace Quorlan::Velmora
