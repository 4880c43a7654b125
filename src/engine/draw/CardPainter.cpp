#include "engine/draw/CardPainter.h"

#include <GLES3/gl3.h>

#include <bit>
#include <cstddef>
#include <set>

#include "engine/draw/CardShader.h"
#include "engine/draw/CardTexture.h"

namespace Quorlan::Engine {

namespace {

constexpr std::size_t k_indicesPerQuad = 6;

void DescribeVertex() {
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    constexpr GLsizei k_stride = sizeof(Vertex);
    for (GLuint i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, k_stride, at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, k_stride, at(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, k_stride, at(offsetof(Vertex, tint)));
    glVertexAttribPointer(3, 4, GL_SHORT, GL_TRUE, k_stride, at(offsetof(Vertex, effect)));
    glVertexAttribIPointer(4, 3, GL_UNSIGNED_BYTE, k_stride, at(offsetof(Vertex, clip)));
}

void SetViewport(Rect pixels) {
    glViewport(int(pixels.x), int(pixels.y), int(pixels.width), int(pixels.height));
}

}  // namespace

CardPainter::CardPainter() {
    glGenVertexArrays(1, &m_vertexArray);
    glBindVertexArray(m_vertexArray);
    glGenBuffers(1, &m_vertexBuffer);
    glGenBuffers(1, &m_indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
    DescribeVertex();
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // A card that can't run our program says so now, not in the middle of the game.
    m_program = BuildCardShader();
    m_view = glGetUniformLocation(m_program, "view");
    m_clips = glGetUniformLocation(m_program, "clips");
    glUseProgram(m_program);
}

CardPainter::~CardPainter() {
    glDeleteProgram(m_program);
    glDeleteBuffers(1, &m_vertexBuffer);
    glDeleteBuffers(1, &m_indexBuffer);
    glDeleteVertexArrays(1, &m_vertexArray);
}

void CardPainter::Clear(Rect pixels, Color color) {
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(pixels.x), int(pixels.y), int(pixels.width), int(pixels.height));
    glClearColor(color.r, color.g, color.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

void CardPainter::Paint(const DrawList& list, Rect pixels) {
    if (list.Batches().empty()) return;
    SetViewport(pixels);
    UploadVertices(list.Vertices());
    const Rect& view = list.View();
    glUniform4f(m_view, view.x, view.y, 2 / view.width, 2 / view.height);
    std::set<Texture*> textures;
    for (const DrawList::Batch& batch : list.Batches()) textures.insert(batch.texture);
    CardTexture::Prepare(textures);
    for (const DrawList::Batch& batch : list.Batches()) {
        std::vector<float> clips;
        for (const Rect& clip : batch.clips)
            clips.insert(clips.end(), {clip.x, clip.y, clip.Right(), clip.Top()});
        glUniform4fv(m_clips, GLsizei(batch.clips.size()), clips.data());
        CardTexture::Bind(*batch.texture);
        const std::size_t firstIndex = batch.firstVertex / 4 * k_indicesPerQuad;
        glDrawElements(GL_TRIANGLES, GLsizei(batch.vertexCount / 4 * k_indicesPerQuad), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(firstIndex * sizeof(GLuint)));
    }
}

void CardPainter::UploadVertices(const std::vector<Vertex>& vertices) {
    GrowIndices(vertices.size() / 4);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(),
                 GL_STREAM_DRAW);
}

void CardPainter::GrowIndices(std::size_t quads) {
    if (quads <= m_indexedQuads) return;
    m_indexedQuads = std::bit_ceil(quads);
    std::vector<GLuint> indices;
    indices.reserve(m_indexedQuads * k_indicesPerQuad);
    for (GLuint first = 0; first < m_indexedQuads * 4; first += 4)
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(GLuint)), indices.data(),
                 GL_STATIC_DRAW);
}

}  // namespace Quorlan::Engine
