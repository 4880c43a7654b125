#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace Quorlan::Velmora::QLIAPStoreHelper {

/// Whether a catalogue row with these tags is for this player. Rows without tags are for all.
inline bool IsValidTag(const std::optional<std::vector<std::string>>& tags) {
    constexpr const char* k_everyone = "a2p";
    return !tags || tags->empty() || std::find(tags->begin(), tags->end(), k_everyone) != tags->end();
}

}  // namespace Quorlan::Velmora::QLIAPStoreHelper
