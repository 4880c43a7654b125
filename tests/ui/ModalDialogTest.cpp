#include "economy/Currencies.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/ui/InterfaceTest.h"
#include "ui/toolkit/Component_NGUI_IsModal.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* k_message = "ModalDialogGeneric1Button";
constexpr const char* k_question = "ModalDialogGeneric2Button";
constexpr const char* k_purchase = "ModalDialogConfirmPurchase";

/// For kinds of components that the pictures in dialogs have, but don't need.
class Bystander : public Engine::Component {};

class ModalDialogTest : public InterfaceTest {
  protected:
    ModalDialogTest() {
        using Engine::ComponentType;
        for (const char* type : {"Component_Stone", "Component_PremiumCurrency"}) {
            if (!ComponentType::Find(type)) ComponentType::Register<Bystander>(type);
        }
        for (const CurrencyID currency : {CurrencyID::Stone, CurrencyID::Premium}) {
            auto kind = std::make_unique<MatchObjectDefinition>();
            kind->PrefabName = Currencies::IconPrefab(currency)->TemplateName();
            MatchObjectDefinition::AddDefinitionToDictionary(std::move(kind));
        }
        Game::GameState = GameStateID::InLevel;
        Game::CurrentLevel = &level;
        Currencies::CurrencyCaps.Item(CurrencyID::Stone, 20000);
        Currencies::CurrencyCaps.Item(CurrencyID::Premium, 200);
        Currencies::CurrencyAmounts.Item(CurrencyID::Stone, 10000);
        Currencies::CurrencyAmounts.Item(CurrencyID::Premium, 5);
    }

    /// Dialogs tell the level that they go.
    ~ModalDialogTest() override { Engine::World::Clear(); }

    void QueuePurchase(CurrencyID currency) {
        GuiManager::ShowModal_PurchaseConfirmation(
            "Buy", "Really?", currency, 12500, true, [this] { told.push_back("confirmed"); },
            [this] { told.push_back("cancelled"); }, "", false);
    }
    std::function<void()> Tell(const std::string& what) {
        return [this, what] { told.push_back(what); };
    }
    static constexpr int k_fade = 15;

    LevelData levelData;
    Level level{"", levelData};
    std::vector<std::string> told;
};

}  // namespace

TEST_F(ModalDialogTest, DialogsWaitForEachOther) {
    GuiManager::ShowModal_1Button("Hello", "A message");
    QueuePurchase(CurrencyID::Stone);
    Frame(2);
    EXPECT_EQ(TextOf(k_message, "Header/Title"), "Hello");
    EXPECT_EQ(TextOf(k_message, "Button/Label"), "Okay");
    EXPECT_FALSE(Find(k_purchase));
    EXPECT_TRUE(Game::IsModalShowingInLevel());
    Frame(k_fade);
    Tap("Button");
    int frames = 0;
    while (Find(k_message) && ++frames < 60) Frame();
    Frame();
    EXPECT_EQ(TextOf(k_purchase, "Confirm/Label"), "12,500")
        << "in the first frame after the message is gone";
    EXPECT_FALSE(Find("Confirm")->GetComponent<Engine::Button>()->IsEnabled()) << "2,500 are missing";
}

TEST_F(ModalDialogTest, AMessageWithoutAHeaderHasNoRibbon) {
    GuiManager::ShowModal_1Button("", "A message");
    Frame(2);
    EXPECT_FALSE(Find(k_message)->FindByPath("Header")->IsActive());
}

TEST_F(ModalDialogTest, AFingerThatRestsOnTheScreenKeepsNoneBack) {
    Engine::Input::Press(1, {640, 360});
    Frame();
    GuiManager::ShowModal_1Button("Hello", "A message");
    Frame(2);
    EXPECT_TRUE(Find(k_message)) << "another one asked for it";
}

TEST_F(ModalDialogTest, WhoTapsOnQuicklyGetsThroughThemAll) {
    constexpr int k_dialogs = 3;
    for (int i = 0; i < k_dialogs; ++i) GuiManager::ShowModal_1Button("Hello", "A message");
    Frame(k_fade);
    const auto button = Engine::InterfaceInput::FindTapPlace("Button");
    ASSERT_EQ(button.problem, "");
    int taps = 0;
    for (; Find(k_message) && taps < 4 * k_dialogs; ++taps) {
        Tap(button.position);
        Frame(10);
    }
    EXPECT_LE(taps, 2 * k_dialogs) << "of each two, one counts";
}

TEST_F(ModalDialogTest, WhoLacksGemsIsLedToTheStore) {
    QueuePurchase(CurrencyID::Premium);
    Frame(40);
    EXPECT_TRUE(Find("Confirm")->GetComponent<Engine::Button>()->IsEnabled());
    Tap("Confirm");
    Frame(k_fade);
    EXPECT_EQ(TextOf(k_message, "Header/Title"), "Not enough gems");
    EXPECT_TRUE(told.empty());
}

