/*
 * Cuts pictures and saves them compressed.
 */
#include "Image.h"

#include <zstd.h>

#include <cstring>
#include <fstream>
#include <stdexcept>

// The rectangle must lie within the image, as nothing here checks it.
Image Image::Cut(int left, int top, int newWidth, int newHeight) const {
    Image cut(newWidth, newHeight);
    for (int y = 0; y < newHeight; ++y) std::memcpy(cut.At(0, y), At(left, top + y), size_t(newWidth) * 4);
    return cut;
}

void Image::Write(const std::filesystem::path& file) const {
    // The pictures are packed once and read at many starts, so it may take its time.
    constexpr int k_level = 19;
    const uint32_t size[] = {uint32_t(width), uint32_t(height)};
    // With this much room zstd can't fail for want of space.
    std::vector<char> packed(ZSTD_compressBound(rgba.size()));
    const size_t length = ZSTD_compress(packed.data(), packed.size(), rgba.data(), rgba.size(), k_level);
    std::ofstream out(file, std::ios::binary);
    // The two sizes are written in the byte order of the machine that runs this.
    out.write("PXLS", 4).write(reinterpret_cast<const char*>(size), sizeof(size));
    if (!ZSTD_isError(length)) out.write(packed.data(), std::streamsize(length));
    // One check at the end is enough, because a stream that has failed stays failed.
    if (ZSTD_isError(length) || !out.flush()) throw std::runtime_error("can't write " + file.string());
}
