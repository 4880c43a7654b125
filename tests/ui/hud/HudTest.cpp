#include <algorithm>
#include <map>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FogArea.h"
#include "economy/Currencies.h"
#include "economy/ShopMenu_ItemDefinition.h"
#include "economy/ShopSaveManager.h"
#include "economy/ShopStock.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "game/CameraManager.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/start/WholeGameTest.h"
#include "ui/hud/Component_ObjectInfoBar.h"
#include "ui/hud/HUDButtonSpotManager.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/onboard/Component_ConfirmButton.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/toolkit/FreeView.h"
#include "ui/toolkit/InterfaceParts.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {
namespace {

class HudTest : public WholeGameTest {
  protected:
    static constexpr const char* k_camp = "Level_Home";

    static void RunSeconds(float seconds) { Run(static_cast<int>(seconds * 60 + 0.5f)); }
    static bool IsShown(const char* object, const char* path = ".") {
        const Engine::SceneObject* shown = Engine::World::FindObject(object);
        shown = shown ? const_cast<Engine::SceneObject*>(shown)->FindByPath(path) : nullptr;
        return shown && shown->IsActive();
    }
    static void Tap(const char* object) {
        const auto place = Engine::InterfaceInput::FindTapPlace(object);
        ASSERT_EQ(place.problem, "");
        Tap(place.position);
    }
    static void Tap(Engine::Vec2 pixel) {
        Engine::Input::Press(1, pixel);
        Run(2);
        Engine::Input::Release(1, pixel);
        Run(2);
    }
    static DrawnObject& StartWithFlower() {
        Start(k_camp);
        DrawnObject& flower = *DrawnObject::Create(PrefabDB::kPrefabName_LifeFlower3);
        Globals::SwoopDropToFreeMetaCell(flower);
        RunSeconds(3);
        SkipTip();
        RunSeconds(1);
        return flower;
    }
    static bool IsAnyGoalsPanelOpen() {
        return Engine::World::Find<Component_GoalInfoPanel>() || Engine::World::Find<Component_ToWinPanel>();
    }
    static std::size_t Rewards() {
        const ObjectTemplate reward = GoalManager::StarGoals()[1]->GetNormalRewardPrefab();
        return static_cast<std::size_t>(
            DrawnObject::GetObjectCountOfType(*MatchObjectDefinition::Find(reward->TemplateName())));
    }
    static void MeetSecondGoal() {
        Goal& goal = *GoalManager::StarGoals()[1];
        goal.SetSatisfactionCount(goal.TimesToComplete);
    }
};

TEST_F(HudTest, TheInfoBarForgetsWhatIsGone) {
    Start(k_camp);
    auto* bar = InterfaceParts::Find<Component_ObjectInfoBar>();
    const auto text = [bar] {
        return bar->Object().FindByPath("Panel/Texts/Name")->GetComponent<Engine::Label>()->Text();
    };
    const std::string nothing = text();
    DrawnObject& chest = *DrawnObject::Create("Treasure_Chest");
    chest.Select();
    ASSERT_NE(text(), nothing);
    chest.DestroyDrawnObject(DeathReasonID::Tapped);
    EXPECT_EQ(text(), nothing);
}

TEST_F(HudTest, WhatHasRestedCanBeUsedFromTheInfoBarAgain) {
    DrawnObject& flower = StartWithFlower();
    InterfaceParts::Find<Component_ObjectInfoBar>()->Object().SetActive(true);
    flower.Select();
    RunSeconds(1);
    const auto* use = Engine::World::FindObject("Action")->GetComponent<Engine::Button>();
    EXPECT_TRUE(use->IsEnabled());
    ASSERT_TRUE(IsShown(PrefabDB::kPrefabName_TapArrow));
    Tap("Action");
    EXPECT_FALSE(IsShown(PrefabDB::kPrefabName_TapArrow)) << "it asks for what has been done";
    while (flower.HasTapsAvailable()) flower.TriggerTapBehavior();
    Run(1);
    EXPECT_FALSE(use->IsEnabled());
    RunSeconds(flower.Definition->TapBehavior->RechargeTapEveryNSeconds + 1);
    EXPECT_TRUE(use->IsEnabled());
}

TEST_F(HudTest, TheInfoBarMakesWayForWhatIsDraggedToAPlaceBelowIt) {
    DrawnObject& flower = StartWithFlower();
    Engine::SceneObject& bar = InterfaceParts::Find<Component_ObjectInfoBar>()->Object();
    bar.SetActive(true);
    flower.Select();
    RunSeconds(1);
    const Engine::Vec2 button = Engine::InterfaceInput::FindTapPlace("Chain").position;
    flower.Deselect();
    const auto distance = [&flower](const Cell* cell) {
        return Engine::Distance(cell->Center(), flower.Position2D());
    };
    const Cell& place = **std::ranges::min_element(Board::Instance()->EmptyLivingCells, {}, distance);
    // The finger holds the flower by its middle.
    const Engine::Vec2 finger = place.Center() + flower.DrawnCenter().XY() - flower.Position2D();
    CameraManager& camera = *CameraManager::Instance();
    const Engine::Vec2 way = finger - camera.ScreenToWorld(button).XY();
    camera.Object().SetPosition(camera.Position() + Engine::Vec3(way));
    const auto alpha = [&bar] {
        return bar.FindByPath("Panel/Ground")->GetComponent<Engine::Widget>()->TotalAlpha();
    };
    Engine::Input::Press(1, CameraManager::Camera()->WorldToScreen(flower.DrawnCenter()).XY());
    RunSeconds(0.5f);
    EXPECT_EQ(alpha(), 1);
    Engine::Input::Move(1, button);
    RunSeconds(0.5f);
    EXPECT_LT(alpha(), 0.5f);
    Engine::Input::Release(1, button);
    RunSeconds(0.5f);
    EXPECT_EQ(place.Occupant(), &flower);
    EXPECT_EQ(alpha(), 1);
}

TEST_F(HudTest, TheBinKeepsAwayFromTheBook) {
    Start(k_camp);
    Engine::SceneObject& bar = InterfaceParts::Find<Component_ObjectInfoBar>()->Object();
    bar.SetActive(true);
    DrawnObject::Create("Mushroom_1")->Select();
    Run(2);
    const auto edge = [&bar](const char* button, float side) {
        const Engine::SceneObject& object = *bar.FindByPath(std::string("Panel/Buttons/") + button);
        return object.LocalPosition().x + side * object.GetComponent<Engine::Widget>()->Width() / 2;
    };
    EXPECT_GE(edge("Sell", -1) - edge("Chain", 1), 30);
}

TEST_F(HudTest, ADoubleClickOnSellPicksUpNothingBelowIt) {
    Start(k_camp);
    InterfaceParts::Find<Component_ObjectInfoBar>()->Object().SetActive(true);
    const Engine::Handle<DrawnObject> sold = DrawnObject::Create(PrefabDB::kPrefabName_LifeFlower2);
    Globals::SwoopDropToFreeMetaCell(*sold);
    DrawnObject& below = *DrawnObject::Create(PrefabDB::kPrefabName_LifeFlower3);
    Globals::SwoopDropToFreeMetaCell(below);
    RunSeconds(3);
    SkipTip();
    RunSeconds(1);
    sold->Select();
    RunSeconds(1);
    const auto sell = Engine::InterfaceInput::FindTapPlace("Sell");
    ASSERT_EQ(sell.problem, "");
    CameraManager& camera = *CameraManager::Instance();
    const Engine::Vec2 way = below.DrawnCenter().XY() - camera.ScreenToWorld(sell.position).XY();
    camera.Object().SetPosition(camera.Position() + Engine::Vec3(way));
    const auto click = [&sell] {
        Engine::Input::Press(1, sell.position);
        Run(2);
        Engine::Input::Release(1, sell.position);
        Run(2);
    };
    click();
    EXPECT_TRUE(!sold || sold->IsDying());
    click();
    EXPECT_FALSE(below.Selected());
    RunSeconds(0.5f);
    click();
    EXPECT_TRUE(below.Selected());
}

TEST_F(HudTest, ATouchDoesNotPassToTheBoardWhenItsButtonGoes) {
    const DrawnObject& below = StartWithFlower();
    Engine::Templates::LoadText(
        R"({"Cover": {"components": {"Widget": {"size": [9000, 9000], "takesTouches": true}}}})",
        "cover.json");
    Engine::SceneObject* cover =
        Engine::Templates::CreateChild("Cover", UIPanelManager::Instance()->ModalPanel->Object());
    const Engine::Vec2 place = CameraManager::Camera()->WorldToScreen(below.DrawnCenter()).XY();
    Run(1);
    Engine::Input::Press(1, place);
    Run(1);
    cover->Destroy();
    Run(5);
    EXPECT_FALSE(below.Selected());
    Engine::Input::Release(1, place);
    Run(2);
    Engine::Input::Press(1, place);
    Run(2);
    EXPECT_TRUE(below.Selected());
}

TEST_F(HudTest, ATapThatClosesTheShopUsesNothingOnTheBoard) {
    const DrawnObject& flower = StartWithFlower();
    CameraManager& camera = *CameraManager::Instance();
    const Engine::Vec2 clear{300, 500};
    const Engine::Vec2 way = flower.DrawnCenter().XY() - camera.ScreenToWorld(clear).XY();
    camera.Object().SetPosition(camera.Position() + Engine::Vec3(way));
    Tap("Shop");
    RunSeconds(0.5f);
    EXPECT_TRUE(IsShown("Uber Shop"));
    for (const bool isUsed : {false, true}) {
        Engine::Input::Press(1, clear);
        Run(2);
        EXPECT_FALSE(IsShown("Uber Shop"));
        EXPECT_EQ(flower.Selected(), isUsed);
        Engine::Input::Release(1, clear);
        RunSeconds(0.5f);
    }
}

TEST_F(HudTest, ADoubleClickOpensTheShopOrClosesItAndDoesNothingElse) {
    Start(k_camp);
    RunSeconds(3);
    SkipTip();
    // So wide that an egg comes up whole where the button was.
    Engine::Input::SetScreen({1440, 720}, 0);
    LevelDataManager::TotalLevelStarsEarned = 100;
    for (const auto* egg : ShopStock::GetCandidateShopItemDefinitions(ShopButtonID::EggShop))
        ShopSaveManager::NewUnlockActivated(egg->SaveID);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 5000, true);
    RunSeconds(1);
    Tap("Shop");
    auto& shop = *InterfaceParts::Find<Component_NGUI_UberShop>();
    shop.OnTabClicked(Component_NGUI_UberShop::EggTab);
    RunSeconds(1);
    Tap(Engine::Vec2{300, 600});
    RunSeconds(1);
    const auto place = Engine::InterfaceInput::FindTapPlace("Shop");
    ASSERT_EQ(place.problem, "");
    Tap(place.position);
    Tap(place.position);
    RunSeconds(1);
    EXPECT_TRUE(IsShown("Uber Shop"));
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), 5000);

    int clicksBehind = 0;
    Engine::SceneObject* behind =
        Engine::Templates::CreateChild("UI_CloseBox", *Engine::World::FindObject("HUD"));
    behind->SetPosition(shop.Object().FindByPath("Close")->Position());
    behind->GetComponent<Engine::Button>()->onClick.Add([&clicksBehind] { ++clicksBehind; });
    const auto close = Engine::InterfaceInput::FindTapPlace("Close");
    ASSERT_EQ(close.problem, "");
    Tap(close.position);
    Tap(close.position);
    EXPECT_FALSE(IsShown("Uber Shop"));
    EXPECT_EQ(clicksBehind, 0);
    RunSeconds(1);
    Tap(close.position);
    EXPECT_EQ(clicksBehind, 1);
}

