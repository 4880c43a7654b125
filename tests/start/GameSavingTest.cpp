#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "economy/Currencies.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "engine/widgets/Label.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "framework/Cryptography.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveDirectory.h"
#include "save/QLSaveLoad.h"
#include "save/RecordedPart.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "start/AutoSave.h"
#include "tests/start/WholeGameTest.h"
#include "text/ScriptTerms.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/map/WorldMapManager.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

class GameSavingTest : public WholeGameTest {
  protected:
    static void PutAside() {
        Engine::World::Pause(true);
        Engine::World::Pause(false);
    }

    static bool IsRead(const std::string& text) {
        return std::ranges::any_of(Engine::World::FindAll<Engine::Label>(),
                                   [&](const Engine::Label* label) { return label->Text() == text; });
    }

    /// What stands where, and which one it is.
    static std::multiset<std::string> Things() {
        std::multiset<std::string> things;
        for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            const Engine::Vec2 place = object->m_metaCell.Center();
            things.insert(object->Definition->PrefabName + " " + object->GUID_String() + " at " +
                          std::to_string(place.x) + ", " + std::to_string(place.y));
        }
        return things;
    }
};

TEST_F(GameSavingTest, AKilledGameComesBackAsItWasPutAside) {
    Start(k_levelID);
    DrawnObject::GetAllDrawnObjects().front()->DestroyDrawnObject();
    Run(1);
    Game::CurrentLevel->UpdatePointsCount(120);
    const std::int32_t points = Game::CurrentLevel->Points;
    Currencies::Charge(CurrencyID::Energy, 3);
    const std::int32_t energy = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    Game::TutorialOn = false;
    const QLPlayer withFriends{1, 2, INT64_MAX - 1, 4, 5, 6, {"somebody", "somebody else"}};
    Game::player = withFriends;
    const auto things = Things();
    PutAside();
    PutAside();

    Start();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Game::CurrentLevel->ID(), k_levelID);
    EXPECT_EQ(Things(), things);
    EXPECT_EQ(Game::CurrentLevel->Points, points);
    EXPECT_EQ(Game::CurrentLevel->Data().TimesExitedWithoutEnd, 2);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), energy);
    EXPECT_FALSE(Game::TutorialOn);
    EXPECT_EQ(Game::player, withFriends);
}

/// It lets rewards fall only later.
class SlowDisplay : public IGoalDisplay {
  public:
    int slotCount() const override { return 3; }
    void progressed(int, const Goal&) override {}
    void completed(int, Goal&, float) override {}
};

TEST_F(GameSavingTest, AGoalIsSavedWithItsRewardAndBeginsAnewWithItsLevel) {
    Start(k_levelID);
    SlowDisplay display;
    GoalManager::Display = &display;
    Goal* goal = GoalManager::StarGoals().at(1);
    goal->SetSatisfactionCount(goal->TimesToComplete);
    ASSERT_TRUE(goal->IsRewardOwed());
    const std::string reward = goal->GetNormalRewardPrefab()->TemplateName();
    const auto rewards = [&reward] {
        return DrawnObject::GetObjectCountOfType(*MatchObjectDefinition::Find(reward));
    };
    EXPECT_EQ(rewards(), 0);
    PutAside();
    PutAside();

    Start();
    EXPECT_TRUE(GoalManager::StarGoals().at(1)->m_completed);
    EXPECT_EQ(rewards(), 1);

    Game::Instance->DeleteCurrentLevel = true;
    Game::Instance->Request_LoadWorldMap();
    Run(30);
    Game::Instance->LoadLevel(k_levelID);
    Run(30);
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Game::CurrentLevel->Data().GetNumStarGoalsComplete(), 0);
}

