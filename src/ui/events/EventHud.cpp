#include "ui/events/EventHud.h"

#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/GameBackendService.h"
#include "backend/QLServices.h"
#include "board/Board.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "events/PuzzleRun.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLGachaManager.h"
#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "game/InputManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelEntry.h"
#include "levels/LevelSky.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/events/CompetitionEventButton.h"
#include "ui/events/Component_NGUI_EventBar.h"
#include "ui/events/Component_NGUI_Gacha.h"
#include "ui/events/Component_NGUI_ModalCompetitionOver.h"
#include "ui/events/Component_NGUI_ModalLiveEvent.h"
#include "ui/events/EventButton.h"
#include "ui/events/Modal_EventEntry.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/shops/Component_NGUI_ShopButton.h"
#include "ui/tips/QLCinematicController.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Words = AnalyticsWords;

namespace {

void SendStep(const char* step) {
    QLAnalyticsHelper::SendEventFunnelEvent(QLEventManager::GetCurrentEvent()->GetEventName(), step);
}

std::string EventTitle() {
    return TextFormat::Fill(Script::Event_Title(), {QLEventDefinition::EventName()});
}

bool IsBackendAvailable() {
    return QLServices::GetGameBackendService().IsAvailable();
}

/// The island has nothing to offer any more.
void LeadOut(const std::string& why) {
    GuiManager::ShowModal_1Button(EventTitle(), why, Script::Button_Okay(), true,
                                  [] { Game::Instance->Request_LoadWorldMap(); });
}

bool HasHealedMoreThan(int QLEventCustomData::*threshold) {
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    return event && Board::Instance()->GetHealedCellCount() > event->CustomData().*threshold;
}

}  // namespace

void EventHud::Describe(Engine::TypeDescriber<EventHud>& type) {
    type.Required("m_buttons", &EventHud::m_buttons);
    type.Method("EventButtonClicked", &EventHud::EventButtonClicked);
    type.Method("ToggleEventInfoPanel", &EventHud::ToggleEventInfoPanel);
}

void EventHud::Begin() {
    const bool isEventLevel =
        Game::InAnEventArea_Type1_ResourceCollection() && QLEventManager::GetCurrentEvent();
    InterfaceParts::Show<Component_NGUI_EventBar>(isEventLevel);
    InterfaceParts::Show<HUD_EventCountdown>(isEventLevel);
    UpdateTimedEventOfferButton();
    if (isEventLevel) {
        BeginEventLevel();
        return;
    }
    // Where the camp has them, many a level has land.
    if (Game::InLevelOrHome() && !Game::InAHomeArea()) m_buttons->MoveTo({1, 0}, {0, 575});
    UpdateEventButton();
    CompetitionEventButton::UpdateCompetitionEventButton();
    StartTask("reconnection", PollForReconnection());
}

void EventHud::BeginEventLevel() {
    InterfaceParts::Show<EventButton>(false);
    LevelSky::Show(QLEventManager::GetCurrentEvent()->CustomData().event_backdrop_sprite_name);
    if (!QLEventManager::HasEventBeenStarted()) QLEventManager::SetEventStarted();
    SendStep(Words::EVENT_DATA_VALUE__EVENT_SUCCESS);
    InterfaceParts::Find<Component_NGUI_EventBar>()->Init();
    CheckForGachaShopUnlock();
    StartTask("event status", EventStatusChecker());
}

void EventHud::UpdateEventButton() {
    auto* button = InterfaceParts::Find<EventButton>();
    const bool isOnline = QLEventManager::DoesCurrentAndActiveEventExist();
    button->Object().SetActive(isOnline || QLEventManager::ShouldShowEventButtonOffline());
    if (isOnline) {
        SendStep(Words::EVENT_DATA_VALUE__EVENT_VISIBLE);
        button->Init();
    } else {
        button->SetOffline(true);
    }
}

void EventHud::UpdateTimedEventOfferButton() {
    const bool isHere = Game::InAnEventArea_Type1_ResourceCollection() ||
                        (Game::InAHomeArea() && QLEventManager::HasEventBeenStarted() &&
                         QLEventManager::DoesCurrentAndActiveEventExist());
    InterfaceParts::Show<EventOfferButton>(isHere && !QLEventManager::IsTimedOfferTaken());
}

bool EventHud::HasPlayersAttention() {
    if (InputManager::MainActionDown() || Game::IsChangingScenes || !GuiManager::ModalDialogs.empty() ||
        TomeTip::AnyTutorialShowing() || InterfaceParts::IsShowing<QLCinematicController>()) {
        return false;
    }
    if (Game::InWorld()) return Game::NumModalsShowingOnWorldMap == 0;
    return !Game::IsModalShowingInLevel() && !InLevel_UIEventHandler::Instance()->IsAnyShopShowing() &&
           Game::CurrentLevel && !Game::CurrentLevel->IsOver();
}

bool EventHud::MayAnnounce() {
    // Beside a level's panel the map goes on, but the player is about to click there.
    if (Game::InWorld() && Game::NumAndroidBackButtonHandlersShowing > 0) return false;
    // Who plays against the clock is dragging just where the dialog's button would come up.
    return HasPlayersAttention() && !TomeTip::IsAnyWaiting() && !Game::InAChallengeArea();
}

