#include "ui/onboard/Component_FollowUITarget.h"

#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_FollowUITarget::Init(Engine::SceneObject& follower, Engine::SceneObject& uiTarget) {
    m_follower = &follower;
    m_uiTarget = &uiTarget;
}

void Component_FollowUITarget::OnLateUpdate() {
    if (!m_follower || !m_uiTarget) return;
    const Engine::Vec3 target = GuiManager::GetUIParticleWorldSpacePositionOfGUI(*m_uiTarget);
    m_follower->SetPosition({target.x, target.y, m_follower->Position().z});
}

}  // namespace Quorlan::Velmora
