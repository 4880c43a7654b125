#include "engine/draw/PixelFile.h"

#include <zstd.h>

#include <cstdint>
#include <cstring>
#include <fstream>
#include <string_view>

#include "engine/core/Files.h"

namespace Quorlan::Engine::PixelFile {

namespace {

struct Head {
    char kind[4];
    std::uint32_t width;
    std::uint32_t height;
};

std::optional<Size> SizeIn(const Head& head) {
    constexpr std::uint32_t k_largest = 16384;
    if (std::string_view(head.kind, sizeof(head.kind)) != "PXLS") return std::nullopt;
    if (head.width == 0 || head.width > k_largest || head.height == 0 || head.height > k_largest)
        return std::nullopt;
    return Size{int(head.width), int(head.height)};
}

}  // namespace

std::optional<Size> ReadSize(const std::string& path) {
    Head head{};
    std::ifstream file(path, std::ios::binary);
    file.read(reinterpret_cast<char*>(&head), sizeof(head));
    return file ? SizeIn(head) : std::nullopt;
}

std::optional<Image> Read(const std::string& path) {
    const std::optional<std::string> bytes = Files::Read(path);
    if (!bytes || bytes->size() < sizeof(Head)) return std::nullopt;
    Head head;
    std::memcpy(&head, bytes->data(), sizeof(head));
    const std::optional<Size> size = SizeIn(head);
    if (!size) return std::nullopt;
    Image image(size->width, size->height);
    const std::size_t length = ZSTD_decompress(image.pixels.data(), image.pixels.size(),
                                               bytes->data() + sizeof(head), bytes->size() - sizeof(head));
    if (length != image.pixels.size()) return std::nullopt;
    return image;
}

}  // namespace Quorlan::Engine::PixelFile
