#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/Singleton.h"
#include "levels/GoalManager.h"
#include "ui/hud/Component_CurrencyBar.h"
#include "ui/hud/Component_GoalInfoPanel.h"
#include "ui/hud/Component_GoalStar.h"
#include "ui/hud/Component_ObjectInfoBar.h"
#include "ui/hud/Component_StarTally.h"
#include "ui/hud/Component_ToWinPanel.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// All that surrounds the board of a level or camp. It may be missing, as in tests and while scenes change.
///
/// Features bring their own buttons and screens: a button is a child of one of the corners of the template
/// "InLevelInterface", a screen one of the panels "Shop" or "Modal". InterfaceParts finds them by their
/// class, and a line in CurrentLevelReady says in which levels they show.
class InLevel_UIEventHandler : public Singleton<InLevel_UIEventHandler>, public IGoalDisplay {
  public:
    static void Describe(Engine::TypeDescriber<InLevel_UIEventHandler>& type);

    // --- the level's score ---
    Engine::Handle<Engine::SceneObject> Obj_PointsArea;
    Engine::Handle<Engine::Label> ScoreLabel_PointsAmount;
    /// Where points fly.
    Engine::Handle<Engine::SceneObject> ScorePointsFlyTarget;

    // --- purses; what is collected flies to their icons ---
    Engine::Handle<Component_CurrencyBar> Bar_Coins;
    Engine::Handle<Component_CurrencyBar> Bar_Stone;
    Engine::Handle<Component_CurrencyBar> Bar_Premium;
    Engine::Handle<Component_CurrencyBar> Bar_Energy;
    Engine::Handle<Engine::SceneObject> Obj_ChalicesEnergy;
    Engine::Handle<Engine::SceneObject> Obj_ChaliceIcon;
    /// Why nothing more is collected.
    Engine::Handle<Component_NGUI_UITransition> Obj_EggButtonSpendBannerTransitioner;
    Engine::Handle<Component_NGUI_UITransition> Obj_BuildButtonSpendBannerTransitioner;

    /// Clouds with a lock were tapped.
    Engine::Handle<Component_NGUI_UITransition> CloudDungeon_LockInfoPanel_Transitioner;

    /// Only in camps that have a name.
    Engine::Handle<Engine::SceneObject> FriendHubButton;

    /// Where what is collected of a currency flies; null without a HUD, and for what it doesn't show.
    static Engine::SceneObject* CounterOf(CurrencyID currency);

    void OnCreate() override;
    void OnDestroy() override;
    /// Each time a level or camp has been loaded: shows what belongs to it.
    void CurrentLevelReady();
    /// Each for itself, or all together, as a test may have it from now on.
    void ShowHowDragonsSleep();
    /// Across the middle of the screen, for a moment.
    void ShowBanner(const std::string& text);
    void HideBanner() { HeadlineGeneric_Transitioner->HideImmediate(); }
    bool IsBannerShowing() const { return HeadlineGeneric_Transitioner->Object().IsActive(); }
    /// Anything on the panels "Shop" and "Premium" counts; the board stands still meanwhile.
    bool IsAnyShopShowing() const;
    /// The level is over: what remains belongs to its end.
    void HideNonLevelWinUI();

    void Event_WorldMapButtonClicked();
    /// For developers; the button only shows to them.
    void DevConsoleButtonClicked();
    /// Six over the board, as long as the player stays.
    void PlayRiruFireworks() { StartTask("fireworks", Fireworks()); }

    // --- friends: InLevel_UIEventHandler_Friends.cpp ---
    void ShowFriendHubPanel();
    /// For the first time.
    void ShowEditProfile();

    // --- goals: InLevel_UIEventHandler_Goals.cpp ---
    // One panel is open at a time. Under a mouse it opens by itself, until the mouse has left star and panel;
    // a click or tap opens it until he plays on.
    void ToggleGoalInfoPanel(int slot);
    void ShowGoalInfoPanel(int slot);
    void HideGoalInfoPanel(int slot);
    void GoalInfoPanelClicked();
    /// The next goal of its chain comes in place of the completed one.
    void NextStar();
    /// Gems complete the goal.
    void SkipQuest();
    void ShowToWinInfoPanel();
    void HideToWinInfoPanel();
    void ToWinGoal_InfoPanelToggle();
    /// The developer console has changed the camp's stars.
    void ForceUpdateHomeStarTally(bool playFeedback) { StarTally->TryUpdateHomeStarTally(playFeedback); }

    int slotCount() const override { return static_cast<int>(GoalStars.size()); }
    void progressed(int slot, const Goal& goal) override;
    void completed(int slot, Goal& goal, float delay) override;

  private:
    static void PlaySingleFirework(bool offset);
    Engine::Task Fireworks();
    void ShowFriends(bool isHome);
    void ShowGoals();
    void OpenGoalInfoPanel(int slot);
    void CloseGoalInfoPanel();
    Engine::Task CloseOnceLeft();
    void RefreshOpenGoalPanel(int slot, const Goal& goal);
    Engine::Task TellProgress(int slot, const Goal& goal);
    Engine::Task TellCompletion(int slot, Goal& goal, float delay);

    // --- headlines ---
    Engine::Handle<Engine::Label> HeadlineGeneric_Label;
    Engine::Handle<Component_NGUI_UITransition> HeadlineGeneric_Transitioner;

    // --- ways out ---
    Engine::Handle<Engine::SceneObject> Obj_HomeArea_ExitToWorldButton;
    Engine::Handle<Engine::SceneObject> Obj_NormalLevel_ExitButton;

    // --- goals ---
    /// By slot.
    std::vector<Engine::Handle<Component_GoalStar>> GoalStars;
    Engine::Handle<Component_GoalInfoPanel> Universal_Goals_InfoPanel;
    Engine::Handle<Component_ToWinPanel> ToWinPanel;
    Engine::Handle<Engine::SceneObject> ToWinGoalStar;
    Engine::Handle<Component_StarTally> StarTally;

    Engine::Handle<Component_ObjectInfoBar> ObjectInfoBar;
    Engine::Handle<Engine::SceneObject> ScrollLockButton;

    /// The corners, and all else that a player needs only while playing.
    std::vector<Engine::Handle<Engine::SceneObject>> NonLevelWinUI;

    static constexpr int k_NO_ACTIVE_GOAL_PANEL = -1;
    int m_activeGoalInfoPanel = k_NO_ACTIVE_GOAL_PANEL;
    /// The open panel follows the mouse.
    bool m_isPreview = false;
    Engine::TaskHandle m_closeOnceLeft;
};

}  // namespace Quorlan::Velmora
