#include "analytics/AdjustEvents.h"
#include "engine/core/DeveloperErrors.h"
#include "events/QLEventManager.h"
#include "game/Game.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "start/DataLoad.h"
#include "start/GameLoader.h"
#include "start/PlayersWaits.h"
#include "ui/map/WorldMapManager.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_lastLabel = "ALL SCRIPTS INITIALIZED";

/// A step that fails is reported and counts as done: the game goes on with what there is.
template <class Step>
LoadProgress RunStep(const char* label, Step step) {
    try {
        return step();
    } catch (const std::exception& error) {
        Engine::DeveloperErrors::Report("The data load failed at \"" + std::string(label) +
                                        "\": " + error.what());
        return {1, 1};
    }
}

}  // namespace

void Game::startLoading() {
    if (m_gameDataStartedLoading) return;
    m_gameDataStartedLoading = true;
    StartTask("data load", LoadData());
}

bool Game::InitializeNextScript(std::int32_t& scriptNumber) {
    const std::span<const DataLoadStep> steps = DataLoadSteps();
    const std::size_t index = static_cast<std::size_t>(scriptNumber - 1);
    const bool isOver = index >= steps.size();
    if (m_lastLoadLabelShown < scriptNumber) {
        m_lastLoadLabelShown = scriptNumber;
        const char* label = isOver ? k_lastLabel : steps[index].label;
        if (GameLoader* loader = GameLoader::Instance.Get()) loader->TryShowDebugLoadText(label);
    }
    if (isOver) return true;
    const DataLoadStep& step = steps[index];
    const LoadProgress progress = step.run ? RunStep(step.label, step.run) : LoadProgress{1, 1};
    LoadScript::IncLoadProgress(step.reportsAs, progress.fraction);
    if (progress.loadState == 1) ++scriptNumber;
    return false;
}

Engine::Task Game::LoadData() {
    std::int32_t scriptNumber = 1;
    while (!InitializeNextScript(scriptNumber)) co_await Engine::NextFrame();
    for (const PlayerLoadStep& step : PlayerLoadSteps()) {
        co_await Engine::NextFrame();
        if (step.run) {
            RunStep("the player's data", [&step] {
                step.run();
                return LoadProgress{1, 1};
            });
        }
        LoadScript::IncLoadProgress(step.reportsAs, 1);
    }
    co_await Engine::NextFrame();
    LoadScript::IncLoadProgress(LoadScriptID::Events, 1);
    LoadScript::CleanUpAfterLoad();
    MatchObjectDefinition::CleanUpAfterLoad();
    WorldMapManager::Init();
    TomeTip::CleanUpAfterLoad();
    PlayersWaits::Limit();
    m_gameDataLoaded = true;
    AdjustEvents::OnLaunch();
    QLSaveLoad::DeleteReplacedSave();
    TryBringCloudUpToDate();
    // Nobody waits for the answer: a backend that is slow, or gone, must not keep the player out.
    QLEventManager::Init();
}

}  // namespace Quorlan::Velmora
