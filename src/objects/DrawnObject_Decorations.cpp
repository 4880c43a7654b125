#include <algorithm>

#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "levels/LootTable.h"
#include "objects/Component_ObjectLabel.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/taps/OfferChests.h"
#include "ui/onboard/FloatingText.h"
#include "ui/onboard/FloatingTextManager.h"
#include "ui/tips/TomeTip.h"

/// What an object wears: its lock, its arrows; and what the player gets when a merge has made it.
namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::Vec3;
using Engine::DeveloperErrors::Report;

namespace {

/// Just in front of what it belongs to.
constexpr float k_decorationDepth = -2;

void Remove(Engine::Handle<SceneObject>& decoration) {
    if (!decoration) return;
    decoration->SetParent(nullptr);
    decoration->Destroy();
    decoration = nullptr;
}

}  // namespace

void DrawnObject::ShowPoints(std::int32_t points) const {
    if (!FloatingTextManager::Exists()) return;
    const std::string& look = FloatingTextManager::Instance()->PointsAmountPrefabs.front();
    FloatingText::CreateObjectMatchedPointsText(points, PrefabDB::GetPrefab(look), *this);
}

void DrawnObject::SetLabel(const std::string& text) {
    if (text.empty()) {
        if (ObjectLabel) ObjectLabel->Destroy();
        ObjectLabel = nullptr;
    } else if (ObjectLabel) {
        ObjectLabel->SetLabel(text);
    } else {
        ObjectLabel = &Component_ObjectLabel::Create(*this, text);
    }
}

void DrawnObject::TryGiveCreationPoints() {
    if (!CreatedByMatch) return;
    std::int32_t score = Definition->CreationScore;
    if (Object().GetComponent<LootOrb>()) {
        // What found no room waits in it, but the merge has made it all the same.
        for (const MatchObjectDefinition* kind : CustomLootBundle().Definitions()) {
            score += kind->CreationScore;
        }
    }
    if (score < 1) return;
    const auto links = static_cast<float>(ChainReactionDepth - 1);
    const std::int32_t points =
        score + static_cast<std::int32_t>(links * Game::k_additionalMultiplierPerChainDepthForCreationPoints *
                                          static_cast<float>(score));
    ShowPoints(points);
    Game::CurrentLevel->UpdatePointsCount(points);
    const float chanceOfBonus = Game::k_chanceForBonusPointsOnMatch +
                                Game::k_chanceIncreasePerChainDepth * static_cast<float>(ChainReactionDepth);
    if (MayDropBonusPoints() && Globals::Chance(chanceOfBonus)) {
        CreateAtPointAndSwoopToFreeCell(Definition->ChainBonusLootTable->DropPrefab(),
                                        DrawnObjectPosition2D());
    }
}

bool DrawnObject::MayDropBonusPoints() const {
    const bool isAllowedHere =
        Game::InAHomeArea() ? Globals::DropBonusPoints_InHomeLevels : Globals::DropBonusPoints_InAwayLevels;
    return isAllowedHere && Definition->ChainBonusLootTable && !Game::InAnEventArea() &&
           LevelDataManager::TotalStarsEarned() >= Globals::DropBonusPoints_MinStars;
}

void DrawnObject::TryCreateChainBonusEssence() {
    const std::int32_t depth = ChainReactionDepth;
    if (!WasTheMasterMatchOutput || depth < 2 || !Board::Instance()->HasDeadCells() ||
        Game::InAnEventArea_Type2_ScorePuzzle()) {
        return;
    }
    static constexpr RangeI k_counts[] = {{2, 5}, {6, 9}, {1, 1}, {2, 3}};
    const std::int32_t count = k_counts[std::min(depth, 5) - 2].Random();
    const ObjectTemplate essence =
        PrefabDB::GetPrefab(PrefabDB::kPrefabNames_LifeParticles[depth < 4 ? 0 : 1]);
    DrawnObject* orbObject = LootOrb::Create(essence);
    if (!orbObject) return;
    orbObject->SetRootPosition(Position2D());
    Component_ObjectLabel::ShowTerm(*orbObject, "Script/ComboBonus");
    for (std::int32_t i = 1; i < count; ++i)
        orbObject->Object().GetComponent<LootOrb>()->AddTreasure(essence);
    Globals::SwoopDropToFreeMetaCell(*orbObject);
}

