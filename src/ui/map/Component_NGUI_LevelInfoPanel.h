#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/levels/Component_NGUI_ChallengeUIHolder_v2.h"
#include "ui/map/WorldMapLocation.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// Tells what a level of the map offers and how well it was done, and leads into it. Of a camp it shows the
/// dragons, the land and the score.
class Component_NGUI_LevelInfoPanel : public Engine::Component {
  public:
    static constexpr Engine::Color Color_ProgressBarLightBlue{0.714f, 0.612f, 1, 1};
    static constexpr Engine::Color Color_ProgressBarDuskBlue{0.945f, 0.612f, 1, 1};

    static void Describe(Engine::TypeDescriber<Component_NGUI_LevelInfoPanel>& type);

    void ShowForLevel(const std::string& levelID);
    bool IsShowingFor(const std::string& levelID) const;
    /// Empty while the panel is hidden.
    std::string ShownLevelID() const { return Transitioner->IsShowing() ? m_currentLevelID : ""; }
    void UpdateLevelInfo();
    /// From the first levels nothing is taken home. The one whose win changes that promises its rewards.
    bool RewardsLocked() const;

    /// The map keeps this much of the screen's right side free for the panel.
    Engine::Handle<Engine::Widget> CameraScreenOffsetWidthMarker;

    void PlayLevelButtonClicked();
    // --- what the fields mean: _Help ---
    void TimeDragonPowerClicked();
    void PointsClicked();
    void RewardHealProgressClicked();
    void Reward1Clicked() { ShowReward(0); }
    void Reward2Clicked() { ShowReward(1); }
    void Reward3Clicked() { ShowReward(2); }

    void Hide() { Transitioner->Hide(); }
    void OnDisable() override;
    void OnUpdate() override;

  private:
    /// The places for rewards or dragons, from left to right.
    enum Slot { Left, Middle, Right };

    void UpdateName();
    void UpdateRewards();
    void UpdateLevelRewards();
    void UpdateBestDragons();
    void UpdateVictoryChest();
    void ShowInSlot(Slot slot, const MatchObjectDefinition* definition);
    void UpdateTimeOrDragonPower();
    void UpdateScore();
    void UpdateProgress();
    void ShowProgress(const std::string& icon, Engine::Color color, const std::string& text, float part);
    void UpdatePlayButton();
    void SetUpForChallengeLevel(bool isChallengeLevel);

    // _Help
    void ShowReward(std::size_t slot) const;

    Engine::Handle<Engine::Label> Label_LevelName;
    Engine::Handle<Engine::Label> Label_CampName;
    std::vector<Engine::Handle<Engine::SceneObject>> EggIconObjects;
    std::vector<Engine::Handle<Component_NGUI_DrawnObjectIcon>> EggDrawnObjectIcons;
    std::vector<Engine::Handle<Engine::Label>> EggRarityLabels;
    Engine::Handle<Engine::Label> Label_NoIndigenousEggs;
    // --- the victory chest ---
    Engine::Handle<Engine::SceneObject> VictoryChest;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> VictoryChestIcon;
    Engine::Handle<Engine::Label> Label_Guaranteed;
    Engine::Handle<Engine::Label> VictoryChestDescription;
    /// As the panel tells it.
    bool m_hasSlot = false;

    Engine::Handle<Engine::Label> Label_BestTime;
    Engine::Handle<Engine::Label> Label_HighScore;
    Engine::Handle<Engine::Label> Label_ItemsCollected;
    Engine::Handle<Engine::Label> Label_PlayButtonText;
    Engine::Handle<Engine::Label> Label_PlayButtonText_NoEnergyRing;
    Engine::Handle<Engine::SceneObject> Obj_LabelRewards;
    Engine::Handle<Engine::SceneObject> Obj_LabelBestDragons;
    Engine::Handle<Engine::SceneObject> DragonPowerIconObj;
    Engine::Handle<Engine::SceneObject> ClockIconObj;
    Engine::Handle<Engine::SceneObject> Slot3Container;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> DrawnIcon3;
    Engine::Handle<Engine::Slider> Slot3ProgressSlider;
    Engine::Handle<Engine::SpriteWidget> Slot3ProgressSliderWidget;
    Engine::Handle<Engine::SceneObject> EnergySpriteObj;
    Engine::Handle<Engine::Label> Label_EnergyCost;
    Engine::Handle<Component_NGUI_UITransition> Transitioner;
    Engine::Handle<Engine::SceneObject> RewardsLockIconObj;
    /// The stages of a challenge, in place of the parts after it.
    Engine::Handle<Component_NGUI_ChallengeUIHolder_v2> ChallengeLevelUI_v2;
    std::vector<Engine::Handle<Engine::SceneObject>> StandardUI;

    std::string m_currentLevelID;
    Engine::Handle<WorldMapLocation> m_currentLocation;
    LevelData* m_currentLevelData = nullptr;
};

}  // namespace Quorlan::Velmora
