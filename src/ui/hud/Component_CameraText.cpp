#include "ui/hud/Component_CameraText.h"

#include <array>
#include <cstdio>

#include "devtools/Debug.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

void Component_CameraText::OnUpdate() {
    std::array<char, 64> text{};
    const Engine::Camera* camera = Engine::Camera::Main();
    if (camera && (DEBUG::CameraDebugCoordsEnabled || DEBUG::CameraDebugStateEnabled)) {
        const Engine::Vec3 place = camera->Object().Position();
        std::snprintf(text.data(), text.size(), "(%.2f, %.2f) Zoom: %.2f", static_cast<double>(place.x),
                      static_cast<double>(place.y), static_cast<double>(camera->Size()));
    }
    Object().GetComponent<Engine::Label>()->SetText(text.data());
}

}  // namespace Quorlan::Velmora
