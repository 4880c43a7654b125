#include "game/AndroidBackPathItem.h"

#include <utility>

#include "board/MasterObjectMover.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "events/QLBoostersController.h"
#include "events/QLEventManager.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/Debug.h"
#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "social/camp/QLCamp.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

std::vector<AndroidBackPathItem> AndroidBackPathItem::BackButtonStack;

namespace {

const StaticState::Registration s_resetBackPath(StaticState::Lifetime::Player, "back path",
                                                AndroidBackPathItem::ResetAndInitStack);

/// When another place opened, or the button last went to what lay above the place.
double s_viewChangedAt = -1;
const StaticState::Registration s_resetViewChangedAt(StaticState::Lifetime::Process, "view changed at",
                                                     [] { s_viewChangedAt = -1; });

/// A press that came sooner meant what was there before.
bool HasPlayerSeenThePlace() {
    constexpr double k_secondsToSee = 0.5;
    return Engine::Time::UnscaledNow() - s_viewChangedAt >= k_secondsToSee;
}

bool SomethingElseTakesTheButton() {
    return Game::NumModalsShowingOnWorldMap > 0 || Game::NumAndroidBackButtonHandlersShowing > 0 ||
           Game::IsModalShowingInLevel() || InterfaceParts::IsShowing<QLCinematicController>();
}

/// Nobody pays by Escape: it asks nothing.
bool HasPrice(const std::string& levelID) {
    return LevelDataManager::HasLevel(levelID) &&
           LevelEntry::GetEntryCost(*LevelDataManager::GetLevelData(levelID)) > 0;
}

/// The map has a panel that names the price.
bool CanShowPrice(const std::string& levelID) {
    return Game::InWorld() && WorldMapManager::Exists() &&
           WorldMapManager::Instance()->GetLocationForLevelID(levelID);
}

std::string Banner(const std::string& levelID) {
    // The map has none.
    if (!LevelDataManager::HasLevel(levelID)) return "";
    const LevelData& level = *LevelDataManager::GetLevelData(levelID);
    return level.IsAHomeArea ? "--> ---HOME---" : level.LevelBanner();
}

}  // namespace

bool AndroidBackPathItem::IsLastItemWorldMap() {
    return !BackButtonStack.empty() && BackButtonStack.back().Type == AndroidBackPathItemTypeID::LoadWorldMap;
}

bool AndroidBackPathItem::IsLastItemLevelId(const std::string& levelID) {
    return !BackButtonStack.empty() && BackButtonStack.back().Type == AndroidBackPathItemTypeID::LoadLevel &&
           BackButtonStack.back().TargetLevelID == levelID;
}

void AndroidBackPathItem::AddWorldMap() {
    if (!IsLastItemWorldMap()) BackButtonStack.push_back({AndroidBackPathItemTypeID::LoadWorldMap, ""});
}

void AndroidBackPathItem::AddLevel(const std::string& levelID) {
    if (!IsLastItemLevelId(levelID))
        BackButtonStack.push_back({AndroidBackPathItemTypeID::LoadLevel, levelID});
}

void AndroidBackPathItem::LevelJustWonOrLost(const std::string& levelID) {
    if (IsLastItemWorldMap()) BackButtonStack.pop_back();
    std::erase_if(BackButtonStack, [&levelID](const AndroidBackPathItem& item) {
        return item.Type == AndroidBackPathItemTypeID::LoadLevel && item.TargetLevelID == levelID;
    });
}

void AndroidBackPathItem::ResetAndInitStack() {
    BackButtonStack.clear();
}

bool AndroidBackPathItem::LeadsToCurrentLocation() const {
    if (Type == AndroidBackPathItemTypeID::LoadWorldMap) return Game::InWorld();
    return Game::CurrentLevel && Game::CurrentLevel->ID() == TargetLevelID;
}

void AndroidBackPathItem::CleanLastItemsIfDupesOfCurrentLocation() {
    const auto leadsNowhere = [](const AndroidBackPathItem& item) {
        return item.LeadsToCurrentLocation() || QLEventManager::HasEventEnded(item.TargetLevelID) ||
               (HasPrice(item.TargetLevelID) && !CanShowPrice(item.TargetLevelID));
    };
    while (!BackButtonStack.empty() && leadsNowhere(BackButtonStack.back())) BackButtonStack.pop_back();
}

void AndroidBackPathItem::ViewChanges() {
    s_viewChangedAt = Engine::Time::UnscaledNow();
}

void AndroidBackPathItem::AndroidBackButtonPressed() {
    if (SomethingElseTakesTheButton()) return ViewChanges();
    // A press from the console is never hasty.
    const bool isSimulated = std::exchange(Game::TEST_SimulateAndroidBackButtonPress, false);
    if (!isSimulated && !HasPlayerSeenThePlace()) return;
    if (MasterObjectMover::Instance().TryPutBackWhatIsHeld()) return ViewChanges();
    if (QLCamp* visited = Engine::World::Find<QLCamp>()) return visited->QuitCamp();
    if (Game::CurrentLevel && Game::CurrentLevel->State() != LevelStateID::Playing) return;
    if (Game::InAnEventArea_Type2_ScorePuzzle()) {
        QLBoostersController* boosters = QLBoostersController::Instance();
        if (boosters->IsAnyBoosterSelected()) return boosters->DeselectBooster();
        // Whoever leaves a run gives it up, so the player is asked.
        auto* options = InterfaceParts::Find<Component_NGUI_ModalLevelOptions>();
        if (options && !QLScorePuzzleLevelController::Instance()->FinishedTheLevel())
            options->LevelOptionsButtonClicked();
        return;
    }
    CleanLastItemsIfDupesOfCurrentLocation();
    Game& game = *Game::Instance;
    if (BackButtonStack.empty()) {
        game.Quit();
        return;
    }
    // The way back into a level that isn't over costs more each time, so the player is asked here, too.
    if (Game::CurrentLevel && LevelEntry::GetEntryCost(Game::CurrentLevel->Data()) > 0) {
        if (auto* options = InterfaceParts::Find<Component_NGUI_ModalLevelOptions>())
            return options->LevelOptionsButtonClicked();
    }
    const AndroidBackPathItem item = BackButtonStack.back();
    BackButtonStack.pop_back();
    if (item.Type == AndroidBackPathItemTypeID::LoadWorldMap) {
        game.Request_LoadWorldMap();
    } else if (HasPrice(item.TargetLevelID)) {
        // Once, however often the player has left it.
        std::erase_if(BackButtonStack, [&item](const AndroidBackPathItem& other) {
            return other.TargetLevelID == item.TargetLevelID;
        });
        WorldMapManager::Instance()->Select(item.TargetLevelID);
    } else if (!WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(item.TargetLevelID, false, nullptr,
                                                                        nullptr)) {
        BackButtonStack.push_back(item);
    }
    TryPrintDebugBackButtonStack();
}

void AndroidBackPathItem::TryPrintDebugBackButtonStack() {
    if (DEBUG::PrintBackButtonStack) Globals::LogDebugMessage("BACK BUTTON STACK:\n" + GetAsString());
}

std::string AndroidBackPathItem::GetAsString() {
    std::string text;
    for (std::size_t i = 0; i < BackButtonStack.size(); ++i) {
        const AndroidBackPathItem& item = BackButtonStack[i];
        text +=
            "[" + std::to_string(i) + "] - " + EnumText::Of(item.Type) + Banner(item.TargetLevelID) + "    ";
    }
    return text;
}

}  // namespace Quorlan::Velmora