class PlayedByChanceTest : public GameSavingTest {
  protected:
    static std::size_t Random(std::size_t count) {
        return static_cast<std::size_t>(Engine::Random::Int(0, static_cast<int>(count) - 1));
    }
    template <class Items>
    static auto& AnyOf(Items& items) {
        return *items[Random(items.size())];
    }
    static void DragSomething(bool andLetGo) {
        const DrawnObject::List things = DrawnObject::GetAllDrawnObjects();
        DrawnObject& held = AnyOf(things);
        if (!held.IsInADraggableState()) return;
        held.Select();
        // Often over one of its own kind, as players do; and what flies, over the edge.
        const Board& board = *Board::Instance();
        const DrawnObject& other = AnyOf(things);
        const bool isAlike = other.Definition == held.Definition;
        const Engine::Vec2 place = isAlike ? other.Position2D() : AnyOf(board.AllCells).Center();
        if (held.RequiresCellPlacement())
            held.UpdateDragOrClickTargetCell(board.GetMetaCell_CenteredOn(place, held));
        else
            held.SetRootPosition(place * 5.0f);
        Run(static_cast<int>(Random(10)));
        if (!andLetGo) return;
        held.PlayerDroppedFromDrag();
        held.Deselect();
        Run(static_cast<int>(Random(40)));
    }
    /// By kind, with what lies in orbs.
    static std::multiset<std::string> Owned() {
        std::multiset<std::string> kinds;
        for (const SaveData_DrawnObject& record : DrawnObject::GetSaveDataForAllDrawnObjects()) {
            // Life heals the land as soon as the game goes on.
            if (record.GetDefIfValid()->HasCategory(CategoryID::LifeParticles)) continue;
            kinds.insert(record.m_prefabName);
            if (!record.m_customLootData) continue;
            const auto& loot = record.m_customLootData->m_lootPrefabNames;
            kinds.insert(loot.begin(), loot.end());
        }
        return kinds;
    }
};

/// Errors on the way fail it too.
TEST_F(PlayedByChanceTest, NothingOfALevelIsLostWhenItIsSavedAndKilled) {
    Start(k_levelID);
    for (int kill = 0; kill < 12; ++kill) {
        LootOrb::Create(PrefabDB::GetPrefab("Dreamflower_1"))->SetRootPosition({0, 0});
        for (std::size_t drags = Random(20); drags > 0; --drags) DragSomething(true);
        DragSomething(Random(2) == 0);
        SaveSet::SaveNow();
        const auto before = Owned();
        Start();
        ASSERT_EQ(Owned(), before) << "after kill " << kill;
    }
}

TEST_F(GameSavingTest, LifeThatIsOnItsWayArrivesAfterTheNextStart) {
    Start(k_levelID);
    for (Cell* cell : std::vector(Board::Instance()->LivingCells)) {
        if (!cell->Occupied()) cell->MakeDead(5);
    }
    const auto leftToHeal = [] {
        float hp = 0;
        for (const Cell* cell : Board::Instance()->DeadCells) hp += cell->DeathComponent()->HP();
        return hp;
    };
    const float before = leftToHeal();
    const MatchObjectDefinition& life = *MatchObjectDefinition::Find("Life_Particle_3_Root");
    for (int i = 0; i < 5; ++i)
        life.CreateInstance()->SetRootPosition(Board::Instance()->Bounds().center.XY());
    constexpr float k_beyondItsNeed = 20;
    Component_FilledWithDeath& first = *Board::Instance()->DeadCells.front()->DeathComponent();
    const float healed = 5 * life.Strength + first.HP() + k_beyondItsNeed;
    ASSERT_GT(before, healed);
    first.HitByLifeParticle(first.HP() + k_beyondItsNeed, 1);
    Game::Instance->Request_LoadWorldMap();
    Run(60);

    Start(k_levelID);
    Play(10);
    EXPECT_FLOAT_EQ(leftToHeal(), before - healed);
}

TEST_F(GameSavingTest, WhatComesInTheFrameInWhichTheCampIsLeftWaitsForThePlayer) {
    Start(Globals::k_homeLevelID);
    Game::Instance->Request_LoadWorldMap();
    EXPECT_TRUE(Game::IsSimulationPaused()) << "what the board does now is in no save";
    Currencies::CreateCurrencyInCamp(CurrencyID::Emblems, 400);
    Run(60);
    const std::optional<SaveData_BringHome> rewards = QLSaveLoad::LoadBringHomeData();
    ASSERT_TRUE(rewards);
    EXPECT_FALSE(rewards->m_drawnObjectsData.empty());
}

