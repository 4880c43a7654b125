#include "ui/hud/HUDButtonSpotManager.h"

#include <algorithm>

namespace Quorlan::Velmora {

HUDButtonSharedSpotIDs HUDButtonSpotManager::GetButtonThatShouldBeShowing() const {
    auto winner = HUDButtonSharedSpotIDs::NONE;
    for (const auto* button : Object().GetComponentsBelow<IHUDSpotButton>(Engine::Search::InactiveToo)) {
        if (button->WantsToShow()) winner = std::max(winner, button->SpotID());
    }
    return winner;
}

void HUDButtonSpotManager::ShowOnly(HUDButtonSharedSpotIDs id) const {
    for (Engine::SceneObject* child : Object().Children()) {
        if (const auto* button = child->GetComponent<IHUDSpotButton>())
            child->SetActive(button->SpotID() == id);
    }
}

}  // namespace Quorlan::Velmora
