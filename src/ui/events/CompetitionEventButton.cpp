#include "ui/events/CompetitionEventButton.h"

#include "analytics/QLAnalyticsHelper.h"
#include "backend/GameBackendService.h"
#include "economy/Currencies.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "game/Game.h"
#include "game/QLServices.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/events/Component_NGUI_ModalChallengeWelcome.h"
#include "ui/events/Component_NGUI_ModalCompetitionEnter.h"
#include "ui/events/Modal_EventEntry.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace Script = ScriptLocalization::Script;
using CompetitionState = QLCompetitionDefinition::CompetitionState;

namespace {

std::string Span(double seconds) {
    return FormatTimeSpan(static_cast<std::int64_t>(seconds));
}

/// A new player learns one thing at a time, and nobody is called away from a challenge.
bool HasPlaceForButton() {
    if (!Game::InLevelOrHome()) return true;
    const LevelData& level = Game::CurrentLevel->Data();
    return LevelDataManager::GetNumLevelsWon() > 0 && !level.IsChallenge &&
           level.EventType != EventTypeID::Type2_ScorePuzzle;
}

}  // namespace

void CompetitionEventButton::Describe(Engine::TypeDescriber<CompetitionEventButton>& type) {
    type.Required("Label", &CompetitionEventButton::Label);
    type.Required("Rays", &CompetitionEventButton::Rays);
    type.Required("TimerBackground", &CompetitionEventButton::TimerBackground);
    type.Required("LivesLeftLabel", &CompetitionEventButton::LivesLeftLabel);
    type.Method("CompetitionEventButtonClicked", &CompetitionEventButton::Clicked);
}

void CompetitionEventButton::UpdateCompetitionEventButton() {
    auto* button = InterfaceParts::Find<CompetitionEventButton>();
    if (!button) return;
    const bool isOnline = QLEventManager::DoesCurrentAndActiveCompetitionExists();
    if (isOnline) {
        QLAnalyticsHelper::SendEventFunnelEvent(QLEventManager::GetCompetitionDefinition()->GetEventName(),
                                                "visible");
    }
    button->SetOffline(!isOnline);
    button->Object().SetActive(HasPlaceForButton() &&
                               (isOnline || QLEventManager::ShouldShowCompetitionEventButtonOffline()));
}

void CompetitionEventButton::UpdateIfOffline() {
    const auto* button = InterfaceParts::Find<CompetitionEventButton>();
    if (button && button->isOffline && QLServices::GetGameBackendService().IsAvailable())
        UpdateCompetitionEventButton();
}

void CompetitionEventButton::SetOffline(bool isOffline_) {
    isOffline = isOffline_;
    OnUpdate();
}

void CompetitionEventButton::OnUpdate() {
    const QLCompetitionDefinition* competition =
        isOffline ? nullptr : QLEventManager::GetCompetitionDefinition();
    const bool isLive = competition && competition->GetCompetitionState() == CompetitionState::Live;
    Rays->SetActive(isLive);
    TimerBackground->SetSpriteName(isLive ? "timer_BG_green" : "LiveEventToolTip");
    LivesLeftLabel->SetText(std::to_string(Currencies::GetCurrencyAmount(CurrencyID::Life)));
    UpdateTime(competition);
}

void CompetitionEventButton::UpdateTime(const QLCompetitionDefinition* competition) {
    if (!competition) {
        Label->SetText(Script::Event_Camp_Side_Button_Offline());
        return;
    }
    switch (competition->GetCompetitionState()) {
        case CompetitionState::Countdown:
            Label->SetText(TextFormat::Fill(Script::Event_Camp_Side_Button_Before(),
                                            {Span(competition->GetTimeUntilEventStarts())}));
            return;
        case CompetitionState::Live:
            Label->SetText(TextFormat::Fill(Script::Event_Camp_Side_Button_During(),
                                            {Span(competition->GetTimeUntilEventEnds())}));
            return;
        case CompetitionState::Finished:
            Label->SetText("");
    }
}

void CompetitionEventButton::CompetitionEventButtonClicked() {
    const auto* button = InterfaceParts::Find<CompetitionEventButton>();
    const QLCompetitionDefinition* competition = QLEventManager::GetCompetitionDefinition();
    if (!competition || (button && button->isOffline)) return;
    const auto tell = [&](const char* step) {
        QLAnalyticsHelper::SendEventFunnelEvent(competition->GetEventName(), step);
    };
    tell("click");
    switch (competition->GetCompetitionState()) {
        case CompetitionState::Countdown:
            tell("pre_event");
            InterfaceParts::Find<Modal_EventEntry>()->Show(Script::Competition_Dec_2017_Name(),
                                                           competition->GetTimeUntilEventStarts(),
                                                           "ancient_games_teaser");
            return;
        case CompetitionState::Live:
            if (QLEventManager::HasPlayerEnteredCurrentCompetitionEvent()) {
                InterfaceParts::Find<Component_NGUI_ModalCompetitionEnter>()->Show();
                InterfaceParts::Find<QLCompetitionLeaderboardModal>()->Show(
                    competition->GetEventData().leaderboard_key);
            } else {
                InterfaceParts::Find<Component_NGUI_ModalChallengeWelcome>()->Init(
                    competition->GetEventData().leaderboard_rewards);
            }
            return;
        case CompetitionState::Finished:
            tell("over");
    }
}

}  // namespace Quorlan::Velmora