TEST_F(HudTest, ASignThatStepsAsideIsTouchedWhereItStands) {
    Start(k_camp);
    RunSeconds(3);
    SkipTip();
    RunSeconds(1);
    const DrawnObject* fog = nullptr;
    for (const auto* area : Engine::World::FindAll<Component_FogArea>())
        if (area->Object().IsActive()) fog = area->Object().GetComponent<DrawnObject>();
    ASSERT_TRUE(fog);
    CameraManager& camera = *CameraManager::Instance();
    const Engine::Vec2 edge = camera.ScreenToWorld({Engine::Input::ScreenSize().x - 10, 360}).XY();
    camera.Object().SetPosition(camera.Position() + Engine::Vec3(fog->Position2D() - edge));
    RunSeconds(1);
    const Engine::SceneObject& sign = fog->Object().GetComponentBelow<StaysReadable>()->Object();
    const Engine::Vec3 place = Globals::GetTotalBounds(sign).center;
    ASSERT_GT(Engine::Distance(place.XY(), fog->Position2D()), 1);
    EXPECT_EQ(Globals::GetObjectUnderScreenPoint(CameraManager::Camera()->WorldToScreen(place).XY()), fog);
}

TEST_F(HudTest, WhatAsksBeforeUseIsInReachWhereverItsThingIsSeen) {
    StartWithoutTips(k_camp);
    const Engine::Handle<DrawnObject> chest =
        DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Treasure_Chest"), {});
    RunSeconds(1);
    CameraManager& camera = *CameraManager::Instance();
    camera.bounds = {{}, {1000, 1000, 1000}};
    const Engine::Vec2 screen = Engine::Input::ScreenSize();
    const auto askAt = [&](Engine::Vec2 pixel) {
        const Engine::Vec2 there = camera.ScreenToWorld(pixel).XY();
        camera.Object().SetPosition(camera.Position() + Engine::Vec3(chest->Position2D() - there));
        Run(1);
        Component_ConfirmButton::ShowAbove(*chest);
        RunSeconds(0.5f);
    };
    constexpr float k_rim = 5;
    for (const float x : {k_rim, screen.x / 2, screen.x - k_rim}) {
        // At the upper edge, its lid is outside.
        for (const float y : {k_rim, screen.y / 2, screen.y - k_rim}) {
            askAt({x, y});
            const auto tick =
                Engine::InterfaceInput::FindTapPlace(PrefabDB::kPrefabName_InWorld_Confirmation);
            EXPECT_EQ(tick.problem, "") << "with the chest at " << x << ", " << y;
            EXPECT_TRUE((Engine::Rect{0, 0, screen.x, screen.y}.Contains(tick.position)))
                << "with the chest at " << x << ", " << y;
            Engine::World::FindObject(PrefabDB::kPrefabName_InWorld_Confirmation)->Destroy();
            Run(1);
        }
    }
    // At the rim, so that it is out of sight once the wheel has brought the middle nearer.
    askAt({k_rim, screen.y / 2});
    for (int notch = 0; notch < 20; ++notch) {
        Engine::Input::Scroll(1);
        Run(1);
    }
    RunSeconds(1);
    EXPECT_FALSE(Engine::World::FindObject(PrefabDB::kPrefabName_InWorld_Confirmation));
    askAt({800, 600});
    Tap(PrefabDB::kPrefabName_InWorld_Confirmation);
    RunSeconds(2);
    EXPECT_FALSE(chest);
}

