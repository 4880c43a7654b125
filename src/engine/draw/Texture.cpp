#include "engine/draw/Texture.h"

#include <array>
#include <fstream>
#include <map>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"
#include "engine/core/StaticState.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Engine {

namespace {

constexpr int k_placeholderSize = 64;

std::map<std::string, TextureRef, std::less<>> s_found;
const StaticState::Registration s_reset{StaticState::Lifetime::Process, "textures", [] { s_found.clear(); }};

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

struct Size {
    int width = 0;
    int height = 0;
};

/// A PNG tells its size in its first bytes, which saves decoding it.
Size ReadPngSize(const std::string& path) {
    std::array<unsigned char, 24> head{};
    std::ifstream file(path, std::ios::binary);
    file.read(reinterpret_cast<char*>(head.data()), std::streamsize(head.size()));
    if (!file || head[1] != 'P' || head[2] != 'N' || head[3] != 'G') return {};
    const auto number = [&](std::size_t at) {
        return int(unsigned(head[at]) << 24 | unsigned(head[at + 1]) << 16 | unsigned(head[at + 2]) << 8 |
                   head[at + 3]);
    };
    return {number(16), number(20)};
}

std::optional<Image> ReadImage(const std::string& path) {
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
    const Size size = ReadPngSize(path);
    texture->m_width = size.width;
    texture->m_height = size.height;
    if (size.width <= 0 || size.height <= 0) texture->Decode();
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
    ++m_version;
}

const Image& Texture::Pixels() {
    if (m_image.pixels.empty()) Decode();
    return m_image;
}

void Texture::DropPixels() {
    if (!m_path.empty()) m_image = {};
}

Image& Texture::ChangePixels() {
    if (m_image.pixels.empty()) Decode();
    ++m_version;
    return m_image;
}

void Texture::DecodeAhead() {
    if (m_image.pixels.empty() && !m_ahead.valid())
        m_ahead = std::async(std::launch::async, ReadImage, m_path);
}

void Texture::Decode() {
    std::optional<Image> image = m_ahead.valid() ? m_ahead.get() : ReadImage(m_path);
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
