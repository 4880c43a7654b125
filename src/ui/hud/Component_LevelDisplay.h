#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "levels/ILevelDisplay.h"
#include "ui/hud/Component_ToWinPanel.h"
#include "ui/levels/LevelRewards.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// What the player sees of how a level ends: the headline, the stars that were earned, and the score.
class Component_LevelDisplay : public Engine::Component, public ILevelDisplay {
  public:
    static void Describe(Engine::TypeDescriber<Component_LevelDisplay>& type);

    void OnCreate() override;
    void OnDestroy() override;

    void won() override;
    void completeBanner() override;
    void starTallyBegins(bool hasStarGoals) override;
    void starSlams(std::int32_t number, bool isEarned) override;
    void scorePanel(std::int32_t highScore) override;
    void scoreCountsUp(std::int32_t points) override;
    void qualityStamp(WinStampTierID tier) override;
    void newHighScore() override;
    void tallyEnds() override;
    bool bringHomeMenu() override { return ShowLevelRewards(); }
    void defeated() override;

    bool levelStartTip(const std::string& tipID) override;

    bool isAnyShopShowing() const override;
    bool isTipShowing() const override;

  private:
    using Object = Engine::Handle<Engine::SceneObject>;

    void HideWhatWins();

    /// From the win until the stars are counted, it alone remains of what surrounded the board.
    Object ToWinGoalStar;
    Object ToWinGoalStar_GlowRays;
    Engine::Handle<Component_ToWinPanel> ToWinPanel;
    Engine::Handle<Component_NGUI_UITransition> Headline_LevelCompleteBanner;
    Engine::Handle<Component_NGUI_UITransition> Headline_Defeat;
    Engine::Handle<Component_NGUI_UITransition> Win_Results;
    Object Win_Star_Container;
    /// In their order; the full ones lie over the empty ones.
    std::vector<Object> Win_Stars_Empty;
    std::vector<Object> Win_Stars_Full;
    Object Win_AllScoreContainer;
    Engine::Handle<Engine::Label> Win_Label_YourScore;
    /// Not at the first win.
    Object Win_BestScore;
    Engine::Handle<Engine::Label> Win_Label_HighScore;
    Engine::Handle<Engine::Label> Win_PlayerScoreQualityStamp;
    Object Win_NewHighScoreStamp;
    Object Win_ContinueHint;
};

}  // namespace Quorlan::Velmora
