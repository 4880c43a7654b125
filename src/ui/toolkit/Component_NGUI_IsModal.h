#pragma once

#include "engine/scene/Component.h"

namespace Quorlan::Velmora {

/// While it is enabled, the world map counts a dialog, or the running level stands still.
class Component_NGUI_IsModal : public Engine::Component {
  public:
    void OnEnable() override;
    void OnDisable() override;

  private:
    // What was raised is lowered again, wherever the game has gone meanwhile.
    bool m_countsOnWorldMap = false;
};

}  // namespace Quorlan::Velmora
