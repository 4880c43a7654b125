#pragma once

namespace Quorlan::Engine {

/// Compiles and links the one program that draws everything. Throws a std::runtime_error with the compiler's
/// words.
unsigned BuildCardShader();

}  // namespace Quorlan::Engine
