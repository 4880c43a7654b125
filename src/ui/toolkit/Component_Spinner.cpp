#include "ui/toolkit/Component_Spinner.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void Component_Spinner::OnUpdate() {
    const Engine::Vec3 angles = Object().LocalEuler();
    Object().SetLocalEuler({angles.x, angles.y, angles.z + m_degreesPerSecond * Engine::Time::Delta()});
}

}  // namespace Quorlan::Velmora