TEST_F(HudTest, NothingIsLeftWhereASignComesBackIntoView) {
    StartWithoutTips(k_camp);
    CameraManager& camera = *CameraManager::Instance();
    const auto lookAt = [&](Engine::Vec2 place) {
        camera.CenterAt(place.x, place.y);
        RunSeconds(2);
    };
    int tried = 0;
    for (const auto* area : Engine::World::FindAll<Component_FogArea>()) {
        if (!area->Object().IsActive()) continue;
        const auto* sign = area->Object().GetComponent<DrawnObject>();
        const Engine::Vec2 place = sign->Position2D();
        const Engine::Vec2 away = place - Engine::Vec2{0, 2 * camera.Zoom()};
        lookAt(place);
        std::vector<Engine::Vec2> points;
        for (float x = -1.2f; x <= 1.2f; x += 0.3f) {
            for (float y = -2; y <= 1; y += 0.2f) {
                const std::vector<DrawnObject*> things =
                    Globals::GetObjectsUnderWorldPoint(place + Engine::Vec2{x, y});
                if (!things.empty() && things.front() == sign) points.push_back(place + Engine::Vec2{x, y});
            }
        }
        lookAt(away);
        std::erase_if(points, Globals::IsCoveredForGood);
        if (points.empty()) continue;
        ++tried;
        DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
        Run(10);
        orb.Select();
        orb.SetRootPosition(points[points.size() / 2] + orb.Position2D() - orb.DrawnCenter().XY());
        Run(1);
        orb.PlayerDroppedFromDrag();
        orb.Deselect();
        RunSeconds(3);
        lookAt(place);
        EXPECT_EQ(Globals::GetObjectsUnderWorldPoint(orb.DrawnCenter().XY()).front(), &orb);
        orb.DestroyDrawnObject();
    }
    EXPECT_GT(tried, 0);
}

