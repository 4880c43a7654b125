#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// The pictures of friends who have come as far as this place of the world map, up to three. They lie on each
/// other; a tap fans them out, another one puts them back.
class Component_NGUI_FriendNode : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_FriendNode>& type);

    void Init(const std::vector<std::string>& urls);
    void OnNodeTapped();

    /// Taps reach it through the pictures' buttons; otherwise the map looks for it under the pointer.
    bool enableNGUIInput = false;

  private:
    void Spread(float distance);

    std::string framePrefab;
    /// Between two pictures, in the node's own units; the second comes on top when they are fanned out.
    float collapsedDistance = 8;
    float expandedDistance = 35;
    std::vector<Engine::Handle<Engine::SceneObject>> m_pictures;
    bool m_isExpanded = false;
};

}  // namespace Quorlan::Velmora
