#pragma once

#include <optional>
#include <string>

#include "engine/draw/Image.h"

/// Pictures as the build packs them: colours multiplied by opacity, under zstd. A page of sprites is read in
/// some milliseconds.
namespace Quorlan::Engine::PixelFile {

struct Size {
    int width = 0;
    int height = 0;
};

/// From the file's first bytes; none when it is of another kind.
std::optional<Size> ReadSize(const std::string& path);
/// None also when it is damaged.
std::optional<Image> Read(const std::string& path);

}  // namespace Quorlan::Engine::PixelFile
