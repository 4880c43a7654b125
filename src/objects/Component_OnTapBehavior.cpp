#include "objects/Component_OnTapBehavior.h"

#include <algorithm>
#include <map>

#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/MatchObjectDefinition.h"
#include "foundation/OnTapBehaviorDefinition.h"
#include "fx/AudioManager.h"
#include "fx/Flasher.h"
#include "fx/ObjectAnim.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LootBundle.h"
#include "levels/LootListDefinition.h"
#include "levels/LootOrb.h"
#include "levels/LootTable.h"
#include "objects/Component_NeighborHealer.h"
#include "objects/DrawnObject.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/onboard/FloatingText.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

using TapFunction = void (*)(DrawnObject& owner);

void ActivateNeighborHealer(DrawnObject& owner) {
    if (auto* healer = owner.Object().GetComponent<Component_NeighborHealer>()) healer->Tapped();
}

/// What the sheet's custom scripts do.
const std::map<std::string, TapFunction, std::less<>> k_tapFunctions{
    {"CustomCall_NeighborHealerActivate", ActivateNeighborHealer},
};

}  // namespace

void OnTapBehaviorDefinition::ActivateTapBehavior(DrawnObject& objectTapped) const {
    if (objectTapped.OnTapRequiresPayment()) {
        TryCollectTapPayment(objectTapped);
        return;
    }
    auto* tap = objectTapped.Object().GetComponent<Component_OnTapBehavior>();
    const bool isRetry = tap != nullptr;
    if (!objectTapped.HasTapsAvailable() || (isRetry && tap->IsUnderWay())) return;
    const bool isEndless = objectTapped.Definition->InfiniteTaps;
    if (!isEndless) {
        --objectTapped.m_tapsLeft;
        objectTapped.RefreshShrinkScaleFromTapOrHarvest();
    }
    if (!isRetry) tap = &objectTapped.Object().AddComponent<Component_OnTapBehavior>();
    tap->Init(DieOnTap && !isEndless && objectTapped.m_tapsLeft < 1);
    if (isRetry) tap->Retapped();
}

void OnTapBehaviorDefinition::TryCollectTapPayment(DrawnObject& objectTapped) const {
    namespace Script = ScriptLocalization::Script;
    const Engine::Handle<DrawnObject> chest(&objectTapped);
    GuiManager::ShowModal_PurchaseConfirmation(
        Script::UnlockAsk(),
        TextFormat::Fill(Script::Dialog_ConfirmUnlock_Body(), {objectTapped.Definition->Name()}),
        CurrencyID::Premium, OnTapGemCost, true,
        [chest] {
            if (chest) chest->TapPaymentConfirmed();
        },
        nullptr, objectTapped.Definition->PrefabName, true);
}

void Component_OnTapBehavior::OnStart() {
    m_owner = Object().GetComponent<DrawnObject>();
    m_behavior = m_owner->Definition->TapBehavior.get();
    if (m_behavior->CreateOnTap && m_behavior->CreationCount_Range) {
        m_lootLeftToDrop = m_behavior->CreationCount_Range->Random();
    }
    Tap();
}

void Component_OnTapBehavior::OnUpdate() {
    if (!m_tapBehaviorSuccess) return;
    if (m_killOwnerThisTap) m_owner->TrySetToSetToDying(DeathReasonID::Tapped);
    Destroy();
}

void Component_OnTapBehavior::Tap() {
    if (Game::InAnEventArea_Type2_ScorePuzzle()) return;
    m_tapBehaviorSuccess = true;
    if (m_behavior->CreateOnTap) {
        if (m_behavior->UseLootOrb) {
            DropLoot_UseLootOrbs();
        } else {
            DropLoot_NotInOrbs();
        }
    }
    const Engine::AudioClip* clip =
        m_owner->OnTapAudioOverride ? m_owner->OnTapAudioOverride : m_behavior->AudioClip;
    if (clip && AudioManager::Exists()) AudioManager::Instance()->PlayAt(clip, m_owner->Position());
    if (m_behavior->OnTapParticles) {
        Globals::CreateFromPrefabAt(m_behavior->OnTapParticles, m_owner->Position());
    }
    const auto function = k_tapFunctions.find(m_behavior->Event_CustomTapFunction);
    if (function != k_tapFunctions.end()) function->second(*m_owner);
    if (m_tapBehaviorSuccess) GoalManager::ObjectActivated(*m_owner);
    if (m_tapBehaviorSuccess && m_owner->HasTapsAvailable()) ObjectAnim::PlayTapBehaviorJitter(*m_owner);
}

