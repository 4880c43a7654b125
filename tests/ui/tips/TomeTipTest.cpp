#include "ui/tips/TomeTip.h"

#include <algorithm>
#include <functional>

#include "board/Component_FogArea.h"
#include "creatures/Component_MonsterHome.h"
#include "creatures/Monster.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/Label.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/MusicManager.h"
#include "game/CameraManager.h"
#include "game/InputManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_Tutorial.h"
#include "tests/foundation/GameTest.h"
#include "tests/start/WholeGameTest.h"
#include "tests/ui/Languages.h"
#include "text/LanguageManager.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {
namespace {

using TomeTipSheetTest = GameTest;

/// Of three rows, the first is a tip, the second its next page, and the third has no text.
std::string Sheet(int rows) {
    std::string text =
        "Num Columns: 14\nDialog ID\nKey - Body\nKey - Header\nShow In World Map After Level\nSpeaker "
        "Prefab\n"
        "Focal Object Prefab\nCinematics ID\nArrow ID\nAuto Win?\nOnce Only?\nLock Input?\nDelete on Done?\n"
        "Force?\nCode-Triggered\n";
    for (int row = 0; row < rows; ++row) {
        const std::string id = "d:Tip" + std::to_string(row);
        const std::string cells[] = {id + "\nd:Body\ne:12\n", "e:1\nd:Body\ne:12\n", id + "\ne:13\n"};
        text += "ROW:" + std::to_string(row) + "\n" + cells[row % 3];
    }
    return text;
}

TEST_F(TomeTipSheetTest, LoadsTwentyRowsAtATime) {
    ProvideSheet("_Data_Dialogs", Sheet(45));
    const LoadProgress first = TomeTip::LoadTips();
    EXPECT_EQ(first.loadState, 0);
    EXPECT_NEAR(first.fraction, 0.444f, 0.001f);
    EXPECT_EQ(TomeTip::LoadTips().loadState, 0);
    EXPECT_EQ(TomeTip::LoadTips().loadState, 1);
    EXPECT_EQ(TomeTip::Tips.Count(), 15);
    EXPECT_EQ(TomeTip::Tips.Item("Tip0").NumPages(), 2);
}

/// Tips and cinematics in the levels that they belong to.
class TomeTipTest : public WholeGameTest {
  protected:
    static NGUI_TomeTipDialog& Dialog() { return *InterfaceParts::Find<NGUI_TomeTipDialog>(); }
    static QLCinematicController& Cinematics() { return *InterfaceParts::Find<QLCinematicController>(); }
    static void Tap(const char* button) {
        const auto place = Engine::InterfaceInput::FindTapPlace(button);
        ASSERT_EQ(place.problem, "");
        Engine::Input::Press(1, place.position);
        Run(1);
        Engine::Input::Release(1, place.position);
        Run(30);
    }
    static std::string Page() {
        return Dialog().Object().FindByPath("Page")->GetComponent<Engine::Label>()->Text();
    }
    static void Put(const char* kind) { DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kind), {}); }
    static TomeTip& Tip(const char* id) { return TomeTip::Tips.Item(id); }
    /// A tip whose cinematic comes first.
    static TomeTip& TipWithIntro() {
        CinematicsData& cinematic = CinematicsData::CinematicsDefinitions.Item("Camp_Overview");
        cinematic.CinematicsTiming = CinematicsData::Timing::Before;
        cinematic.TransitionDuration = cinematic.CinematicDuration = 0.5f;
        return Tip("Tip_Camp");
    }
};

TEST_F(TomeTipTest, TheBoardWaitsWhileATipIsRead_AndItComesOnce) {
    Load(k_levelID);
    Run(60);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing()) << "the level's name still stands there";
    Run(120);
    ASSERT_TRUE(TomeTip::AnyTutorialShowing());
    Tap("ReadOn");
    ASSERT_TRUE(TomeTip::ShowDialog("Tip_Land"));
    Run(30);
    const float played = Game::CurrentLevel->PlayerTime();
    EXPECT_EQ(Page(), "1/2");
    Tap("ReadOn");
    EXPECT_EQ(Page(), "2/2");
    Tap("ReadBack");
    EXPECT_EQ(Page(), "1/2");
    Tap("ReadOn");
    EXPECT_EQ(Game::CurrentLevel->PlayerTime(), played);
    Tap("ReadOn");
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
    EXPECT_GT(Game::CurrentLevel->PlayerTime(), played);

    Load(k_levelID);
    Run(200);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
    EXPECT_FALSE(TomeTip::ShowDialog("Tip_Merge"));
    TomeTip::ResetAllProgress();
    EXPECT_TRUE(TomeTip::ShowDialog("Tip_Merge"));
}