TEST_F(HudTest, SignsAtTheSamePlaceCanAllBeReadAndStandStill) {
    Start(k_camp);
    RunSeconds(3);
    SkipTip();
    std::vector<Component_FogArea*> fogs;
    for (auto* area : Engine::World::FindAll<Component_FogArea>())
        if (area->Object().IsActive()) fogs.push_back(area);
    ASSERT_GT(fogs.size(), 2u);
    const auto signOf = [](const Component_FogArea* fog) {
        return fog->Object().GetComponentBelow<StaysReadable>();
    };
    const Engine::Vec2 place = CameraManager::Instance()->Position2D();
    for (Component_FogArea* fog : fogs) {
        fog->Object().GetComponent<DrawnObject>()->SetRootPosition(place);
        // It pulses from now on.
        if (fog == fogs.front()) fog->FogGoal()->SetSatisfactionCount(fog->FogGoal()->TimesToComplete);
    }
    RunSeconds(1);
    SkipTip();
    RunSeconds(2);
    std::map<const Component_FogArea*, Engine::Vec3> places;
    for (const Component_FogArea* fog : fogs) places[fog] = signOf(fog)->Object().Position();
    for (int frame = 0; frame < 60; ++frame) {
        Run(1);
        std::vector<Engine::Rect> signs;
        for (const Component_FogArea* fog : fogs) {
            EXPECT_EQ(signOf(fog)->Object().Position(), places[fog]);
            const Engine::Rect area = signOf(fog)->AreaOnBoard();
            for (const Engine::Rect& other : signs) ASSERT_FALSE(area.Overlaps(other));
            signs.push_back(area);
        }
    }
}

