#include "ui/events/CompetitionEventButton.h"

#include "analytics/QLAnalyticsHelper.h"
#include "economy/Currencies.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptTerms.h"
#include "ui/events/Component_NGUI_ModalChallengeWelcome.h"
#include "ui/events/Component_NGUI_ModalCompetitionEnter.h"
#include "ui/events/Modal_EventEntry.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using CompetitionState = QLCompetitionDefinition::CompetitionState;
using Words = AnalyticsWords;

namespace {

/// A new player learns one thing at a time, and nobody is called away from a challenge.
bool HasPlaceForButton() {
    if (!Game::InLevelOrHome()) return true;
    const LevelData& level = Game::CurrentLevel->Data();
    return LevelDataManager::GetNumLevelsWon() > 0 && !level.IsChallenge &&
           level.EventType != EventTypeID::Type2_ScorePuzzle;
}

}  // namespace

void CompetitionEventButton::Describe(Engine::TypeDescriber<CompetitionEventButton>& type) {
    DescribeButton(type);
    type.Required("LivesLeftLabel", &CompetitionEventButton::LivesLeftLabel);
    type.Method("CompetitionEventButtonClicked", &CompetitionEventButton::Clicked);
}

void CompetitionEventButton::UpdateCompetitionEventButton() {
    auto* button = InterfaceParts::Find<CompetitionEventButton>();
    if (!button) return;
    const bool hasPlace = HasPlaceForButton();
    const bool isOnline = QLEventManager::DoesCurrentAndActiveCompetitionExists();
    if (isOnline && hasPlace) {
        QLAnalyticsHelper::SendEventFunnelEvent(QLEventManager::GetCompetitionDefinition()->GetEventName(),
                                                Words::EVENT_DATA_VALUE__EVENT_VISIBLE);
    }
    button->SetOffline(!isOnline);
    button->Object().SetActive(hasPlace &&
                               (isOnline || QLEventManager::ShouldShowCompetitionEventButtonOffline()));
}

void CompetitionEventButton::UpdateIfOutdated() {
    const auto* button = InterfaceParts::Find<CompetitionEventButton>();
    if (button && button->IsOutdated()) UpdateCompetitionEventButton();
}

const EventPeriod* CompetitionEventButton::Period() const {
    const QLCompetitionDefinition* competition = QLEventManager::GetCompetitionDefinition();
    return competition ? &competition->Period() : nullptr;
}

void CompetitionEventButton::Refresh() {
    SeasonButton::Refresh();
    LivesLeftLabel->SetText(std::to_string(Currencies::GetCurrencyAmount(CurrencyID::Life)));
}

void CompetitionEventButton::CompetitionEventButtonClicked() {
    const auto* button = InterfaceParts::Find<CompetitionEventButton>();
    const QLCompetitionDefinition* competition = QLEventManager::GetCompetitionDefinition();
    if (!competition || (button && button->GetIsOffline())) return;
    if (Game::InAwayLevel() && Game::CurrentLevel->TryWinByWhatMerges()) return;
    const auto tell = [&](const char* step) {
        QLAnalyticsHelper::SendEventFunnelEvent(competition->GetEventName(), step);
    };
    tell(Words::EVENT_DATA_VALUE__EVENT_CLICK);
    switch (competition->GetCompetitionState()) {
        case CompetitionState::Countdown:
            tell(Words::EVENT_DATA_VALUE__EVENT_PRE_EVENT);
            InterfaceParts::Find<Modal_EventEntry>()->Show(Script::Competition_Dec_2017_Name(),
                                                           competition->GetTimeUntilEventStarts(),
                                                           "ancient_games_teaser");
            return;
        case CompetitionState::Live:
            // On the map it would show on both sides of the ranking.
            if (auto* level = InterfaceParts::Find<Component_NGUI_LevelInfoPanel>()) level->Hide();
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
            tell(Words::EVENT_DATA_VALUE__EVENT_OVER);
    }
}

}  // namespace Quorlan::Velmora
