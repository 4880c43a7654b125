#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "economy/Currencies.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Window.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextEntry.h"
#include "tests/objects/BoardObjectTest.h"
#include "tests/ui/CoveredTexts.h"
#include "tests/ui/Languages.h"
#include "tests/ui/Screens.h"
#include "text/ScriptTerms.h"
#include "text/Terms.h"
#include "text/TextFormat.h"
#include "ui/dialogs/ModalDialog.h"
#include "ui/toolkit/GuiManager.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using Engine::Vec2;

namespace {

constexpr const char* k_focalObject = "Dreamflower_3";

const Screen s_message("message", [] {
    GuiManager::ShowModal_1Button(Script::Dialog_CannotSpendGemsChild_Title(),
                                  Script::Dialog_CannotSpendGemsChild_Body());
});
const Screen s_messageWithObject("message with object", [] {
    GuiManager::ShowModal_1Button(Script::DragonPower() + ": 12", Script::Dialog_DragonPowerInfo_Body(),
                                  Script::Button_GotIt(), true, k_focalObject, true, nullptr);
});
const Screen s_question("question", [] {
    GuiManager::ShowModal_2Button(Script::RetrieveCloudSave_Confirmed_Header(),
                                  Script::RetrieveCloudSave_Confirmed_Body(), Script::Button_SaveAndClose(),
                                  true, nullptr);
});
const Screen s_questionWithObject("question with object", [] {
    const std::string name = MatchObjectDefinition::Find(k_focalObject)->Name();
    GuiManager::ShowModal_2Button(TextFormat::Fill(Script::Dialog_TrashConfirm_Title(), {name}),
                                  TextFormat::Fill(Script::Dialog_TrashConfirm_Body(), {name}),
                                  Script::Button_Trash(), Script::Button_Cancel(), nullptr, nullptr, nullptr,
                                  ModalDialogOptions{.closeWithExternalTap = true,
                                                     .obscureScreen = true,
                                                     .focalObject = k_focalObject,
                                                     .showSpinningRays = true});
});
/// With a full purse the question tells most.
const Screen s_saleOfStorage("sale of a storage", [] {
    constexpr const char* k_storage = "StoneStorage_5";
    const std::string name = MatchObjectDefinition::Find(k_storage)->Name();
    const auto withNumber = [](const std::string& term) {
        return TextFormat::Replaced(term, "{AMOUNT}", "13,000");
    };
    GuiManager::ShowModal_2Button(
        TextFormat::Fill(Script::Dialog_SellConfirm_Title(), {name}),
        withNumber(TextFormat::Fill(Script::Dialog_SellConfirm_Body(), {name})) + "\n- 13,000 " +
            Script::StoneStorage() + "\n" + withNumber(Script::Dialog_SellStorage_StoneLost()),
        Script::Button_Sell(), Script::Button_Cancel(), nullptr, nullptr, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true, .focalObject = k_storage});
});
const Screen s_price("price", [] {
    GuiManager::ShowModal_PurchaseConfirmation(
        Script::Dialog_SpeedUpConstruction_Title(), Script::Dialog_SpeedUpConstruction_Body(),
        CurrencyID::Premium, 12500, true, [] {}, nullptr, "", false);
});
const Screen s_priceWithObject("price with object", [] {
    GuiManager::ShowModal_PurchaseConfirmation(
        Script::Dialog_ConfirmPurchase_Header(), Script::Dialog_NotEnoughSpace_Body(), CurrencyID::Stone,
        12500, true, [] {}, nullptr, k_focalObject, true);
});

/// Opens every screen of the table (see Screens.h) at three sizes and in each language. To look at them, set
/// DIALOG_PICTURES to a folder for pictures.
class StandardDialogsTest : public BoardObjectTest, public testing::WithParamInterface<Screen> {
  protected:
    StandardDialogsTest() {
        MakeBoard(3, 3);
        Currencies::Init();
        Currencies::SetNewGameData();
        Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
    }
    ~StandardDialogsTest() override { Engine::World::Clear(); }

    static void TakePicture(const std::string& language) {
        const char* folder = std::getenv("DIALOG_PICTURES");
        if (!folder) return;
        std::filesystem::create_directories(folder);
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const Vec2 size = Engine::Input::ScreenSize();
        const int width = static_cast<int>(size.x);
        ASSERT_TRUE(Engine::Window::Open(width, static_cast<int>(size.y), "dialogs"));
        const std::string file = GetParam().name + " " + language + " " + std::to_string(width) + ".png";
        EXPECT_TRUE(Engine::Window::Screenshot()->WritePng(std::string(folder) + "/" + file));
        Engine::Window::Close();
    }

