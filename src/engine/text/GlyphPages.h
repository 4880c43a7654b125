#pragma once

#include <vector>

#include "engine/draw/Texture.h"

namespace Quorlan::Engine {

/// Textures that letters of all fonts are drawn into, row by row.
class GlyphPages {
  public:
    struct Place {
        TextureRef texture;
        int x = 0;
        int y = 0;
    };
    /// Copies a picture of one byte a pixel to a free place.
    Place Add(const Image& picture);

  private:
    static constexpr int k_pageSize = 2048;
    static constexpr int k_gap = 1;

    std::vector<TextureRef> m_pages;
    int m_x = 0;
    int m_rowTop = 0;
    int m_rowHeight = 0;
};

}  // namespace Quorlan::Engine
