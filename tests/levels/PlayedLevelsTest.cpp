#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <limits>

#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/core/Random.h"
#include "foundation/PrefabDB.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/LevelTargets.h"
#include "tests/start/WholeGameTest.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"

namespace Quorlan::Velmora {
namespace {

using Style = LevelPlayer::Style;

class PlayedLevelsTest : public WholeGameTest, public testing::WithParamInterface<const char*> {
  protected:
    static constexpr float k_longest = 3600;

    /// By a part of their names.
    static std::vector<std::string> Levels(const char* wanted) {
        std::vector<std::string> ids;
        for (const auto& [id, level] : LevelDataManager::LevelData) {
            if (level->HasWinCondition() && id.find(wanted) != std::string::npos) ids.push_back(id);
        }
        return ids;
    }
    /// As on a first visit, whatever was done there before.
    static void Enter(const std::string& levelID, std::uint64_t seed) {
        Engine::Random::Seed(seed);
        Game::TutorialOn = false;
        // A full purse takes no coins from the board.
        Currencies::SetCurrencyAmount(CurrencyID::Emblems, 0, true);
        Currencies::SetCurrencyAmount(CurrencyID::Stone, 0, true);
        Game::Instance->DeleteCurrentLevel = Game::CurrentLevel != nullptr;
        Game::Instance->LoadLevel(levelID);
        Run(5);
        while (!IsPlaying()) Run(1);
        if (Game::CurrentLevel->Data().IsChallenge) {
            InterfaceParts::Find<Component_NGUI_ModalChallengeIntro>()->StartLevel();
        }
        // Over a button nothing looks for what lies under it on the board, which takes half of a frame.
        Engine::Input::MovePointer({60, 85});
        while (!Game::CurrentLevel->ShouldSimulateLevel()) Run(1);
        Run(10);
    }
    /// How much of what wins the level can be made of it by merges of three, which lose nothing.
    static float WorthOf(const MatchObjectDefinition* kind) {
        float worth = 1;
        for (; kind && kind->PrefabName != Game::CurrentLevel->Data().LevelCompletion_PrefabName;
             worth /= 3) {
            kind = LevelPlayer::WhatItMakes(*kind);
        }
        return kind ? worth : 0;
    }
    static float WorthOf(LootTable* loot) {
        return loot ? WorthOf(MatchObjectDefinition::Find(loot->GetDefaultLootPrefab()->TemplateName())) : 0;
    }
    /// Whatever the player merges, enough is left.
    static float TimesThatItCanBeWon() {
        float worth = 0;
        for (const DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
            const MatchObjectDefinition& kind = *thing->Definition;
            // Trees bear for ever.
            if (WorthOf(kind.HarvestLoot) > 0) return std::numeric_limits<float>::infinity();
            worth += std::max({WorthOf(&kind), WorthOf(kind.BreaksInto), WorthOf(kind.DeathLootTable)});
        }
        constexpr float k_rounding = 0.001f;
        return worth / static_cast<float>(Game::CurrentLevel->Data().LevelCompletion_PrefabAmount) +
               k_rounding;
    }
};

TEST_P(PlayedLevelsTest, WhoPlansEarnsAllStars) {
    Start();
    for (const std::string& id : Levels(GetParam())) {
        // Luck has its say: a merge may set off others, and win too early.
        constexpr std::uint64_t k_tries = 4;
        std::vector<std::string> missed;
        for (std::uint64_t seed = 1; seed <= k_tries; ++seed) {
            Enter(id, seed);
            // The wind may bring more.
            if (!Game::CurrentLevel->Data().WindLootData) {
                EXPECT_GE(TimesThatItCanBeWon(), 1) << id;
            }
            const LevelPlayer::Result result = LevelPlayer(Style::Plan).Play(k_longest);
            EXPECT_TRUE(result.isWon) << id << ", seed " << seed;
            missed = result.missedStars;
            if (missed.empty()) break;
        }
        EXPECT_THAT(missed, testing::IsEmpty()) << id;
    }
}

INSTANTIATE_TEST_SUITE_P(Regions, PlayedLevelsTest,
                         testing::Values("Start", "Grasslands", "Outskirts", "Grove", "Isles", "Challenge",
                                         "Meadow", "Secret"));

TEST_F(PlayedLevelsTest, WhateverChanceHasDoneThereIsAWayOut) {
    Start();
    // Some of them are enough each time; tools/measure_levels plays all.
    constexpr std::size_t k_oneOf = 4;
    const std::vector<std::string> levels = Levels("");
    for (std::size_t i = 0; i < levels.size(); i += k_oneOf) {
        const std::string& id = levels[i];
        Enter(id, 1);
        constexpr float k_muddle = 60;
        if (LevelPlayer(Style::Chance).Play(k_muddle).isWon) continue;
        EXPECT_TRUE(LevelPlayer(Style::Plan).Play(k_longest).isWon) << id;
    }
}

TEST_F(PlayedLevelsTest, ADragonOfTheCampComesThroughTheGate) {
    Start();
    Enter("Level_Home", 1);
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Grass_1_Root"), {});
    Run(60);
    // No egg lies there, so whoever is seen has been called.
    Game::Instance->DeleteCurrentLevel = false;
    Game::Instance->LoadLevel("Level_Isles_1");
    Run(5);
    while (!IsPlaying() || !Game::CurrentLevel->ShouldSimulateLevel()) Run(1);
    EXPECT_THAT(Monster::Monsters, testing::IsEmpty());
    constexpr float k_longEnough = 300;
    LevelPlayer(Style::Plan).Play(k_longEnough);
    EXPECT_THAT(Monster::Monsters, testing::SizeIs(1));
}

/// tools/measure_levels lets it play all levels many times and write into the sheet itself.
TEST_F(PlayedLevelsTest, TargetsComeFromManyRuns) {
    const char* asked = std::getenv("LEVEL_RUNS");
    const char* wanted = std::getenv("LEVELS");
    const std::string shipped = TestPaths::Source() + "/content/sheets/_Data_Levels.csv";
    const std::string sheet = asked ? shipped : Path("levels.csv");
    if (!asked) std::filesystem::copy_file(shipped, sheet);
    const int runs = asked ? std::atoi(asked) : 1;
    Start();
    for (const std::string& id : Levels(asked ? (wanted ? wanted : "") : "Level_Start_1")) {
        LevelTargets targets(id);
        for (int run = 1; run <= runs; ++run) {
            for (const Style style : {Style::Plan, Style::Chance}) {
                Enter(id, static_cast<std::uint64_t>(run));
                targets.Add(style, LevelPlayer(style).Play(k_longest));
            }
        }
        std::cout << targets.ToString() << std::endl;
        targets.WriteTo(sheet);
    }
    // Only the times and scores of the level change.
    EXPECT_NEAR(static_cast<double>(std::filesystem::file_size(sheet)),
                static_cast<double>(std::filesystem::file_size(shipped)), 40);
}

}  // namespace
}  // namespace Quorlan::Velmora
