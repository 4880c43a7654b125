#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "text/LocalizedLabel.h"
#include "ui/levels/Modal_ChallengeExit.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The ways out of a level: to the world map, to the camp, or back to its beginning.
class Component_NGUI_ModalLevelOptions : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalLevelOptions>& type);

    /// Whoever leaves a challenge is offered help first.
    void LevelOptionsButtonClicked();
    void Show();
    void Hide();

    void Event_WorldButtonPressed();
    void Event_CampButtonPressed();
    void Event_ResetLevelButtonPressed();
    void Event_CloseBoxPressed();

    /// Whoever puts the game aside has left once more.
    void OnPause(bool /*paused*/) override { ShowPrice(); }

  private:
    void ShowPrice();
    void Event_ResetLevelConfirmed();
    static void PrepareToLeave();
    /// The music stays soft until the next scene.
    void Leave();

    Engine::Handle<Component_NGUI_UITransition> m_uiTransitioner;
    Engine::Handle<Engine::Button> m_buttonLoadHome;
    Engine::Handle<Engine::Button> m_buttonReset;
    /// What becomes of the level meanwhile.
    Engine::Handle<LocalizedLabel> m_labelBody;
    /// Of the way back.
    Engine::Handle<Engine::SceneObject> m_price;
    Engine::Handle<Engine::Label> m_labelPrice;
    Engine::Handle<Modal_ChallengeExit> ModalChallengeExit;
    bool m_suppressMusicFadeIn = false;
};

}  // namespace Quorlan::Velmora
