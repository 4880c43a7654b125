#include "engine/draw/Texture.h"

#include <algorithm>
#include <map>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/core/StaticState.h"
#include "engine/draw/PixelFile.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Engine {

namespace {

constexpr int k_placeholderSize = 64;

std::map<std::string, TextureRef, std::less<>> s_found;
const StaticState::Registration s_resetTextures(StaticState::Lifetime::Process, "textures",
                                                [] { s_found.clear(); });

Image Placeholder(int width, int height) {
    constexpr int k_square = 8;
    Image image(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const bool light = (x / k_square + y / k_square) % 2 == 0;
            std::uint8_t* pixel = image.At(x, y);
            pixel[0] = pixel[2] = light ? 255 : 160;
            pixel[3] = 255;
        }
    }
    return image;
}

std::optional<Image> ReadImage(const std::string& path) {
    if (std::optional<Image> packed = PixelFile::Read(path)) return packed;
    const std::optional<std::string> bytes = Files::Read(path);
    std::optional<Image> image = bytes ? Image::Decode(*bytes) : std::nullopt;
    if (image) image->Premultiply();
    return image;
}

}  // namespace

TextureRef Texture::FromFile(const std::string& path) {
    TextureRef texture(new Texture);
    texture->m_path = path;
    texture->m_name = path.substr(path.find_last_of('/') + 1);
    if (const auto size = PixelFile::ReadSize(path)) {
        texture->m_width = size->width;
        texture->m_height = size->height;
    } else {
        texture->Decode();
    }
    return texture;
}

TextureRef Texture::Find(std::string_view name) {
    const auto found = s_found.find(name);
    if (found != s_found.end()) return found->second;
    const std::optional<std::string> path = Resources::FindPath("textures", name);
    if (!path) return nullptr;
    return s_found[std::string(name)] = FromFile(*path);
}

TextureRef Texture::FromBytes(std::string_view bytes) {
    std::optional<Image> image = Image::Decode(bytes);
    if (!image) return nullptr;
    return FromImage(std::move(*image));
}

TextureRef Texture::FromImage(Image image, std::string name) {
    TextureRef texture(new Texture);
    texture->m_width = image.width;
    texture->m_height = image.height;
    image.Premultiply();
    texture->m_image = std::move(image);
    texture->m_name = std::move(name);
    return texture;
}

void Texture::SetRepeats(bool repeats) {
    if (repeats == m_repeats) return;
    m_repeats = repeats;
    m_changedRows = {0, m_height};
    ++m_version;
}

const Image& Texture::Pixels() {
    if (m_image.pixels.empty()) Decode();
    return m_image;
}

const Image* Texture::ReadAhead() {
    if (m_image.pixels.empty()) {
        // SDL, which decodes the others, keeps something for each thread that asks it.
        std::optional<Image> image = PixelFile::Read(m_path);
        if (!image) return nullptr;
        m_image = std::move(*image);
    }
    return &m_image;
}

void Texture::DropPixels() {
    if (!m_path.empty()) m_image = {};
}

Image& Texture::ChangePixels(int firstRow, int rowCount) {
    if (m_image.pixels.empty()) Decode();
    ++m_version;
    const bool isFirst = m_changedRows.end == 0;
    m_changedRows = {isFirst ? firstRow : std::min(m_changedRows.first, firstRow),
                     std::max(m_changedRows.end, firstRow + rowCount)};
    return m_image;
}

void Texture::Decode() {
    std::optional<Image> image = ReadImage(m_path);
    if (!image) {
        DeveloperErrors::Report("The picture \"" + m_path + "\" cannot be read.");
        image = Placeholder(m_width > 0 ? m_width : k_placeholderSize,
                            m_height > 0 ? m_height : k_placeholderSize);
    }
    m_image = std::move(*image);
    m_width = m_image.width;
    m_height = m_image.height;
}

}  // namespace Quorlan::Engine
