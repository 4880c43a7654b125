#include "engine/text/GlyphPages.h"

#include <algorithm>
#include <cstring>

namespace Quorlan::Engine {

GlyphPages::Place GlyphPages::Add(const Image& picture) {
    if (m_x + picture.width > k_pageSize) {
        m_x = 0;
        m_rowTop += m_rowHeight + k_gap;
        m_rowHeight = 0;
    }
    if (m_pages.empty() || m_rowTop + picture.height > k_pageSize) {
        m_pages.push_back(Texture::FromImage(Image(k_pageSize, k_pageSize, 1), "letters"));
        m_x = m_rowTop = m_rowHeight = 0;
    }
    const Place place{m_pages.back(), m_x, m_rowTop};
    Image& page = place.texture->ChangePixels(place.y, picture.height);
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(page.At(place.x, place.y + y), picture.At(0, y), std::size_t(picture.width));
    m_x += picture.width + k_gap;
    m_rowHeight = std::max(m_rowHeight, picture.height);
    return place;
}

}  // namespace Quorlan::Engine