TEST_F(HudTest, WhoHasAllChalicesWaitsForNone) {
    Start(k_camp);
    Tap("Energy");
    for (const bool isFull : {true, false}) {
        const std::int32_t cap = Currencies::CurrencyCaps.Item(CurrencyID::Energy);
        Currencies::SetCurrencyAmount(CurrencyID::Energy, isFull ? cap : cap - 1, false);
        RunSeconds(1.1f);
        EXPECT_EQ(IsShown("Energy", "Next"), !isFull);
        EXPECT_EQ(IsShown("State", "Next/Caption"), !isFull);
        EXPECT_TRUE(IsShown("State", "Next/Countdown"));
    }
}

TEST_F(HudTest, WhoOpensTheLidInTheMorningHasTheEnergyOfTheNight) {
    Start(k_camp);
    Currencies::SetCurrencyAmount(CurrencyID::Energy, 0, false);
    // No frame saw it pass.
    Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 3600);
    RunSeconds(1.1f);
    EXPECT_TRUE(Currencies::IsFull(CurrencyID::Energy));
}

TEST_F(HudTest, AGoalOfTheCampIsCelebratedOneAfterTheOther) {
    Start(k_camp);
    const std::size_t before = Rewards();
    MeetSecondGoal();
    RunSeconds(1.4f);
    EXPECT_TRUE(IsShown("Goal 2", "Empty"));
    EXPECT_TRUE(IsShown("Goal 2", "New"));
    RunSeconds(0.2f);
    EXPECT_TRUE(IsShown("Goal 2", "Full"));
    EXPECT_FALSE(IsShown("Goal 2", "New"));
    EXPECT_TRUE(IsShown("Goal 2", "Progress"));
    RunSeconds(1.3f);
    EXPECT_EQ(Rewards(), before);
    RunSeconds(0.3f);
    EXPECT_EQ(Rewards(), before + 1);
    EXPECT_FALSE(IsShown("Star Tally"));
    RunSeconds(1.4f);
    EXPECT_TRUE(IsShown("Star Tally", "Rays"));
}

