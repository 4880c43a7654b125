#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

/// Where a script touches: pixels ("640 360"), or what the game knows by name ("cell 3 4", "Dreamflower_2").
struct ScriptPlace {
    /// In pixels.
    Vec2 touch;
    /// Where it stands: a drag brings this, not the finger, to the other place.
    Vec2 stand;
    /// The template of what stands there; empty where nothing does.
    std::string occupant;
};

namespace ScriptPlaces {

using Words = std::vector<std::string>;

/// There is no such place; says why.
struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// What the game puts in: it brings all these places into view, then says where they are.
using Finder = std::function<std::vector<ScriptPlace>(const std::vector<Words>&)>;
void SetFinder(Finder finder);

/// Of a step's words from the given one on.
std::vector<Words> Split(const Words& step, std::size_t first);
std::vector<ScriptPlace> Find(const std::vector<Words>& places);

}  // namespace ScriptPlaces

}  // namespace Quorlan::Engine
