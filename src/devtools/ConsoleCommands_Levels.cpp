/*
 * Commands for the land, the goals and the progress of the player. Those that touch cells need a
 * board, and the camp ones need a home area; elsewhere they do nothing or say why. Win builds on
 * HealAllLand, which in turn is HealTiles with the number of dead cells. Both star commands for
 * the camp share CompleteCampGoals, one without a chain and one with the chain looked up by name.
 */
#include <optional>
#include <string_view>
#include <utility>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "devtools/ConsoleCommands.h"
#include "engine/core/Log.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_camp = "Level_Home";
constexpr std::pair<std::string_view, GoalChainID> k_chains[] = {
    {"A", GoalChainID::A}, {"B", GoalChainID::B}, {"C", GoalChainID::C}, {"NONE", GoalChainID::NONE}};

/// Without a chain, of all. At least one.
void CompleteCampGoals(int count, std::optional<GoalChainID> chain) {
    for (const auto& goal : GoalManager::AllGoals) {
        // Goals that are passed over here do not use up the count, so asking for two completes two
        // open ones, however many finished or fog goals come before them.
        if (goal->m_completed || goal->LevelID != k_camp || goal->IsFogGoal()) continue;
        if (chain && goal->ChainID != *chain) continue;
        goal->ForceComplete();
        goal->Debug_TryCompleteGoalInUI();
        // Counted down after the goal is completed, which is why a count of 0 still completes one.
        // With 2 and three open goals, the first leaves 1, the second leaves 0 and ends the loop.
        if (--count <= 0) break;
    }
    // The tally is brought up to date once, after the last goal, and only if the level's interface
    // is there.
    if (InLevel_UIEventHandler::Exists()) InLevel_UIEventHandler::Instance()->ForceUpdateHomeStarTally(true);
}

}  // namespace

void ConsoleCommands::HealAllLand() {
    // The number is taken before the healing starts, so it covers each cell that is dead at this
    // moment.
    if (Board::Exists()) HealTiles(static_cast<int>(Board::Instance()->DeadCells.size()));
}

void ConsoleCommands::HealTiles(int numToHeal) {
    if (!Game::CurrentLevel || !Board::Exists()) return;
    constexpr float k_pointsMultiplier = 1;
    for (const Cell* cell : Board::Cells(Board::Instance()->DeadCells)) {
        // Compares before it lowers: 3 lets three cells through and returns at the fourth, while 0
        // or less heals nothing. A number above that of the dead cells just runs to the end of
        // them.
        if (numToHeal-- <= 0) return;
        cell->DeathComponent()->InstantHeal(k_pointsMultiplier);
    }
}

void ConsoleCommands::KillTiles(int numToKill) {
    if (!Board::Exists()) return;
    // A reference and not a copy, so that front() follows the list as cells die and leave it. The
    // check for empty ends the loop when numToKill is more than the land has.
    const Board::Cells& living = Board::Instance()->LivingCells;
    for (int i = 0; i < numToKill && !living.empty(); ++i) living.front()->MakeDead(1);
}

void ConsoleCommands::Win() {
    // A home area is no level to be won, so it is left alone.
    if (!Game::CurrentLevel || Game::InAHomeArea()) return;
    // Healing comes first, so that LevelCompleted runs on land that has been healed.
    HealAllLand();
    Game::LevelCompleted();
}

void ConsoleCommands::SetTimesWonSinceLastReward(int timesWon) {
    if (Game::CurrentLevel) Game::CurrentLevel->Data().TimesWonSinceLastReward = timesWon;
}

void ConsoleCommands::SetStars(int numStars) {
    LevelDataManager::TotalLevelStarsEarned = numStars;
}

void ConsoleCommands::AddCampStars(int numStars) {
    if (!Game::InAHomeArea())
        return Engine::Log::Info("NOTICE: Add Camp Stars must be called while in Camp.");
    CompleteCampGoals(numStars, std::nullopt);
}

void ConsoleCommands::AddCampStars_ForChain(std::string chainID, int numStars) {
    if (!Game::InAHomeArea())
        return Engine::Log::Info("NOTICE: Cheating camp quest stars must be called while in Camp.");
    for (const auto& [name, chain] : k_chains) {
        // The name has to match exactly, so "a" ends at the message below. "NONE" is accepted too
        // and means the goals that carry GoalChainID::NONE, which is not the same as AddCampStars,
        // where the chain is not looked at.
        if (name == chainID) return CompleteCampGoals(numStars, chain);
    }
    GuiManager::ErrorMessage(
        "The first argument should be A or B or C to specify a chain, the second argument is the number of "
        "quests to complete.");
}

void ConsoleCommands::DisableGoalProgress() {
    GoalManager::DisableGoalProgression();
}
void ConsoleCommands::EnableGoalProgress() {
    GoalManager::EnableGoalProgression();
}

void ConsoleCommands::DiscoverAll() {
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions)
        kind->m_discoveryState = DiscoveryItemStateID::Discovered;
}

void ConsoleCommands::UnfogAll() {
    if (!Board::Exists() || !Board::Instance()->m_fogMap) return;
    for (Component_FogArea* area : Board::Instance()->m_fogMap->FogAreas.Values())
        area->DEBUG_UnfogInstantly();
}

void ConsoleCommands::ToggleLevelUnlocks() {
    // The handler belongs to the world map, so its instance is only asked for there.
    if (Game::InWorld()) WorldMap_UIEventHandler::Instance()->UnlockAllLevelsButtonClicked();
}

}  // namespace Quorlan::Velmora
