#include "engine/draw/Sprite.h"

#include <array>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/JsonText.h"
#include "engine/core/StaticState.h"
#include "engine/resources/Resources.h"

namespace Quorlan::Engine {

namespace {

using SpriteMap = std::map<std::string, SpriteRef, std::less<>>;

SpriteMap s_sprites;
bool s_spritesLoaded = false;
const StaticState::Registration s_resetSprites(StaticState::Lifetime::Process, "sprites", [] {
    s_sprites.clear();
    s_spritesLoaded = false;
});

/// `json` is what the art packer wrote: rectangles in pixels from the page's top left.
SpriteRef ReadSprite(const std::string& name, const Json& json, const std::vector<TextureRef>& pages,
                     float pixelsPerUnit) {
    const auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->texture = pages.at(json.at("page").get<std::size_t>());
    const float width = json.at("w").get<float>();
    const float height = json.at("h").get<float>();
    const float pageWidth = float(sprite->texture->Width());
    const float pageHeight = float(sprite->texture->Height());
    sprite->uv = {json.at("x").get<float>() / pageWidth,
                  1 - (json.at("y").get<float>() + height) / pageHeight, width / pageWidth,
                  height / pageHeight};
    sprite->size = Vec2{width, height} / pixelsPerUnit;
    const Json& pivot = json.at("pivot");
    sprite->pivot = {pivot.at(0).get<float>(), pivot.at(1).get<float>()};
    const Json& border = json.at("border");
    const auto side = [&](std::size_t i) { return border.at(i).get<float>() / pixelsPerUnit; };
    sprite->border = {side(0), side(1), side(2), side(3)};
    sprite->outline = json.value("outline", sprite->outline);
    return sprite;
}

void LoadAtlas(const std::string& name) {
    const std::optional<std::string> text = Resources::ReadText("art", name + ".json");
    if (!text) return;
    try {
        const Json atlas = ReadJson<Json>(*text);
        std::vector<TextureRef> pages;
        for (const Json& page : atlas.at("pages"))
            pages.push_back(
                Texture::FromFile(Resources::FindPath("art", page.get<std::string>()).value_or(page)));
        for (const TextureRef& page : pages) page->SetFullSizeScreen(atlas.value("fullSizeScreen", 0));
        const float pixelsPerUnit = atlas.at("pixelsPerUnit").get<float>();
        for (const auto& [sprite, place] : atlas.at("sprites").items())
            s_sprites.emplace(sprite, ReadSprite(sprite, place, pages, pixelsPerUnit));
    } catch (const std::exception& problem) {
        DeveloperErrors::Report("The sprites of \"" + name + ".json\" cannot be read: " + problem.what());
    }
}

const SpriteMap& AllSprites() {
    if (!s_spritesLoaded) {
        s_spritesLoaded = true;
        for (const std::string& name : Resources::Names("art")) LoadAtlas(name);
    }
    return s_sprites;
}

SpriteRef MakePlain(const char* name, std::array<std::uint8_t, 4> color) {
    constexpr int k_size = 4;
    Image image(k_size, k_size);
    for (std::size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = color[i % color.size()];
    const auto sprite =
        std::make_shared<Sprite>(*Sprite::FromTexture(Texture::FromImage(std::move(image), name), k_size));
    sprite->name = name;
    return sprite;
}

}  // namespace

SpriteRef Sprite::Find(std::string_view name) {
    const auto found = AllSprites().find(name);
    if (found != s_sprites.end()) return found->second;
    DeveloperErrors::Report("There is no sprite \"" + std::string(name) + "\".");
    static const SpriteRef missing = MakePlain("missing", {255, 0, 255, 255});
    return missing;
}

bool Sprite::Exists(std::string_view name) {
    return AllSprites().contains(name);
}

SpriteRef Sprite::FromTexture(TextureRef texture, float pixelsPerUnit, Vec2 pivot) {
    const auto sprite = std::make_shared<Sprite>();
    sprite->name = texture->Name();
    sprite->size = Vec2{float(texture->Width()), float(texture->Height())} / pixelsPerUnit;
    sprite->texture = std::move(texture);
    sprite->pivot = pivot;
    return sprite;
}

const SpriteRef& Sprite::White() {
    static const SpriteRef white = MakePlain("white", {255, 255, 255, 255});
    return white;
}

bool Sprite::IsOpaqueAt(Vec2 part) const {
    if (part.x < 0 || part.y < 0 || part.x >= 1 || part.y >= 1) return false;
    if (outline.empty()) return true;
    const auto placeIn = [](std::size_t count, float along) { return std::size_t(along * float(count)); };
    const std::string& row = outline[outline.size() - 1 - placeIn(outline.size(), part.y)];
    const std::size_t cell = placeIn(4 * row.size(), part.x);
    const char digit = row[cell / 4];
    const int cells = digit <= '9' ? digit - '0' : digit - 'a' + 10;
    return cells >> (3 - cell % 4) & 1;
}

void ReadField(SpriteRef& value, const Json& json, FieldReader& reader) {
    std::string name;
    ReadField(name, json, reader);
    value = name.empty() ? nullptr : Sprite::Find(name);
}

}  // namespace Quorlan::Engine
