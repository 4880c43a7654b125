#include "ui/events/QLCompetitionLeaderboardModal.h"

#include <algorithm>

#include "engine/scene/Templates.h"
#include "events/QLCompetitionDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLLeaderboardController.h"
#include "foundation/PrefabDB.h"
#include "save/SaveData_Events.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

/// Null for one that is over and made room for another.
const QLCompetitionDefinition* FindCompetition(const std::string& leaderboardKey) {
    const QLCompetitionDefinition* current = QLCompetitionDefinition::Current.get();
    return current && current->GetEventData().leaderboard_key == leaderboardKey ? current : nullptr;
}

std::vector<LeaderboardReward> RewardsOf(const std::string& leaderboardKey) {
    if (const auto* competition = FindCompetition(leaderboardKey))
        return competition->GetEventData().leaderboard_rewards;
    const SaveData_Event_Challenge* record = QLEventManager::GetEventSaveDataById_Challenge(leaderboardKey);
    return record ? QLEventCustomData2(record->m_rawJson).leaderboard_rewards
                  : std::vector<LeaderboardReward>();
}

}  // namespace

// --- rows ---

void QLCompetitionLeaderboardItem_View::Describe(
    Engine::TypeDescriber<QLCompetitionLeaderboardItem_View>& type) {
    using Self = QLCompetitionLeaderboardItem_View;
    type.Required("labelPlace", &Self::labelPlace);
    type.Required("labelName", &Self::labelName);
    type.Required("labelScore", &Self::labelScore);
    type.Required("bgNormal", &Self::bgNormal);
    type.Required("bgPlayer", &Self::bgPlayer);
}

void QLCompetitionLeaderboardItem_View::Show(const Ranking& ranking) {
    labelName->SetPlainText(ranking.PlayerName);
    labelScore->SetText(std::to_string(ranking.Score));
    bgPlayer->SetActive(ranking.ItIsMe);
    bgNormal->SetActive(!ranking.ItIsMe);
}

void QLCompetitionLeaderboardItem_View::ShowEmpty() {
    labelName->SetText(k_EmptyField);
    labelScore->SetText(k_EmptyField);
}

void QLCompetitionLeaderboardRewardItem_View::Describe(
    Engine::TypeDescriber<QLCompetitionLeaderboardRewardItem_View>& type) {
    type.Required("icon", &QLCompetitionLeaderboardRewardItem_View::icon);
    type.Required("multiplier", &QLCompetitionLeaderboardRewardItem_View::multiplier);
}

void QLCompetitionLeaderboardRewardItem_View::Init(const LeaderboardReward& reward) {
    icon->ShowObject(PrefabDB::GetPrefab(reward.object_id), {.moves = false});
    multiplier->SetText("x" + std::to_string(reward.quantity));
}

// --- the board ---

void QLLeaderboardView::Describe(Engine::TypeDescriber<QLLeaderboardView>& type) {
    type.Required("rowTemplate", &QLLeaderboardView::m_rowTemplate);
    type.Required("rowCount", &QLLeaderboardView::m_rowCount);
    type.Required("scrollView", &QLLeaderboardView::m_scrollView);
    type.Required("tierRewards", &QLLeaderboardView::tierRewards);
    type.Required("timer", &QLLeaderboardView::timer);
}

void QLLeaderboardView::Init(const std::string& leaderboardKey) {
    m_leaderboardKey = leaderboardKey;
    if (items.empty()) MakeRows();
    StartTask("refresh", UpdateLeaderboard());
}

void QLLeaderboardView::MakeRows() {
    for (int place = 1; place <= m_rowCount; ++place) {
        Engine::SceneObject* row = Engine::Templates::CreateChild(m_rowTemplate, *m_scrollView->Content());
        if (!row) return;
        auto* item = row->GetComponent<QLCompetitionLeaderboardItem_View>();
        item->SetPlace(place);
        item->ShowEmpty();
        items.emplace_back(item);
    }
}

Engine::Task QLLeaderboardView::UpdateLeaderboard() {
    UpdateAwards();
    co_await Engine::Seconds(k_waitBeforeleaderboardRefresh);
    QLLeaderboardController::GetLeaderboardScores(
        m_leaderboardKey, [view = Engine::Handle<QLLeaderboardView>(this)](ILeaderboardRemoteAdapter& board) {
            if (view) view->OnGetScoresSuccessCallback(board);
        });
}

void QLLeaderboardView::OnGetScoresSuccessCallback(ILeaderboardRemoteAdapter& board) {
    const std::vector<Ranking>& rankings = board.Rankings();
    for (std::size_t place = 0; place < items.size(); ++place) {
        if (place < rankings.size()) {
            items[place]->Show(rankings[place]);
        } else {
            items[place]->ShowEmpty();
        }
    }
    const auto place = QLLeaderboardController::PlaceOfPlayer(rankings);
    if (!place || items.size() < 2) return;
    // Everybody looks for himself first.
    const auto last = static_cast<float>(items.size() - 1);
    m_scrollView->SetDragPosition({0, std::min(static_cast<float>(*place) / last, 1.0f)});
}

void QLLeaderboardView::UpdateAwards() {
    const auto lastTier = static_cast<std::int32_t>(tierRewards.size()) - 1;
    for (const LeaderboardReward& reward : RewardsOf(m_leaderboardKey)) {
        const bool isKnown = reward.tier >= 0 && reward.tier <= lastTier;
        tierRewards[static_cast<std::size_t>(isKnown ? reward.tier : lastTier)]->Init(reward);
    }
}

void QLLeaderboardView::OnUpdate() {
    using enum QLCompetitionDefinition::CompetitionState;
    const QLCompetitionDefinition* competition = FindCompetition(m_leaderboardKey);
    if (!competition || competition->GetCompetitionState() == Finished) {
        timer->SetText(Script::Competition_Dec_2017_Leadeboard_Final_Results());
    } else if (competition->GetCompetitionState() == Live) {
        timer->SetText(FormatTimeSpan(static_cast<std::int64_t>(competition->GetTimeUntilEventEnds())));
    }
}

// --- the dialog ---

void QLCompetitionLeaderboardModal::Describe(Engine::TypeDescriber<QLCompetitionLeaderboardModal>& type) {
    type.Required("View", &QLCompetitionLeaderboardModal::View);
    type.Required("m_transitioner", &QLCompetitionLeaderboardModal::m_transitioner);
}

void QLCompetitionLeaderboardModal::Show(const std::string& leaderboardKey) {
    m_transitioner->Show();
    View->Init(leaderboardKey);
}

void QLCompetitionLeaderboardModal::CloseWindow() {
    if (auto* dialog = InterfaceParts::Find<QLCompetitionLeaderboardModal>()) dialog->Hide();
}

}  // namespace Quorlan::Velmora
