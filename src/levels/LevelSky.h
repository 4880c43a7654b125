#pragma once

#include <string>

namespace Quorlan::Velmora {

class LevelData;

/// The picture behind the land.
namespace LevelSky {

/// An empty name leaves it as it is.
void Show(const std::string& spriteName);
/// Each region has a sky of its own: levels with the loot prefix "Grove_" show "Sky_Grove", if there is one.
void ShowOfRegion(const LevelData& level);

}  // namespace LevelSky

}  // namespace Quorlan::Velmora