void DrawnObject::TryAddLock() {
    const bool needsPayment =
        OfferChests::IsLocked(*this) || (Definition->TapBehavior && OnTapRequiresPayment());
    if (m_lock || !needsPayment) return;
    m_lock = Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Lock, DrawnCenter());
    if (!m_lock) {
        Report("Tried to create lock on object: " + ToString() + " but it failed.");
        return;
    }
    if (m_matchState == MatchStateID::BeingCarried) {
        const float shrink = Object().LocalScale().x / m_restingScale.x;
        m_lock->SetLocalScale(Engine::Scaled(m_lock->LocalScale(), {shrink, shrink, 1}));
    }
    m_lock->SetParent(&Object());
    m_lock->SetLocalPosition({0, m_lock->LocalPosition().y, k_decorationDepth});
}

void DrawnObject::TryRemoveLock(bool playUnlockEffects) {
    if (!m_lock) return;
    if (playUnlockEffects) {
        Sounds::PlayAt(&AudioManager::SFX_Unlock, DrawnObjectPosition());
        Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_ChestUnlock, m_lock->Position());
    }
    Remove(m_lock);
}

void DrawnObject::TryAddTapArrow(bool showEvenIfSeenBefore) {
    if (!Definition->TapBehavior || m_tapArrow || Dead() || !HasTapsAvailable()) return;
    if (m_matchState == MatchStateID::BeingCarried || Game::InAnEventArea_Type2_ScorePuzzle()) return;
    if (Game::CurrentLevel && Game::CurrentLevel->IsOver()) return;
    const bool isNews = Definition->ShowTapArrowBeforeFirstTap && !Definition->EverTapped;
    if (isNews || showEvenIfSeenBefore) AddArrow(PrefabDB::kPrefabName_TapArrow);
}

bool DrawnObject::TryAddDoubleTapArrow() {
    if (Dead() || m_matchState == MatchStateID::BeingCarried || !HasTapsAvailable()) return false;
    TryRemoveTapArrow();
    return AddArrow(PrefabDB::kPrefabName_DoubleTapArrow);
}

bool DrawnObject::AddArrow(const char* templateName) {
    m_tapArrow = Globals::CreateFromPrefabAt(templateName, DrawnCenter());
    if (!m_tapArrow) {
        Report("Tried to create tap arrow on object: " + ToString() + " but it failed.");
        return false;
    }
    const Vec3 place = m_tapArrow->Position();
    m_tapArrow->SetPosition({place.x, TopAtRest(), place.z});
    m_tapArrow->SetParent(m_root.Get());
    m_tapArrow->SetLocalPosition({0, m_tapArrow->LocalPosition().y, k_decorationDepth});
    return true;
}

void DrawnObject::TryRemoveTapArrow() {
    Remove(m_tapArrow);
}

void DrawnObject::TryShowCreationDialog() {
    if (TomeTip::IsNews(Definition->OnCreatedDialogID))
        StartTask("creation dialog", TomeTip::ShowOnceSeen(Definition->OnCreatedDialogID, *this));
}

void DrawnObject::TryAddWinObjectParticles() {
    if (Definition->PrefabName != Game::CurrentLevel->Data().LevelCompletion_PrefabName ||
        HasCategory(CategoryID::AlreadyHasWinParticles)) {
        return;
    }
    AddParticles(PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_WinObjectParticles), 0);
    Sounds::Play(&AudioManager::SFX_MakeWinMatch);
}

}  // namespace Quorlan::Velmora
