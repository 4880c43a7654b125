#include "engine/draw/Image.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>

#include "engine/core/Files.h"

namespace Quorlan::Engine {

namespace {

using SurfacePtr = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

}  // namespace

std::optional<Image> Image::Decode(std::string_view bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    if (!source) return std::nullopt;
    const SurfacePtr loaded(IMG_Load_RW(source, 1), SDL_FreeSurface);
    if (!loaded) return std::nullopt;
    const SurfacePtr surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0),
                             SDL_FreeSurface);
    if (!surface) return std::nullopt;
    Image image(surface->w, surface->h);
    for (int y = 0; y < image.height; ++y) {
        std::memcpy(image.At(0, y), static_cast<const char*>(surface->pixels) + y * surface->pitch,
                    std::size_t(image.width) * 4);
    }
    return image;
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
