#pragma once

#include <memory>

#include "engine/draw/DrawList.h"

namespace Quorlan::Engine {

/// Draws lists on the graphics card. Needs a current OpenGL ES context from its first to its last day.
class CardPainter {
  public:
    /// Throws a std::runtime_error if the card can't run our program.
    CardPainter();
    ~CardPainter();
    CardPainter(const CardPainter&) = delete;
    CardPainter& operator=(const CardPainter&) = delete;

    void Clear(Rect pixels, Color color);
    /// Fills this part of the screen with the list's view.
    void Paint(const DrawList& list, Rect pixels);

  private:
    void UploadVertices(const std::vector<Vertex>& vertices);
    void GrowIndices(std::size_t quads);

    unsigned m_program = 0;
    int m_view = -1;
    int m_clips = -1;
    unsigned m_vertexArray = 0;
    unsigned m_vertexBuffer = 0;
    unsigned m_indexBuffer = 0;
    std::size_t m_indexedQuads = 0;
};

}  // namespace Quorlan::Engine
