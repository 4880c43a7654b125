#include "objects/DrawnObject.h"

#include <nlohmann/json.hpp>

#include "board/Component_FilledWithDeath.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "game/Game.h"
#include "levels/LootBundle.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"

namespace Quorlan::Velmora {

void DrawnObject::Describe(Engine::TypeDescriber<DrawnObject>& type) {
    type.Field("m_root", &DrawnObject::m_root);
}

DrawnObject::DrawnObject() = default;
DrawnObject::~DrawnObject() = default;

std::string DrawnObject::ToString() const {
    return Object().Name() + " [" + GUID_String() + "]";
}

void DrawnObject::OnDump(nlohmann::ordered_json& out) const {
    out["state"] = EnumText::Of(m_matchState);
    if (m_metaCell) out["cell"] = {m_metaCell.CellIndex_Left(), m_metaCell.CellIndex_Bottom()};
    if (m_tapsLeft > 0) out["taps"] = m_tapsLeft;
}

bool DrawnObject::HasCategory(CategoryID category) const {
    return Definition->HasCategory(category);
}

bool DrawnObject::RequiresCellPlacement() const {
    return Definition->RequiresCellPlacement;
}

bool DrawnObject::HasTapsAvailable() const {
    return m_tapsLeft > 0 || Definition->InfiniteTaps;
}

bool DrawnObject::OnTapRequiresPayment() const {
    return Definition->TapBehavior->HasOnTapGemCost() && !m_onTapCostPaid && Game::InAHomeArea();
}

bool DrawnObject::WasUnlockedWithGems() const {
    return m_onTapCostPaid && Definition->TapBehavior && Definition->TapBehavior->HasOnTapGemCost() &&
           Game::InAHomeArea();
}

bool DrawnObject::Dead() const {
    return static_cast<bool>(DeathComponent);
}

std::int32_t DrawnObject::SellValue() const {
    return Game::InAHomeArea() ? m_dynamicSellValue.value_or(Definition->SellValue()) : 0;
}

float DrawnObject::Strength() const {
    return Definition->UsesDynamicStrength ? m_dynamicStrength : Definition->Strength;
}

void DrawnObject::SetStrength(float strength) {
    if (!Definition->UsesDynamicStrength) {
        Engine::DeveloperErrors::Report(
            "Trying to set dynamic Strength value on an object that doesn't use dynamic strength: " +
            ToString());
        return;
    }
    m_dynamicStrength = strength;
}

LootBundle& DrawnObject::CustomLootBundle() {
    if (!m_customLootBundle) m_customLootBundle = std::make_unique<LootBundle>();
    return *m_customLootBundle;
}

bool DrawnObject::HasCustomLoot() const {
    return m_customLootBundle && m_customLootBundle->HasLoot();
}

bool DrawnObject::MayMerge() const {
    return Definition->Matchable() && !WasUnlockedWithGems();
}

bool DrawnObject::TryClaimForMatch(DrawnObject& requesterToIgnore) {
    if (&requesterToIgnore == this || WasUnlockedWithGems()) return false;
    // What has just come of a merge joins no chain, or two that come of five would merge with a third.
    const bool isChain = requesterToIgnore.IsInChainReaction();
    if (isChain && MatchLeaderGuid == requesterToIgnore.MatchLeaderGuid) return false;
    const bool isTooNew = isChain && IsInChainReaction();
    const Engine::Vec2 place = FloatsTo();
    if (GlidesToItsPlace() && !isTooNew) SetState(MatchStateID::Idle);
    if (!Idle() && m_matchState != MatchStateID::ReservedForMatchRecheck) return false;
    // Reserved on its way, it goes on to its place.
    m_offGridSwoopTarget = place;
    SetState(MatchStateID::ReservedForMatch);
    m_matchTarget = &requesterToIgnore;
    return true;
}

}  // namespace Quorlan::Velmora
