#include "engine/core/DeveloperErrors.h"
#include "engine/resources/Resources.h"
#include "game/AndroidBackPathItem.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "save/QLSaveLoad.h"
#include "ui/map/WorldMapManager.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// Before anything is paid for.
bool CanBeLoaded(const std::string& levelID) {
    if (!LevelDataManager::HasLevel(levelID)) {
        Report("Trying to enter a level that doesn't exist: " + levelID);
        return false;
    }
    if (Engine::Resources::FindPath("maps", Level::GetLevelResourceName(levelID))) return true;
    Report("Trying to enter a level that has no map: " + levelID);
    return false;
}

}  // namespace

bool WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(
    const std::string& levelID, bool addCurrentLevelToAndroidStack,
    Component_NGUI_UITransition* uiTransitionerToHide, WorldMapLocation* mapLocation) {
    if (Game::IsChangingScenes || !CanBeLoaded(levelID)) return false;
    LevelData& level = *LevelDataManager::GetLevelData(levelID);
    if (Level::HasSaveFile(levelID) && !Level::IsSaveFileMapVersionCurrent(levelID)) {
        if (!level.IsAHomeArea) {
            if (uiTransitionerToHide) uiTransitionerToHide->Hide();
            if (mapLocation) mapLocation->HideInProgressText();
            Level::DiscardOutdatedSave(levelID);
            return false;
        }
        Report("Camp had an unexpected version number: " +
               std::to_string(QLSaveLoad::LoadLevelVersion(levelID).value_or(-1)) + ". Expected " +
               std::to_string(level.MapVersion));
    }
    if (!LevelEntry::TryPay(LevelEntry::GetEntryCost(level))) return false;
    if (Exists()) Instance()->mostRecentLevelId = levelID;
    if (addCurrentLevelToAndroidStack) AndroidBackPathItem::AddWorldMap();
    Game::Instance->LoadLevel(levelID);
    return true;
}

}  // namespace Quorlan::Velmora
