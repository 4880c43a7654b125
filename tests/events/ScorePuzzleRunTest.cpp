#include "economy/Currencies.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Widget.h"
#include "foundation/Globals.h"
#include "game/AndroidBackPathItem.h"
#include "levels/LevelDataManager.h"
#include "save/SaveSet.h"
#include "tests/events/ScorePuzzleTest.h"
#include "ui/events/Component_NGUI_Modal_BoosterShop.h"
#include "ui/events/QLScorePuzzleBannerView.h"
#include "ui/levels/Component_NGUI_ModalLevelOptions.h"

namespace Quorlan::Velmora {
namespace {

using enum QLBoosterType;

/// Nothing fits any more.
const std::vector<std::string> k_full{"        ", " 123    ", "123412  ", "214321  ", "123134  ", "        "};

const LevelData& Record() {
    return *LevelDataManager::GetLevelData(QLScorePuzzleLevelController::EventLevelID);
}
std::int32_t Held(QLBoosterType booster) {
    return Currencies::GetCurrencyAmount(Boosters::CurrencyOf(booster));
}

TEST_F(ScorePuzzleTest, BoostersHelpWhereNoMoveIsLeft) {
    StartRun();
    Fill(k_full);
    EXPECT_EQ(Puzzle().PuzzleState(), State::NoMoves);
    Boosters().ToggleBooster(ShovelSelected);
    Run(1);
    EXPECT_EQ(Puzzle().PuzzleState(), State::Playing);
    Boosters().ToggleBooster(ShovelSelected);
    Run(2);
    EXPECT_EQ(Puzzle().PuzzleState(), State::NoMoves);

    const std::int32_t shovels = Held(ShovelSelected);
    Boosters().ToggleBooster(ShovelSelected);
    Run(1);
    Tap(*At(0, 1));
    EXPECT_EQ(Held(ShovelSelected), shovels - 1);
    EXPECT_EQ(At(0, 1), nullptr);
    EXPECT_EQ(Puzzle().PuzzleState(), State::Playing);

    const std::int32_t swappers = Held(SwapperSelected);
    Boosters().ToggleBooster(SwapperSelected);
    Run(1);
    Tap(*At(0, 3));
    EXPECT_EQ(Held(SwapperSelected), swappers) << "it takes two";
    Tap(*At(3, 3));
    EXPECT_EQ(Held(SwapperSelected), swappers - 1);
    EXPECT_EQ(KindAt(0, 3) + KindAt(3, 3), "Laurel_4Laurel_1");

    Boosters().ToggleBooster(BombSelected);
    Run(1);
    Tap(Generator());
    EXPECT_TRUE(Puzzle().IsPlayAreaFree());
    EXPECT_FALSE(Boosters().IsAnyBoosterSelected());
    Tap(Generator());
    EXPECT_EQ(CellsWhere(false, true).size(), 3u);
}

TEST_F(ScorePuzzleTest, NothingThatCanBeDugOutLiesUnderTheVerdict) {
    StartRun();
    Fill(k_full);
    const auto onScreen = [](const Engine::Camera& camera, const Engine::Bounds& bounds) {
        const Engine::Vec2 from = camera.WorldToScreen(bounds.Min()).XY();
        const Engine::Vec2 to = camera.WorldToScreen(bounds.Max()).XY();
        return Engine::Rect{from.x, from.y, to.x - from.x, to.y - from.y};
    };
    for (const Engine::Vec2 size : {Engine::Vec2{1280, 720}, {1024, 768}, {2400, 1080}, {450, 900}}) {
        Engine::Input::SetScreen(size, 0);
        Run(30);
        const auto* verdict = Engine::World::FindObject("No Moves")->GetComponent<Engine::Widget>();
        const Engine::Rect covered =
            onScreen(*Engine::Camera::ForLayer(verdict->Object().Layer()), verdict->WorldBounds());
        for (const Cell* cell : CellsWhere(true, true)) {
            const Engine::Rect thing = onScreen(*CameraManager::Camera(), cell->Occupant()->DrawnBounds());
            EXPECT_FALSE(thing.Overlaps(covered))
                << "at " << cell->XIndex() << ", " << cell->YIndex() << ", " << size.x << " wide";
        }
    }
}

TEST_F(ScorePuzzleTest, TheInfoBarGivesWayToTheVerdict) {
    // Who has won no level yet has no bar.
    for (const bool hasBar : {true, false}) {
        StartRun();
        Engine::SceneObject& bar = *Engine::World::FindObject("Object Info Bar")->FindByPath("Bar");
        bar.SetActive(hasBar);
        Fill(k_full);
        EXPECT_FALSE(bar.IsActive());
        Boosters().ToggleBooster(ShovelSelected);
        Run(1);
        EXPECT_EQ(bar.IsActive(), hasBar);
        Boosters().ToggleBooster(ShovelSelected);
        Run(2);
        EXPECT_FALSE(bar.IsActive());
    }
}

TEST_F(ScorePuzzleTest, WhoTapsABoosterTwiceHasItInHand) {
    StartRun();
    const auto shovel = Engine::InterfaceInput::FindTapPlace("Shovel");
    ASSERT_EQ(shovel.problem, "");
    for (int tap = 0; tap < 2; ++tap) {
        Engine::Input::Press(1, shovel.position);
        Run(3);
        Engine::Input::Release(1, shovel.position);
        Run(5);
    }
    EXPECT_TRUE(Boosters().IsAnyBoosterSelected());
}

TEST_F(ScorePuzzleTest, WhoHasNoBoosterIsOfferedSome) {
    StartRun();
    Currencies::SetCurrencyAmount(Boosters::CurrencyOf(BombSelected), 0, false);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 200, true);
    Boosters().ToggleBooster(BombSelected);
    EXPECT_FALSE(Boosters().IsAnyBoosterSelected());
    auto* shop = InterfaceParts::Find<Component_NGUI_Modal_BoosterShop>();
    ASSERT_TRUE(shop->Object().IsActive());
    for (int click = 0; click < 2; ++click) shop->OnPurchaseBundleClicked();
    EXPECT_EQ(Held(BombSelected), Boosters::k_bundleSize) << "a double click buys once";
    const std::int32_t gems = 200 - Boosters::CostOfBundle(BombSelected);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems);

