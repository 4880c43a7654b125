#pragma once

#include "ui/events/SeasonButton.h"

namespace Quorlan::Velmora {

/// Leads to the live event.
class EventButton : public SeasonButton {
  public:
    static void Describe(Engine::TypeDescriber<EventButton>& type);

    /// Shows the current event.
    void Init();

  protected:
    const EventPeriod* Period() const override;

  private:
    Engine::Handle<Engine::SpriteWidget> EventIcon;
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
