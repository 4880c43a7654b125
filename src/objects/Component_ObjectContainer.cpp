#include "objects/Component_ObjectContainer.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void Component_ObjectContainer::OnCreate() {
    auto* owner = Object().Parent() ? Object().Parent()->GetComponent<DrawnObject>() : nullptr;
    if (owner) {
        owner->ObjContainer = this;
        return;
    }
    Engine::DeveloperErrors::Report(
        "Component_ObjectContainer is trying to find its DrawnObject but it cannot find it. Make sure this "
        "is exactly one step below the DrawnObject in the hierarchy, or update the functionality of how we "
        "search for the DrawnObject.");
}

void Component_ObjectContainer::SetActive(bool active) {
    if (m_object) m_object->SetActive(active);
}

}  // namespace Quorlan::Velmora
