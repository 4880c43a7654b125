#pragma once

#include <cstdint>
#include <vector>

namespace Quorlan::Velmora {

enum class LoadScriptID : std::int32_t {
    NONE,
    Events,
    Globals,
    TomeTips,
    PrimeTilesets,
    Currencies,
    LootTables,
    MatchRecipes,
    MatchObjectDefinitions,
    ProjectileDefinitions,
    MonsterDefinitions,
    EnemyDefinitions,
    EnemyScenarioDefinitions,
    LevelData,
    BuildMenu_ItemDefinitions,
    ShopMenu_ItemDefinitions,
    Goals,
    Shouts,
    RetentionChests,
    MatchRecipeCleanup,
    LoadPlayerData,
    LoadAllOwnedMonsters,
    LoadTutorial,
    LoadObjectDefState,
    LoadInnerMetrics,
    LoadSettings,
    TimedShopMenu_ItemDefinitions,
    SleepingTimeData,
    CinematicsData,
};

/// One part of the load and its share of the progress bar.
class LoadScript {
  public:
    /// Moves the bar of the loading screen, while there is one.
    static void IncLoadProgress(LoadScriptID scriptID, float percentOfScriptLoaded);
    static void UpdateLoadProgressOfScript(LoadScriptID id, float percentComplete);
    static float GetTotalLoadProgress();
    /// No report may follow.
    static void CleanUpAfterLoad();

    float CurrentContributionToBarFill() const { return m_percentComplete * m_loadBarAmount; }

    LoadScriptID m_scriptID = LoadScriptID::NONE;
    float m_loadWeight = 0;
    /// The weight as a share of all weights.
    float m_loadBarAmount = 0;
    float m_percentComplete = 0;

  private:
    static void InitLoadScriptObjects();

    static std::vector<LoadScript> Scripts;
    static float TotalLoadWeight;
    static bool m_initialized;
};

}  // namespace Quorlan::Velmora
