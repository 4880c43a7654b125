#include <algorithm>
#include <functional>

#include "board/Board.h"
#include "creatures/Shouts.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/text/TextMesh.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "tests/objects/BoardObjectTest.h"
#include "tests/start/WholeGameTest.h"
#include "text/Localization_TextObjectToggler.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/onboard/FloatingText.h"
#include "ui/onboard/FloatingTextManager.h"
#include "ui/toolkit/FreeView.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using Engine::Vec3;

namespace {

class FloatingTextTest : public BoardObjectTest {
  protected:
    FloatingTextTest() { Engine::Templates::Create("FloatingTextManager"); }

    static FloatingText* Newest() { return Engine::World::Find<FloatingText>(); }
};

const StaysReadable* SignInView() {
    const Engine::Rect view = Engine::Camera::Main()->WorldRect();
    const auto sign = std::ranges::find_if(StaysReadable::Live(), [&view](const StaysReadable* one) {
        return view.Contains(one->AreaOnBoard().Center());
    });
    return sign == StaysReadable::Live().end() ? nullptr : *sign;
}

}  // namespace

TEST_F(FloatingTextTest, ItGrowsRisesAndIsGoneAfterTwoSeconds) {
    FloatingText::CreateCurrencyFloatingText("+5", CurrencyID::Emblems, {1, 1, 0}, 6);
    Engine::SceneObject& text = Newest()->Object();
    EXPECT_EQ(text.LocalScale(), Vec3(0, 0, 1));
    const float start = text.Position().y;
    Frame(40);
    EXPECT_NEAR(text.LocalScale().x, 2, 0.01);
    EXPECT_GT(text.Position().y, start + 0.3f);
    Frame(75);
    EXPECT_LT(text.LocalScale().y, 1) << "it collapses";
    Frame(10);
    EXPECT_FALSE(Newest());
}

TEST_F(FloatingTextTest, PointsOfMergesBesideEachOtherAreOneText) {
    MakeBoard(3, 3);
    const ObjectTemplate look = PrefabDB::GetPrefab(FloatingTextManager::Instance()->PointsAmountPrefabs[0]);
    const DrawnObject& object = Put(A, 1, 1);
    for (const char* const shown : {"+4000", "+8000"}) {
        FloatingText::CreateObjectMatchedPointsText(4000, look, object);
        EXPECT_EQ(Newest()->Object().GetComponentBelow<Engine::TextMesh>()->Text(), shown);
    }
}

TEST_F(FloatingTextTest, InfoStandsBesideItsObject) {
    const struct {
        TextAppearLocationID placement;
        Vec3 direction;
    } cases[] = {{TextAppearLocationID::Above, {0, 1}},
                 {TextAppearLocationID::Below, {0, -1}},
                 {TextAppearLocationID::Left, {-1, 0}},
                 {TextAppearLocationID::Right, {1, 0}},
                 {TextAppearLocationID::OverlapObject, {0, 0}}};
    MakeBoard(3, 3);
    const DrawnObject& object = Put(A, 1, 1);
    const Engine::Bounds picture = Globals::GetTotalBounds(object.Object());
    for (const auto& [placement, direction] : cases) {
        FloatingText* text = FloatingText::CreateInfoText("Full", InfoTextColorID::Red, object, placement);
        const Vec3 place = text->Object().Position();
        EXPECT_GE(Engine::Dot(place - picture.center, direction), Engine::Dot(picture.extents, direction))
            << "outside the picture";
        EXPECT_TRUE(direction.x != 0 || place.x == object.X());
        text->Object().DestroyNow();
    }
}

