#include "objects/ObjectHitPoints.h"

#include <algorithm>
#include <cmath>

#include "creatures/Shooter.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Widget.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Flasher.h"
#include "fx/Sounds.h"
#include "levels/GoalManager.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/tips/QLRiruHud.h"

namespace Quorlan::Velmora {

namespace {

/// What is as good as nothing, as a change and as what is left.
constexpr float k_leastChange = 0.001f;
constexpr float k_leastHP = 0.01f;

}  // namespace

DrawnObject& ObjectHitPoints::Self() {
    return static_cast<DrawnObject&>(*this);
}

const DrawnObject& ObjectHitPoints::Self() const {
    return static_cast<const DrawnObject&>(*this);
}

bool ObjectHitPoints::DoDamage(float damage) {
    Flasher::FlashWhite(Self().Root());
    // What already merges is spared: its end would take along what the merge has used.
    if (Self().State() == MatchStateID::Matching) return false;
    return UpdateHP(-damage);
}

bool ObjectHitPoints::UpdateHP(float change) {
    if (Killed || std::abs(change) < k_leastChange) return false;
    HP += change;
    TryShowHealthMeter();
    if (HP > k_leastHP) {
        if (m_meterTimeout) m_meterTimeout->Reset();
        return false;
    }
    HP = 0;
    if (Self().State() == MatchStateID::ReservedByEnemy)
        QLRiruHud::React(QLRiruHud::Expression::Worried, 0.2f);
    Self().DieFromNoHP();
    return true;
}

// --- the bar ---

void ObjectHitPoints::TryShowHealthMeter() {
    if (Self().HasProgressMeter()) return;
    m_meterTimeout.emplace(k_secondsToTimeoutHPMeter);
    const Component_ProgressMeter* meter = Self().AttachProgressBar(
        PrefabDB::kPrefabName_ProgressBar_InWorld_HP_Normal,
        [this](Engine::Slider& bar, Engine::Label* label) { UpdateHealthMeter(bar, label); }, true);
    const Engine::Slider* bar = meter ? meter->ProgressBarSlider() : nullptr;
    auto* frame = bar ? bar->Object().GetComponent<Engine::Widget>() : nullptr;
    if (!frame) return;
    // What is stronger has a longer bar.
    const float strength = static_cast<float>(Self().Definition->StartingHP) /
                           static_cast<float>(std::max(MatchObjectDefinition::s_maxStartingHPFound, 1));
    const float stretch = std::max(frame->Size().x - k_minDynamicMeterWidth, 0.0f);
    frame->SetSize({std::trunc(stretch * strength) + k_minDynamicMeterWidth, frame->Size().y});
}

void ObjectHitPoints::UpdateHealthMeter(Engine::Slider& bar, Engine::Label* label) {
    const std::int32_t full = Self().Definition->StartingHP;
    bar.SetValue(HP / static_cast<float>(full));
    if (label) {
        // What still stands has something left.
        const std::int32_t shown = HP > k_leastChange && HP < 1 ? 1 : static_cast<std::int32_t>(HP);
        label->SetText(ScriptLocalization::Script::LifeLabel() + " " + std::to_string(shown) + "/" +
                       std::to_string(full));
    }
    m_meterTimeout->Update(Engine::Time::Delta());
    if (m_meterTimeout->Done()) Self().DetachProgressBar();
}

// --- the end ---

void ObjectHitPoints::BreakApart() {
    DrawnObject& self = Self();
    const MatchObjectDefinition& definition = *self.Definition;
    Killed = true;
    GoalManager::DestroyedByNoHP(self);
    const Engine::Vec3 place = self.Position();
    const std::int32_t pieces = definition.BreaksInto ? definition.BreakIntoCountRange->Random() : 0;
    for (std::int32_t i = 0; i < pieces; ++i) {
        DrawnObject::CreateAtPointAndSwoopToFreeCell(definition.BreaksInto->DropPrefab(), place.XY());
    }
    DropDefeatLoot();
    if (!definition.DieVFXPrefabName.empty()) {
        Globals::CreateFromPrefabAt(definition.DieVFXPrefabName, self.DrawnObjectPosition());
    }
    if (!self.TrySetToSetToDying(DeathReasonID::NoHPLeft)) self.DestroyDrawnObject(DeathReasonID::NoHPLeft);

    if (definition.SFX_Bundle_Destroyed) {
        Sounds::PlayAt(definition.SFX_Bundle_Destroyed, BundlePlayTypeID::Random, place);
    } else if (definition.SFX_Destroyed) {
        Sounds::PlayAt(definition.SFX_Destroyed, place);
    }
}

void ObjectHitPoints::DropDefeatLoot() {
    constexpr int k_anywhere = -1;
    const MatchObjectDefinition& definition = *Self().Definition;
    if (definition.OnDefeated_Loot1)
        definition.OnDefeated_Loot1->TryDropWithinRadius(Self(), k_anywhere, true);
    if (!definition.OnDefeated_Loot2) return;
    for (std::int32_t left = definition.OnDefeated_Loot2CountRange->Random(); left > 0; --left) {
        definition.OnDefeated_Loot2->TryDropWithinRadius(Self(), k_anywhere, true);
    }
}

// --- those who come to break it ---

Shooter* ObjectHitPoints::Launcher() const {
    if (!Self().Definition || !Self().Definition->Shoots()) return nullptr;
    return Self().Object().GetComponentBelow<Shooter>(Engine::Search::InactiveToo);
}

bool ObjectHitPoints::InRangeToAttack(const DrawnObject& target) const {
    const Engine::Vec2 gap = target.Position2D() - Self().Position2D();
    const float range = Self().Definition->AttackInitiationRange;
    return std::abs(gap.x) < range && std::abs(gap.y) < range;
}

bool ObjectHitPoints::EnemeyCanTargetForUse() const {
    return Self().AvailableForGeneralUse();
}

bool ObjectHitPoints::TryClaimForEnemyAction() {
    return Self().AvailableForGeneralUse() && Self().SetState(MatchStateID::ReservedByEnemy);
}

void ObjectHitPoints::UnclaimByEnemy() {
    if (Self().State() == MatchStateID::ReservedByEnemy) Self().SetState(MatchStateID::Idle);
}

}  // namespace Quorlan::Velmora
