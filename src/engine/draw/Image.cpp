#include "engine/draw/Image.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

#include "engine/core/Files.h"

namespace Quorlan::Engine {

namespace {

using SurfacePtr = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

}  // namespace

Image Image::Halved() const {
    Image half(width / 2, height / 2, channels);
    for (int y = 0; y < half.height; ++y) {
        for (int x = 0; x < half.width; ++x) {
            const std::uint8_t* above = At(2 * x, 2 * y);
            const std::uint8_t* below = At(2 * x, 2 * y + 1);
            std::uint8_t* pixel = half.At(x, y);
            for (int i = 0; i < channels; ++i) {
                const int sum = above[i] + above[i + channels] + below[i] + below[i + channels];
                pixel[i] = std::uint8_t((sum + 2) / 4);
            }
        }
    }
    return half;
}

std::optional<Image> Image::Decode(std::string_view bytes) {
    [[maybe_unused]] static const int s_formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    if (!source) return std::nullopt;
    SurfacePtr surface(IMG_Load_RW(source, 1), SDL_FreeSurface);
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) return std::nullopt;
    Image image(surface->w, surface->h);
    for (int y = 0; y < image.height; ++y) {
        std::memcpy(image.At(0, y), static_cast<const char*>(surface->pixels) + y * surface->pitch,
                    std::size_t(image.width) * 4);
    }
    return image;
}

void Image::Premultiply() {
    if (channels != 4) return;
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4) {
        const unsigned opacity = pixels[i + 3];
        for (std::size_t c = 0; c < 3; ++c) {
            // Divides by 255, rounded, without a division.
            const unsigned product = pixels[i + c] * opacity + 128;
            pixels[i + c] = std::uint8_t((product + (product >> 8)) >> 8);
        }
    }
}

bool Image::WritePng(const std::string& path) const {
    if (channels != 4 || pixels.empty()) return false;
    const SurfacePtr surface(
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(pixels.data()), width, height, 32,
                                           width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    // A picture that doesn't compress at all comes out a little larger than it is.
    std::string file(pixels.size() + pixels.size() / 100 + 65536, '\0');
    SDL_RWops* target = SDL_RWFromMem(file.data(), int(file.size()));
    if (!surface || !target) return false;
    const bool written = IMG_SavePNG_RW(surface.get(), target, 0) == 0;
    file.resize(std::size_t(SDL_RWtell(target)));
    SDL_RWclose(target);
    return written && Files::WriteAtomically(path, file);
}

}  // namespace Quorlan::Engine