TEST_F(FloatingTextTest, EveryTemplateThatCodeNamesWrites) {
    for (const char* term : {"Misc/Combo_0A", "Misc/Combo_1A"}) FloatingText::CreateChainText(term, 99, {});
    FloatingText::CreateDragonPowerUpAtLocation({}, 0);
    for (const auto& [currency, name] : FloatingTextManager::CurrencyFloatingTextPrefabNames) {
        FloatingText::CreateCurrencyFloatingText("+1", currency, {}, 1);
    }
    EXPECT_EQ(Engine::World::FindAll<FloatingText>().size(), 7u);
    for (const FloatingText* text : Engine::World::FindAll<FloatingText>()) {
        EXPECT_NE(text->Object().GetComponentBelow<Engine::TextMesh>()->Text(), "") << text->Object().Name();
    }
    FloatingText::CreateCurrencyFloatingText("+1", CurrencyID::Life, {}, 1);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

/// In a new player's camp.
class FloatingTextInGameTest : public WholeGameTest {
  protected:
    FloatingTextInGameTest() {
        Start("Level_Home");
        constexpr int k_untilTheViewRests = 300;
        Run(k_untilTheViewRests);
    }
};

TEST_F(FloatingTextInGameTest, NoneLiesInAnotherOrUnderWhatCoversTheBoard) {
    const Engine::Rect view = Engine::Camera::Main()->WorldRect();
    const std::vector<Engine::Rect> taken = FreeView::TakenFromWords();
    ASSERT_GT(taken.size(), 4u) << "corners, purses and signs";
    for (const Engine::Rect& area : taken) {
        const Vec3 place(area.Center());
        if (!view.Contains(place.XY())) continue;
        FloatingText::CreateCurrencyFloatingText("+10", CurrencyID::Emblems, place, 1);
        FloatingText::CreateCurrencyFloatingText("+30", CurrencyID::Stone, place, 1);
    }
    Run(60);
    std::vector<Engine::Rect> readable = FreeView::TakenFromWords();
    for (const FloatingText* text : Engine::World::FindAll<FloatingText>()) {
        const Engine::Rect area = Globals::GetTotalBounds(text->Object()).Front();
        EXPECT_TRUE(view.Contains({area.x, area.y}) && view.Contains({area.Right(), area.Top()}));
        for (const Engine::Rect& other : readable)
            EXPECT_FALSE(area.Overlaps(other)) << text->Object().Name();
        readable.push_back(area);
    }
}

TEST_F(FloatingTextInGameTest, WhatADragonSaysAndGainsLeavesItsFaceFree) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    const Engine::Rect taken = sign->AreaOnBoard();
    DrawnObject& dragon = *DrawnObject::Create("Dragon_Crimson_1_Root");
    const std::function<void()> words[] = {
        [&] { Shouts::Shout("\"Hello!\"", ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, dragon); },
        [&] { FloatingText::CreateDragonPowerUp(dragon.Root(), 1); }};
    for (const auto& say : words) {
        // All else that is told about it is over.
        Run(300);
        // There is no room above its head.
        dragon.SetRootPosition({taken.Center().x, taken.y - dragon.DrawnBounds().Size().y});
        say();
        Run(60);
        for (const FloatingText* text : Engine::World::FindAll<FloatingText>()) {
            const Engine::Rect area = Globals::GetTotalBounds(text->Object()).Front();
            EXPECT_FALSE(area.Overlaps(dragon.DrawnBounds().Front())) << text->Object().Name();
        }
    }
}

TEST_F(FloatingTextInGameTest, WordsLieBesideWhatTheySpeakOf) {
    const Engine::Rect view = Engine::Camera::Main()->WorldRect();
    const ObjectTemplate points =
        PrefabDB::GetPrefab(FloatingTextManager::Instance()->PointsAmountPrefabs[0]);
    DrawnObject& thing = *DrawnObject::Create("Dreamflower_4");
    // Here and there, the place above it lies under what hangs on the screen.
    for (float x = view.x + 2; x < view.Right() - 2; x += 2) {
        thing.SetRootPosition({x, view.Top() - 2});
        FloatingText::CreateInfoText("New", InfoTextColorID::Green, thing);
        FloatingText::CreateObjectMatchedPointsText(30, points, thing);
        Run(60);
        for (const FloatingText* text : Engine::World::FindAll<FloatingText>()) {
            const Engine::Rect words = Globals::GetTotalBounds(text->Object()).Front();
            EXPECT_FALSE(words.Overlaps(thing.DrawnBounds().Front())) << x;
        }
        Run(120);
    }
}

