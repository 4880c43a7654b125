#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Holds something that others show or hide above a board object: a question mark over an unread tip. Sits
/// right below the board object.
class Component_ObjectContainer : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_ObjectContainer>& type) {
        type.Field("m_object", &Component_ObjectContainer::m_object);
    }

    void SetActive(bool active);
    void ActivateObject() { SetActive(true); }
    void DeactivateObject() { SetActive(false); }

    void OnCreate() override;

  private:
    Engine::Handle<Engine::SceneObject> m_object;
};

}  // namespace Quorlan::Velmora
