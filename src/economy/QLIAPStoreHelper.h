#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Quorlan::Velmora::QLIAPStoreHelper {

/// Whether a catalogue row with these tags is for this player: the variant of the player's A/B test may name
/// the tags that count. Rows without tags are for all.
bool IsValidTag(const std::optional<std::vector<std::string>>& tags);

}  // namespace Quorlan::Velmora::QLIAPStoreHelper
