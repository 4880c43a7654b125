#include <algorithm>

#include "analytics/AdjustEvents.h"
#include "backend/QLServices.h"
#include "engine/scene/Task.h"
#include "fx/Sounds.h"
#include "game/CameraManager.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Tween.h"
#include "social/ISocialModuleFriendService.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/Component_NGUI_EditCampProfile.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/WorldMapManager.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

/// A challenge opens the way; the level that takes its place later opens nothing new.
bool WasOpenedBefore(const WorldMapLocation& location, const std::string& levelID) {
    return levelID == location.m_levelID && !location.m_challengeLevelID.empty() &&
           WorldMapManager::IsLevelCompleted(location.m_challengeLevelID);
}

bool HasAllStars() {
    return LevelDataManager::TotalLevelStarsEarned >= LevelDataManager::TotalLevelStarsPossible;
}

bool IsTrueHere(const TomeTip& tip) {
    // Where the player can't show himself to others, nobody comes to visit. Who has a name needn't be asked.
    if (tip.ID == TomeTip::k_visitorsID)
        return Component_NGUI_EditCampProfile::CanShow() &&
               !QLServices::GetFriendService().HasCampProfileBeenSet();
    if (tip.ID == TomeTip::k_endID) return !HasAllStars();
    return tip.ID != TomeTip::k_allStarsID || HasAllStars();
}

}  // namespace

Engine::Task WorldMapManager::OnLevelCompleteFirstTime(std::string levelID) {
    const Engine::Handle<WorldMapLocation> completed = GetLocationForLevelID(levelID);
    const bool hasOpenedMore =
        completed && !completed->m_unlocks.empty() && !WasOpenedBefore(*completed, levelID);
    if (hasOpenedMore) {
        PrepareLocationChildrenForAppearance(*completed);
        completed->AddNewlyCompletedParticles();
    }
    co_await Engine::Seconds(k_LEVEL_COMPLETION_DELAY);
    // A finger may be choosing a place, which must not slide away below it.
    co_await Engine::Until([] { return !InputManager::MainActionDown(); });
    if (!Game::InWorld()) co_return;
    // The last level opens nothing, but there is something to say.
    const bool isTipShown = CheckForTomeTip(levelID);
    if (hasOpenedMore) {
        TriggerLocationChildrenAppearance(*completed, isTipShown);
        if (!isTipShown && Game::WorldMapV2()) CallAfter(1, [this] { ShowRiruQuestBubble(); });
    }
    Game::Instance->m_levelIDJustCompletedForFirstTime.clear();
}

void WorldMapManager::TryShowProgressRewardOrRatingsDialog_AndClearLevelJustWonID() {
    Game& game = *Game::Instance;
    if (game.m_levelJustWon.empty()) return;
    LevelData* level = LevelDataManager::GetLevelData(game.m_levelJustWon);
    game.m_levelJustWon.clear();
    const MatchObjectDefinition* reward =
        level ? MatchObjectDefinition::Find(level->RewardPrefabNameEarned) : nullptr;
    if (!reward) {
        if (!game.TryShowRatingDialog()) game.TryAskForNotificationPermission();
        return;
    }
    GuiManager::ShowModal_1Button(
        Script::Level_MultiWinRewardGotten_Title(),
        TextFormat::Fill(Script::Level_MultiWinRewardGotten_Body(), {reward->Name()}),
        Script::Button_Awesome(), true, reward->PrefabName, true, nullptr);
    Sounds::Play(&AudioManager::SFX_GotLevelProgressReward);
    level->RewardPrefabNameEarned.clear();
}

bool WorldMapManager::CheckForTomeTip(const std::string& levelID) {
    const auto tip = std::ranges::find_if(TomeTip::Tips, [&](const auto& entry) {
        return entry.second.m_showInWorldMapAfterLevel == levelID && IsTrueHere(entry.second);
    });
    if (tip == TomeTip::Tips.end()) return false;
    StartTask("tip", TomeTip::ShowInTurn(tip->second.ID));
    return true;
}

void WorldMapManager::ShowMissedTip() {
    const auto tip = std::ranges::find_if(TomeTip::Tips, [](const auto& entry) {
        const TomeTip& tip = entry.second;
        const std::string& levelID = tip.m_showInWorldMapAfterLevel;
        return !tip.EverViewed && !levelID.empty() && IsLevelCompleted(levelID) && IsTrueHere(tip);
    });
    if (tip != TomeTip::Tips.end()) StartTask("tip", TomeTip::ShowInTurn(tip->second.ID));
}

void WorldMapManager::PrepareLocationChildrenForAppearance(const WorldMapLocation& completedLocation) {
    // The larger map shows what is still closed.
    if (Game::WorldMapV2()) return;
    for (const auto& child : completedLocation.m_unlocks) child->Object().SetActive(false);
}

void WorldMapManager::TriggerLocationChildrenAppearance(const WorldMapLocation& completedLocation,
                                                        bool tomeTipActive) {
    bool isFirst = true;
    for (const auto& child : completedLocation.m_unlocks) {
        if (child->IsSecret()) continue;
        Appear(*child, completedLocation);
        if (isFirst) LeadTo(*child, tomeTipActive);
        isFirst = false;
        WorldMap_UIEventHandler& hud = *WorldMap_UIEventHandler::Instance();
        // Who was quick has chosen the camp by its button.
        if (hud.Location_Home == child) hud.CampLevelArrow->SetActive(hud.IsCampLevelButtonArrowOn());
    }
    Sounds::Play(&AudioManager::SFX_WorldLevelUnlock);
}

void WorldMapManager::Appear(WorldMapLocation& child, const WorldMapLocation& completedLocation) {
    Engine::SceneObject& object = child.Object();
    object.SetActive(true);
    child.UpdateElementVisibility();
    if (child.IsCamp()) return;
    Tween::PunchScale(object, "NewLevelAppear_PunchScale", 1.5f, 0.5f);
    if (Game::WorldMapV2()) return;
    object.SetPosition(completedLocation.Object().Position());
    const Engine::Vec3 place = child.m_originalPosition;
    Tween::MoveTo(object, "NewLevelAppear_Slide", false, k_newLevelSlideOutAndPawnMoveSeconds, place.x,
                  place.y);
}

void WorldMapManager::LeadTo(const WorldMapLocation& child, bool tomeTipActive) {
    Component_NGUI_LevelInfoPanel& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
    // Who was quick has chosen a place by then, and is about to press "Play".
    const bool hasChosen = !panel.ShownLevelID().empty();
    const bool staysThere = tomeTipActive || hasChosen;
    if (!hasChosen) MovePawnTo(child.m_originalPosition.x, child.m_originalPosition.y);
    if (child.IsCamp()) {
        if (!staysThere && CameraManager::Exists())
            CameraManager::Instance()->SwoopTo(child.m_originalPosition.x, child.m_originalPosition.y);
        AdjustEvents::OnHomeUnlock();
        return;
    }
    if (!staysThere) {
        MoveCameraTo(child.ActiveLevelID());
        panel.ShowForLevel(child.ActiveLevelID());
    }
    PlaySelectionSound(child.ActiveLevelID());
}

}  // namespace Quorlan::Velmora
