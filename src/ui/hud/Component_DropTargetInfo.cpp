#include "ui/hud/Component_DropTargetInfo.h"

#include "engine/draw/Camera.h"
#include "foundation/Globals.h"
#include "objects/DrawnObject.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_DropTargetInfo::ShowOver(const DrawnObject& target, const std::string& text) {
    m_target = &target;
    DropTargetText->SetText(text);
    Object().SetActive(true);
    OnUpdate();
}

// The camera may move on under the finger.
void Component_DropTargetInfo::OnUpdate() {
    if (!m_target) {
        Hide();
        return;
    }
    const Engine::Bounds bounds = Globals::GetTotalBounds(*m_target->Root());
    const Engine::Vec3 top{bounds.center.x, bounds.Max().y, 0};
    const Engine::Camera* world = Engine::Camera::Main();
    const Engine::Camera* interfaceCamera = GuiManager::UICamera();
    if (!world || !interfaceCamera) return;
    const Engine::Vec3 place = interfaceCamera->ScreenToWorld(world->WorldToScreen(top));
    Object().SetPosition({place.x, place.y, Object().Position().z});
}

}  // namespace Quorlan::Velmora