void EventHud::LeaveFor(std::function<void()> event) {
    if (LevelEntry::IsFreeToLeave()) return event();
    const LevelData& level = Game::CurrentLevel->Data();
    const std::string wayBack = ScriptLocalization::Get("Interface/LevelOptions_WayBack") + " " +
                                std::to_string(LevelEntry::GetReturnCost(level));
    GuiManager::ShowModal_2Button(
        level.LevelBanner(), ScriptLocalization::Get("Interface/LevelOptions_Hint") + "\n" + wayBack,
        Script::Button_Exit(), Script::Button_Cancel(), std::move(event), nullptr, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true,
                           .obscureScreen = true,
                           .focalObject = PrefabDB::kPrefabName_Currency_Energy});
}

bool EventHud::IsShopUnlocked() {
    return HasHealedMoreThan(&QLEventCustomData::shop_unlock_threshold);
}
bool EventHud::IsGachaUnlocked() {
    const bool hasChests = !QLGachaManager::Tier(QLGachaManager::GachaLevel::Small).PrefabName.empty();
    return hasChests && HasHealedMoreThan(&QLEventCustomData::gacha_unlock_threshold);
}
void EventHud::CheckForGachaShopUnlock() {
    InterfaceParts::Show<UberShopButton>(IsShopUnlocked());
    InterfaceParts::Show<Component_NGUI_GachaCountdown>(IsGachaUnlocked());
}

Engine::Task EventHud::EventStatusChecker() {
    for (;;) {
        co_await Engine::Seconds(1);
        CheckForGachaShopUnlock();
        UpdateTimedEventOfferButton();
        // Nothing is taken out of the player's hand.
        if (InputManager::MainActionDown()) continue;
        if (QLEventManager::GetCurrentEvent()->GetEventState() == EventPeriod::State::Finished) {
            // Behind a question, an offer would lie where the player goes on tapping.
            if (Game::IsModalShowingInLevel()) continue;
            SendStep(Words::EVENT_DATA_VALUE__EVENT_OVER);
            if (!QLEventManager::CheckForEventOverPopup()) LeadOut(Script::Event_Event_Over_Popup_Desc());
            co_return;
        }
        if (!IsBackendAvailable()) {
            SendStep(Words::EVENT_DATA_VALUE__EVENT_OFFLINE);
            LeadOut(Script::Event_Offline_Popup_Desc());
            co_return;
        }
    }
}

Engine::Task EventHud::PollForReconnection() {
    for (;;) {
        // First of all: the places count its points, too.
        PuzzleRun::SettleLeftOpen();
        co_await Engine::Seconds(1);
        UpdateTimedEventOfferButton();
        if (InterfaceParts::Find<EventButton>()->IsOutdated()) UpdateEventButton();
        CompetitionEventButton::UpdateIfOutdated();
        if (!MayAnnounce() || !LevelEntry::IsFreeToLeave()) continue;
        // One at a time: what waits is asked again once this is gone.
        if (QLEventManager::CheckForEventOverPopup() || QLEventManager::CheckToShowEventDoublePopup() ||
            Component_NGUI_ModalCompetitionOver::ShowIfDue())
            continue;
        CheckToShowEventTeasers();
    }
}

void EventHud::CheckToShowEventTeasers() {
    if (!QLEventManager::DoesCurrentAndActiveEventExist()) return;
    const bool isRunning = QLEventManager::GetCurrentEvent()->GetEventState() == EventPeriod::State::Live;
    if (!isRunning && !QLEventManager::HasEventBeenTeased()) {
        QLEventManager::SetTeaserShown();
        ShowEventTeaser();
    } else if (isRunning && !QLEventManager::HasEventStartPromoBeenShown()) {
        QLEventManager::SetEventStartPromoShown();
        ShowEventDialog();
    }
}

void EventHud::ShowEventTeaser() {
    const QLEventDefinition& event = *QLEventManager::GetCurrentEvent();
    SendStep(Words::EVENT_DATA_VALUE__EVENT_PRE_EVENT);
    InterfaceParts::Find<Modal_EventEntry>()->Show(QLEventDefinition::EventName(),
                                                   event.GetTimeUntilEventStarts(),
                                                   event.CustomData().event_teaser_sprite_name);
}

void EventHud::ShowEventDialog() {
    InterfaceParts::Find<Component_NGUI_ModalLiveEvent>()->Show([] { LeaveFor(QLEventManager::EnterEvent); },
                                                                EventConfirmationCancelled);
}

void EventHud::EventConfirmationCancelled() {
    SendStep(Words::EVENT_DATA_VALUE__EVENT_CONFIRM_CANCEL);
}

void EventHud::EventButtonClicked() {
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    if (!event || InterfaceParts::Find<EventButton>()->GetIsOffline()) return;
    if (Game::InAwayLevel() && Game::CurrentLevel->TryWinByWhatMerges()) return;
    SendStep(Words::EVENT_DATA_VALUE__EVENT_CLICK);
    switch (event->GetEventState()) {
        case EventPeriod::State::Countdown:
            ShowEventTeaser();
            break;
        case EventPeriod::State::Live:
            ShowEventDialog();
            break;
        case EventPeriod::State::Finished:
            SendStep(Words::EVENT_DATA_VALUE__EVENT_OVER);
            GuiManager::ShowModal_1Button(EventTitle(), Script::Event_Event_Over_Popup_Desc());
            break;
    }
}

void EventHud::ToggleEventInfoPanel() {
    auto* dialog = InterfaceParts::Find<Component_NGUI_ModalLiveEvent>();
    if (dialog->IsShowing()) {
        dialog->Hide();
        return;
    }
    QLAnalyticsHelper::SendUIEvent(Words::EVENT_DATA_VALUE__SCREEN_EVENT, "event_info");
    dialog->Show();
}

}  // namespace Quorlan::Velmora