TEST_F(FloatingTextInGameTest, WordsStayWhereTheyAreRead) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    const Vec3 middle(Engine::Camera::Main()->WorldRect().Center());
    FloatingText::CreateCurrencyFloatingText("+10", CurrencyID::Emblems, middle, 1);
    const Engine::SceneObject& text = Engine::World::Find<FloatingText>()->Object();
    for (const bool isRead : {false, true}) {
        Run(isRead ? 30 : 10);
        const Vec3 place = text.Position();
        sign->Object().Parent()->SetPosition(place);
        Run(15);
        EXPECT_EQ(Engine::Distance(text.Position(), place) < 0.1f, isRead);
    }
}

TEST_F(FloatingTextInGameTest, AtTheEdgeOfTheViewItIsReadWholeOrNotAtAll) {
    const Engine::Rect view = Engine::Camera::Main()->WorldRect();
    const ObjectTemplate look = PrefabDB::GetPrefab("FloatingTextPro_InfoNormal_Green");
    for (const float beyond : {0.1f, 0.6f, 2.0f, 5.0f}) {
        for (const Engine::Vec2 place : {Engine::Vec2{view.x - beyond, view.Center().y},
                                         Engine::Vec2{view.Right() + beyond, view.Center().y},
                                         Engine::Vec2{view.Center().x, view.y - beyond},
                                         Engine::Vec2{view.Center().x, view.Top() + beyond}}) {
            FloatingText* text = FloatingText::Create("Discovered: Dreamflower", TextTypeID::Text, look,
                                                      Vec3(place), {0.5f, 0.5f, 0, 1});
            Run(60);
            const Engine::Rect area = Globals::GetTotalBounds(text->Object()).Front();
            const bool isWhole = view.Contains({area.x, area.y}) && view.Contains({area.Right(), area.Top()});
            EXPECT_TRUE(isWhole || !area.Overlaps(view)) << place.x << ", " << place.y;
            text->Object().DestroyNow();
        }
    }
}

TEST_F(FloatingTextInGameTest, AMeterBehindTheInterfaceShowsNoHalfWords) {
    Engine::SceneObject& meter = *Engine::Templates::Create("NGUI_InWorld_ProgressMeter_HealLand");
    Board::PutIntoWorldUI(meter);
    auto* words = meter.FindByPath("Label")->GetComponent<Engine::Label>();
    words->SetText("1/2");
    const Engine::Vec2 corner = FreeView::Covered().front().Center();
    const Engine::Vec2 middle = Engine::Camera::Main()->WorldRect().Center();
    for (const auto& [place, alpha] : {std::pair{corner, 0.0f}, std::pair{middle, 1.0f}}) {
        meter.SetPosition(Vec3(place));
        Run(2);
        EXPECT_EQ(words->Alpha(), alpha);
    }
    // The second of two rising texts steps aside, to where the meter is.
    for (int text = 0; text < 2; ++text)
        FloatingText::CreateCurrencyFloatingText("+1000", CurrencyID::Emblems, Vec3(middle), 1);
    Run(40);
    const Vec3 second = Engine::World::FindAll<FloatingText>().back()->Object().Position();
    meter.SetPosition(meter.Position() + second - words->WorldBounds().center);
    for (const float alpha : {0.0f, 1.0f}) {
        Run(2);
        EXPECT_EQ(words->Alpha(), alpha);
        Run(120);
    }
}

