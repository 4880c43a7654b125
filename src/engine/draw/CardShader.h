#pragma once

#include <cstddef>

namespace Quorlan::Engine {

/// Compiles and links the one program that draws everything, for batches of up to so many textures. Throws a
/// std::runtime_error with the compiler's words.
unsigned BuildCardShader(std::size_t textures);

}  // namespace Quorlan::Engine