void Component_OnTapBehavior::DropLoot_UseLootOrbs() {
    DrawnObject* orb = nullptr;
    while (m_lootLeftToDrop > 0) {
        const std::int32_t count = std::min(m_lootOrbCapacity.Random(), m_lootLeftToDrop);
        m_lootLeftToDrop -= count;
        if (m_owner->HasCustomLoot()) {
            orb = LootOrb::Create(m_owner->CustomLootBundle());
            m_lootLeftToDrop = 0;
        } else {
            orb = LootOrb::Create(*m_behavior->CreateOnTap, count);
        }
        if (!orb) return;
        const Engine::Vec3 place = m_owner->Position();
        orb->SetRootPosition(place.x, place.y, place.z);
        orb->MakeImmuneToDeathOnCreation = true;
        Globals::SwoopDropToFreeMetaCell(*orb);
    }
    if (orb) {
        auto* last = orb->Object().GetComponent<LootOrb>();
        for (const ObjectTemplate prefab : RollBonusLoot()) last->AddTreasure(prefab);
    }
    Flasher::FlashWhite(m_owner->Root());
}

std::vector<ObjectTemplate> Component_OnTapBehavior::RollBonusLoot() const {
    std::vector<ObjectTemplate> loot;
    const auto roll = [&](LootTable* table, const std::optional<RangeI>& count) {
        const std::int32_t rolls = table && count ? count->Random() : 0;
        for (std::int32_t i = 0; i < rolls; ++i) loot.push_back(table->DropPrefab());
    };
    roll(m_behavior->BonusLoot, m_behavior->BonusLootCount_Range);
    if (m_behavior->BonusLoot_2 && Globals::Chance(m_behavior->BonusLoot_2_Chance)) {
        roll(m_behavior->BonusLoot_2, m_behavior->BonusLoot_2_CountRange);
    }
    if (!m_behavior->BonusLootList) return loot;
    for (const ItemAmountPair& item : m_behavior->BonusLootList->Items) {
        loot.insert(loot.end(), static_cast<std::size_t>(item.Count), PrefabDB::GetPrefab(item.ItemID));
    }
    return loot;
}

void Component_OnTapBehavior::DropLoot_NotInOrbs() {
    const bool holdsLoot = m_owner->HasCustomLoot();
    if (holdsLoot) m_lootLeftToDrop = m_owner->CustomLootBundle().Count();
    while (m_lootLeftToDrop > 0) {
        DrawnObject* drop = holdsLoot ? m_owner->CustomLootBundle().TryDrop_CheckFreeCells()
                                      : m_behavior->CreateOnTap->TryDrop_CheckFreeCells(m_owner.Get());
        if (!drop) {
            m_tapBehaviorSuccess = false;
            m_owner->Deselect();
            RefundATap();
            return;
        }
        Flasher::FlashWhite(m_owner->Root());
        PositionTapSpawn(*drop);
        --m_lootLeftToDrop;
    }
    for (const ObjectTemplate prefab : RollBonusLoot()) {
        DrawnObject::CreateAtPointAndSwoopToFreeCell(prefab, m_owner->Position2D());
    }
}

void Component_OnTapBehavior::PositionTapSpawn(DrawnObject& objSpawnedFromTap) const {
    const Engine::Vec2 place = objSpawnedFromTap.Definition->SpawnAtSpawnersRoot
                                   ? m_owner->Position2D()
                                   : m_owner->DrawnObjectPosition2D();
    objSpawnedFromTap.SetRootPosition(place.x, place.y, m_owner->Z());
    Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(objSpawnedFromTap, true);
}

void Component_OnTapBehavior::RefundATap() {
    if (m_owner->Definition->InfiniteTaps) return;
    FloatingText::CreateInfoText(ScriptLocalization::Script::Info_NotEnoughSpace(), InfoTextColorID::Red,
                                 *m_owner);
    ++m_owner->m_tapsLeft;
    m_owner->RefreshShrinkScaleFromTapOrHarvest();
}

}  // namespace Quorlan::Velmora
