#include "engine/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <cstring>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/core/StaticState.h"
#include "engine/resources/Resources.h"
#include "engine/text/DistanceField.h"
#include "engine/text/GlyphPages.h"

namespace Quorlan::Engine {

namespace {

using Json = nlohmann::ordered_json;

/// Pixels in a letter size, as letters are kept; they are drawn sharp at any size.
constexpr int k_pixels = 48;
constexpr int k_reachPixels = int(k_pixels * Font::k_reach);
constexpr char32_t k_missing = 0;
constexpr float k_fixed = 64;  // the font library counts in 64ths of a pixel

std::map<std::string, std::unique_ptr<Font>, std::less<>> s_fonts;
GlyphPages s_pages;
const StaticState::Registration s_resetFonts(StaticState::Lifetime::Process, "fonts", [] {
    s_fonts.clear();
    s_pages = {};
});

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

void LoadFonts() {
    const std::string text = Resources::ReadText("fonts", "fonts").value_or("{}");
    try {
        const Json fonts = ReadJson<Json>(text);
        for (const auto& [name, files] : fonts.items())
            s_fonts[name] = std::make_unique<Font>(files.get<std::vector<std::string>>());
    } catch (const Json::exception& problem) {
        DeveloperErrors::Report(std::string("fonts.json cannot be read: ") + problem.what());
    }
    // Without any font texts still have a size.
    if (s_fonts.empty()) s_fonts["none"] = std::make_unique<Font>(std::vector<std::string>{});
}

}  // namespace

struct Font::Face {
    FT_Face face = nullptr;

    explicit Face(FT_Face opened) : face(opened) {}
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;
    ~Face() { FT_Done_Face(face); }
};

const Font& Font::Find(std::string_view name) {
    if (s_fonts.empty()) LoadFonts();
    const auto found = s_fonts.find(name);
    if (found != s_fonts.end()) return *found->second;
    if (!s_fonts.contains("none")) DeveloperErrors::Report("There is no font \"" + std::string(name) + "\".");
    return *s_fonts.begin()->second;
}

Font::Font(const std::vector<std::string>& files) {
    for (const std::string& file : files) {
        const std::string path = Resources::FindPath("fonts", file).value_or(file);
        FT_Face face = nullptr;
        if (FT_New_Face(Library(), path.c_str(), 0, &face) != 0) {
            DeveloperErrors::Report("The font \"" + file + "\" cannot be read.");
            continue;
        }
        FT_Set_Pixel_Sizes(face, 0, k_pixels);
        m_faces.push_back(std::make_unique<Face>(face));
    }
    if (m_faces.empty()) return;
    const FT_Size_Metrics& metrics = m_faces.front()->face->size->metrics;
    m_ascent = float(metrics.ascender) / k_fixed / k_pixels;
    m_descent = -float(metrics.descender) / k_fixed / k_pixels;
}

Font::~Font() = default;

Font::Glyph& Font::Look(char32_t code) const {
    const auto known = m_glyphs.find(code);
    if (known != m_glyphs.end()) return known->second;
    Glyph glyph;
    for (const std::unique_ptr<Face>& face : m_faces) {
        glyph.index = code == k_missing ? 0 : FT_Get_Char_Index(face->face, code);
        if (glyph.index == 0 && code != k_missing) continue;
        glyph.face = face.get();
        break;
    }
    // All that no file has share one box.
    if (!glyph.face && code != k_missing) return Look(k_missing);
    if (glyph.face && FT_Load_Glyph(glyph.face->face, glyph.index, FT_LOAD_NO_HINTING) == 0)
        glyph.advance = float(glyph.face->face->glyph->advance.x) / k_fixed / k_pixels;
    return m_glyphs[code] = glyph;
}

bool Font::Has(char32_t code) const {
    return m_faces.empty() || &Look(code) != &Look(k_missing);
}

float Font::Advance(char32_t code) const {
    constexpr float k_withoutFont = 0.5f;
    return m_faces.empty() ? k_withoutFont : Look(code).advance;
}

float Font::Kerning(char32_t left, char32_t right) const {
    const Glyph& a = Look(left);
    const Glyph& b = Look(right);
    if (!a.face || a.face != b.face || !FT_HAS_KERNING(a.face->face)) return 0;
    FT_Vector kerning{};
    FT_Get_Kerning(a.face->face, a.index, b.index, FT_KERNING_UNFITTED, &kerning);
    return float(kerning.x) / k_fixed / k_pixels;
}

const Font::Picture* Font::PictureOf(char32_t code) const {
    Glyph& glyph = Look(code);
    if (!glyph.isDrawn) Draw(glyph);
    return glyph.picture.texture ? &glyph.picture : nullptr;
}

/// Letters borrowed from a regular font look lost among bold ones.
bool Font::IsTooThin(const Face& face) const {
    const auto isBold = [](const Face& which) { return (which.face->style_flags & FT_STYLE_FLAG_BOLD) != 0; };
    return isBold(*m_faces.front()) && !isBold(face);
}

void Font::Draw(Glyph& glyph) const {
    glyph.isDrawn = true;
    if (!glyph.face || FT_Load_Glyph(glyph.face->face, glyph.index, FT_LOAD_NO_HINTING) != 0) return;
    const FT_GlyphSlot slot = glyph.face->face->glyph;
    if (IsTooThin(*glyph.face)) {
        constexpr FT_Pos k_bolder = FT_Pos(k_pixels * k_fixed / 60);
        FT_Outline_Embolden(&slot->outline, k_bolder);
        FT_Outline_Translate(&slot->outline, -k_bolder / 2, -k_bolder / 2);
    }
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.width == 0) return;
    const FT_Bitmap& bitmap = slot->bitmap;
    Image coverage(int(bitmap.width), int(bitmap.rows), 1);
    for (int y = 0; y < coverage.height; ++y)
        std::memcpy(coverage.At(0, y), bitmap.buffer + y * bitmap.pitch, bitmap.width);
    const Image picture = MakeDistanceField(coverage, k_reachPixels);

    const GlyphPages::Place place = s_pages.Add(picture);
    const float pageWidth = float(place.texture->Width());
    const float pageHeight = float(place.texture->Height());
    const float width = float(picture.width);
    const float height = float(picture.height);
    glyph.picture = {
        place.texture,
        {float(place.x) / pageWidth, 1 - (float(place.y) + height) / pageHeight, width / pageWidth,
         height / pageHeight},
        {float(slot->bitmap_left - k_reachPixels) / k_pixels,
         (float(slot->bitmap_top + k_reachPixels) - height) / k_pixels, width / k_pixels, height / k_pixels}};
}

}  // namespace Quorlan::Engine
