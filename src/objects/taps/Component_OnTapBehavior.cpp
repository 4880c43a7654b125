#include "objects/taps/Component_OnTapBehavior.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Flasher.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LootBundle.h"
#include "levels/LootListDefinition.h"
#include "levels/LootOrb.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/ObjectEvents.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/motion/ObjectAnim.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/onboard/FloatingText.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void OnTapBehaviorDefinition::ActivateTapBehavior(DrawnObject& objectTapped) const {
    // A merge or a thief may have taken it while the finger was on it.
    if (objectTapped.IsBeyondReach()) return;
    if (objectTapped.OnTapRequiresPayment()) {
        TryCollectTapPayment(objectTapped);
        return;
    }
    if (!objectTapped.HasTapsAvailable()) return;
    const bool isEndless = objectTapped.Definition->InfiniteTaps;
    if (!isEndless) --objectTapped.m_tapsLeft;
    auto& tap = objectTapped.Object().AddComponent<Component_OnTapBehavior>();
    tap.Init(DieOnTap && !isEndless && objectTapped.m_tapsLeft < 1);
    tap.Tap();
    objectTapped.TapAmountChanged();
}

void OnTapBehaviorDefinition::TryCollectTapPayment(DrawnObject& objectTapped) const {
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

void Component_OnTapBehavior::Init(bool killOwnerThisTap) {
    m_owner = Object().GetComponent<DrawnObject>();
    m_behavior = m_owner->Definition->TapBehavior.get();
    m_killOwnerThisTap = killOwnerThisTap;
}

void Component_OnTapBehavior::Tap() {
    Destroy();
    const bool isGenerator =
        m_owner->Definition->PrefabName == QLScorePuzzleLevelController::GeneratorPrefabID;
    if (Game::InAnEventArea_Type2_ScorePuzzle() && !isGenerator) return;
    m_tapBehaviorSuccess = true;
    if (m_behavior->CreateOnTap) DropLoot();
    PlayEffects();
    if (m_behavior->Event_CustomTapFunction) (this->*m_behavior->Event_CustomTapFunction)();
    if (!m_tapBehaviorSuccess) return;
    GoalManager::ObjectActivated(*m_owner);
    ObjectEvents::Used(*m_owner);
    if (m_killOwnerThisTap) {
        m_owner->TrySetToSetToDying(DeathReasonID::Tapped);
    } else if (m_owner->HasTapsAvailable()) {
        ObjectAnim::PlayTapBehaviorJitter(*m_owner);
    }
}

void Component_OnTapBehavior::PlayEffects() const {
    const Engine::AudioClip* clip =
        m_owner->OnTapAudioOverride ? m_owner->OnTapAudioOverride : m_behavior->AudioClip;
    if (clip) Sounds::PlayAt(clip, m_owner->Position());
    if (m_behavior->OnTapParticles) {
        Globals::CreateFromPrefabAt(m_behavior->OnTapParticles, m_owner->Position());
    }
}

void Component_OnTapBehavior::DropLoot() {
    const std::int32_t count =
        m_behavior->CreationCount_Range ? m_behavior->CreationCount_Range->Random() : 0;
    if (m_behavior->UseLootOrb) {
        DropLoot_UseLootOrbs(count);
    } else {
        DropLoot_NotInOrbs(count);
    }
}

void Component_OnTapBehavior::DropLoot_UseLootOrbs(std::int32_t lootLeftToDrop) {
    DrawnObject* orb = nullptr;
    while (lootLeftToDrop > 0) {
        const std::int32_t count = std::min(m_lootOrbCapacity.Random(), lootLeftToDrop);
        lootLeftToDrop -= count;
        if (m_owner->HasCustomLoot()) {
            orb = LootOrb::Create(m_owner->CustomLootBundle());
            lootLeftToDrop = 0;
        } else {
            orb = LootOrb::Create(*m_behavior->CreateOnTap, count);
        }
        if (!orb) return;
        const Engine::Vec3 place = m_owner->Position();
        orb->SetRootPosition(place.x, place.y, place.z);
        Globals::SwoopDropToFreeMetaCell(*orb);
    }
    if (orb) {
        auto* last = orb->Object().GetComponent<LootOrb>();
        for (const ObjectTemplate prefab : RollBonusLoot()) last->AddTreasure(prefab);
    }
    Flasher::FlashWhite(m_owner->Root());
}

void Component_OnTapBehavior::DropLoot_ScorePuzzleGenerator() {
    while (DrawnObject* drop = m_owner->CustomLootBundle().DropPrefabLoot()) {
        // The board may be as good as full: these have their place, and must never end up in an orb.
        drop->SetRootPosition(m_owner->X(), m_owner->Y(), m_owner->Z());
        Globals::SwoopDropToFreeMetaCell(*drop);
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

void Component_OnTapBehavior::DropLoot_NotInOrbs(std::int32_t lootLeftToDrop) {
    LootBundle& ownLoot = m_owner->CustomLootBundle();
    const bool holdsLoot = ownLoot.HasLoot();
    if (holdsLoot) lootLeftToDrop = ownLoot.Count();
    for (; lootLeftToDrop > 0; --lootLeftToDrop) {
        DrawnObject* drop = holdsLoot ? ownLoot.TryDrop_CheckFreeCells(m_owner->Position2D())
                                      : m_behavior->CreateOnTap->TryDrop_CheckFreeCells(m_owner.Get());
        if (!drop) {
            if (!holdsLoot) ownLoot.AddLoot(*m_behavior->CreateOnTap, lootLeftToDrop);
            if (auto* orb = m_owner->Object().GetComponent<LootOrb>()) orb->SomeWasTaken();
            m_tapBehaviorSuccess = false;
            m_owner->Deselect();
            RefundATap();
            return;
        }
        Flasher::FlashWhite(m_owner->Root());
        PositionTapSpawn(*drop);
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
    TomeTip::ShowGameTip(GameTipTypeID::Tip_LandFull);
    ++m_owner->m_tapsLeft;
}

}  // namespace Quorlan::Velmora
