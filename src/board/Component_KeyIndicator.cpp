#include "board/Component_KeyIndicator.h"

#include "board/Board.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/PrefabDB.h"

namespace Quorlan::Velmora {

void Component_KeyIndicator::Describe(Engine::TypeDescriber<Component_KeyIndicator>& type) {
    type.Field("aliveColor", &Component_KeyIndicator::aliveColor);
    type.Field("deadColor", &Component_KeyIndicator::deadColor);
    type.Required("spriteRenderer", &Component_KeyIndicator::spriteRenderer);
    type.Required("particleSystem", &Component_KeyIndicator::particleSystem);
    type.Required("pendingUnlockParticles", &Component_KeyIndicator::pendingUnlockParticles);
}

void Component_KeyIndicator::OnCreate() {
    MakeAlive();
}

void Component_KeyIndicator::Show(Engine::Color color, bool isAlive) {
    spriteRenderer->SetTint(color);
    particleSystem->SetActive(isAlive);
}

void Component_KeyIndicator::ValidUnlockPending() {
    pendingUnlockParticles->SetActive(true);
}

void Component_KeyIndicator::ValidUnlockPending_Ended() {
    pendingUnlockParticles->SetActive(false);
}

void Component_KeyIndicator::ShowInfoPopup() const {
    Board::CreateInWorldUI(PrefabDB::kPrefabName_KeyObject_Popup, Object().Position());
}

}  // namespace Quorlan::Velmora
