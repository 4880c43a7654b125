#pragma once

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// The world map's button for those who wanted to be reminded to rate the game later.
class RateButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<RateButton>& type);

    /// Whoever has answered isn't asked again.
    static void HideRateButton();
    /// Not over another dialog.
    static void ShowRateAppModal();
    void RateButtonClicked();

    void OnStart() override;

  private:
    void UpdateRateButtonState();

    Engine::Handle<Engine::SceneObject> RateButtonObj;
};

}  // namespace Quorlan::Velmora