TEST_F(GameSavingTest, TheCampsGoalsAreKnownElsewhere) {
    Start(Globals::k_homeLevelID);
    Goal* first = GoalManager::StarGoals().front();
    first->SetSatisfactionCount(first->TimesToComplete);
    PutAside();
    PutAside();

    Start(k_levelID);
    LevelData& camp = *LevelDataManager::GetLevelData(Globals::k_homeLevelID);
    EXPECT_TRUE(camp.ActiveStarGoals.empty());
    GoalManager::InitActiveGoalsWithSaveFileData(Globals::k_homeLevelID);
    ASSERT_EQ(camp.ActiveStarGoals.size(), 3u);
    EXPECT_EQ(camp.ActiveStarGoals[0]->LocalID, "a_2");
    EXPECT_EQ(camp.GetNumStarGoalsComplete(), 1);
}

TEST_F(GameSavingTest, TheBackButtonLeavesTheGameWithACompleteSave) {
    Start(k_levelID);
    const auto things = Things();
    Game::TEST_SimulateAndroidBackButtonPress = true;
    Run(1);
    auto* question = Engine::World::Find<Component_NGUI_ModalDialog2ButtonPlain>();
    ASSERT_TRUE(question);
    EXPECT_FALSE(Game::IsShuttingDown);
    question->MainButtonPressed();
    Run(60);
    EXPECT_TRUE(Game::IsShuttingDown);
    Start();
    ASSERT_TRUE(Game::CurrentLevel);
    EXPECT_EQ(Things(), things);
}

TEST_F(GameSavingTest, WhoPaidForALevelIsInItAfterAKill) {
    Start();
    ASSERT_TRUE(Game::InWorld());
    const auto energy = [] { return Currencies::GetCurrencyAmount(CurrencyID::Energy); };
    const std::int32_t before = energy();
    ASSERT_TRUE(WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(k_levelID, false, nullptr, nullptr));
    EXPECT_LT(energy(), before);
    while (!Game::CurrentLevel) Run(1);
    Run(5);
    Start();
    ASSERT_TRUE(Game::CurrentLevel) << "what was paid is gone, and the player stands on the map";
    EXPECT_EQ(Game::CurrentLevel->ID(), k_levelID);
}

TEST_F(GameSavingTest, ALevelWhoseMapHasChangedBeginsAnewAndThePlayerIsTold) {
    Start(k_levelID);
    ++LevelDataManager::GetLevelData(k_levelID)->MapVersion;
    PutAside();
    Start();
    EXPECT_TRUE(Game::InWorld());
    EXPECT_FALSE(QLSaveLoad::HasLevelData(k_levelID));
    EXPECT_EQ(LevelDataManager::GetLevelData(k_levelID)->TimesExitedWithoutEnd, 0) << "it would be dearer";
    EXPECT_TRUE(IsRead(ScriptLocalization::Script::Dialog_LevelUpdated_Title()));
}

TEST_F(GameSavingTest, WhatIsSpentOnTheWorldMapStaysSpent) {
    Start();
    ASSERT_TRUE(Game::InWorld());
    Currencies::Charge(CurrencyID::Energy, 3);
    const std::int32_t energy = Currencies::GetCurrencyAmount(CurrencyID::Energy);
    PutAside();
    Start();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Energy), energy);
}

TEST_F(GameSavingTest, AGameThatEndsWhileItLoadsSpoilsNothing) {
    Start();
    Currencies::Charge(CurrencyID::Energy, 3);
    PutAside();
    const auto saved = QLSaveLoad::LoadPlayerData()->m_energy;
    Restart();
    Engine::RegisterEngineTypes();
    Engine::Templates::Load();
    StartGame("");
    Run(20);
    ASSERT_FALSE(Game::Instance->m_gameDataLoaded);
    Engine::World::Quit();
    EXPECT_EQ(QLSaveLoad::LoadPlayerData()->m_energy, saved);
}

