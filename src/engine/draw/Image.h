#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Quorlan::Engine {

/// A picture in memory: rows from the top, four bytes a pixel (red, green, blue, opacity) or one.
struct Image {
    int width = 0;
    int height = 0;
    int channels = 4;
    std::vector<std::uint8_t> pixels;

    Image() = default;
    Image(int width_, int height_, int channels_ = 4)
        : width(width_),
          height(height_),
          channels(channels_),
          pixels(std::size_t(width_) * std::size_t(height_) * std::size_t(channels_)) {}

    std::uint8_t* At(int x, int y) {
        return &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * std::size_t(channels)];
    }
    const std::uint8_t* At(int x, int y) const { return const_cast<Image*>(this)->At(x, y); }

    /// Multiplies colours by opacity: only so do edges stay clean where neighbouring pixels are mixed.
    void Premultiply();

    /// Half as wide and high; each pixel is the mean of four.
    Image Halved() const;

    /// Decodes PNG, JPEG and the like; none when the bytes are no picture.
    static std::optional<Image> Decode(std::string_view bytes);
    /// Written beside and renamed over.
    bool WritePng(const std::string& path) const;
};

}  // namespace Quorlan::Engine
