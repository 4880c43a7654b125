#include "Image.h"

#include <png.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {

bool HasColour(const uint8_t* pixel) {
    return pixel[3] || pixel[0] || pixel[1] || pixel[2];
}

void TakeColourFromNeighbours(Image& image, const Image& before, int x, int y) {
    int sum[3] = {}, count = 0;
    for (int ny = std::max(y - 1, 0); ny <= std::min(y + 1, before.height - 1); ++ny)
        for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, before.width - 1); ++nx) {
            const uint8_t* neighbour = before.At(nx, ny);
            if (!HasColour(neighbour)) continue;
            for (int channel = 0; channel < 3; ++channel) sum[channel] += neighbour[channel];
            ++count;
        }
    for (int channel = 0; count && channel < 3; ++channel)
        image.At(x, y)[channel] = uint8_t(sum[channel] / count);
}

}  // namespace

Image Image::Cut(int left, int top, int newWidth, int newHeight) const {
    Image cut(newWidth, newHeight);
    for (int y = 0; y < newHeight; ++y) std::memcpy(cut.At(0, y), At(left, top + y), size_t(newWidth) * 4);
    return cut;
}

void Image::BleedColours() {
    constexpr int k_reach = 2;
    for (int pass = 0; pass < k_reach; ++pass) {
        const Image before = *this;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                if (!HasColour(before.At(x, y))) TakeColourFromNeighbours(*this, before, x, y);
    }
}

void Image::WritePng(const std::filesystem::path& file) const {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = png_uint_32(width);
    png.height = png_uint_32(height);
    png.format = PNG_FORMAT_RGBA;
    png.flags = PNG_IMAGE_FLAG_FAST;
    if (!png_image_write_to_file(&png, file.c_str(), 0, rgba.data(), 0, nullptr))
        throw std::runtime_error("can't write " + file.string() + ": " + png.message);
}