TEST_F(TomeTipTest, WhatClearsFogIsToldOnceThePlayerHasSeenTheDragonThatDoes) {
    StartWithoutTips("Level_Home");
    Game::TutorialOn = true;
    for (int dragon = 0; dragon < 2; ++dragon) Put("Dragon_Crimson_1_Root");
    Run(120);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
    Run(60);
    ASSERT_TRUE(TomeTip::AnyTutorialShowing());
    Tap("ReadOn");
    EXPECT_TRUE(TomeTip::EverShown(GameTipTypeID::Tip_EvilFog));
}

TEST_F(TomeTipTest, WhoTapsTheFogByHimselfIsNotToldToAsItClears) {
    StartWithoutTips("Level_Home");
    Game::TutorialOn = true;
    for (int dragon = 0; dragon < 2; ++dragon) Put("Dragon_Crimson_1_Root");
    Run(60);
    const auto fogs = Engine::World::FindAll<Component_FogArea>();
    const auto fog = std::ranges::find_if(fogs, &Component_FogArea::SignToTap);
    ASSERT_NE(fog, fogs.end());
    (*fog)->Tapped();
    Run(180);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
}

TEST_F(TomeTipTest, TheDragonOfTheGrasslandsTeachesToTapQuickly) {
    StartWithoutTips("Level_Grasslands_1");
    Game::TutorialOn = true;
    const auto* eggs = DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find("Dragon_Grass_0"));
    ASSERT_TRUE(eggs && eggs->size() == 3) << "nothing else hatches it there";
    EXPECT_FALSE(TomeTip::EverShown(GameTipTypeID::Tip_DoubleTap));
    DrawnObject::CreateAtPointAndSwoopToFreeCell("Dragon_Grass_1_Root", eggs->front()->Position2D());
    Run(120);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing()) << "the player sees the dragon hatch first";
    Run(60);
    ASSERT_TRUE(TomeTip::AnyTutorialShowing());
    Tap("ReadOn");
    EXPECT_TRUE(TomeTip::EverShown(GameTipTypeID::Tip_DoubleTap));

    DrawnObject* flower = DrawnObject::CreateAtPointAndSwoopToFreeCell("Dreamflower_2", {});
    Run(60);
    EXPECT_TRUE(flower->TryAddDoubleTapArrow());
    while (flower->HasTapsAvailable()) flower->TriggerTapBehavior();
    EXPECT_FALSE(flower->TryAddDoubleTapArrow()) << "it rests";
}

TEST_F(TomeTipTest, ReadAgainItBeginsUnderItsFirstHeading) {
    Start(k_levelID);
    for (int time = 0; time < 2; ++time) {
        TomeTip::ResetAllProgress();
        ASSERT_TRUE(TomeTip::ShowDialog("Tip_Land"));
        EXPECT_EQ(Tip("Tip_Land").m_locKey_header, "Dialogs/Tip_Land_Header");
        for (int page = 0; page < 2; ++page) Dialog().Tapped();
        Run(30);
    }
}

TEST_F(TomeTipTest, ATurnedWindowKeepsItAndADoubleClickTurnsOnePage) {
    Start(k_levelID);
    Engine::Input::SetScreen({720, 1280}, 0);
    ASSERT_TRUE(TomeTip::ShowDialog("Tip_Land"));
    Run(30);
    Engine::Input::SetScreen({1280, 720}, 0);
    Run(2);
    const auto next = Engine::InterfaceInput::FindTapPlace("ReadOn");
    ASSERT_EQ(next.problem, "");
    EXPECT_GT(next.position.y, 0) << "below the screen";
    for (int click = 0; click < 2; ++click) {
        Engine::Input::Press(1, next.position);
        Run(2);
        Engine::Input::Release(1, next.position);
        Run(4);
    }
    EXPECT_EQ(Page(), "2/2");
    EXPECT_TRUE(TomeTip::AnyTutorialShowing());
}

