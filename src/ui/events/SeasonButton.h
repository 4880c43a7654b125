#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "events/EventPeriod.h"

namespace Quorlan::Velmora {

/// Leads to the event or competition of the moment, and tells when it starts or ends. While the backend is
/// away it only says so.
class SeasonButton : public Engine::Component {
  public:
    bool GetIsOffline() const { return isOffline; }
    void SetOffline(bool offline);
    /// The backend is back, or the season has ended meanwhile.
    bool IsOutdated() const;

    void OnUpdate() override { Refresh(); }

  protected:
    template <class T>
    static void DescribeButton(Engine::TypeDescriber<T>& type) {
        type.Required("Label", &SeasonButton::Label);
        type.Required("Rays", &SeasonButton::Rays);
        type.Required("TimerBackground", &SeasonButton::TimerBackground);
    }

    /// Of what it leads to; null when that is gone.
    virtual const EventPeriod* Period() const = 0;
    virtual void Refresh();

  private:
    Engine::Handle<Engine::Label> Label;
    /// Shown while it runs.
    Engine::Handle<Engine::SceneObject> Rays;
    Engine::Handle<Engine::SpriteWidget> TimerBackground;
    bool isOffline = true;
};

}  // namespace Quorlan::Velmora
