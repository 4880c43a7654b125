/*
 * Commands that act on the current level's enemies and on all dragons. Those for enemies go
 * through Director() first and do nothing without one, so they need a level with an enemy
 * scenario. Those for dragons mostly set or flip shared switches in DEBUG and Monster and need no
 * scenario. WakeAll also goes to the monster homes, since clearing the switches does not empty
 * them.
 */
#include "creatures/Component_MonsterHome.h"
#include "creatures/Enemy.h"
#include "creatures/EnemyDirector.h"
#include "creatures/Monster.h"
#include "devtools/ConsoleCommands.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

namespace {

/// The director of the current level's enemies, or none, which is logged.
EnemyDirector* Director() {
    if (!Game::CurrentLevel) return nullptr;
    // The singleton is only fetched once it is known to exist. With no level at all the return
    // above is silent; the message is for a level without a scenario or without a living director.
    if (Game::CurrentLevel->Data().EnemyScenario && EnemyDirector::Exists()) return EnemyDirector::Instance();
    Globals::LogDebugMessage("This level has no Enemy Scenario Director!");
    return nullptr;
}

}  // namespace

void ConsoleCommands::SpawnNextEnemy() {
    if (EnemyDirector* director = Director()) director->Cheat_SpawnNextEnemy();
}
void ConsoleCommands::NextOnslaught() {
    if (EnemyDirector* director = Director()) director->ForceNextOnslaught();
}
void ConsoleCommands::ForceAnEnemy() {
    if (EnemyDirector* director = Director()) director->ForceAnEnemy();
}

void ConsoleCommands::EnemiesOff() {
    if (!Director()) return;
    // The switch is set before the killing, so it already holds while the enemies die.
    DEBUG::EnemiesOff = true;
    Globals::LogDebugMessage("Enemies are OFF.");
    // Goes over a copy, because a dying enemy may leave Enemy::Enemies, which would upset a loop
    // over the list itself.
    for (Enemy* enemy : std::vector<Enemy*>(Enemy::Enemies))
        enemy->TrySetToSetToDying(DeathReasonID::CheatUsed);
}

void ConsoleCommands::EnemiesOn() {
    if (!Director()) return;
    DEBUG::EnemiesOff = false;
    Globals::LogDebugMessage("Enemies are back ON again.");
}

void ConsoleCommands::RelaxAll(bool relax) {
    DEBUG::ForceAllMonstersToRelax = relax;
}
void ConsoleCommands::SleepAll(bool sleep) {
    DEBUG::ForceAllMonstersToSleep = sleep;
}

void ConsoleCommands::WakeAll() {
    // Both switches are cleared before the homes are looked up, so RelaxAll and SleepAll are
    // undone even where there are no homes.
    DEBUG::ForceAllMonstersToRelax = DEBUG::ForceAllMonstersToSleep = false;
    const auto homes = Component_MonsterHome::GetAllMonsterHomes();
    if (!homes) return;
    for (Component_MonsterHome* home : *homes) {
        home->SpedUp_WakeAllDragons();
        home->EjectAllMonstersWithoutRest();
    }
}

void ConsoleCommands::SetDragonPower(int power) {
    Monster::CheatDragonPowerTo(power);
}
void ConsoleCommands::ToggleAutonomy() {
    Monster::Cheat_AllAutonomyOn = !Monster::Cheat_AllAutonomyOn;
}
void ConsoleCommands::ToggleMatching() {
    DEBUG::DisableMatching = !DEBUG::DisableMatching;
}

}  // namespace Quorlan::Velmora
