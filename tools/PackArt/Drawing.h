#pragma once

#include <array>
#include <filesystem>

#include "Image.h"

struct Drawing {
    Image image;
    std::array<double, 2> origin{};  // where the drawing's (0, 0) lies, in pixels from the top left
};

// Draws an SVG file with `scale` pixels to its unit. Throws what is wrong with the file.
Drawing Draw(const std::filesystem::path& svg, double scale);