TEST_F(GameSavingTest, WhoClosesTheGameAsItOpensFindsHisLevelAgain) {
    Start(k_levelID);
    PutAside();
    Restart();
    Engine::RegisterEngineTypes();
    Engine::Templates::Load();
    StartGame("");
    // Else he would stand on the map, and pay to come back.
    for (int frame = 0; frame < 2000 && !IsPlaying(); ++frame) {
        Run(1);
        SaveSet::SaveNow();
        ASSERT_EQ(QLSaveLoad::LoadPlayerData()->m_savedInLevelID, k_levelID) << frame;
    }
    Game::Instance->Request_LoadWorldMap();
    Run(1);
    SaveSet::SaveNow();
    EXPECT_FALSE(QLSaveLoad::LoadPlayerData()->m_savedInLevelID);
}

class AutoSaveTest : public GameSavingTest {
  protected:
    /// Long frames, of which few make a minute.
    static void Wait(float seconds) {
        for (float left = seconds; left > 0; left -= Engine::Time::k_longestFrame)
            Engine::RunFrame(Engine::Time::k_longestFrame);
    }
    static std::int32_t Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }
    static void SetCoins(std::int32_t coins) {
        Currencies::SetCurrencyAmount(CurrencyID::Emblems, coins, true);
    }
    static std::int32_t SavedCoins() { return QLSaveLoad::LoadPlayerData()->m_emblems; }
};

TEST_F(AutoSaveTest, AMinuteIsTheMostThatAKillCanTake) {
    Start(k_levelID);
    SetCoins(77);
    const auto things = Things();
    Wait(AutoSave::k_secondsBetween + 1);
    Start();
    EXPECT_EQ(Coins(), 77);
    EXPECT_EQ(Things(), things);
    EXPECT_EQ(Game::CurrentLevel->Data().TimesExitedWithoutEnd, 0) << "nobody left the level";
}

TEST_F(AutoSaveTest, WhoLooksElsewhereFindsTheGameSavedButNoMergeEnded) {
    for (const MatchStateID state :
         {MatchStateID::SwoopingToCell, MatchStateID::SwoopingToOffGridLocation, MatchStateID::Dying}) {
        Start(k_levelID);
        const std::int32_t coins = Coins() + 77;
        SetCoins(coins);
        // It stays so while the board stands still.
        Game::CurrentLevel->ActivePausers.push_back(Game::Instance.Get());
        const DrawnObject::List things = DrawnObject::GetAllDrawnObjects();
        things.front()->m_matchPartners = {things.back()};
        things.back()->SetState(MatchStateID::ReservedForMatch);
        ASSERT_TRUE(things.front()->SetState(state));
        Engine::Input::SetFocus(false);
        Run(1);
        EXPECT_NE(SavedCoins(), coins);
        Wait(AutoSave::k_longestWait + 1);
        EXPECT_EQ(SavedCoins(), coins);
    }
}

TEST_F(AutoSaveTest, ARuleThatSavesThePlayerSavesTheBoardWithIt) {
    Start(k_levelID);
    PutAside();
    const std::size_t numThings = Things().size();
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dreamflower_1"), {});
    SetCoins(77);
    QLSaveLoad::SavePlayerData(SaveData_PlayerData::GetSaveDataObject());
    Run(1);
    Start();
    EXPECT_EQ(Coins(), 77);
    EXPECT_EQ(Things().size(), numThings + 1);
}

TEST_F(AutoSaveTest, ALevelThatIsOverStaysDeletedHoweverOftenTheGameSaves) {
    Start(k_levelID);
    PutAside();
    Game::Instance->DeleteCurrentLevel = true;
    PutAside();
    PutAside();
    EXPECT_FALSE(QLSaveLoad::HasLevelData(k_levelID));
}

TEST_F(AutoSaveTest, AFullDiskLosesNothingAndThePlayerIsToldOnce) {
    Start(k_levelID);
    PutAside();
    // Nothing can be written where a folder stands.
    const std::string obstacle = QLSaveDirectory::GetFullPath("SaveSet.pending.new/x");
    std::filesystem::create_directories(obstacle);
    SetCoins(77);
    EXPECT_FALSE(SaveSet::SaveNow());
    EXPECT_FALSE(SaveSet::SaveNow());
    const std::size_t numDialogs = GuiManager::ModalDialogs.size();
    Run(1);
    EXPECT_THAT(GuiManager::ModalDialogs, testing::SizeIs(numDialogs + 1));
    std::filesystem::remove_all(std::filesystem::path(obstacle).parent_path());
    Wait(AutoSave::k_secondsBetween + AutoSave::k_longestWait);

    // Once it could save again, the next time is news.
    std::filesystem::create_directories(obstacle);
    const std::size_t numOpen = GuiManager::ModalDialogs.size();
    EXPECT_FALSE(SaveSet::SaveNow());
    Run(1);
    EXPECT_THAT(GuiManager::ModalDialogs, testing::SizeIs(numOpen + 1));
    std::filesystem::remove_all(std::filesystem::path(obstacle).parent_path());
    Start();
    EXPECT_EQ(Coins(), 77);
}

