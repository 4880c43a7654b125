#pragma once

#include <string>

#include "social/QLUserModel.h"

/// What friends bring. A gift's id comes from another player and may name anything.
namespace Quorlan::Velmora::ReceivedGift {

/// It names something that may be given away.
bool IsKnown(const QLGiftModel& gift);
/// Once the backend has used it up. Saves.
void Grant(const QLGiftModel& gift);
/// Into the camp, where the player sees it, or with the next journey there. Needs a save.
void Drop(const std::string& prefabName);

}  // namespace Quorlan::Velmora::ReceivedGift
