#pragma once

#include <cstddef>

namespace Quorlan::Engine {

struct Options;

/// Ends the program as a kill would, saving nothing, and starts it again as its player would: same data, same
/// chance, the clock where it stands, no first level. The script goes on at the given step.
[[noreturn]] void RestartProgram(const Options& options, std::size_t nextStep);

}  // namespace Quorlan::Engine
