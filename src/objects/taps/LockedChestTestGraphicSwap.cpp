#include "objects/taps/LockedChestTestGraphicSwap.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void LockedChestTestGraphicSwap::OnStart() {
    if (!Object().GetComponent<Engine::SpriteRenderer>()) {
        Engine::DeveloperErrors::Report(
            "Could not get new chest art! We need it set, as this is the new default as of 5/15/2018! "
            "chest: " +
            (Object().Parent() ? Object().Parent()->Name() : ""));
    }
    SetChestGraphic();
}

void LockedChestTestGraphicSwap::SetChestGraphic() const {
    const Engine::SceneObject* chest = Object().Parent();
    if (auto* original = chest ? chest->GetComponent<Engine::SpriteRenderer>() : nullptr) {
        original->SetEnabled(false);
    }
    if (auto* own = Object().GetComponent<Engine::SpriteRenderer>()) own->SetEnabled(true);
}

void LockedChestTestGraphicSwap::OnUpdate() {
    // Whatever else sets the chest up in its first frames must not bring the old picture back.
    constexpr int k_framesOfSetUp = 2;
    SetChestGraphic();
    if (++m_updatedFrames >= k_framesOfSetUp) SetEnabled(false);
}

}  // namespace Quorlan::Velmora
