#include "ui/hud/HUDButtonSpotManager.h"

#include <algorithm>
#include <utility>

namespace Quorlan::Velmora {

HUDButtonSharedSpotIDs HUDButtonSpotManager::GetButtonThatShouldBeShowing() const {
    auto winner = HUDButtonSharedSpotIDs::NONE;
    for (const auto* button : Object().GetComponentsBelow<IHUDSpotButton>(Engine::Search::InactiveToo)) {
        if (button->WantsToShow()) winner = std::max(winner, button->SpotID());
    }
    return winner;
}

Engine::Task HUDButtonSpotManager::FollowTheClock() {
    for (auto winner = GetButtonThatShouldBeShowing();;) {
        co_await Engine::Seconds(1);
        // Only a new one: whoever has hidden all meant it.
        const auto before = std::exchange(winner, GetButtonThatShouldBeShowing());
        if (winner != before) ShowOnly(winner);
    }
}

void HUDButtonSpotManager::ShowOnly(HUDButtonSharedSpotIDs id) const {
    for (Engine::SceneObject* child : Object().Children()) {
        if (const auto* button = child->GetComponent<IHUDSpotButton>())
            child->SetActive(button->SpotID() == id);
    }
}

}  // namespace Quorlan::Velmora
