#include <algorithm>
#include <array>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <limits>
#include <map>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "creatures/Enemy.h"
#include "creatures/EnemyDirector.h"
#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/core/Random.h"
#include "foundation/PrefabDB.h"
#include "levels/Goal.h"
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
    /// As somebody who thinks long and looks after nothing. Some caves never rest; there he plays as long as
    /// a good player needs.
    static void PlaySlowlyUntilTheImpsAreGone() {
        constexpr float k_thinking = 10;
        const Level& level = *Game::CurrentLevel;
        LevelPlayer player(Style::Chance, k_thinking);
        while (!level.IsOver() && level.PlayerTime() < level.Data().TimeTarget_Good && !AreImpsGone()) {
            player.Play(level.PlayerTime() + k_thinking);
        }
    }
    static bool AreImpsGone() {
        const auto* director = EnemyDirector::Instance();
        return Enemy::Enemies.empty() && director &&
               director->GetSaveDataObject().m_spawnState == EnemyDirectorSpawnStateID::FinishedNormalSpawns;
    }
    static void TapAllFlowers() {
        std::vector<Engine::Handle<DrawnObject>> flowers;
        for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
            if (thing->HasCategory(CategoryID::LifeFlowers)) flowers.emplace_back(thing);
        }
        for (const auto& flower : flowers) {
            // Some are used up by it.
            while (flower && flower->Idle() && !flower->Dead() && flower->HasTapsAvailable() &&
                   LevelPlayer(Style::Plan).Tap(*flower)) {
            }
        }
    }
    /// How much of the wanted kind can be made of it by merges of three, which lose nothing.
    static float WorthOf(const MatchObjectDefinition* kind, const std::string& wanted) {
        float worth = 1;
        for (; kind && kind->PrefabName != wanted; worth /= 3) kind = LevelPlayer::WhatItMakes(*kind);
        return kind ? worth : 0;
    }
    static float WorthOf(LootTable* loot, const std::string& wanted) {
        if (!loot) return 0;
        return WorthOf(MatchObjectDefinition::Find(loot->GetDefaultLootPrefab()->TemplateName()), wanted);
    }
    /// So many can be made, whatever the player merges.
    static float CountThatCanBeMade(const std::string& wanted) {
        float count = 0;
        for (const DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
            const MatchObjectDefinition& kind = *thing->Definition;
            // The shadow in a keyhole is no key.
            if (thing->RequiresCellPlacement() && !thing->m_metaCell) continue;
            // Trees bear for ever.
            if (WorthOf(kind.HarvestLoot, wanted) > 0) return std::numeric_limits<float>::infinity();
            count += std::max({WorthOf(&kind, wanted), WorthOf(kind.BreaksInto, wanted),
                               WorthOf(kind.DeathLootTable, wanted)});
        }
        constexpr float k_rounding = 0.001f;
        return count + k_rounding;
    }
    /// Each with a key of its own, which may lie behind the one before.
    static void OpenTheDoorsWhoseKeysCanBeMade() {
        std::map<std::string, float> used;
        const Board::Cells openLand = Board::Instance()->AllCells;
        for (const Cell* hole : openLand) {
            if (!hole->IsLockedKeyhole()) continue;
            const std::string& key = hole->KeyObjectDefinition->PrefabName;
            if (CountThatCanBeMade(key) < ++used[key]) continue;
            Board::Instance()->m_fogMap->FindArea(hole->KeyedFogGroupId)->Unfog();
            Run(300);
        }
    }
    static float TimesThatItCanBeWon() {
        OpenTheDoorsWhoseKeysCanBeMade();
        const LevelData& level = Game::CurrentLevel->Data();
        return CountThatCanBeMade(level.LevelCompletion_PrefabName) /
               static_cast<float>(level.LevelCompletion_PrefabAmount);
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
            const LevelPlayer::Result result = LevelPlayer(Style::Plan).Play(k_longest);
            EXPECT_TRUE(result.isWon) << id << ", seed " << seed;
            missed = result.missedStars;
            if (missed.empty()) break;
        }
        EXPECT_THAT(missed, testing::IsEmpty()) << id;
    }
}

TEST_P(PlayedLevelsTest, WhoMergesOnlyThreesHasEnough) {
    Start();
    for (const std::string& id : Levels(GetParam())) {
        const LevelData& level = *LevelDataManager::GetLevelData(id);
        // The wind may bring more, but where imps come it brings only life.
        if (level.WindLootData && !level.EnemyScenario) continue;
        Enter(id, 1);
        EXPECT_GE(TimesThatItCanBeWon(), 1) << id;
    }
}

TEST_P(PlayedLevelsTest, WhateverHasHappenedThereIsAWayOut) {
    Start();
    for (const std::string& id : Levels(GetParam())) {
        const LevelData& level = *LevelDataManager::GetLevelData(id);
        if (level.IsChallenge) continue;
        // Where imps come, a slow player may end on a few patches.
        constexpr std::uint64_t k_seedsWithImps = 3;
        constexpr float k_muddle = 60;
        const bool hasImps = level.EnemyScenario != nullptr;
        for (std::uint64_t seed = 1; seed <= (hasImps ? k_seedsWithImps : 1); ++seed) {
            Enter(id, seed);
            if (hasImps) {
                PlaySlowlyUntilTheImpsAreGone();
            } else {
                LevelPlayer(Style::Chance).Play(k_muddle);
            }
            if (Game::CurrentLevel->IsOver()) continue;
            LevelPlayer(Style::Plan).Play(k_longest);
            EXPECT_TRUE(Game::CurrentLevel->IsOver()) << id << ", seed " << seed;
        }
    }
}

/// All but those of the first region, which show how it is done.
using LaterLevelsTest = PlayedLevelsTest;

TEST_P(LaterLevelsTest, NoSingleDragWins) {
    Start();
    for (const std::string& id : Levels(GetParam())) {
        Enter(id, 1);
        constexpr float k_untilThereIsSomeRoom = 60;
        while (Game::CurrentLevel->PlayerTime() < k_untilThereIsSomeRoom) {
            ASSERT_FALSE(LevelPlayer::OneDragWins()) << id;
            TapAllFlowers();
            LevelPlayer::Wait(5);
        }
    }
}

TEST_F(PlayedLevelsTest, WhoOnlyMergesThreesMeetsWhatTheLevelIsAbout) {
    Start();
    // The star that asks for it.
    const std::pair<const char*, std::size_t> questions[] = {
        {"Level_Grasslands_3", 2}, {"Level_Outskirts_1", 2}, {"Level_Outskirts_5", 0}};
    for (const auto& [id, star] : questions) {
        constexpr std::uint64_t k_runs = 6;
        constexpr float k_thinking = 3;
        int meetings = 0;
        for (std::uint64_t seed = 1; seed <= k_runs; ++seed) {
            Enter(id, seed);
            LevelPlayer(Style::Threes, k_thinking).Play(k_longest);
            meetings += Game::CurrentLevel->Data().ActiveStarGoals[star]->TimesDoneSoFar > 0;
        }
        // Most do, by luck not all. Where a level is won too soon, hardly anybody does.
        EXPECT_GE(meetings, 2) << id;
    }
}

constexpr std::array k_regions{"Start", "Grasslands", "Outskirts", "Grove",
                               "Isles", "Challenge",  "Meadow",    "Secret"};
INSTANTIATE_TEST_SUITE_P(Regions, PlayedLevelsTest, testing::ValuesIn(k_regions));
INSTANTIATE_TEST_SUITE_P(Regions, LaterLevelsTest, testing::ValuesIn(k_regions.begin() + 1, k_regions.end()));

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
