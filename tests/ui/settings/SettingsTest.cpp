#include <sstream>

#include "analytics/Track.h"
#include "economy/Currencies.h"
#include "engine/draw/Camera.h"
#include "engine/drive/Program.h"
#include "engine/widgets/InterfaceInput.h"
#include "framework/BuildSettings.h"
#include "fx/AudioManager.h"
#include "save/SaveData_Settings.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "text/LanguageManager.h"
#include "text/ScriptTerms.h"
#include "ui/settings/BatterySliderNotch.h"
#include "ui/settings/Modal_Battery.h"
#include "ui/settings/Modal_ChildModeEntry.h"
#include "ui/settings/Modal_ChildModeToggle.h"
#include "ui/settings/Modal_Settings.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

/// On the world map, with a finger and a keyboard.
class SettingsTest : public WholeGameTest {
  protected:
    static constexpr int k_fade = 20;
    static constexpr const char* k_switches[] = {
        "Player/Sound",   "Player/Music",     "Player/Tips",   "Safety/Child Mode", "Safety/Tap Twice",
        "Safety/Metrics", "Safety/Reminders", "Camp/Autonomy", "Camp/Overlap",      "Camp/Chains"};

    SettingsTest() { Start(); }

    template <class Screen>
    static Engine::SceneObject& Part(const std::string& path) {
        return *InterfaceParts::Find<Screen>()->Object().FindByPath(path);
    }
    template <class Screen>
    static std::string Text(const std::string& path) {
        return Part<Screen>(path).template GetComponent<Engine::Label>()->Text();
    }
    static void Tap(const Engine::SceneObject& object) {
        const Engine::Vec3 middle = object.GetComponent<Engine::Widget>()->WorldPoint({0.5f, 0.5f});
        const Engine::Vec2 place = Engine::Camera::ForLayer(object.Layer())->WorldToScreen(middle).XY();
        Engine::Input::Press(1, place);
        Run(1);
        Engine::Input::Release(1, place);
        Run(k_fade);
    }
    static void Click(const char* name) { Tap(*Engine::World::FindObject(name)); }
    static void Open() { Tap(*Engine::World::FindObject("Top Left")->FindByPath("Settings")); }
    static void Flip(const std::string& name) { Tap(Part<Modal_Settings>(name + "/Switch")); }
    static std::string State(const std::string& name) { return Text<Modal_Settings>(name + "/Switch/Label"); }

    /// What the words of the code say, with a space after each digit.
    static std::string ReadCode() {
        std::istringstream words(Text<Modal_ChildModeToggle>("Code"));
        std::string code;
        for (std::string word; words >> word;) {
            for (int digit = 0; digit < 10; ++digit) {
                if (word == ScriptLocalization::Get("Script/Number_" + std::to_string(digit)))
                    code += std::to_string(digit) + " ";
            }
        }
        return code;
    }
    static void OpenCode() {
        Open();
        Flip("Safety/Child Mode");
        Tap(Part<Modal_ChildModeEntry>("Change"));
    }
    static void Enter(const std::string& code) {
        Part<Modal_ChildModeToggle>("Entry").GetComponent<Engine::TextEntry>()->SetValue(code);
        Tap(Part<Modal_ChildModeToggle>("Confirm"));
    }
    static void Restart() {
        SaveSet::SaveNow();
        Start();
    }
};

TEST_F(SettingsTest, WhatWasChosenLasts) {
    Open();
    Flip("Player/Sound");
    Tap(Part<Modal_Settings>("More/Performance"));
    Tap(Part<Modal_Battery>("Switch"));
    EXPECT_EQ(Engine::TargetFrameRate(), 60);
    Tap(Part<Modal_Battery>("Okay"));
    EXPECT_EQ(Engine::TargetFrameRate(), 30);

    Open();
    EXPECT_EQ(State("Player/Music"), "On");
    Engine::DropDown& languages = *Part<Modal_Settings>("More/Language").GetComponent<Engine::DropDown>();
    EXPECT_EQ(languages.Items(), LanguageManager::ChoosableLanguages());
    EXPECT_EQ(languages.Items().size(), 12u);
    languages.Open();
    Engine::Input::PressKey("Escape");
    Engine::Input::ReleaseKey("Escape");
    Run(30);
    EXPECT_FALSE(languages.IsOpen());
    EXPECT_TRUE(InterfaceParts::IsShowing<Modal_Settings>()) << "Escape closes the list alone";
    languages.SetValue("Deutsch");
    languages.onChange.Fire();
    for (const char* name : k_switches) EXPECT_TRUE(State(name) == "An" || State(name) == "Aus") << name;
    Tap(Part<Modal_Settings>("Close"));

    OpenCode();
    Enter(ReadCode());
    ASSERT_TRUE(Game::ChildModeOn);

    Restart();
    EXPECT_FALSE(AudioManager::Instance()->IsSoundOn);
    EXPECT_EQ(Engine::TargetFrameRate(), 30);
    EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "de");
    Open();
    EXPECT_EQ(State("Player/Sound"), "Aus");
    EXPECT_EQ(State("Safety/Child Mode"), "An");

    const std::int32_t gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    GuiManager::ShowModal_PurchaseConfirmation(
        "", "", CurrencyID::Premium, 1, true, [] { FAIL() << "nothing can be bought"; }, nullptr, "", false);
    EXPECT_EQ(GuiManager::ModalDialogs.back().m_header, Script::Dialog_PurchaseFail_ChildMode_Title());
    EXPECT_FALSE(Currencies::CanAfford(CurrencyID::Premium, 0));
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems);
}