TEST_F(HudTest, GoalsThatComeOnAtOnceTellItBelowEachOther) {
    Start(k_camp);
    for (const auto& goal : GoalManager::StarGoals()) goal->SetSatisfactionCount(goal->TimesToComplete);
    RunSeconds(1.6f);
    float lowest = 1000;
    for (const char* star : {"Goal 1", "Goal 2", "Goal 3"}) {
        const auto* popup =
            Engine::World::FindObject(star)->FindByPath("Progress")->GetComponent<Engine::Widget>();
        ASSERT_TRUE(popup->Object().IsActive());
        EXPECT_LT(popup->WorldBounds().Max().y, lowest + 0.001f) << star;
        lowest = popup->WorldBounds().Min().y;
    }
}

TEST_F(HudTest, AHeadlineLeavesAReachedGoalReadable) {
    Start(k_levelID);
    MeetSecondGoal();
    RunSeconds(1.6f);
    InLevel_UIEventHandler::Instance()->ShowBanner("All land healed!");
    RunSeconds(0.5f);
    const auto boundsOf = [](Engine::SceneObject& object) {
        return object.GetComponent<Engine::Widget>()->WorldBounds().Front();
    };
    const Engine::Rect banner = boundsOf(*Engine::World::FindObject("Banner"));
    Engine::SceneObject& told = *Engine::World::FindObject("Goal 2")->FindByPath("Progress");
    ASSERT_TRUE(told.IsActive());
    EXPECT_FALSE(banner.Overlaps(boundsOf(told)));
}

TEST_F(HudTest, AfterTheWinAGoalOnlyGivesItsReward) {
    Start(k_levelID);
    const std::size_t before = Rewards();
    MeetSecondGoal();
    Game::LevelCompleted();
    RunSeconds(3.2f);
    EXPECT_FALSE(IsShown("Goal 2"));
    EXPECT_EQ(Rewards(), before + 1);
}

TEST_F(HudTest, EachPlaceShowsWhatBelongsToIt) {
    using Shown = std::map<std::string, bool>;
    const std::map<std::string, Shown> places = {{k_levelID,
                                                  {{"Leave Level", true},
                                                   {"Leave Camp", false},
                                                   {"To Win", true},
                                                   {"Goal 3", true},
                                                   {"Fold", false},
                                                   {"Scroll Lock", false}}},
                                                 {k_camp,
                                                  {{"Leave Level", false},
                                                   {"Leave Camp", true},
                                                   {"To Win", false},
                                                   {"Goal 3", true},
                                                   {"Star Tally", false}}}};
    for (const auto& [level, parts] : places) {
        Start(level);
        for (const auto& [part, isShown] : parts) {
            EXPECT_EQ(IsShown(part.c_str()), isShown) << level << ": " << part;
        }
    }
}

TEST_F(HudTest, GemsCompleteAGoalOnce) {
    Start(k_camp);
    const Goal& goal = *GoalManager::StarGoals().front();
    const std::int32_t gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    Tap("Goal 1");
    EXPECT_TRUE(goal.EverViewed);
    InLevel_UIEventHandler::Instance()->SkipQuest();
    InLevel_UIEventHandler::Instance()->SkipQuest();
    EXPECT_TRUE(goal.m_completed);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems - goal.SkipCostGems);
    RunSeconds(1);
    Tap("Next Goal");
    EXPECT_FALSE(IsShown("Goal Info"));
    EXPECT_NE(GoalManager::StarGoals().front(), &goal);
    EXPECT_TRUE(IsShown("Goal 1", "Empty"));
}

