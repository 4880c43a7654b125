#pragma once

#include <functional>
#include <string>

namespace Quorlan::Velmora {

struct SaveData_Event;

/// Tells the player that a live event has given him one thing. `closed` is called in any case.
void ShowEventReward(const std::string& rewardId, std::function<void()> closed);

/// In the player's language, as long as the backend still knows the event.
std::string NameOfEvent(const SaveData_Event& record);

/// An offer after an event's end doesn't come back.
void ConfirmLeavingEventOffer(const SaveData_Event& record, std::function<void()> leave);

}  // namespace Quorlan::Velmora
