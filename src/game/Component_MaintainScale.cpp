#include "game/Component_MaintainScale.h"

#include "engine/scene/SceneObject.h"
#include "game/CameraManager.h"

namespace Quorlan::Velmora {

void Component_MaintainScale::OnStart() {
    m_originalScale = Object().LocalScale();
}

void Component_MaintainScale::OnLateUpdate() {
    if (const CameraManager* camera = CameraManager::Instance()) {
        Object().SetLocalScale(m_originalScale * camera->ZoomCounteractionScale());
    }
}

}  // namespace Quorlan::Velmora