TEST_F(TomeTipTest, AThingIsIntroducedOnceThePlayerHasOne) {
    Start(k_levelID);
    const auto create = [] {
        Globals::SwoopDropToFreeMetaCell(*DrawnObject::Create(PrefabDB::kPrefabName_LifeFlower2));
        Run(200);
    };
    EXPECT_FALSE(TomeTip::AnyTutorialShowing()) << "those on dead land can't be used yet";
    create();
    EXPECT_TRUE(TomeTip::AnyTutorialShowing());
    SkipTip();
    create();
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
}

TEST_F(TomeTipTest, HowToFightImpsIsToldOnceOneIsThere) {
    Start("Level_Grasslands_3");
    EXPECT_TRUE(Tip("Tip_Eggs").EverViewed) << "who has no dragon by then can't fight";
    EXPECT_TRUE(TomeTip::IsNews("Tip_Imps"));
}

TEST_F(TomeTipTest, WhoTouchesADeadOakInTheCampLearnsThatSomeThingsCannotBeMoved) {
    Start("Level_Home");
    DrawnObject& oak = *DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Withered_Oak_1"), {});
    Run(1);
    oak.Select();
    EXPECT_TRUE(TomeTip::AnyTutorialShowing());
}

TEST_F(TomeTipTest, WhoGathersThreeBonesInTheCampLearnsThatTheyDoNotMerge) {
    Start("Level_Home");
    const auto holdOneOfThree = [](const char* kind) {
        const ObjectTemplate prefab = PrefabDB::GetPrefab(kind);
        for (int things = 0; things < 2; ++things) DrawnObject::CreateInFreeCell(prefab, {});
        DrawnObject& third = *DrawnObject::CreateInFreeCell(prefab, {});
        Run(1);
        Engine::Input::Press(1, {});
        Run(1);
        third.Select();
        Run(10);
        EXPECT_FALSE(TomeTip::AnyTutorialShowing()) << "it would take it out of the player's hand";
        Engine::Input::Release(1, {});
        Run(10);
    };
    holdOneOfThree("BuildSite_1x1");
    EXPECT_FALSE(TomeTip::AnyTutorialShowing()) << "tents merge";
    holdOneOfThree("Bones 1");
    EXPECT_TRUE(TomeTip::AnyTutorialShowing());
}

TEST_F(TomeTipTest, WhatHappensInTheCampTakesNothingOutOfThePlayersHand) {
    Start("Level_Home");
    Run(600);
    SkipTip();
    Put("MonsterHouse_1");
    const auto isToldAfterwards = [](const std::function<void()>& happen) {
        Run(30);
        Engine::Input::Press(1, {});
        Run(1);
        happen();
        Run(30);
        EXPECT_FALSE(TomeTip::AnyTutorialShowing());
        Engine::Input::Release(1, {});
        Run(180);
        EXPECT_TRUE(TomeTip::AnyTutorialShowing());
        SkipTip();
    };
    // As strong as the first fog asks for.
    isToldAfterwards([] {
        for (int dragons = 0; dragons < 3; ++dragons) Put("Dragon_Crimson_1_Root");
    });
    isToldAfterwards([] {
        Component_MonsterHome::GetAllMonsterHomes()->front()->EnterHome(*Monster::Monsters.front(),
                                                                        HomeEnterReasonID::Relax, false);
    });
    // Once fog has lifted.
    TomeTip::TipsShownBefore.push_back("Tip_ScreenDragLock");
    isToldAfterwards([] { TomeTip::CheckAndShowGoToWorldMapTutorial(); });
}

TEST_F(TomeTipTest, HowToWinIsToldWhereThePlayerCanWin) {
    Start("Level_Home");
    EXPECT_FALSE(TomeTip::IsNews("Tip_Land"));
    Start(k_levelID);
    EXPECT_TRUE(TomeTip::IsNews("Tip_Land"));
}

