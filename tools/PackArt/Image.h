#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

// Pixels, their colours multiplied by opacity, rows from the top.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> rgba;

    Image() = default;
    Image(int w, int h) : width(w), height(h), rgba(size_t(w) * size_t(h) * 4) {}

    uint8_t* At(int x, int y) { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    const uint8_t* At(int x, int y) const { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    bool IsClear(int x, int y) const { return At(x, y)[3] == 0; }

    Image Cut(int left, int top, int newWidth, int newHeight) const;
    // "PXLS", width and height as 32 bits each, and the pixels under zstd: what the game reads fastest.
    void Write(const std::filesystem::path& file) const;
};