    Run(30);
    Currencies::SetCurrencyAmount(Boosters::CurrencyOf(BombSelected), 0, false);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 1, true);
    Boosters().ToggleBooster(BombSelected);
    ASSERT_TRUE(shop->Object().IsActive());
    shop->OnPurchaseBundleClicked();
    EXPECT_EQ(Held(BombSelected), 0) << "the gems don't suffice";
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), 1);
}

TEST_F(ScorePuzzleTest, WhoLaysABoosterDownAtTheMachineGetsThingsWithTheNextTap) {
    StartRun();
    Boosters().ToggleBooster(ShovelSelected);
    Run(1);
    Tap(Generator());
    EXPECT_FALSE(Boosters().IsAnyBoosterSelected());
    EXPECT_TRUE(Puzzle().IsPlayAreaFree());
    Run(60);
    Tap(Generator());
    EXPECT_EQ(CellsWhere(false, true).size(), 3u);
}

TEST_F(ScorePuzzleTest, WhatTradesPlacesMayMerge) {
    StartRun();
    Fill({"        ", "        ", "112     ", "        ", "    1   ", "        "});
    Boosters().ToggleBooster(SwapperSelected);
    Run(1);
    Tap(*At(2, 3));
    Tap(*At(4, 1));
    Run(60);
    EXPECT_EQ(KindAt(2, 3) + KindAt(4, 1), "Laurel_2Laurel_2");
    EXPECT_EQ(CellsWhere(true, true).size(), 2u);
}

TEST_F(ScorePuzzleTest, TheLastMergeMaySetOffAnother) {
    StartRun();
    Fill({"        ", " 453    ", "354535  ", "435211  ", "543241  ", "        "});
    Drag(*At(5, 1), *Board::Instance()->GetCell(4, 2));
    Run(120);
    EXPECT_EQ(KindAt(4, 2), "Laurel_3") << "out of three that came of leaves, or were there";
    EXPECT_EQ(Puzzle().PuzzleState(), State::Playing) << "there is marble again";
}