TEST_F(FloatingTextInGameTest, WordsOfANewMeterThatLieInOthersAreNeverSeen) {
    const auto newWords = [] {
        Engine::SceneObject& meter = *Engine::Templates::Create("NGUI_InWorld_ProgressMeter_HealLand");
        Board::PutIntoWorldUI(meter);
        meter.SetPosition(Vec3(Engine::Camera::Main()->WorldRect().Center()));
        auto* words = meter.FindByPath("Label")->GetComponent<Engine::Label>();
        words->SetText("Life: 0/2");
        return words;
    };
    const Engine::Widget& older = *newWords();
    Run(2);
    EXPECT_EQ(older.Alpha(), 1);
    const Engine::Widget& younger = *newWords();
    for (int frame = 0; frame < 5; ++frame) {
        EXPECT_EQ(younger.Alpha(), 0) << frame;
        Run(1);
    }
}

TEST_F(FloatingTextInGameTest, ButtonsOverMetersKeepClearOfThoseOfTheScreenAndOfEachOther) {
    const auto newButton = [] {
        Engine::SceneObject& meter = *Engine::Templates::Create("NGUI_InWorld_ProgressMeter_Sleep");
        Board::PutIntoWorldUI(meter);
        Engine::SceneObject* button = meter.FindByPath("Above/Speed Up");
        button->SetActive(true);
        return button;
    };
    const auto moveTo = [](const Engine::SceneObject& button, Vec3 place) {
        button.Parent()->SetPosition(place);
        Run(60);
    };
    const auto areaOf = [](const Engine::SceneObject& button) {
        return button.GetComponent<CoversBoard>()->AreaOnBoard();
    };
    const Engine::SceneObject& button = *newButton();
    const Engine::SceneObject& neighbour = *newButton();
    const std::vector<Engine::Rect> covered = FreeView::CoveredByScreen();
    ASSERT_GT(covered.size(), 3u);
    for (const Engine::Rect& area : covered) {
        if (!Engine::Camera::Main()->WorldRect().Contains(area.Center())) continue;
        moveTo(button, Vec3(area.Center()));
        moveTo(neighbour, button.Position());
        EXPECT_FALSE(areaOf(button).Contains(areaOf(neighbour).Center()));
        for (const Engine::Rect& other : covered) {
            EXPECT_FALSE(areaOf(button).Overlaps(other));
            EXPECT_FALSE(areaOf(neighbour).Overlaps(other));
        }
    }
}

TEST_F(FloatingTextInGameTest, AButtonOverAMeterHidesWhereItWouldLieOnANeighbourThatHasOne) {
    const auto newHouse = [] {
        DrawnObject& house = *DrawnObject::Create("MonsterHouse_1");
        auto* meter = house.AttachProgressBar("NGUI_InWorld_ProgressMeter_Sleep", nullptr, false);
        meter->TryInitSpeedUpButton([] {});
        Engine::SceneObject* button = meter->ProgressBar()->FindByPath("Above/Speed Up");
        button->SetActive(true);
        return std::pair<DrawnObject&, const Engine::SceneObject&>(house, *button);
    };
    const auto [house, button] = newHouse();
    const auto [neighbour, itsButton] = newHouse();
    const Engine::Rect view = Engine::Camera::Main()->WorldRect();
    const auto* widget = button.GetComponent<Engine::Widget>();
    // Its place is just below the upper rim, so that it must step down.
    house.SetRootPosition({view.Center().x, view.Top() - 3.5f});
    for (const bool isInWay : {false, true, false}) {
        neighbour.SetRootPosition({view.Center().x, isInWay ? view.Top() - 2.2f : view.y + 1});
        Run(60);
        const Engine::Rect area = button.GetComponent<CoversBoard>()->AreaOnBoard();
        EXPECT_EQ(neighbour.DrawnBounds().Front().Contains(area.Center()), isInWay);
        EXPECT_EQ(widget->TotalAlpha(), isInWay ? 0 : 1);
        EXPECT_EQ(std::ranges::count(FreeView::Covered(), area), isInWay ? 0 : 1) << "signs step aside";
    }
}

