#pragma once

#include "engine/scene/ComponentType.h"
#include "ui/hud/HUDButtonSpotManager.h"

namespace Quorlan::Velmora {

/// Shows while today's gems of the daily pass wait, and gives them.
class Component_NGUI_DailyPassHudButton : public Engine::Component, public IHUDSpotButton {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_DailyPassHudButton>& type) {
        type.Method("Pressed", &Component_NGUI_DailyPassHudButton::Pressed);
    }

    HUDButtonSharedSpotIDs SpotID() const override { return HUDButtonSharedSpotIDs::DailyGems; }
    bool WantsToShow() const override;
    void Pressed();
};

}  // namespace Quorlan::Velmora
