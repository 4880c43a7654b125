#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/CurrencyID.h"
#include "foundation/ObjectTemplate.h"
#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

class DrawnObject;
class OnTapBehaviorDefinition;

/// Carries out one tap on a board object, whole and at once: a save never meets a tap that was counted but
/// hasn't given anything. What the board has no room for goes into the object's own loot, for the next tap.
class Component_OnTapBehavior : public Engine::Component {
  public:
    using CustomCall = void (Component_OnTapBehavior::*)();
    /// By the names that the object sheet uses; null for any other.
    static CustomCall FindCustomCall(std::string_view name);

    void Init(bool killOwnerThisTap);
    void Tap();

    // --- _CustomCalls: what kinds do when tapped, beside giving loot ---
    void CustomCall_NeighborHealerActivate();
    void CustomCall_EggNestTapped();
    void CustomCall_FogAreaTapped();
    void CustomCall_FogAreaTapped_CloudDungeon();
    void CustomCall_KeyTapped_CloudDungeon();
    void CustomCall_MonsterHomeTapped();
    void CustomCall_TapMonument();
    void CustomCall_TomeTipTapped();
    void CustomCall_ScorePuzzle_Generator();
    void CustomCall_OnDailyChestPlinthTapped();
    void CustomCall_OnTapAlarmBonus();
    void CustomCall_OnTapDuzeShip();
    void CustomCall_StarterPackGoldChestOpen();
    void CustomCall_StarterPackDialogOpen();
    void CustomCall_TimedBundleDialogOpen();
    void CustomCall_ProgressionDupeDialogOpen();
    void CustomCall_ProgressionDupePurchasedTap();

    // --- _Pickups: worth something by themselves. They fly to their counter in the interface ---
    void CustomCall_EmblemTapped();
    void CustomCall_StoneTapped();
    void CustomCall_PremiumTapped();
    void CustomCall_EnergyTapped();
    void CustomCall_PointsTapped();
    void CustomCall_EventCurrencyTapped();

  private:
    void DropLoot();
    void DropLoot_UseLootOrbs(std::int32_t lootLeftToDrop);
    void DropLoot_NotInOrbs(std::int32_t lootLeftToDrop);
    void DropLoot_ScorePuzzleGenerator();
    std::vector<ObjectTemplate> RollBonusLoot() const;
    void PositionTapSpawn(DrawnObject& objSpawnedFromTap) const;
    void RefundATap();
    void PlayEffects() const;

    bool RefuseIfCoinsFull();
    bool RefuseIfStoneFull();
    void AwardSingleCoin();
    void FlyTo(Engine::SceneObject* counter);
    void FlyToCounterOf(CurrencyID currency, const std::string& text);

    Engine::Handle<DrawnObject> m_owner;
    const OnTapBehaviorDefinition* m_behavior = nullptr;
    /// Things in one orb.
    RangeI m_lootOrbCapacity{1, 5};
    bool m_killOwnerThisTap = false;
    bool m_tapBehaviorSuccess = false;
};

}  // namespace Quorlan::Velmora