TEST_F(FloatingTextInGameTest, ASignStepsAsideForTheButtonOverAMeter) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    Engine::SceneObject& meter = *Engine::Templates::Create("NGUI_InWorld_ProgressMeter_Sleep");
    Board::PutIntoWorldUI(meter);
    meter.SetPosition(Vec3(sign->AreaOnBoard().Center()));
    Engine::SceneObject& button = *meter.FindByPath("Above/Speed Up");
    button.SetActive(true);
    Run(60);
    EXPECT_FALSE(sign->AreaOnBoard().Overlaps(button.GetComponent<CoversBoard>()->AreaOnBoard()));

    Engine::SceneObject& fog = *sign->Object().Parent();
    const auto placeAtScale = [&](float scale) {
        fog.SetLocalScale({scale, scale, 1});
        Run(60);
        return sign->Object().Position();
    };
    for (float below = 0.3f; below < 0.6f; below += 0.05f) {
        meter.SetPosition(fog.Position() + Vec3{1.5f, -below, 0});
        const Vec3 place = placeAtScale(1);
        EXPECT_LT(Engine::Distance(placeAtScale(1.08f), place), 0.3f) << "it doesn't swing as it pulses";
    }
}

TEST_F(FloatingTextInGameTest, ASignCanBeReadOverTheMeterOfATreeBelowIt) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    const auto partsOf = [](const char* meter) {
        Engine::SceneObject& bar = *Engine::Templates::Create(meter);
        Board::PutIntoWorldUI(bar);
        return bar.GetComponentsBelow<Engine::SpriteWidget>();
    };
    std::vector<const Engine::Renderer*> shown;
    for (const auto* words : sign->Object().GetComponentsBelow<Engine::TextMesh>()) shown.push_back(words);
    for (const auto* part : partsOf("NGUI_InWorld_ProgressMeter_Fog")) shown.push_back(part);
    ASSERT_GT(shown.size(), 1u);
    for (const auto* part : partsOf("NGUI_InWorld_ProgressMeter_Harvest")) {
        for (const Engine::Renderer* above : shown) EXPECT_TRUE(part->Key().IsBelow(above->Key()));
    }
}

TEST_F(FloatingTextInGameTest, TheMeterOfAHarvestIsNotReadAsPartOfThatOfASign) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    const auto areaOf = [](const Component_ProgressMeter* meter) {
        return Globals::GetTotalBounds(*meter->ProgressBar()).Front();
    };
    const auto meters = Engine::World::FindAll<Component_ProgressMeter>();
    const auto ofSign = std::ranges::find_if(
        meters, [&](const auto* meter) { return areaOf(meter).Overlaps(sign->AreaOnBoard()); });
    ASSERT_NE(ofSign, meters.end());
    const Engine::Rect taken = areaOf(*ofSign);

    DrawnObject& thing = *DrawnObject::Create("Fruit_Tree_4");
    const auto* meter = thing.AttachProgressBar("NGUI_InWorld_ProgressMeter_Harvest", nullptr);
    const Engine::Vec2 above = areaOf(meter).Center() - thing.Position2D();
    for (const float aside : {-0.8f, 0.8f}) {
        const Engine::Vec2 place = taken.Center() + Engine::Vec2{aside, 0};
        thing.SetRootPosition(place - above);
        Run(2);
        EXPECT_FALSE(areaOf(meter).Overlaps(taken)) << aside;
        EXPECT_LT(Engine::Distance(areaOf(meter).Center(), place), 0.8f) << "it stays near its thing";
        EXPECT_EQ(areaOf(*ofSign), taken);
    }
}