    /// On the screen of 1440 points, after shrinking. Half of it are the pixels of a window 720 high.
    static constexpr float k_leastLetters = 40;
    static float ShownLetterSize(const Engine::Label& label) {
        const Engine::SceneObject& root = Engine::World::Find<Engine::InterfaceRoot>()->Object();
        return label.Layout().LetterSize() * label.Object().WorldScale().y / root.WorldScale().y;
    }

    /// Text that had to become tiny, or that leaves its place, is text that nobody reads.
    static void ExpectReadable(const Engine::SceneObject& screen) {
        for (const Engine::Label* label : screen.GetComponentsBelow<Engine::Label>()) {
            if (label->Object().GetComponentAbove<Engine::TextEntry>()) continue;
            SCOPED_TRACE(label->Object().Name() + ": " + label->Text());
            EXPECT_FALSE(label->Text().empty());
            EXPECT_GE(ShownLetterSize(*label), k_leastLetters);
            EXPECT_LE(label->TextSize().x, label->Width() + 1);
            EXPECT_LE(label->TextSize().y, label->Height() + 1);
        }
    }
    static void ExpectOnScreen(const Engine::SceneObject& screen) {
        const auto* frame = screen.GetComponent<Engine::Widget>();
        ASSERT_TRUE(frame);
        const Vec2 size = Engine::InterfaceRoot::SizeOn(Engine::Input::ScreenSize());
        EXPECT_LE(frame->Width(), size.x + 1);
        EXPECT_LE(frame->Height(), size.y + 1);
    }
    /// Nothing lies in front of a button, and none hangs out of the screen.
    static void ExpectButtonsWithinReach(const Engine::SceneObject& screen) {
        for (const Engine::Button* button : screen.GetComponentsBelow<Engine::Button>()) {
            const auto* widget = button->Object().GetComponent<Engine::Widget>();
            const Engine::Vec3 middle = widget->WorldPoint({0.5f, 0.5f});
            if (widget->TotalAlpha() <= 0) continue;
            const auto clip = widget->ClipArea();
            if (clip && !clip->Contains(middle.XY())) continue;
            const auto* camera = Engine::Camera::ForLayer(button->Object().Layer());
            const Engine::Widget* hit = Engine::InterfaceInput::WidgetAt(camera->WorldToScreen(middle).XY());
            EXPECT_EQ(hit ? hit->Object().Name() : "nothing", button->Object().Name());
        }
    }
};

}  // namespace

TEST_P(StandardDialogsTest, ReadsWellAtEachSizeAndInEachLanguage) {
    constexpr Vec2 k_narrowest{1024, 768};
    for (const Vec2 size : {Vec2{1280, 720}, Vec2{2400, 1080}, k_narrowest}) {
        Engine::Input::SetScreen(size, 160);
        for (const std::string language : k_languages) {
            ASSERT_TRUE(Terms::Knows(language));
            // A text that fits on the narrowest screen fits on wider ones, too.
            if (size != k_narrowest && language != k_languages[0] && language != k_languages[1]) continue;
            SCOPED_TRACE(language + ", " + std::to_string(static_cast<int>(size.x)) + " wide");
            LanguageManager::CurrentLangaugeCode(language);
            const Engine::Handle<Engine::SceneObject> opened = GetParam().open();
            Frame(30);
            const auto* dialog = Engine::World::Find<ModalDialog>();
            Engine::SceneObject* screen = opened ? opened.Get() : dialog ? &dialog->Object() : nullptr;
            ASSERT_TRUE(screen && screen->IsActive());
            ExpectReadable(*screen);
            for (const std::string& text : CoveredTexts(*screen)) ADD_FAILURE() << text;
            for (const std::string& text : TextsThatTouchTheirFrame(*screen)) ADD_FAILURE() << text;
            ExpectOnScreen(*screen);
            ExpectButtonsWithinReach(*screen);
            TakePicture(language);
            screen->Destroy();
            Frame(2);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Screens, StandardDialogsTest, testing::ValuesIn(Screen::All()),
                         [](const auto& info) {
                             std::string name = info.param.name;
                             std::ranges::replace_if(
                                 name, [](char letter) { return !std::isalnum(letter); }, '_');
                             return name;
                         });
