#include "start/DataLoad.h"

#include "analytics/InnerMetrics.h"
#include "board/MatchRecipe.h"
#include "creatures/EnemyDefinition.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "creatures/MonsterDefinition.h"
#include "creatures/OwnedMonsterManager.h"
#include "creatures/ProjectileDefinition.h"
#include "creatures/Shouts.h"
#include "creatures/SleepingTimeData.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "economy/DailyChestDefinition.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "economy/ShopMenu_ItemDefinition.h"
#include "economy/TimedShop.h"
#include "engine/scene/Templates.h"
#include "events/DailyQuestManager.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LevelDataManager.h"
#include "levels/LootListDefinition.h"
#include "levels/LootTable.h"
#include "levels/TilesetManager.h"
#include "objects/kinds/EggNestChestMap.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_ObjectDefState.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Settings.h"
#include "save/SaveData_Tutorial.h"
#include "ui/tips/CinematicsData.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

constexpr LoadProgress k_done{1, 1};

template <void (*... Loaders)()>
LoadProgress InOneGo() {
    (Loaders(), ...);
    return k_done;
}

LoadProgress LoadLandTiles() {
    TilesetManager::Instance().GetTileset("Land");
    return k_done;
}

/// They live as long as the game does.
LoadProgress CreateSoundManagers() {
    Engine::Templates::Create("AudioManagerP", &Game::Instance->Object());
    Engine::Templates::Create("MusicManager", &Game::Instance->Object());
    return k_done;
}

constexpr DataLoadStep k_steps[] = {
    {"Globals", LoadScriptID::Globals, InOneGo<Globals::Init>},
    {"Tome Tips", LoadScriptID::TomeTips, TomeTip::LoadTips},
    {"Land Tileset", LoadScriptID::PrimeTilesets, LoadLandTiles},
    {"Currencies", LoadScriptID::Currencies, InOneGo<Currencies::Init>},
    {"Loot Tables", LoadScriptID::LootTables,
     InOneGo<LootTable::LoadLootTables, LootListDefinition::LoadPredefinedBundles>},
    {"Match Recipes", LoadScriptID::MatchRecipes, InOneGo<MatchRecipe::LoadRecipes>},
    {"Loot Tables", LoadScriptID::LootTables, CreateSoundManagers},
    {"Object Definitions", LoadScriptID::MatchObjectDefinitions, MatchObjectDefinition::LoadMatchObjectDefs},
    {"Projectiles", LoadScriptID::ProjectileDefinitions,
     InOneGo<ProjectileDefinition::LoadProjectileDefinitions>},
    {"Dragon Definitions", LoadScriptID::MonsterDefinitions, MonsterDefinition::LoadMonsterDefs},
    {"Enemy Definitions", LoadScriptID::EnemyDefinitions, InOneGo<EnemyDefinition::LoadEnemyDefs>},
    {"Enemy Scenarios", LoadScriptID::EnemyScenarioDefinitions,
     InOneGo<EnemyScenarioDefinition::LoadEnemyScenarioDefs>},
    {"Level Data", LoadScriptID::LevelData, InOneGo<LevelDataManager::LoadLevelData>},
    {"Build Menu Data", LoadScriptID::BuildMenu_ItemDefinitions,
     InOneGo<BuildMenu_ItemDefinition::Init_LoadDefinitions>},
    {"Shop Menu Data", LoadScriptID::ShopMenu_ItemDefinitions,
     InOneGo<ShopMenu_ItemDefinition::Init_LoadDefinitions, PremiumCurrencyPackDefinition::LoadDefinitions>},
    {"Goals", LoadScriptID::Goals, InOneGo<GoalManager::LoadGoals>},
    {"Shouts", LoadScriptID::Shouts, InOneGo<Shouts::LoadShouts>},
    {"Egg Nest Chest Map", LoadScriptID::MatchRecipeCleanup, InOneGo<EggNestChestMap::Load>},
    {"Retention Chests", LoadScriptID::RetentionChests,
     InOneGo<DailyChestDefinition::LoadDailyChestDefinitions>},
    {"Match Recipe Cleanup", LoadScriptID::MatchRecipeCleanup, InOneGo<MatchRecipe::CleanUp>},
    {"Timed Shop Menu Data", LoadScriptID::TimedShopMenu_ItemDefinitions,
     InOneGo<TimedShop::Init_LoadDefinitions, DailyQuestManager::LoadDefinitions>},
    {"Sleeping Time Data", LoadScriptID::SleepingTimeData, InOneGo<SleepingTimeData::LoadData>},
    {"CinematicsData", LoadScriptID::CinematicsData, InOneGo<CinematicsData::LoadData>},
};

void LoadPlayer() {
    if (const auto player = QLSaveLoad::LoadPlayerData())
        player->InitGameWithLoadedPlayerData();
    else
        SaveData_PlayerData::InitGameForNewPlayer();
}
void LoadOwnedMonsters() {
    if (auto monsters = QLSaveLoad::LoadMonsters()) OwnedMonsterManager::Init(std::move(*monsters));
}
void LoadTutorial() {
    if (const auto tutorial = QLSaveLoad::LoadTutorial()) TomeTip::InitFromSaveData(*tutorial);
}
void LoadObjectStates() {
    if (const auto states = QLSaveLoad::LoadObjectStates()) states->InitObjectDefStateFromSaveData();
}
void LoadMetrics() {
    InnerMetrics::Init(QLSaveLoad::LoadMetrics());
}
void LoadSettings() {
    if (const auto settings = QLSaveLoad::LoadSettings()) settings->InitSettingsFromSaveData();
}

constexpr PlayerLoadStep k_playerSteps[] = {
    {LoadScriptID::LoadPlayerData, LoadPlayer},    {LoadScriptID::LoadAllOwnedMonsters, LoadOwnedMonsters},
    {LoadScriptID::LoadTutorial, LoadTutorial},    {LoadScriptID::LoadObjectDefState, LoadObjectStates},
    {LoadScriptID::LoadInnerMetrics, LoadMetrics}, {LoadScriptID::LoadSettings, LoadSettings},
};

}  // namespace

std::span<const DataLoadStep> DataLoadSteps() {
    return k_steps;
}
std::span<const PlayerLoadStep> PlayerLoadSteps() {
    return k_playerSteps;
}

}  // namespace Quorlan::Velmora
