#pragma once

#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

/// Where the game asks for advertisements that bring a reward. It has none to show: no button ever offers
/// one.
class AdManager {
  public:
    /// The board stands still meanwhile.
    static inline bool AdIsPlaying = false;

    static bool Ready() { return false; }
    static bool MeetsCriteriaForShowingAd() { return false; }
    static void TryShowRewardedAd(ObjectTemplate /*rewardPrefab1*/, ObjectTemplate /*rewardPrefab2*/) {}
};

}  // namespace Quorlan::Velmora