TEST_F(TomeTipTest, OpensOnlyForThoseWhoWantIt) {
    Start(k_levelID);
    TomeTip& tip = Tip("Tip_CampBook");
    Game::TutorialOn = false;
    EXPECT_FALSE(tip.Show());
    tip.ForceEvenIfTutorialIsOff = true;
    EXPECT_TRUE(tip.Show());
    EXPECT_FALSE(Tip("Tip_Life").Show(nullptr, true, true)) << "one at a time";
    Dialog().Skipped();
    Run(30);
    EXPECT_TRUE(Tip("Tip_Life").Show(nullptr, true, true)) << "the player asked for it";
}

TEST_F(TomeTipTest, WhoSwitchesThemOffBeforeTheFirstComesHasMusicAllTheSame) {
    Load(k_levelID);
    ASSERT_FALSE(MusicManager::Instance()->CurrentMusicTrack());
    Game::TutorialOn = false;
    Run(300);
    EXPECT_FALSE(TomeTip::AnyTutorialShowing());
    EXPECT_TRUE(MusicManager::Instance()->CurrentMusicTrack());
}

TEST_F(TomeTipTest, TheOneAboutTheInfoBarLeavesItsArrowInView) {
    Start(k_levelID);
    ASSERT_TRUE(TomeTip::ShowGameTip(GameTipTypeID::Tip_InfoBar));
    EXPECT_GT(Dialog().Object().LocalPosition().y, 0);
}

TEST_F(TomeTipTest, NoneComesUpBehindADialog) {
    Start(k_levelID);
    GuiManager::ShowModal_1Button("Offer", "Covers the tip");
    Run(30);
    EXPECT_FALSE(Tip("Tip_CampBook").Show());
    Tap("Button");
    EXPECT_TRUE(Tip("Tip_CampBook").Show()) << "it comes at the next occasion";
}

/// Whatever a tip brings along, it can be read, and then play goes on.
TEST_F(TomeTipTest, EachCanBeReadToItsEnd) {
    Start(k_levelID);
    for (auto& [id, tip] : TomeTip::Tips) {
        SCOPED_TRACE(id);
        TomeTip::ResetAllProgress();
        ASSERT_TRUE(tip.Show());
        for (int page = 0; page < tip.NumPages(); ++page) Dialog().Tapped();
        Run(240);
        EXPECT_TRUE(tip.EverViewed);
        EXPECT_TRUE(Game::CurrentLevel->ShouldSimulateLevel());
    }
    for (std::int32_t type = 1; type <= static_cast<std::int32_t>(GameTipTypeID::Tip_Challenge_Stage3);
         ++type) {
        EXPECT_TRUE(TomeTip::GetTip(static_cast<GameTipTypeID>(type))) << type;
    }
}

TEST_F(TomeTipTest, ACinematicFramesThePictureAndGivesAllBack) {
    Start(k_levelID);
    CameraManager& camera = *CameraManager::Instance();
    camera.SetZoom(6);
    CinematicsData cinematic = CinematicsData::CinematicsDefinitions.Item("Camp_Overview");
    cinematic.Zoom = 3;
    cinematic.TransitionDuration = 1;
    cinematic.CinematicDuration = 2;
    int firstEnded = 0;
    int secondEnded = 0;
    ASSERT_TRUE(Cinematics().TryStartCinematic(cinematic, [&] { ++firstEnded; }));
    const Engine::SceneObject* bar = Cinematics().Object().FindByPath("Top");
    const auto* hud = UIPanelManager::Instance()->HUDPanel.Get();
    EXPECT_EQ(hud->Alpha(), 0);
    EXPECT_NEAR(bar->LocalPosition().y, 810, 1);
    Run(20);
    EXPECT_NEAR(bar->LocalPosition().y, 630, 1);
    Run(40);
    EXPECT_FALSE(Cinematics().TryStartCinematic(cinematic, [&] { ++secondEnded; }));
    Run(10);
    EXPECT_NEAR(camera.Zoom(), 3, 0.01f);
    EXPECT_TRUE(InputManager::IsZoomDisabled);
    EXPECT_EQ(camera.GetSaveDataObject().m_orthographicSize, 6) << "whoever is killed now keeps his view";
    Run(125);  // 3.25 s
    EXPECT_EQ(firstEnded, 0);
    Run(15);  // 3.5 s
    EXPECT_EQ(firstEnded, 1);
    EXPECT_EQ(hud->Alpha(), 1);
    EXPECT_FALSE(InputManager::IsZoomDisabled);
    Run(60);
    EXPECT_NEAR(camera.Zoom(), 6, 0.01f);
    EXPECT_EQ(firstEnded + secondEnded, 1);
}

