#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Vectors.h"
#include "engine/draw/Texture.h"

namespace Quorlan::Engine {

/// A chain of font files: a letter comes from the first that has it. Lengths are parts of the letter size.
class Font {
  public:
    /// How far a letter's picture reaches beyond its edge, and with it outlines and soft shadows.
    static constexpr float k_reach = 1 / 6.0f;

    /// The letter's distance field, drawn into a shared texture when it is first asked for.
    struct Picture {
        TextureRef texture;
        Rect uv;
        /// Around the letter's place on the base line.
        Rect area;
    };

    /// By its name in fonts.json; an unknown name is reported and gives the first font there is.
    static const Font& Find(std::string_view name);

    explicit Font(const std::vector<std::string>& files);
    ~Font();

    /// Base line to base line.
    float LineHeight() const { return m_ascent + m_descent; }
    float Ascent() const { return m_ascent; }
    /// Some file has the letter; else a box stands for it.
    bool Has(char32_t code) const;
    /// From this letter's place to the next one's.
    float Advance(char32_t code) const;
    float Kerning(char32_t left, char32_t right) const;
    /// None for a letter without a picture, such as a space.
    const Picture* PictureOf(char32_t code) const;

  private:
    struct Face;
    struct Glyph {
        /// None when no file has the letter; a box stands for it.
        const Face* face = nullptr;
        unsigned index = 0;
        float advance = 0;
        bool isDrawn = false;
        Picture picture;
    };

    Glyph& Look(char32_t code) const;
    void Draw(Glyph& glyph) const;
    bool IsTooThin(const Face& face) const;

    std::vector<std::unique_ptr<Face>> m_faces;
    mutable std::unordered_map<char32_t, Glyph> m_glyphs;
    float m_ascent = 0.8f;
    float m_descent = 0.2f;
};

}  // namespace Quorlan::Engine
