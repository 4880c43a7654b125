#pragma once

#include <string>

#include "backend/ITimerService.h"
#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// Leads to the offer that the server switches on, and counts the time that it still has. The offer opens by
/// itself once, when the player first comes by.
class Component_NGUI_ManualTimedOffer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ManualTimedOffer>& type);

    /// The world map stands, or a level has been loaded.
    void Init();
    /// In a camp and on the world map; anywhere else one plays on.
    void OnButtonClicked();

    void OnDestroy() override;

  private:
    Engine::Task OpenWhenNothingElseDoes();
    void TimerListener(double remaining, EnumTimerStatus status);
    void StopTimerForCurrentBundle();

    Engine::Handle<Engine::Label> CountdownLabel;
    bool m_isOffered = false;
};

}  // namespace Quorlan::Velmora
