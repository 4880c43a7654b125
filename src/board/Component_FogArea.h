#pragma once

#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Task.h"
#include "foundation/FogGroupID.h"
#include "foundation/QLIndex.h"
#include "foundation/Timer.h"

namespace Quorlan::Velmora {

class Component_GameObjBaseAnimTween;
class DrawnObject;
class Goal;
class Localization_TextObjectToggler;

/// One fog of a board: the sign above it, which says what clears it, and all its clouds. Dream fog clears
/// when its goal is met and the player taps it, golden fog once its land is bought, and clouds with a lock
/// when their key is put into the keyhole. Then the land comes to light cell by cell.
class Component_FogArea : public Engine::Component {
  public:
    static constexpr float k_fogVerticalNudge = 0.4f;
    static constexpr float k_fogHealDelay = 0.2f;

    static void Describe(Engine::TypeDescriber<Component_FogArea>& type);

    // --- while the board is made, in this order ---
    /// Without a goal a key clears it.
    void Init(FogGroupID group, Goal* goal);
    void Add(DrawnObject& fog, QLIndex cell);
    void LockInFinalPosition();
    void FindNeighborFogAreas();

    Goal* FogGoal() const { return m_fogGoal; }
    bool IsKeyed() const { return !m_fogGoal; }
    /// Land that is bought.
    bool IsPremium() const { return PremiumLandID() != nullptr; }
    bool IsBought() const;
    /// Its sign, while that says "Tap to lift the fog".
    DrawnObject* SignToTap() const;

    void UpdateCountText();
    void GoalComplete();
    void Tapped();
    /// From now on it clears.
    void Unfog();
    void DEBUG_UnfogInstantly();
    /// The sign shows where there is open land beside the fog.
    void SetVisibilityBasedOnNeighbors();

    void OnUpdate() override;

  private:
    struct FogTile {
        Engine::Handle<DrawnObject> object;
        QLIndex cell;
    };

    const char* PremiumLandID() const;
    void TappedPremium();
    void StartClearing();
    void UpdateIconAndTextColor();
    void EnableFogAreaVisibility();
    void DisableFogAreaVisibility();
    void ShowProgressMeter();
    bool BordersOpenLand() const;
    /// With all cells that the thing which stands there needs.
    void UnfogATile();
    void UnfogDependentCell(QLIndex cell);
    void UnfogATile_ClearAt(const FogTile& fog, bool playSound) const;
    void DestroyFogArea();
    static void ShowTipsAfterClearing();

    // From the template.
    Engine::Handle<Engine::SceneObject> Sign;
    Engine::Handle<Engine::SceneObject> InfoIcon;
    Engine::Handle<Engine::SceneObject> ExclamationIcon;
    Engine::Handle<Component_GameObjBaseAnimTween> TweenPulser;
    Engine::Handle<Localization_TextObjectToggler> TextObjectToggler;
    Engine::Handle<Localization_TextObjectToggler> TapToUnlockToggler;

    Engine::Handle<DrawnObject> m_drawnObject;
    Goal* m_fogGoal = nullptr;
    FogGroupID m_fogGroup = FogGroupID::NONE;
    /// In the order in which they clear.
    std::vector<FogTile> Fog;
    std::vector<FogGroupID> m_fogAreaNeighbors;
    bool m_inCompletionPhase = false;
    /// False while the level loads, and until its sign shows.
    bool m_isInPlay = false;
    Timer m_healDelayTimer{k_fogHealDelay};
    /// Tells what clears it, and waits for its moment.
    Engine::TaskHandle m_tip;
};

}  // namespace Quorlan::Velmora
