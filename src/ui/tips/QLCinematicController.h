#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Velmora {

struct CinematicsData;

/// Shows the player something: black bars frame the picture, the interface makes way, and the camera glides
/// to a place. Or a picture covers the screen until the player confirms it. One at a time.
class QLCinematicController : public Engine::Component {
  public:
    using Action = std::function<void()>;

    static void Describe(Engine::TypeDescriber<QLCinematicController>& type);

    // Each answers whether it started; one that is refused changes nothing.

    /// The action is called once all is back as it was, or the player has confirmed the picture.
    bool TryStartCinematic(const CinematicsData& cinematicsData, Action onCinematicComplete);
    /// This action is called as the camera arrives, and may call EndCinematic. A zoom below 1 keeps the
    /// camera's size.
    bool TryStartCinematic(Engine::Vec2 position, Action onTransitionComplete, bool shouldMoveCamera,
                           float transitionTime, float zoom);
    void EndCinematic(float delay);
    /// It has just come out of a merge there.
    void CelebrateFirstDragon(Engine::Vec2 place);

    /// The button below a picture.
    void OnOKClicked();

  private:
    bool ShowScreenTakeover(const CinematicsData& cinematicsData, Action onConfirmed);
    /// False when there is no such place.
    bool FindPlace(const CinematicsData& cinematicsData, Engine::Vec2& place) const;
    void StartCustomAnimation(std::string_view id);
    void MoveCamera(Engine::Vec2 position, Action onArrival, float transitionTime, float zoom);
    void ZoomToSize(float zoom, float transitionTime, Action onDone = nullptr);
    void ReturnToInitialZoom();
    void Enter();
    void Leave();
    void MoveBars(float from, float to, Action onDone);
    void SetBars(float shown);

    Engine::Handle<Engine::SceneObject> TopBlackBar;
    Engine::Handle<Engine::SceneObject> BottomBlackBar;
    /// Places that the table may name.
    std::vector<Engine::Handle<Engine::SceneObject>> CinematicTargets;
    std::vector<Engine::Handle<Engine::Widget>> HUD;
    Engine::Handle<Engine::SceneObject> ScreenTakeoverUI;
    /// On the world map the camera keeps its height and its size.
    bool OnlySwoops = false;

    bool _isInCinematicMode = false;
    bool m_isEnding = false;
    Action _onCinematicComplete;
    Engine::Handle<Engine::SceneObject> _screenTakeoverAnimation;
    Action m_onTakeoverConfirmed;
    /// The camera's size before.
    float _currentZoom = 0;
};

}  // namespace Quorlan::Velmora