TEST_F(TomeTipTest, ACinematicThatCannotStartChangesNothing) {
    Start(k_levelID);
    CinematicsData cinematic = CinematicsData::CinematicsDefinitions.Item("Camp_Overview");
    cinematic.TargetName = "Nowhere";
    EXPECT_FALSE(Cinematics().TryStartCinematic(cinematic, nullptr));
    EXPECT_FALSE(InputManager::IsZoomDisabled);

    // The tip that it belongs to opens all the same.
    TomeTip& tip = TipWithIntro();
    ASSERT_TRUE(Cinematics().TryStartCinematic({}, nullptr, false, 1, 0));
    EXPECT_TRUE(tip.Show());
    EXPECT_TRUE(TomeTip::AnyTutorialShowing());

    Game::Instance->Request_LoadWorldMap();
    Run(60);
    EXPECT_FALSE(InputManager::IsZoomDisabled);
}

TEST_F(TomeTipTest, ATipWithoutWordsIsReadOnceItsCinematicEnds) {
    Start(k_levelID);
    struct Case {
        const char* takeover;
        bool hasHeader;
        bool opens;
    };
    for (const Case& each :
         {Case{"", true, true}, Case{"", false, false}, Case{"ParticleRoot_StarSlam", true, false}}) {
        SCOPED_TRACE(std::string(each.takeover) + (each.hasHeader ? " with header" : ""));
        TomeTip::ResetAllProgress();
        TomeTip& tip = TipWithIntro();
        tip.Steps.front().m_locKey_header = each.hasHeader ? "Dialogs/Tip_Camp_Header" : "";
        CinematicsData::CinematicsDefinitions.Item("Camp_Overview").screenTakeoverId = each.takeover;
        ASSERT_TRUE(tip.Show());
        EXPECT_FALSE(TomeTip::AnyTutorialShowing());
        Run(30);
        Cinematics().OnOKClicked();
        Run(90);
        EXPECT_EQ(TomeTip::AnyTutorialShowing(), each.opens);
        EXPECT_EQ(tip.EverViewed, !each.opens);
        Dialog().Skipped();
        Run(90);
    }
}

TEST_F(TomeTipTest, EachPageHasRoomInEachLanguage) {
    Start(k_levelID);
    constexpr float k_leastLetters = 40;
    for (const char* language : k_languages) {
        SCOPED_TRACE(language);
        LanguageManager::CurrentLangaugeCode(language);
        for (auto& [id, tip] : TomeTip::Tips) {
            for (TomeTipStep page : std::vector(tip.Steps)) {
                std::swap(tip.Steps.front(), page);
                Dialog().Show(tip);
                std::swap(tip.Steps.front(), page);
                for (const auto* label : Dialog().Object().GetComponentsBelow<Engine::Label>()) {
                    EXPECT_GE(label->Layout().LetterSize(), k_leastLetters) << label->Text();
                    EXPECT_LE(label->TextSize().y, label->Height() + 1) << label->Text();
                }
            }
        }
    }
}

TEST_F(TomeTipTest, KeepsWhatWasReadOfTipsThatItDoesNotKnow) {
    SaveData_Tutorial record;
    record.m_tipsShownBefore = {"Tip_OfANewerVersion"};
    TomeTip::InitFromSaveData(record);
    EXPECT_EQ(TomeTip::GetSaveDataObject(), record);
}

}  // namespace
}  // namespace Quorlan::Velmora