TEST_F(SettingsTest, AFingerReachesEachLanguageInAnyWindow) {
    constexpr float k_finger = 170;
    for (const Engine::Vec2 size : {Engine::Vec2{1024, 768}, {2400, 1080}, {800, 940}, {720, 1280}}) {
        Engine::Input::SetScreen(size, 0);
        Run(2);
        Open();
        Tap(Part<Modal_Settings>("More/Language"));
        const auto& rows = Part<Modal_Settings>("More/Language/List/View/Rows").Children();
        EXPECT_EQ(rows.size(), 12u);
        for (const Engine::SceneObject* row : rows) {
            const auto& widget = *row->GetComponent<Engine::Widget>();
            for (const float edge : {-0.5f, 0.5f}) {
                const float part = 0.5f + edge * (k_finger - 1) / widget.Height();
                const Engine::Vec2 place = Engine::Camera::ForLayer(row->Layer())
                                               ->WorldToScreen(widget.WorldPoint({0.5f, part}))
                                               .XY();
                EXPECT_EQ(Engine::InterfaceInput::WidgetAt(place), &widget) << size.x << ", " << place.y;
            }
        }
        Tap(*rows[2]);
        Tap(Part<Modal_Settings>("Close"));
        EXPECT_EQ(LanguageManager::CurrentLangaugeCode(), "de");
        LanguageManager::CurrentLangaugeCode("en");
    }
}

TEST_F(SettingsTest, CodesAreAskedForWhereAServerKnowsThem) {
    for (const bool hasServer : {false, true}) {
        if (hasServer) Framework::BuildSettings::Load(TestPaths::Source() + "/settings.sample.json");
        Open();
        EXPECT_EQ(Part<Modal_Settings>("About/Code").IsActive(), hasServer);
        EXPECT_EQ(Part<Modal_Settings>("About").IsActive(), hasServer) << "nothing else stands in its row";
        Tap(Part<Modal_Settings>("Close"));
    }
}

TEST_F(SettingsTest, AWrongCodeIsReplacedByANewOne) {
    OpenCode();
    const std::string firstCode = ReadCode();
    Enter(Text<Modal_ChildModeToggle>("Code"));
    ASSERT_NE(ReadCode(), firstCode);
    EXPECT_EQ(Text<Modal_ChildModeToggle>("Directions"), Script::ChildMode_IncorrectCode());
    Enter(firstCode);
    EXPECT_FALSE(Game::ChildModeOn);

    const std::string code = ReadCode();
    Part<Modal_ChildModeToggle>("Entry").GetComponent<Engine::TextEntry>()->SetValue(code);
    auto* dialog = InterfaceParts::Find<Modal_ChildModeToggle>();
    dialog->TryEnterValidCode();
    dialog->TryEnterValidCode();
    EXPECT_TRUE(Game::ChildModeOn) << "the second tap of a double tap undid the first";
}

TEST_F(SettingsTest, MetricsAreOnlyChangedByTheButtonThatSaysSo) {
    const struct {
        const char* button;
        bool before, after;
    } cases[] = {{"Green", true, true}, {"Red", true, false}, {"Red", false, false}, {"Green", false, true}};
    for (const auto& [button, before, after] : cases) {
        SCOPED_TRACE(std::string(button) + (before ? ", on" : ", off"));
        Track::OptInOutChanged(!before);
        Open();
        Flip("Safety/Metrics");
        Click(button);
        EXPECT_EQ(Track::Enabled(), after);
        if (before != after) Click("Button");
        Run(k_fade);
    }
}

TEST_F(SettingsTest, CancellingLeavesThePerformanceAsItWas) {
    for (const auto& [stored, isFast] : {std::pair{0.49f, false}, std::pair{0.5f, true}}) {
        SaveData_Settings settings = SaveData_Settings::GetSaveDataObject();
        settings.m_performanceVsBatteryRatio = stored;
        settings.InitSettingsFromSaveData();
        Open();
        Tap(Part<Modal_Settings>("More/Performance"));
        Tap(Part<Modal_Battery>("Switch"));
        Tap(Part<Modal_Battery>("Close"));
        EXPECT_EQ(Modal_Battery::IsHighPerformance, isFast);
        EXPECT_EQ(Engine::TargetFrameRate(), isFast ? 60 : 30);
    }
}

TEST_F(SettingsTest, BetweenTheNotchesThePictureIsSmooth) {
    EXPECT_EQ(BatterySliderNotch::GetNotchForSliderValue(0.16666667f).FPS_Target, 35);
    EXPECT_EQ(BatterySliderNotch::GetNotchForSliderValue(0.25f).FPS_Target, 60);
    EXPECT_EQ(
        Engine::DeveloperErrors::Take(),
        std::vector<std::string>{"Could not find a matching BatterySliderNotch for slider value: 0.25"});
}

}  // namespace
}  // namespace Quorlan::Velmora
