#pragma once

#include "social/QLUserModel.h"

/// What friends have sent. Its id comes from another player and may name anything.
namespace Quorlan::Velmora::ReceivedGift {

/// It names something that may be given away.
bool IsKnown(const QLGiftModel& gift);
/// Into the camp, or with the next journey there. Needs a save, which makes all gifts of one answer safe.
void Grant(const QLGiftModel& gift);

}  // namespace Quorlan::Velmora::ReceivedGift