TEST_F(HudTest, WhatIsToldOfAGoalShowsWhichOne) {
    Start(k_levelID);
    std::vector<std::string> goals;
    for (Goal* goal : GoalManager::StarGoals()) {
        goal->SatisfyOnce();
        goals.push_back(goal->IconPrefabName);
    }
    RunSeconds(2);
    std::vector<std::string> shown;
    for (const auto* popup : Engine::World::FindAll<Component_NGUI_GoalProgressPopup>())
        shown.push_back(
            popup->Object().GetComponentBelow<Component_NGUI_DrawnObjectIcon>()->PrefabNameOfDrawnObject());
    EXPECT_THAT(shown, testing::UnorderedElementsAreArray(goals));
}

TEST_F(HudTest, ADoubleClickOnAGoalLeavesItsPanelOpen) {
    Start(k_levelID);
    for (const char* goal : {"Goal 1", "To Win"}) {
        const auto place = Engine::InterfaceInput::FindTapPlace(goal);
        ASSERT_EQ(place.problem, "") << goal;
        Tap(place.position);
        Tap(place.position);
        RunSeconds(1);
        EXPECT_TRUE(IsAnyGoalsPanelOpen()) << goal;
        Tap(place.position);
        RunSeconds(1);
        EXPECT_FALSE(IsAnyGoalsPanelOpen()) << goal;
    }
}

TEST_F(HudTest, NoGoalsPanelIsLeftBehindAnotherScreen) {
    StartWithoutTips(k_levelID);
    for (const char* goal : {"Goal 1", "To Win"}) {
        Tap(goal);
        RunSeconds(1);
        EXPECT_TRUE(IsAnyGoalsPanelOpen()) << goal;
        Tap("Leave Level");
        RunSeconds(1);
        EXPECT_FALSE(IsAnyGoalsPanelOpen()) << goal;
        Engine::Input::PressKey("Escape");
        Run(2);
        Engine::Input::ReleaseKey("Escape");
        RunSeconds(1);
    }
}

TEST_F(HudTest, WhoPlaysOnHasNoGoalsPanelInHisWay) {
    StartWithoutTips(k_levelID);
    DrawnObject& thing = *DrawnObject::Create(PrefabDB::kPrefabName_LifeFlower3);
    Globals::SwoopDropToFreeMetaCell(thing);
    RunSeconds(3);
    const Engine::Vec2 pixel = CameraManager::Camera()->WorldToScreen(thing.DrawnCenter()).XY();
    for (const char* goal : {"Goal 1", "To Win"}) {
        Tap(goal);
        RunSeconds(1);
        EXPECT_TRUE(IsAnyGoalsPanelOpen()) << goal;
        Engine::Input::Press(1, pixel);
        RunSeconds(0.3f);
        EXPECT_FALSE(IsAnyGoalsPanelOpen()) << goal;
        EXPECT_TRUE(thing.Selected()) << "the press means the thing, too";
        Engine::Input::Release(1, pixel);
        RunSeconds(1);
    }
}

TEST_F(HudTest, AMouseReachesWhatThePanelThatItOpenedOffers) {
    Start(k_camp);
    Goal& goal = *GoalManager::StarGoals().front();
    goal.ForceComplete();
    const auto moveTo = [](const char* object) {
        const auto place = Engine::InterfaceInput::FindTapPlace(object);
        EXPECT_EQ(place.problem, "");
        Engine::Input::MovePointer(place.position);
    };
    moveTo("Goal 1");
    RunSeconds(0.1f);
    ASSERT_TRUE(IsShown("Goal Info"));
    Engine::Input::MovePointer({640, 300});
    RunSeconds(0.1f);
    moveTo("Next Goal");
    RunSeconds(2);
    EXPECT_TRUE(IsShown("Goal Info")) << "the mouse has come to the panel";
    Engine::Input::MovePointer({640, 300});
    RunSeconds(0.5f);
    EXPECT_FALSE(IsShown("Goal Info"));
}

