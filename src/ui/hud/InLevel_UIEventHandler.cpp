#include "ui/hud/InLevel_UIEventHandler.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "creatures/QLDragonSleepingController.h"
#include "devtools/DeveloperConsole.h"
#include "engine/scene/World.h"
#include "events/QLScorePuzzleLevelController.h"
#include "foundation/Globals.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/Sounds.h"
#include "game/AndroidBackPathItem.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/QLChallengeLevelController.h"
#include "ui/books/DragonBookButton.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/dialogs/Component_NGUI_ModalDialog2ButtonPlain.h"
#include "ui/dragons/Component_NGUI_DragonSleepTimer.h"
#include "ui/dragons/Component_NGUI_MasteryHUD.h"
#include "ui/events/EventHud.h"
#include "ui/hud/HUDButtonSpotManager.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/shops/Component_NGUI_ManualTimedOffer.h"
#include "ui/shops/Component_NGUI_ShopButton.h"
#include "ui/tips/NGUI_TomeTipDialog.h"
#include "ui/tips/QLRiruHud.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"
#include "ui/toolkit/UIPanelManager.h"

namespace Quorlan::Velmora {

void InLevel_UIEventHandler::Describe(Engine::TypeDescriber<InLevel_UIEventHandler>& type) {
    using Self = InLevel_UIEventHandler;
    type.Required("Obj_PointsArea", &Self::Obj_PointsArea);
    type.Required("ScoreLabel_PointsAmount", &Self::ScoreLabel_PointsAmount);
    type.Required("ScorePointsFlyTarget", &Self::ScorePointsFlyTarget);
    type.Required("Bar_Coins", &Self::Bar_Coins);
    type.Required("Bar_Stone", &Self::Bar_Stone);
    type.Required("Bar_Premium", &Self::Bar_Premium);
    type.Required("Bar_Energy", &Self::Bar_Energy);
    type.Required("Obj_ChalicesEnergy", &Self::Obj_ChalicesEnergy);
    type.Required("Obj_ChaliceIcon", &Self::Obj_ChaliceIcon);
    type.Required("Obj_EggButtonSpendBannerTransitioner", &Self::Obj_EggButtonSpendBannerTransitioner);
    type.Required("Obj_BuildButtonSpendBannerTransitioner", &Self::Obj_BuildButtonSpendBannerTransitioner);
    type.Required("FriendHubButton", &Self::FriendHubButton);
    type.Required("HeadlineGeneric_Label", &Self::HeadlineGeneric_Label);
    type.Required("HeadlineGeneric_Transitioner", &Self::HeadlineGeneric_Transitioner);
    type.Required("Obj_HomeArea_ExitToWorldButton", &Self::Obj_HomeArea_ExitToWorldButton);
    type.Required("Obj_NormalLevel_ExitButton", &Self::Obj_NormalLevel_ExitButton);
    type.Required("GoalStars", &Self::GoalStars);
    type.Required("Universal_Goals_InfoPanel", &Self::Universal_Goals_InfoPanel);
    type.Required("ToWinPanel", &Self::ToWinPanel);
    type.Required("ToWinGoalStar", &Self::ToWinGoalStar);
    type.Required("CloudDungeon_LockInfoPanel_Transitioner", &Self::CloudDungeon_LockInfoPanel_Transitioner);
    type.Required("StarTally", &Self::StarTally);
    type.Required("ObjectInfoBar", &Self::ObjectInfoBar);
    type.Required("ScrollLockButton", &Self::ScrollLockButton);
    type.Required("NonLevelWinUI", &Self::NonLevelWinUI);
    type.Method("DevConsoleButtonClicked", &Self::DevConsoleButtonClicked);
    type.Method("Event_WorldMapButtonClicked", &Self::Event_WorldMapButtonClicked);
    type.Method("GoalInfoPanelClicked", &Self::GoalInfoPanelClicked);
    type.Method("NextStar", &Self::NextStar);
    type.Method("ShowFriendHubPanel", &Self::ShowFriendHubPanel);
    type.Method("SkipQuest", &Self::SkipQuest);
    type.Method("ToWinGoal_InfoPanelToggle", &Self::ToWinGoal_InfoPanelToggle);
}

void InLevel_UIEventHandler::OnCreate() {
    GuiManager::SetScoreDisplay({ScoreLabel_PointsAmount, ScorePointsFlyTarget});
    GoalManager::Display = this;
}

void InLevel_UIEventHandler::OnDestroy() {
    if (GoalManager::Display == this) GoalManager::Display = nullptr;
}

Engine::SceneObject* InLevel_UIEventHandler::CounterOf(CurrencyID currency) {
    if (!Exists()) return nullptr;
    for (const auto& bar :
         {Instance()->Bar_Coins, Instance()->Bar_Stone, Instance()->Bar_Premium, Instance()->Bar_Energy}) {
        if (bar && bar->Currency() == currency) return &bar->Icon();
    }
    return nullptr;
}

// What comes later wins.
void InLevel_UIEventHandler::CurrentLevelReady() {
    const LevelData& level = Game::CurrentLevel->Data();
    const bool isHome = level.IsAHomeArea;
    const bool isEventLevel = level.EventType == EventTypeID::Type1_ResourceCollection;
    const bool isScorePuzzle = level.EventType == EventTypeID::Type2_ScorePuzzle;

    Obj_HomeArea_ExitToWorldButton->SetActive(isHome);
    Obj_NormalLevel_ExitButton->SetActive(!isHome);
    InterfaceParts::Show<UberShopButton>(isHome || level.IsChallenge);
    const bool hasDragonBook = Menu_DragonBook::ShouldDragonBookButtonBeVisible();
    InterfaceParts::Show<DragonBookButton>(hasDragonBook);
    if (hasDragonBook && VelmoraAppConfig::TESSEL_ENABLED())
        TomeTip::ShowGameTip(GameTipTypeID::Tip_DragonBook);
    Menu_DragonBook::ForceUpdatePIPCount();
    // A level that was won before shows no corners any more.
    if (HUDButtonSpotManager::Exists()) HUDButtonSpotManager::Instance()->UpdateButtonVisibility();
    Component_NGUI_VictoryChestsEntryButton::ShowChestHUD(false);
    Obj_ChalicesEnergy->SetActive(!Game::InAnEventArea());
    Obj_PointsArea->SetActive(!isEventLevel);
    if (!isEventLevel) ShowBanner(level.LevelBanner());
    ToWinGoalStar->SetActive(level.HasWinCondition() && !level.IsEventLevel());
    ShowGoals();
    ObjectInfoBar->ObjectDeselected();
    ObjectInfoBar->UpdateVisibilityOfInfoBarBasedOnCurrentState(false);
    ShowHowDragonsSleep();
    ShowFriends(isHome);
    // A new player learns one thing at a time.
    const bool wonAnyLevel = LevelDataManager::GetNumLevelsWon() > 0;
    ObjectInfoBar->Object().SetActive(wonAnyLevel);
    ScrollLockButton->SetActive(wonAnyLevel && !isScorePuzzle);
    if (isScorePuzzle) {
        for (const auto& star : GoalStars) star->Hide();
        if (auto* puzzle = InterfaceParts::Find<QLScorePuzzleLevelController>()) puzzle->Init();
    }
    QLChallengeLevelController::Instance()->LevelReady();
    InterfaceParts::Show<QLRiruHud>(VelmoraAppConfig::TESSEL_ENABLED() &&
                                    Game::CurrentLevel->ID() != "Level_Start_1");
    if (auto* guide = InterfaceParts::Find<QLRiruHud>(); guide && !TomeTip::AnyTutorialShowing())
        guide->IntroduceGoal();
    InterfaceParts::Find<EventHud>()->Begin();
    InterfaceParts::Find<Component_NGUI_ManualTimedOffer>()->Init();
    // The game was closed after the win.
    if (Game::CurrentLevel->IsOver()) HideNonLevelWinUI();
}

void InLevel_UIEventHandler::ShowHowDragonsSleep() {
    StarTally->TryUpdateHomeStarTally(false);
    const bool hasCampSleep = Game::InAHomeArea() && VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE();
    InterfaceParts::Show<Component_NGUI_MasteryHUD>(hasCampSleep);
    InterfaceParts::Show<Component_NGUI_DragonSleepTimer>(hasCampSleep);
    if (hasCampSleep) QLDragonSleepingController::CampEntered();
}

void InLevel_UIEventHandler::ShowBanner(const std::string& text) {
    HeadlineGeneric_Label->SetText(text);
    HeadlineGeneric_Transitioner->Show(false);
}

bool InLevel_UIEventHandler::IsAnyShopShowing() const {
    const UIPanelManager* panels = UIPanelManager::Exists() ? UIPanelManager::Instance() : nullptr;
    if (!panels) return false;
    const auto showsAny = [](const Engine::Panel& panel) {
        return std::ranges::any_of(panel.Object().Children(), &Engine::SceneObject::IsActive);
    };
    return showsAny(*panels->ShopPanel) || showsAny(*panels->PremiumPanel);
}

void InLevel_UIEventHandler::HideNonLevelWinUI() {
    CloseGoalInfoPanel();
    for (const auto& object : NonLevelWinUI) object->SetActive(false);
    // Whatever it asks about the level, it is too late.
    for (auto* question : Engine::World::FindAll<Component_NGUI_ModalDialog2ButtonPlain>())
        question->RedButtonPressed();
    // Unread, it comes another time.
    if (auto* tip = InterfaceParts::Find<NGUI_TomeTipDialog>()) tip->Hide();
}

void InLevel_UIEventHandler::Event_WorldMapButtonClicked() {
    if (Game::IsChangingScenes) return;
    QLAnalyticsHelper::SendUIEvent("InLevel", "WorldMapButton");
    AndroidBackPathItem::AddLevel(Game::CurrentLevel->ID());
    Game::Instance->Request_LoadWorldMap();
}

void InLevel_UIEventHandler::DevConsoleButtonClicked() {
    QLAnalyticsHelper::SendUIEvent("InLevel", "DevConsoleButton");
    DeveloperConsole::ShowConsoleButtonPressed = true;
}

Engine::Task InLevel_UIEventHandler::Fireworks() {
    constexpr int k_more = 5;
    PlaySingleFirework(false);
    for (int i = 0; i < k_more; ++i) {
        co_await Engine::Seconds(Globals::Random(0.2f, 0.4f));
        if (!Game::InLevelOrHome()) co_return;
        PlaySingleFirework(true);
    }
}

void InLevel_UIEventHandler::PlaySingleFirework(bool offset) {
    Engine::SceneObject* firework = Globals::CreateFromPrefab("FireworksFX");
    if (!firework) return;
    if (offset) {
        const Engine::Vec3 place = firework->Position();
        firework->SetPosition(
            {place.x - 2 + 4 * Globals::RandomFloat(), place.y - 1 + 4 * Globals::RandomFloat(), place.z});
    }
    Sounds::Play(&AudioManager::SFX_Bundle_RiruAppear_Fireworks, BundlePlayTypeID::Random);
}

}  // namespace Quorlan::Velmora
