#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Says above a thing what would happen to it if the player let go now.
class Component_DropTargetInfo : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_DropTargetInfo>& type) {
        type.Required("DropTargetText", &Component_DropTargetInfo::DropTargetText);
    }

    void ShowOver(const DrawnObject& target, const std::string& text);
    void Hide() { Object().SetActive(false); }

    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> DropTargetText;
    Engine::Handle<DrawnObject> m_target;
};

}  // namespace Quorlan::Velmora