TEST_F(HudTest, TheNextGoalsStarIsEmptyHoweverSoonThePlayerGoesOn) {
    Start(k_camp);
    Goal& goal = *GoalManager::StarGoals().front();
    while (!goal.m_completed) goal.SatisfyOnce();
    InLevel_UIEventHandler::Instance()->ToggleGoalInfoPanel(0);
    InLevel_UIEventHandler::Instance()->NextStar();
    RunSeconds(3);
    EXPECT_FALSE(IsShown("Goal 1", "Full"));
}

// Under a mouse the panel comes and goes by itself; a click keeps it.
TEST_F(HudTest, AClickKeepsThePanelThatTheMouseOpened) {
    Start(k_levelID);
    InLevel_UIEventHandler& hud = *InLevel_UIEventHandler::Instance();
    hud.ShowGoalInfoPanel(1);
    EXPECT_TRUE(IsShown("Goal Info"));
    hud.HideGoalInfoPanel(1);
    RunSeconds(0.5f);
    EXPECT_FALSE(IsShown("Goal Info"));
    hud.ShowGoalInfoPanel(1);
    hud.ToggleGoalInfoPanel(1);
    hud.HideGoalInfoPanel(1);
    RunSeconds(0.5f);
    EXPECT_TRUE(IsShown("Goal Info"));
    hud.ToggleGoalInfoPanel(1);
    EXPECT_FALSE(IsShown("Goal Info"));

    hud.ToggleGoalInfoPanel(0);
    RunSeconds(0.5f);
    Game::TEST_SimulateAndroidBackButtonPress = true;
    RunSeconds(0.5f);
    EXPECT_FALSE(IsShown("Goal Info")) << "the back button closes the panel first,";
    EXPECT_EQ(Game::GameState, GameStateID::InLevel) << "and only then leads out of the level";
}

template <HUDButtonSharedSpotIDs ID>
class SpotButton : public Engine::Component, public IHUDSpotButton {
  public:
    HUDButtonSharedSpotIDs SpotID() const override { return ID; }
    bool WantsToShow() const override { return wants; }
    bool wants = true;
};

TEST_F(HudTest, OneButtonAtATimeHasTheSharedSpot) {
    Start(k_levelID);
    const HUDButtonSpotManager& spot = *HUDButtonSpotManager::Instance();
    auto& discovery = Engine::SceneObject::Create("Discovery", &spot.Object())
                          .AddComponent<SpotButton<HUDButtonSharedSpotIDs::Discovery>>();
    auto& gems = Engine::SceneObject::Create("Gems", &spot.Object())
                     .AddComponent<SpotButton<HUDButtonSharedSpotIDs::DailyGems>>();
    spot.UpdateButtonVisibility();
    EXPECT_TRUE(gems.Object().IsActive());
    EXPECT_FALSE(discovery.Object().IsActive());
    gems.wants = false;
    spot.UpdateButtonVisibility();
    EXPECT_FALSE(gems.Object().IsActive());
    EXPECT_TRUE(discovery.Object().IsActive());
}

TEST_F(HudTest, ADoubleClickPressesNothingThatADialogBringsUpOrLeaves) {
    Start(k_camp);
    RunSeconds(3);
    SkipTip();
    // On a tablet the book's close box lies over the button that opens it.
    Engine::Input::SetScreen({1024, 768}, 0);
    RunSeconds(1);
    const auto doubleClick = [](const char* button) {
        const auto place = Engine::InterfaceInput::FindTapPlace(button);
        ASSERT_EQ(place.problem, "");
        Tap(place.position);
        Run(6);
        Tap(place.position);
        RunSeconds(1);
    };
    doubleClick("Discovery");
    EXPECT_TRUE(IsShown("Discovery Book"));
    doubleClick("Close");
    EXPECT_FALSE(IsShown("Discovery Book"));
}

}  // namespace
}  // namespace Quorlan::Velmora
