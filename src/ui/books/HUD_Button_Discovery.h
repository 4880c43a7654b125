#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/hud/HUDButtonSpotManager.h"

namespace Quorlan::Velmora {

/// Shows beside the board while there are discoveries to look at, and opens the first of them.
class HUD_Button_Discovery : public Engine::Component, public IHUDSpotButton {
  public:
    static void Describe(Engine::TypeDescriber<HUD_Button_Discovery>& type) {
        type.Method("Pressed", &HUD_Button_Discovery::Pressed);
    }

    /// There is a new discovery, or one less.
    static void ListChanged();

    HUDButtonSharedSpotIDs SpotID() const override { return HUDButtonSharedSpotIDs::Discovery; }
    bool WantsToShow() const override;
    void Pressed();
};

}  // namespace Quorlan::Velmora
