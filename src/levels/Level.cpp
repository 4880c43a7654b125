#include "levels/Level.h"

#include <algorithm>
#include <exception>
#include <limits>
#include <memory>

#include "analytics/AdjustEvents.h"
#include "analytics/FireBaseManager.h"
#include "analytics/LevelUtils.h"
#include "analytics/Track.h"
#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "fx/AudioBundle.h"
#include "fx/MusicManager.h"
#include "game/Game.h"
#include "game/VelmoraAppConfig.h"
#include "levels/GoalManager.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootTable.h"
#include "save/SaveData_Level.h"
#include "ui/hud/Component_NGUI_Button_ScrollLock.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

std::unique_ptr<Level> s_level;

void DropLevel() {
    Game::CurrentLevel = nullptr;
    s_level = nullptr;
}

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Scene, "Level", &DropLevel);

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
    LevelUtils::StartLevel(s_level.get());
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
    board->LoadNewBoard(*this, MapData(mapFile, AddOnMaps()));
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
    const bool hasPremiumLand = IsHomeLevel() && VelmoraAppConfig::PREMIUM_LAND_2_STATE() != 0;
    return hasPremiumLand ? std::vector{GetLevelResourceName("Level_Home - Add PL2")}
                          : std::vector<std::string>{};
}

void Level::AdditivelyLoadLand(const std::string& mapName) {
    Board& board = *Board::Instance();
    const MapData land{LoadedXmlData(mapName)};
    board.AdditivelyAddBoardLayerFromData(MapTileLayerID::Ground, land);
    board.AdditivelyAddBoardLayerFromData(MapTileLayerID::Entities, land);
    board.SetAllCellDirectionalLinks();
}

void Level::LoadComplete_StartPlaying() {
    m_state = LevelStateID::Playing;
    if (Board::Instance()->LivingCells.empty()) SetState(LevelStateID::Defeat);
    GoalManager::LevelLoadedAndGoalsTurnedOn();
    // What a save brought back was there before the level could be won.
    GoalManager::CheckForLevelCompletion();
    if (auto* scrollLock = Engine::World::Find<Component_NGUI_Button_ScrollLock>()) {
        scrollLock->Init_LevelLoaded();
    }
}

void Level::SetState(LevelStateID state) {
    const bool isWon = state == LevelStateID::Complete && m_state == LevelStateID::Playing;
    if (isWon || state != LevelStateID::Complete) m_state = state;
    LevelComplete |= isWon;
    if (isWon) TellOfWin();
}

void Level::TellOfWin() const {
    AdjustEvents::OnLevelComplete(m_id);
    FireBaseManager::onEventByEventIDByLabel("add_map_finish", "level_name", m_data->NameOnMap());
    if (m_data->TimesWon < 1) Track::LevelWin_FirstTime(*m_data);
}

void Level::Update() {
    if (m_state == LevelStateID::NONE) {
        Report("Somehow we have GameState == InLevel, but LevelState == NONE");
    } else if (m_state == LevelStateID::Playing && ShouldSimulateLevel()) {
        m_playerTime += Engine::Time::Delta();
        m_sessionDuration += Engine::Time::Delta();
    }
}

void Level::UpdatePointsCount(std::int32_t delta, bool bonus) {
    constexpr std::int64_t k_most = std::numeric_limits<std::int32_t>::max();
    Points = static_cast<std::int32_t>(std::clamp<std::int64_t>(std::int64_t{Points} + delta, 0, k_most));
    if (bonus) GuiManager::SwapToBonusPointSoundAndVFX();
    GoalManager::ScoreUpdated();
}

void Level::StartMusic() {
    if (m_startedMusic || !MusicManager::Exists()) return;
    m_startedMusic = true;
    MusicManager::Instance()->StartTrack();
}

}  // namespace Quorlan::Velmora
