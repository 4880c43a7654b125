#include <cstdlib>
#include <functional>
#include <string>

#include "economy/Currencies.h"
#include "engine/draw/Image.h"
#include "engine/draw/Window.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "tests/objects/BoardObjectTest.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/dialogs/ModalDialog.h"
#include "ui/toolkit/GuiManager.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using Engine::Vec2;
namespace Script = ScriptLocalization::Script;

namespace {

constexpr const char* k_focalObject = "Dreamflower_3";

struct Dialog {
    const char* name;
    std::function<void()> open;
};

const Dialog k_dialogs[] = {
    {"message",
     [] {
         GuiManager::ShowModal_1Button(Script::Dialog_CannotSpendGemsChild_Title(),
                                       Script::Dialog_CannotSpendGemsChild_Body());
     }},
    {"message with object",
     [] {
         GuiManager::ShowModal_1Button(Script::DragonPower() + ": 12", Script::Dialog_DragonPowerInfo_Body(),
                                       Script::Button_GotIt(), true, k_focalObject, true, nullptr);
     }},
    {"question",
     [] {
         GuiManager::ShowModal_2Button(Script::RetrieveCloudSave_Confirmed_Header(),
                                       Script::RetrieveCloudSave_Confirmed_Body(),
                                       Script::Button_SaveAndClose(), true, nullptr);
     }},
    {"question with object",
     [] {
         const std::string name = MatchObjectDefinition::Find(k_focalObject)->Name();
         GuiManager::ShowModal_2Button(TextFormat::Fill(Script::Dialog_TrashConfirm_Title(), {name}),
                                       TextFormat::Fill(Script::Dialog_TrashConfirm_Body(), {name}),
                                       Script::Button_Trash(), Script::Button_Cancel(), nullptr, nullptr,
                                       nullptr, true, true, k_focalObject, true);
     }},
    {"price",
     [] {
         GuiManager::ShowModal_PurchaseConfirmation(
             Script::Dialog_SpeedUpConstruction_Title(), Script::Dialog_SpeedUpConstruction_Body(),
             CurrencyID::Premium, 12500, true, [] {}, nullptr, "", false);
     }},
    {"price with object",
     [] {
         GuiManager::ShowModal_PurchaseConfirmation(
             Script::Dialog_ConfirmPurchase_Header(), Script::Dialog_NotEnoughSpace_Body(), CurrencyID::Stone,
             12500, true, [] {}, nullptr, k_focalObject, true);
     }},
};

/// Opens every standard dialog in each language. To look at them, set DIALOG_PICTURES to a folder for
/// pictures.
class StandardDialogsTest : public BoardObjectTest, public testing::WithParamInterface<Vec2> {
  protected:
    StandardDialogsTest() {
        MakeBoard(3, 3);
        Currencies::Init();
        Engine::Input::SetScreen(GetParam(), 160);
        Engine::Templates::Create("Interface");
        Engine::SceneObject::Create("Managers").AddComponent<GuiManager>();
    }
    ~StandardDialogsTest() override { Engine::World::Clear(); }

    static void TakePicture(const std::string& name) {
        const char* folder = std::getenv("DIALOG_PICTURES");
        if (!folder) return;
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const int width = static_cast<int>(GetParam().x);
        ASSERT_TRUE(Engine::Window::Open(width, static_cast<int>(GetParam().y), "dialogs"));
        const std::string file = name + " " + std::to_string(width) + ".png";
        EXPECT_TRUE(Engine::Window::Screenshot()->WritePng(std::string(folder) + "/" + file));
        Engine::Window::Close();
    }

    /// Text that had to become tiny, or that leaves its place, is text that nobody reads.
    static void ExpectReadable(const Engine::SceneObject& dialog) {
        for (const Engine::Label* label : dialog.GetComponentsBelow<Engine::Label>()) {
            SCOPED_TRACE(label->Text());
            EXPECT_FALSE(label->Text().empty());
            EXPECT_GE(label->Layout().LetterSize(), 0.65f * label->Style().size);
            EXPECT_LE(label->TextSize().x, label->Width() + 1);
            EXPECT_LE(label->TextSize().y, label->Height() + 1);
        }
    }
    static void ExpectOnScreen(const Engine::Widget& dialog) {
        const float width = Engine::InterfaceRoot::k_height * GetParam().x / GetParam().y;
        EXPECT_LE(dialog.Width(), width);
        EXPECT_LE(dialog.Height(), Engine::InterfaceRoot::k_height);
    }
};

}  // namespace

TEST_P(StandardDialogsTest, EachDialogReadsWellInEachLanguage) {
    for (const char* language : {"en", "de"}) {
        LanguageManager::CurrentLangaugeCode(language);
        for (const Dialog& dialog : k_dialogs) {
            SCOPED_TRACE(std::string(dialog.name) + " " + language);
            dialog.open();
            Frame(30);
            const auto* shown = Engine::World::Find<ModalDialog>();
            ASSERT_TRUE(shown);
            ExpectReadable(shown->Object());
            ExpectOnScreen(*shown->Object().GetComponent<Engine::Widget>());
            TakePicture(std::string(dialog.name) + " " + language);
            shown->Object().Destroy();
            Frame(2);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Screens, StandardDialogsTest,
                         testing::Values(Vec2{1280, 720}, Vec2{2400, 1080}, Vec2{1024, 768}));
