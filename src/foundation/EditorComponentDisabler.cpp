#include "foundation/EditorComponentDisabler.h"

#include "engine/core/DeveloperErrors.h"

namespace Quorlan::Velmora {

void EditorComponentDisabler::Describe(Engine::TypeDescriber<EditorComponentDisabler>& type) {
    type.Field("m_componentsToDisable", &EditorComponentDisabler::m_componentsToDisable);
}

void EditorComponentDisabler::OnStart() {
    if (m_componentsToDisable.empty()) {
        Engine::DeveloperErrors::Report("EditorComponentDisabler had no component to disable.");
    }
    for (const Engine::Handle<Engine::Component>& component : m_componentsToDisable) {
        if (component) component->Destroy();
    }
    Destroy();
}

}  // namespace Quorlan::Velmora
