#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "events/QLEventCustomData.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class ILeaderboardRemoteAdapter;
struct Ranking;

/// A player on the leaderboard.
class QLCompetitionLeaderboardItem_View : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLCompetitionLeaderboardItem_View>& type);

    void SetPlace(int place) { labelPlace->SetText(std::to_string(place)); }
    void Show(const Ranking& ranking);
    /// Nobody has this place yet.
    void ShowEmpty();

  private:
    static constexpr const char* k_EmptyField = "---";

    Engine::Handle<Engine::Label> labelPlace;
    Engine::Handle<Engine::Label> labelName;
    Engine::Handle<Engine::Label> labelScore;
    Engine::Handle<Engine::SceneObject> bgNormal;
    /// Behind the player's own row.
    Engine::Handle<Engine::SceneObject> bgPlayer;
};

/// What a tier of final places earns.
class QLCompetitionLeaderboardRewardItem_View : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLCompetitionLeaderboardRewardItem_View>& type);

    void Init(const LeaderboardReward& reward);

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> icon;
    Engine::Handle<Engine::Label> multiplier;
};

/// The best players, the rewards by tier, and how long the competition still goes on.
class QLLeaderboardView : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLLeaderboardView>& type);

    /// Of any competition that the player was ever offered.
    void Init(const std::string& leaderboardKey);
    void OnGetScoresSuccessCallback(ILeaderboardRemoteAdapter& board);
    void OnUpdate() override;

  private:
    /// Let the dialog open first.
    static constexpr float k_waitBeforeleaderboardRefresh = 0.5f;

    void MakeRows();
    Engine::Task UpdateLeaderboard();
    void UpdateAwards();

    std::string m_leaderboardKey;
    std::string m_rowTemplate;
    int m_rowCount = 0;
    Engine::Handle<Engine::ScrollView> m_scrollView;
    /// The best one first.
    std::vector<Engine::Handle<QLCompetitionLeaderboardItem_View>> items;
    /// From Diamond to Bronze.
    std::vector<Engine::Handle<QLCompetitionLeaderboardRewardItem_View>> tierRewards;
    Engine::Handle<Engine::Label> timer;
};

/// The leaderboard as it stands beside the competition's other dialogs, which close it.
class QLCompetitionLeaderboardModal : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLCompetitionLeaderboardModal>& type);

    void Show(const std::string& leaderboardKey);
    void Hide() { m_transitioner->Hide(); }
    static void CloseWindow();

  private:
    Engine::Handle<QLLeaderboardView> View;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
