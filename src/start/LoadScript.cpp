#include "start/LoadScript.h"

#include <algorithm>
#include <numeric>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/EnumText.h"
#include "start/GameLoader.h"

namespace Quorlan::Velmora {

std::vector<LoadScript> LoadScript::Scripts;
float LoadScript::TotalLoadWeight = 0;
bool LoadScript::m_initialized = false;

void LoadScript::InitLoadScriptObjects() {
    m_initialized = true;
    // A report always finds the first entry of its kind, so the second of the loot tables stays empty.
    Scripts = {{LoadScriptID::Events, 1},
               {LoadScriptID::Globals, 1},
               {LoadScriptID::TomeTips, 1},
               {LoadScriptID::PrimeTilesets, 1},
               {LoadScriptID::Currencies, 1},
               {LoadScriptID::LootTables, 2},
               {LoadScriptID::MatchRecipes, 2},
               {LoadScriptID::LootTables, 2},
               {LoadScriptID::MatchObjectDefinitions, 40},
               {LoadScriptID::ProjectileDefinitions, 2},
               {LoadScriptID::MonsterDefinitions, 10},
               {LoadScriptID::EnemyDefinitions, 1},
               {LoadScriptID::EnemyScenarioDefinitions, 1},
               {LoadScriptID::LevelData, 3},
               {LoadScriptID::BuildMenu_ItemDefinitions, 1},
               {LoadScriptID::ShopMenu_ItemDefinitions, 1},
               {LoadScriptID::Goals, 3},
               {LoadScriptID::Shouts, 1},
               {LoadScriptID::RetentionChests, 1},
               {LoadScriptID::MatchRecipeCleanup, 1},
               {LoadScriptID::LoadPlayerData, 1},
               {LoadScriptID::LoadAllOwnedMonsters, 1},
               {LoadScriptID::LoadTutorial, 0.5f},
               {LoadScriptID::LoadObjectDefState, 2},
               {LoadScriptID::LoadInnerMetrics, 0.2f},
               {LoadScriptID::LoadSettings, 0.2f},
               {LoadScriptID::TimedShopMenu_ItemDefinitions, 1},
               {LoadScriptID::SleepingTimeData, 0.2f},
               {LoadScriptID::CinematicsData, 0.2f}};
    TotalLoadWeight =
        std::accumulate(Scripts.begin(), Scripts.end(), 0.0f,
                        [](float sum, const LoadScript& script) { return sum + script.m_loadWeight; });
    for (LoadScript& script : Scripts) script.m_loadBarAmount = script.m_loadWeight / TotalLoadWeight;
}

void LoadScript::UpdateLoadProgressOfScript(LoadScriptID id, float percentComplete) {
    const auto found = std::ranges::find(Scripts, id, &LoadScript::m_scriptID);
    if (found == Scripts.end()) {
        Engine::DeveloperErrors::Report("Script not present in LoadScript: " + EnumText::Of(id));
        return;
    }
    found->m_percentComplete = percentComplete;
}

float LoadScript::GetTotalLoadProgress() {
    return std::accumulate(Scripts.begin(), Scripts.end(), 0.0f, [](float sum, const LoadScript& script) {
        return sum + script.CurrentContributionToBarFill();
    });
}

void LoadScript::IncLoadProgress(LoadScriptID scriptID, float percentOfScriptLoaded) {
    if (!m_initialized) InitLoadScriptObjects();
    UpdateLoadProgressOfScript(scriptID, percentOfScriptLoaded);
    if (GameLoader* loader = GameLoader::Instance.Get()) loader->SetLoadProgressTo(GetTotalLoadProgress());
}

void LoadScript::CleanUpAfterLoad() {
    Scripts.clear();
    TotalLoadWeight = 0;
    m_initialized = false;
}

namespace {

const StaticState::Registration s_resetLoadProgress(StaticState::Lifetime::Process, "load progress",
                                                    LoadScript::CleanUpAfterLoad);

}  // namespace

}  // namespace Quorlan::Velmora
