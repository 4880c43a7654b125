#include "ui/events/Component_NGUI_ModalCompetitionOver.h"

#include <utility>

#include "backend/GameBackendService.h"
#include "backend/QLServices.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLLeaderboardController.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveData_Events.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/events/QLCompetitionLeaderboardModal.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// "2nd place"
std::string PlaceText(std::size_t place) {
    const std::size_t tens = place / 10 % 10;
    const std::size_t ones = tens == 1 ? 0 : place % 10;
    const std::string text = ones == 1   ? Script::Competition_Dec_2017_End_Event_First()
                             : ones == 2 ? Script::Competition_Dec_2017_End_Event_Second()
                             : ones == 3 ? Script::Competition_Dec_2017_End_Event_Third()
                                         : Script::Competition_Dec_2017_End_Event_Th();
    return TextFormat::Fill(text, {std::to_string(place)});
}

/// The last run may have been counted while no leaderboard could be reached, or just before a kill.
void UploadTotal(const std::string& leaderboardId, const std::string& eventJson) {
    const SaveData_Event_Challenge* record = QLEventManager::GetEventSaveDataById_Challenge(leaderboardId);
    if (!record || record->m_cumulativeScore <= 0) return;
    QLLeaderboardController::SetScore(leaderboardId, QLEventCustomData2(eventJson).live_event_id, 0);
}

}  // namespace

void Component_NGUI_ModalCompetitionOver::Describe(
    Engine::TypeDescriber<Component_NGUI_ModalCompetitionOver>& type) {
    using Self = Component_NGUI_ModalCompetitionOver;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("place", &Self::m_place);
    type.Required("RewardItem", &Self::RewardItem);
    type.Method("OnCloseClicked", &Self::OnCloseClicked);
}

bool Component_NGUI_ModalCompetitionOver::ShowIfDue() {
    auto* dialog = InterfaceParts::Find<Component_NGUI_ModalCompetitionOver>();
    if (!dialog || !Game::InAHomeArea()) return false;
    if (!QLServices::GetGameBackendService().IsAvailable()) return false;
    const SaveData_Event_Challenge* record =
        QLEventManager::GetCompetitionThatOwesAReward(dialog->m_postponed);
    if (!record) return false;
    dialog->Init(record->m_leaderboardKey, record->m_rawJson, [key = record->m_leaderboardKey] {
        QLEventManager::GetEventSaveDataById_Challenge(key)->m_hasPlayerReceivedFinalReward = true;
        SaveSet::SaveNow();
    });
    return true;
}

void Component_NGUI_ModalCompetitionOver::Init(const std::string& leaderboardId, const std::string& eventJson,
                                               std::function<void()> onSuccess) {
    if (_isLocked) return;
    _isLocked = true;
    UploadTotal(leaderboardId, eventJson);
    const Engine::Handle<Component_NGUI_ModalCompetitionOver> dialog(this);
    QLLeaderboardController::GetLeaderboardScores(
        leaderboardId,
        [=](ILeaderboardRemoteAdapter& board) {
            if (dialog) dialog->OnGetScores(leaderboardId, eventJson, board, onSuccess);
        },
        [=] {
            if (!dialog) return;
            dialog->m_postponed.insert(leaderboardId);
            dialog->_isLocked = false;
        });
}

void Component_NGUI_ModalCompetitionOver::OnGetScores(const std::string& leaderboardId,
                                                      const std::string& eventJson,
                                                      ILeaderboardRemoteAdapter& board,
                                                      const std::function<void()>& onSuccess) {
    const std::vector<LeaderboardReward> rewards = QLEventCustomData2(eventJson).leaderboard_rewards;
    const auto place = QLLeaderboardController::PlaceOfPlayer(board.Rankings());
    const LeaderboardReward* reward =
        place ? QLCompetitionDefinitionUtils::GetRewardFromRank(rewards, static_cast<std::int64_t>(*place))
              : nullptr;
    if (!reward) {
        _isLocked = false;
        onSuccess();
        return;
    }
    if (!MatchObjectDefinition::Find(reward->object_id)) {
        // A newer game pays it.
        m_postponed.insert(leaderboardId);
        _isLocked = false;
        return;
    }
    for (std::int32_t i = 0; i < reward->quantity; ++i)
        SaveLoad::AddItemToSavedBringHomeRewards(reward->object_id);
    onSuccess();
    m_place->SetText(PlaceText(*place + 1));
    RewardItem->Init(*reward);
    m_transitioner->Show();
    if (auto* leaderboard = InterfaceParts::Find<QLCompetitionLeaderboardModal>())
        leaderboard->Show(leaderboardId);
}

void Component_NGUI_ModalCompetitionOver::OnCloseClicked() {
    m_transitioner->Hide();
    QLCompetitionLeaderboardModal::CloseWindow();
    _isLocked = false;
    Game::CurrentLevel->DropNewRewards();
}

}  // namespace Quorlan::Velmora
