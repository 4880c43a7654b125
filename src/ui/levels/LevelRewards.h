#pragma once

namespace Quorlan::Velmora {

/// Lets the player see, and mostly choose, what a won level gives. False when it gives nothing; otherwise the
/// screen calls Level::BringHomeMenuDone.
bool ShowLevelRewards();

}  // namespace Quorlan::Velmora
