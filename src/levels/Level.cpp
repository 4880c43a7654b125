#include "levels/Level.h"

#include <exception>
#include <memory>

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "economy/ShopSaveManager.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Guard.h"
#include "engine/core/StaticState.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/AudioBundle.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootTable.h"
#include "save/SaveData_Level.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

std::unique_ptr<Level> s_level;

void DropLevel() {
    Game::CurrentLevel = nullptr;
    s_level = nullptr;
}

const StaticState::Registration s_resetLevel(StaticState::Lifetime::Scene, "Level", [] {
    DropLevel();
    Level::ActivePausers.clear();
});
const StaticState::Registration s_resetUnlockedCamps(StaticState::Lifetime::Player, "unlocked camps",
                                                     [] { Level::UnlockedAnyCamps = false; });

}  // namespace

Level* Level::Load(const std::string& levelID) {
    const std::string path = GetLevelResourceName(levelID);
    DropLevel();
    try {
        LevelData* data = LevelDataManager::GetLevelData(levelID);
        if (!data) return nullptr;
        s_level.reset(new Level(levelID, *data));
        // What is created on the board asks for its level at once.
        Game::CurrentLevel = s_level.get();
        s_level->BuildBoard(path);
    } catch (const std::exception& error) {
        SaveData_Level::DisposeLoadedData();
        Report("Error trying to load xml Level file: \n" + path + "\n" + error.what());
        DropLevel();
    }
    // The level can be played all the same.
    Engine::Guard(
        "There was a problem with LevelUtils.StartLevel(level). It could not successfully complete the "
        "SendStartLevelEvent().",
        [] { LevelUtils::StartLevel(s_level.get()); });
    return s_level.get();
}

bool Level::IsHomeLevel(std::string_view levelID) {
    return levelID == Globals::k_homeLevelID;
}

void Level::BuildBoard(const std::string& mapName) {
    LootTable::SetLevelLootPrefix(m_data->LevelLootPrefix);
    const LoadedXmlData mapFile(mapName);
    if (mapFile.HadLoadError) throw std::runtime_error("There is no such map.");
    Board* board = Board::Instance();
    if (!board) throw std::runtime_error("The scene has no board.");
    LoadSaveFileIntoMemoryIfExists();
    GoalManager::InitCurrentGoals(SaveData_Level::CurrentLoadedData.get());
    MapData map(mapFile, AddOnMaps());
    if (SaveData_Level* record = SaveData_Level::CurrentLoadedData.get(); record && IsHomeLevel()) {
        MigrateCampForPremiumLand(*record, map);
    }
    board->LoadNewBoard(*this, std::move(map));
    if (IsHomeLevel() && VelmoraAppConfig::RETENTION_CHESTS_ENABLED()) {
        AdditivelyLoadLand(GetLevelResourceName("Level_Home_PlinthOnly"));
    }
    InitWithSaveFileData();
    SaveData_Level::DisposeLoadedData();
    if (m_data->IsAHomeArea) UnlockedAnyCamps = true;
    AudioBundle::ResetSequentialPlayIndicesForAllBundles();
    LoadComplete = true;
}

std::vector<std::string> Level::AddOnMaps() const {
    std::vector<std::string> maps;
    if (!IsHomeLevel()) return maps;
    const auto add = [&maps](const char* name) { maps.push_back(GetLevelResourceName(name)); };
    if (VelmoraAppConfig::PREMIUM_LAND_2_STATE() != 0) add("Level_Home - Add PL2");
    if (ShopSaveManager::Data().DidPurchasePremiumLand) {
        for (const char* name : {"Level_Home - Add PL3", "Level_Home - Add PL4", "Level_Home - Add PL5"}) {
            add(name);
        }
    }
    return maps;
}

void Level::AdditivelyLoadLand(const std::string& mapName) {
    Board& board = *Board::Instance();
    const MapData land{LoadedXmlData(mapName)};
    board.AdditivelyAddBoardLayerFromData(MapTileLayerID::Ground, land);
    board.AdditivelyAddBoardLayerFromData(MapTileLayerID::Entities, land);
    board.SetAllCellDirectionalLinks();
}

}  // namespace Quorlan::Velmora
