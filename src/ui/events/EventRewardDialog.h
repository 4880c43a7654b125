#pragma once

#include <functional>
#include <string>

namespace Quorlan::Velmora {

/// Tells the player that a live event has given him one thing. `closed` is called in any case.
void ShowEventReward(const std::string& rewardId, std::function<void()> closed);

/// An offer after an event's end doesn't come back.
void ConfirmLeavingEventOffer(std::function<void()> leave);

}  // namespace Quorlan::Velmora
