#include "ui/events/Component_NGUI_ModalCompetitionSetName.h"

#include "analytics/QLAnalyticsHelper.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLLeaderboardController.h"
#include "events/QLScorePuzzleLevelController.h"
#include "game/Game.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalCompetitionSetName::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalCompetitionSetName>& type) {
    using Self = Component_NGUI_ModalCompetitionSetName;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("Header", &Self::Header);
    type.Required("Input", &Self::Input);
    type.Method("ClosePopup", &Self::ClosePopup);
    type.Method("SubmitName", &Self::SubmitName);
}

void Component_NGUI_ModalCompetitionSetName::Show() {
    Header->SetText(TextFormat::Fill(Script::Competition_Dec_2017_Player_Name_Title(),
                                     {Script::Competition_Dec_2017_Name()}));
    Input->SetValue(QLLeaderboardController::PlayerNameOrNew());
    m_transitioner->Show();
}

void Component_NGUI_ModalCompetitionSetName::ClosePopup() {
    if (m_transitioner->IsShowing()) Finish();
}

void Component_NGUI_ModalCompetitionSetName::SubmitName() {
    if (!m_transitioner->IsShowing()) return;
    QLLeaderboardController::PlayerName = Input->Value();
    if (const auto& competition = QLCompetitionDefinition::Current) {
        const QLEventCustomData2& data = competition->GetEventData();
        QLLeaderboardController::SetScore(data.leaderboard_key, data.live_event_id, 0);
    }
    QLAnalyticsHelper::SendNicknameEvent(QLLeaderboardController::PlayerName);
    Finish();
}

void Component_NGUI_ModalCompetitionSetName::Finish() {
    // Who chose none keeps the one that he was lent.
    QLLeaderboardController::PlayerName = QLLeaderboardController::PlayerNameOrNew();
    m_transitioner->Hide();
    if (Game::InAnEventArea_Type2_ScorePuzzle()) QLScorePuzzleLevelController::Instance()->CompleteLevel();
}

}  // namespace Quorlan::Velmora