TEST_F(ModalDialogTest, EachWayOutCallsWhatItShould) {
    const auto show = [this] {
        GuiManager::ShowModal_1Button("Head", "Body", "Go", true, "", false, Tell("closed"), Tell("button"),
                                      Tell("cancelled"));
        Frame(k_fade);
    };
    const auto wait = [] { Frame(k_fade); };
    show();
    Tap("Button");
    Tap("Button");
    wait();
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("button", "closed")) << "a double tap answers once";
    show();
    Tap("Close");
    wait();
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("cancelled", "closed"));
    show();
    Tap({20, 20});
    wait();
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("cancelled", "closed"));

    GuiManager::ShowModal_2Button("Head", "Body", "Yes", "No", Tell("green"), Tell("red"), Tell("closed"),
                                  ModalDialogOptions{.obscureScreen = true});
    Frame(k_fade);
    Tap({20, 20});
    wait();
    EXPECT_TRUE(Find(k_question)) << "only its buttons close it";
    EXPECT_EQ(TextOf(k_question, "Answers/Green/Label"), "Yes");
    EXPECT_EQ(TextOf(k_question, "Answers/Red/Label"), "No");
    Tap("Red");
    wait();
    EXPECT_THAT(told, ElementsAre("red", "closed"));
}

TEST_F(ModalDialogTest, ATapBesideItPressesNothingElse) {
    Engine::SceneObject* button = Engine::Templates::CreateChild("UI_CloseBox", *Find("HUD"));
    button->SetLocalPosition({-1000, 500});
    button->GetComponent<Engine::Button>()->onClick.Add(Tell("HUD"));
    GuiManager::ShowModal_1Button("Head", "Body", "Go", true, Tell("closed"));
    Frame(k_fade);
    for (int click = 0; click < 2; ++click) Tap({640 - 500, 360 + 250});
    Frame(k_fade);
    EXPECT_THAT(told, ElementsAre("closed")) << "nor does a double click";
    Tap({640 - 500, 360 + 250});
    EXPECT_THAT(told, ElementsAre("closed", "HUD"));
}

TEST_F(ModalDialogTest, ASceneChangeDropsWhatWaits) {
    for (int i = 0; i < 3; ++i) GuiManager::ShowModal_1Button("Head", "Body", "Go", true, Tell("closed"));
    GuiManager::SceneChangeCleanup();
    Frame(k_fade);
    EXPECT_FALSE(Find(k_message));
    GuiManager::ShowModal_1Button("Head", "Body", "Go", true, Tell("closed"));
    Frame(k_fade);
    Find(k_message)->Destroy();
    Frame();
    EXPECT_TRUE(told.empty()) << "what goes with its scene was not answered";
    EXPECT_FALSE(Game::IsModalShowingInLevel());
}

TEST_F(ModalDialogTest, OneThatOpensBeforeItsSceneIsReadyCountsThere) {
    Game::CurrentLevel = nullptr;
    Game::GameState = GameStateID::LoadingLevel;
    Engine::SceneObject& panel = Engine::SceneObject::Create("panel");
    panel.AddComponent<Component_NGUI_IsModal>();
    Game::CurrentLevel = &level;
    EXPECT_TRUE(Game::IsModalShowingInLevel());
    EXPECT_TRUE(Game::IsSimulationPaused());
    panel.SetActive(false);
    EXPECT_FALSE(Game::IsModalShowingInLevel());
    Game::GameState = GameStateID::LoadingWorldMap;
    panel.SetActive(true);
    EXPECT_EQ(Game::NumModalsShowingOnWorldMap, 1);
}

TEST_F(ModalDialogTest, DeveloperMessagesHoldDialogsBack) {
    GuiManager::ErrorMessage("Something is wrong");
    GuiManager::ErrorMessage("Something is wrong");
    GuiManager::ShowModal_1Button("Hello", "A message");
    Frame(k_fade);
    EXPECT_FALSE(Find(k_message));
    EXPECT_THAT(TextOf("DeveloperErrorOverlay", "Frame/Text"), testing::StartsWith("Something is wrong"));
    Tap("Okay");
    Frame(2);
    EXPECT_TRUE(Find(k_message));
    EXPECT_FALSE(Find("DeveloperErrorOverlay"));
}

TEST_F(ModalDialogTest, ADialogWithoutItsComponentDoesNotBlockTheQueue) {
    ProvideFile("templates", "broken.json",
                R"({"ModalDialogGeneric1Button": {"components": {"Widget": {}}}})");
    Engine::Templates::Load();
    for (const char* header : {"One", "Two"}) GuiManager::ShowModal_1Button(header, "A message", "Okay");
    for (const char* header : {"One", "Two"}) {
        Frame();
        EXPECT_THAT(TakeErrors(), ElementsAre(testing::AllOf(HasSubstr("Had a problem finding component"),
                                                             HasSubstr(header))));
    }
}

TEST_F(ModalDialogTest, ChildrenCannotSpendGems) {
    Game::ChildModeOn = true;
    QueuePurchase(CurrencyID::Premium);
    Frame(k_fade);
    EXPECT_EQ(TextOf(k_message, "Header/Title"), "Child mode is on");
    Tap("Button");
    Frame(k_fade);
    EXPECT_TRUE(told.empty());
}
