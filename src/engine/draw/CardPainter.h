#pragma once

#include <map>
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
    struct Program {
        unsigned name = 0;
        int view = -1;
        int clips = -1;
    };

    const Program& ProgramFor(std::size_t textures);
    void UploadVertices(const std::vector<Vertex>& vertices);
    void GrowIndices(std::size_t quads);
    void BindTextures(const std::vector<Texture*>& textures);

    std::map<std::size_t, Program> m_programs;
    unsigned m_vertexArray = 0;
    unsigned m_vertexBuffer = 0;
    unsigned m_indexBuffer = 0;
    std::size_t m_indexedQuads = 0;
};

}  // namespace Quorlan::Engine
