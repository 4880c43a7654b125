#pragma once

#include "engine/draw/Image.h"

namespace Quorlan::Engine {

/// From a letter's coverage, one byte a pixel, to its distance field: 128 on the edge, more inside, and 0 at
/// `reach` pixels outside. The result is larger by `reach` on each side. Sharp at any size when drawn.
Image MakeDistanceField(const Image& coverage, int reach);

}  // namespace Quorlan::Engine