TEST_F(ScorePuzzleTest, EndsWhateverThePlayerDoes) {
    StartRun();
    constexpr int k_longestRun = 2000;
    int moves = 0;
    for (; moves < k_longestRun && !Puzzle().FinishedTheLevel(); ++moves) {
        const Cells inPlay = CellsWhere(false, true);
        const Cells free = CellsWhere(true, false);
        if (Puzzle().PuzzleState() == State::NoMoves) {
            if (Held(ShovelSelected) == 0) {
                Puzzle().Event_NoMoves_FinishButtonPressed();
                break;
            }
            Boosters().ToggleBooster(ShovelSelected);
            Run(1);
            Tap(*Any(CellsWhere(true, true))->Occupant());
        } else if (inPlay.empty()) {
            Tap(Generator());
        } else {
            const bool isCareless = free.empty() || Globals::Chance(0.3f);
            Drag(*Any(inPlay)->Occupant(), *Any(isCareless ? Board::Instance()->AllCells : free));
        }
    }
    ASSERT_TRUE(Puzzle().FinishedTheLevel()) << "after " << moves << " moves";
    EXPECT_GT(Game::CurrentLevel->Points, 0);
}

TEST_F(ScorePuzzleTest, AFinishedRunIsWonOnceAndOneLeftEarlyIsLost) {
    StartRun();
    Fill(k_full);
    Game::CurrentLevel->Points = 1234;
    Puzzle().Event_NoMoves_FinishButtonPressed();
    Run(30);
    EXPECT_TRUE(InterfaceParts::IsShowing<QLScorePuzzleBannerView>());
    Puzzle().CompleteLevel();
    Puzzle().CompleteLevel();
    Run(300);
    EXPECT_TRUE(Game::InWorld());
    EXPECT_EQ(Record().TimesWon, 1);
    EXPECT_EQ(Record().HighScore, 1234);

    Start(QLScorePuzzleLevelController::EventLevelID);
    EXPECT_EQ(Record().HighScore, 1234) << "saved";
    Boosters().ToggleBooster(ShovelSelected);
    AndroidBackPathItem::AndroidBackButtonPressed();
    EXPECT_FALSE(Boosters().IsAnyBoosterSelected()) << "what was chosen last is taken back first";
    EXPECT_FALSE(InterfaceParts::IsShowing<Component_NGUI_ModalLevelOptions>());
    // The run would be gone, so the player is asked.
    AndroidBackPathItem::AndroidBackButtonPressed();
    Run(30);
    EXPECT_TRUE(Game::InAnEventArea_Type2_ScorePuzzle());
    ASSERT_TRUE(InterfaceParts::IsShowing<Component_NGUI_ModalLevelOptions>());
    InterfaceParts::Find<Component_NGUI_ModalLevelOptions>()->Event_WorldButtonPressed();
    Run(300);
    EXPECT_TRUE(Game::InWorld());
    EXPECT_EQ(Record().TimesWon, 1);
    EXPECT_EQ(Record().TimesLost, 1);
}

/// One merge comes out of the other.
class ScorePuzzleChainTest : public ScorePuzzleTest {
  protected:
    static constexpr std::size_t k_thingsLeft = 8;

    static void SetItOff() {
        StartRun();
        Fill({"        ", " 11     ", "23 1    ", "2213    ", "3 121   ", "        "});
        Boosters().ToggleBooster(SwapperSelected);
        Run(1);
        Tap(*At(2, 1));
        // Not by a finger, which would wait until all is at rest.
        Boosters().TakesTap(*At(1, 3));
    }
};

TEST_F(ScorePuzzleChainTest, AKillKeepsAllOfIt) {
    SetItOff();
    Run(120);
    EXPECT_EQ(CellsWhere(true, true).size(), k_thingsLeft);
    const std::int32_t points = Game::CurrentLevel->Points;
    Start();
    EXPECT_EQ(CellsWhere(true, true).size(), k_thingsLeft);
    EXPECT_EQ(Game::CurrentLevel->Points, points);
}

TEST_F(ScorePuzzleChainTest, WhoClosesTheGameFindsItDone) {
    SetItOff();
    Run(10);
    SaveSet::SaveNow();
    Start();
    EXPECT_EQ(CellsWhere(true, true).size(), k_thingsLeft);
}

}  // namespace
}  // namespace Quorlan::Velmora
