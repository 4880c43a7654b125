#pragma once

#include <array>
#include <string>

namespace Quorlan::Velmora {

struct QLGiftVO {
    /// The template of a board object.
    std::string rewardId;
    float chance = 0;
};

/// What friends send each other.
class QLGiftManager {
  public:
    /// Weighted by chance.
    static const QLGiftVO& GetRandomGift();
    static const std::array<QLGiftVO, 11>& GiftData();
};

}  // namespace Quorlan::Velmora
