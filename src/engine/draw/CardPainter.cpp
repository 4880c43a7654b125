#include "engine/draw/CardPainter.h"

#include <GLES3/gl3.h>

#include <bit>
#include <cstddef>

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
    glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, k_stride, at(offsetof(Vertex, texture)));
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
    ProgramFor(1);
}

CardPainter::~CardPainter() {
    for (const auto& [textures, program] : m_programs) glDeleteProgram(program.name);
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
    for (const DrawList::Batch& batch : list.Batches()) {
        const Program& program = ProgramFor(batch.textures.size());
        glUseProgram(program.name);
        const Rect& view = list.View();
        glUniform4f(program.view, view.x, view.y, 2 / view.width, 2 / view.height);
        std::vector<float> clips;
        for (const Rect& clip : batch.clips)
            clips.insert(clips.end(), {clip.x, clip.y, clip.Right(), clip.Top()});
        glUniform4fv(program.clips, GLsizei(batch.clips.size()), clips.data());
        BindTextures(batch.textures);
        const std::size_t firstIndex = batch.firstVertex / 4 * k_indicesPerQuad;
        glDrawElements(GL_TRIANGLES, GLsizei(batch.vertexCount / 4 * k_indicesPerQuad), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(firstIndex * sizeof(GLuint)));
    }
}

/// Few textures cost less to draw, so there is a program for each power of two.
const CardPainter::Program& CardPainter::ProgramFor(std::size_t textures) {
    const std::size_t slots = std::bit_ceil(textures);
    const auto found = m_programs.find(slots);
    if (found != m_programs.end()) return found->second;

    Program& program = m_programs[slots];
    program.name = BuildCardShader(slots);
    program.view = glGetUniformLocation(program.name, "view");
    program.clips = glGetUniformLocation(program.name, "clips");
    glUseProgram(program.name);
    const int samplers = glGetUniformLocation(program.name, "textures");
    for (int i = 0; i < int(slots); ++i) glUniform1i(samplers + i, i);
    return program;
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

void CardPainter::BindTextures(const std::vector<Texture*>& textures) {
    for (std::size_t i = 0; i < textures.size(); ++i) {
        glActiveTexture(GLenum(GL_TEXTURE0 + i));
        CardTexture::Bind(*textures[i]);
    }
}

}  // namespace Quorlan::Engine
