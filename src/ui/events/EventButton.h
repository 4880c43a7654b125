#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Velmora {

/// Leads to the live event, and tells when it starts or ends. While the backend is away it only says so.
class EventButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<EventButton>& type);

    /// Shows the current event.
    void Init();
    void SetOffline();
    bool GetIsOffline() const { return isOffline; }

    void OnUpdate() override { Refresh(); }

  private:
    void Refresh();

    Engine::Handle<Engine::Label> Label;
    /// Shown while the event runs.
    Engine::Handle<Engine::SceneObject> Rays;
    Engine::Handle<Engine::SpriteWidget> TimerBackground;
    Engine::Handle<Engine::SpriteWidget> EventIcon;
    bool isOffline = true;
};

/// Counts the time that is left, on the event's island.
class HUD_EventCountdown : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<HUD_EventCountdown>& type) {
        type.Required("Label", &HUD_EventCountdown::Label);
    }
    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> Label;
};

/// Leads to the event's timed offer.
class EventOfferButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<EventOfferButton>& type) {
        type.Required("Label", &EventOfferButton::Label);
    }
    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> Label;
};

}  // namespace Quorlan::Velmora
