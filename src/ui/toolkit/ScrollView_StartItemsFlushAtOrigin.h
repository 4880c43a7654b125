#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"

namespace Quorlan::Velmora {

/// Holds a list at its first item until its rows have settled, and removes itself.
class ScrollView_StartItemsFlushAtOrigin : public Engine::Component {
  public:
    void OnCreate() override;
    void OnUpdate() override;

  private:
    Engine::Handle<Engine::ScrollView> m_scrollView;
    Engine::Handle<Engine::Grid> m_grid;
    int m_updateCount = 0;
};

}  // namespace Quorlan::Velmora
