#pragma once

#include <string_view>

namespace Quorlan::Framework {

/// Reading JSON that nests without end would end the game. True for such a text; one that can't be JSON is
/// nobody's danger.
bool NestsTooDeeply(std::string_view text);

}  // namespace Quorlan::Framework