TEST_F(FloatingTextInGameTest, TheMeterOfALargeThingComesOutFromBehindASign) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    DrawnObject& monument = *DrawnObject::Create("Monument_1");
    const auto* meter = monument.AttachProgressBar("NGUI_InWorld_ProgressMeter_Build", nullptr);
    const auto area = [meter] { return Globals::GetTotalBounds(*meter->ProgressBar()).Front(); };
    const Engine::Vec2 above = area().Center() - monument.Position2D();
    monument.SetRootPosition(sign->AreaOnBoard().Center() - above);
    Run(2);
    EXPECT_FALSE(area().Overlaps(sign->AreaOnBoard()));
    EXPECT_TRUE(monument.DrawnBounds().Front().Contains(area().Center())) << "one sees whose it is";
}

TEST_F(FloatingTextInGameTest, ASignComesBackOnceTheButtonIsGone) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    // Its place is at the edge, so that it stands well to the left of it: some way up or down costs little.
    const Engine::Rect view = Engine::Camera::Main()->WorldRect();
    sign->Object().Parent()->SetPosition({view.Right() - 0.1f, view.Center().y});
    Run(60);
    const Vec3 place = sign->Object().Position();
    Engine::SceneObject& meter = *Engine::Templates::Create("NGUI_InWorld_ProgressMeter_Build");
    Board::PutIntoWorldUI(meter);
    meter.SetPosition(Vec3(sign->AreaOnBoard().Center()));
    Engine::SceneObject& button = *meter.FindByPath("Above/Speed Up");
    button.SetActive(true);
    Run(60);
    EXPECT_GT(Engine::Distance(sign->Object().Position(), place), 0.3f);
    button.SetActive(false);
    Run(60);
    EXPECT_LT(Engine::Distance(sign->Object().Position(), place), 0.1f);
}

TEST_F(FloatingTextInGameTest, WhatTwoThingsInOnePlaceSayAlikeIsReadOnce) {
    const Engine::Vec2 middle = Engine::Camera::Main()->WorldRect().Center();
    const auto nameAt = [](Engine::Vec2 place, const std::string& words) {
        DrawnObject& thing = *DrawnObject::Create("Dreamflower_1");
        thing.SetRootPosition(place);
        thing.SetLabel(words);
        return StaysReadable::Live().back();
    };
    const StaysReadable* first = nameAt(middle, "Rewards");
    const StaysReadable* same = nameAt(middle + Engine::Vec2{0.7f, 0.4f}, "Rewards");
    const StaysReadable* other = nameAt(middle + Engine::Vec2{0.7f, -0.4f}, "Presents");
    Run(60);
    EXPECT_LT(Engine::Distance(first->AreaOnBoard().Center(), same->AreaOnBoard().Center()), 0.03f);
    EXPECT_FALSE(first->AreaOnBoard().Overlaps(other->AreaOnBoard()));
}

TEST_F(FloatingTextInGameTest, TheNameOfAThingStepsAsideForSignsAndRisingWordsForIt) {
    const StaysReadable* sign = SignInView();
    ASSERT_TRUE(sign);
    const Engine::Rect area = sign->AreaOnBoard();
    auto& thing = *Engine::World::Find<DrawnObject>();
    thing.SetRootPosition(area.Center());
    thing.SetLabel("Rewards");
    // A sign moves for no name, also when it comes later.
    sign->Object().SetActive(false);
    sign->Object().SetActive(true);
    FloatingText::CreateCurrencyFloatingText("+10", CurrencyID::Emblems, Vec3(area.Center()), 1);
    Run(60);
    const StaysReadable* name = StaysReadable::Live().back();
    EXPECT_EQ(name->Object().GetComponent<Localization_TextObjectToggler>()->GetText(), "Rewards");
    EXPECT_FALSE(name->AreaOnBoard().Overlaps(sign->AreaOnBoard()));
    EXPECT_NEAR(sign->AreaOnBoard().y, area.y, 0.1f);
    const auto* text = Engine::World::Find<FloatingText>();
    EXPECT_FALSE(Globals::GetTotalBounds(text->Object()).Front().Overlaps(name->AreaOnBoard()));
}
