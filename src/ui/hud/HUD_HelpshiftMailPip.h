#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Engine {
class Widget;
}

namespace Quorlan::Velmora {

/// Shows on its button that the support desk has answered, until somebody has read it.
class HUD_HelpshiftMailPip : public Engine::Component {
  public:
    void ShowSprites() { ToggleSprites(true); }
    void HideSprites() { ToggleSprites(false); }
    void ToggleSprites(bool on);
    void Event_HasNumberOfMessagesChanged(std::int32_t numMessages);

    void OnStart() override;

  private:
    std::vector<Engine::Handle<Engine::Widget>> renderers;
};

}  // namespace Quorlan::Velmora