/// Its thing can't be written.
class InkBlot : public Engine::Component, public RecordedPart {
  public:
    void WriteTo(SaveData_DrawnObject&) const override { throw std::runtime_error("a blot"); }
    bool ReadFrom(const SaveData_DrawnObject&) override { return true; }
};

TEST_F(AutoSaveTest, AThingThatCantBeWrittenKeepsItsLastRecordAndHoldsUpNobody) {
    Start(k_levelID);
    PutAside();
    const auto things = Things();
    DrawnObject::GetAllDrawnObjects().front()->Object().AddComponent<InkBlot>();
    SetCoins(77);
    EXPECT_TRUE(SaveSet::SaveNow());
    EXPECT_THAT(Engine::DeveloperErrors::Take(), testing::SizeIs(1));
    Start();
    EXPECT_EQ(Coins(), 77);
    EXPECT_EQ(Things(), things);
}

TEST_F(AutoSaveTest, APurseIsNotSavedWithoutItsBoardAndThePlayerHearsOfIt) {
    Start(k_levelID);
    SetCoins(5);
    PutAside();
    // It is made ready only by the save.
    MatchObjectDefinition& kind = *MatchObjectDefinition::Definitions.Item("Dreamflower_1");
    kind.Event_CreatedFunction = [](DrawnObject&) { throw std::runtime_error("a fault on the board"); };
    DrawnObject::Create("Dreamflower_1");
    SetCoins(77);
    const std::size_t numDialogs = GuiManager::ModalDialogs.size();
    EXPECT_FALSE(SaveSet::SaveNow());
    EXPECT_EQ(SavedCoins(), 5);
    EXPECT_THAT(Engine::DeveloperErrors::Take(), testing::SizeIs(1));
    Run(1);
    EXPECT_THAT(GuiManager::ModalDialogs, testing::SizeIs(numDialogs + 1));
    Wait(AutoSave::k_secondsBetween + AutoSave::k_longestWait);
    EXPECT_EQ(SavedCoins(), 77);
}

TEST_F(AutoSaveTest, ASaveFromElsewhereIsNotOverwrittenBeforeItIsLoaded) {
    Start();
    SetCoins(77);
    PutAside();
    nlohmann::json files;
    for (const auto& file : QLSaveLoad::Local().LoadAll())
        files[file.name] = Framework::Base64::Encode(*file.bytes);
    SetCoins(5);
    ASSERT_TRUE(QLSaveLoad::ReplaceSave(files.dump()));
    PutAside();
    EXPECT_EQ(SavedCoins(), 77);
    Game::Instance->ReloadFromSave();
    EXPECT_EQ(Coins(), 77);
    SetCoins(78);
    PutAside();
    EXPECT_EQ(SavedCoins(), 78);

    // Only the settings know which folder it lies in.
    std::filesystem::remove(Path("settings.json"));
    Start();
    EXPECT_EQ(Coins(), 78);
    PutAside();
    Start();
    EXPECT_EQ(Coins(), 78);
}

TEST_F(AutoSaveTest, ABrokenPlayerFileIsKeptAndThePlayerIsTold) {
    Start();
    PutAside();
    Engine::Files::WriteAtomically(QLSaveDirectory::GetFullPath("_playerData.txt"), "broken");
    Start();
    EXPECT_EQ(Engine::Files::Read(QLSaveDirectory::GetFullPath("_playerData_BACKUP.txt")), "broken");
    EXPECT_TRUE(IsRead(ScriptLocalization::Script::Dialog_SaveBroken_Header()));
}

}  // namespace
}  // namespace Quorlan::Velmora
