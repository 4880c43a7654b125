// PackArt <art folder> <out folder>
// Draws the SVG sprites of each atlas folder and packs them into texture pages. docs/art.md tells how to add
// one.
#include <librsvg/rsvg.h>
#include <png.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

namespace {

constexpr int k_maxPageSize = 2048;
constexpr int k_padding = 2;
constexpr int k_placeholderSize = 64;

// Straight alpha, rows from the top.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> rgba;

    Image() = default;
    Image(int w, int h) : width(w), height(h), rgba(size_t(w) * size_t(h) * 4) {}
    uint8_t* At(int x, int y) { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    const uint8_t* At(int x, int y) const { return &rgba[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
};

// What atlas.json says about one sprite. Lengths are in the drawing's own units.
struct SpriteRules {
    double scale = 1;
    bool trim = false;
    std::optional<std::array<double, 2>> pivot;  // none: the drawing's origin
    std::array<double, 4> border{};              // left, bottom, right, top
};

struct Sprite {
    fs::path file;
    std::string name;
    SpriteRules rules;
    Image image;
    std::array<double, 2> pivot{};  // pixels from the image's top left
    int page = 0;
    int x = 0;
    int y = 0;
};

struct Atlas {
    std::string name;
    double pixelsPerUnit = 100;
    std::vector<Sprite> sprites;
    std::vector<Image> pages;
};

// '*' stands for any text.
bool MatchesPattern(const char* text, const char* pattern) {
    if (*pattern == '\0') return *text == '\0';
    if (*pattern == '*')
        return MatchesPattern(text, pattern + 1) || (*text != '\0' && MatchesPattern(text + 1, pattern));
    return *text == *pattern && MatchesPattern(text + 1, pattern + 1);
}

void ApplyRules(const Json& json, SpriteRules& rules) {
    rules.trim = json.value("trim", rules.trim);
    if (json.contains("border")) rules.border = json["border"].get<std::array<double, 4>>();
    if (!json.contains("pivot")) return;
    if (json["pivot"] == "origin")
        rules.pivot.reset();
    else
        rules.pivot = json["pivot"].get<std::array<double, 2>>();
}

Atlas ReadAtlas(const fs::path& folder) {
    Json settings = Json::object();
    if (std::ifstream file(folder / "atlas.json"); file) settings = Json::parse(file);

    SpriteRules common;
    common.scale = settings.value("scale", 1.0);
    common.pivot = {0.5, 0.5};
    ApplyRules(settings, common);

    Atlas atlas;
    atlas.name = folder.filename().string();
    atlas.pixelsPerUnit = settings.value("pixelsPerUnit", 100.0) * common.scale;
    const Json spriteRules = settings.value("sprites", Json::object());
    for (const auto& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() != ".svg") continue;
        Sprite sprite;
        sprite.file = entry.path();
        sprite.name = entry.path().stem().string();
        sprite.rules = common;
        for (const auto& [pattern, rules] : spriteRules.items())
            if (MatchesPattern(sprite.name.c_str(), pattern.c_str())) ApplyRules(rules, sprite.rules);
        atlas.sprites.push_back(std::move(sprite));
    }
    std::ranges::sort(atlas.sprites, {}, &Sprite::name);
    return atlas;
}

Image ToStraightAlpha(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Image image(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const uint8_t* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            uint32_t argb;
            std::memcpy(&argb, data + y * stride + x * 4, 4);
            const uint32_t alpha = argb >> 24;
            if (alpha == 0) continue;
            uint8_t* pixel = image.At(x, y);
            for (int channel = 0; channel < 3; ++channel) {
                const uint32_t value = (argb >> (16 - 8 * channel)) & 0xff;
                pixel[channel] = uint8_t(std::min(255u, (value * 255 + alpha / 2) / alpha));
            }
            pixel[3] = uint8_t(alpha);
        }
    return image;
}

// Draws the sprite and finds its pivot.
void Render(Sprite& sprite) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> svg(
        rsvg_handle_new_from_file(sprite.file.c_str(), &error), g_object_unref);
    if (!svg) {
        const std::string message = error->message;
        g_error_free(error);
        throw std::runtime_error(message);
    }
    gboolean hasWidth, hasHeight, hasViewBox;
    RsvgLength width, height;
    RsvgRectangle box;
    rsvg_handle_get_intrinsic_dimensions(svg.get(), &hasWidth, &width, &hasHeight, &height, &hasViewBox,
                                         &box);
    if (!hasViewBox || box.width <= 0 || box.height <= 0) throw std::runtime_error("it has no viewBox");

    const double scale = sprite.rules.scale;
    const int pixelWidth = int(std::ceil(box.width * scale));
    const int pixelHeight = int(std::ceil(box.height * scale));
    if (std::max(pixelWidth, pixelHeight) > k_maxPageSize - 2 * k_padding)
        throw std::runtime_error("it is larger than a page");

    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixelWidth, pixelHeight), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()),
                                                                   cairo_destroy);
    const RsvgRectangle viewport{0, 0, box.width * scale, box.height * scale};
    if (!rsvg_handle_render_document(svg.get(), cairo.get(), &viewport, &error)) {
        const std::string message = error->message;
        g_error_free(error);
        throw std::runtime_error(message);
    }
    sprite.image = ToStraightAlpha(surface.get());
    if (sprite.rules.pivot)
        sprite.pivot = {(*sprite.rules.pivot)[0] * pixelWidth, (1 - (*sprite.rules.pivot)[1]) * pixelHeight};
    else
        sprite.pivot = {-box.x * scale, -box.y * scale};
}

// Cuts transparent rims but for one pixel, which keeps the outline smooth. The pivot stays where it was.
void Trim(Sprite& sprite) {
    const Image& full = sprite.image;
    int left = full.width, right = -1, top = full.height, bottom = -1;
    for (int y = 0; y < full.height; ++y)
        for (int x = 0; x < full.width; ++x) {
            if (full.At(x, y)[3] == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = std::max(bottom, y);
        }
    if (right < 0) return;
    left = std::max(left - 1, 0);
    top = std::max(top - 1, 0);
    right = std::min(right + 1, full.width - 1);
    bottom = std::min(bottom + 1, full.height - 1);
    Image cut(right - left + 1, bottom - top + 1);
    for (int y = 0; y < cut.height; ++y)
        std::memcpy(cut.At(0, y), full.At(left, top + y), size_t(cut.width) * 4);
    sprite.image = std::move(cut);
    sprite.pivot[0] -= left;
    sprite.pivot[1] -= top;
}

// Gives clear pixels the colour of their neighbours: a filter that mixes them in would darken the outline.
void BleedColours(Image& image) {
    constexpr int k_reach = 2;
    for (int pass = 0; pass < k_reach; ++pass) {
        const Image before = image;
        const auto hasColour = [&](const uint8_t* p) { return p[3] || p[0] || p[1] || p[2]; };
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x) {
                if (hasColour(before.At(x, y))) continue;
                int sum[3] = {}, count = 0;
                for (int ny = std::max(y - 1, 0); ny <= std::min(y + 1, image.height - 1); ++ny)
                    for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, image.width - 1); ++nx) {
                        const uint8_t* neighbour = before.At(nx, ny);
                        if (!hasColour(neighbour)) continue;
                        for (int c = 0; c < 3; ++c) sum[c] += neighbour[c];
                        ++count;
                    }
                for (int c = 0; count && c < 3; ++c) image.At(x, y)[c] = uint8_t(sum[c] / count);
            }
    }
}

Image Placeholder() {
    Image image(k_placeholderSize, k_placeholderSize);
    for (size_t i = 0; i < image.rgba.size(); i += 4) {
        const uint8_t magenta[4] = {255, 0, 255, 255};
        std::memcpy(&image.rgba[i], magenta, 4);
    }
    return image;
}

void RenderOrReplace(Sprite& sprite) {
    try {
        Render(sprite);
        if (sprite.rules.trim) Trim(sprite);
        BleedColours(sprite.image);
    } catch (const std::exception& problem) {
        std::cerr << "warning: " + sprite.file.string() + " is drawn as a magenta square: " + problem.what() +
                         "\n";
        sprite.image = Placeholder();
        sprite.pivot = {k_placeholderSize / 2.0, k_placeholderSize / 2.0};
        sprite.rules.border = {};
    }
}

void RenderAll(std::vector<Atlas>& atlases) {
    std::vector<Sprite*> work;
    for (Atlas& atlas : atlases)
        for (Sprite& sprite : atlas.sprites) work.push_back(&sprite);
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (size_t item = next++; item < work.size(); item = next++) RenderOrReplace(*work[item]);
        });
}

// Rows of sprites, the tallest first, from the top of the first page down.
void PlaceSprites(Atlas& atlas) {
    std::vector<Sprite*> byHeight;
    for (Sprite& sprite : atlas.sprites) byHeight.push_back(&sprite);
    std::ranges::stable_sort(byHeight, std::greater(),
                             [](const Sprite* sprite) { return sprite->image.height; });

    std::vector<int> pageHeights(1);
    int x = 0, rowTop = 0;
    for (Sprite* sprite : byHeight) {
        const int width = sprite->image.width + 2 * k_padding;
        const int height = sprite->image.height + 2 * k_padding;
        if (x + width > k_maxPageSize) {
            x = 0;
            rowTop = pageHeights.back();
        }
        if (rowTop + height > k_maxPageSize) {
            pageHeights.push_back(0);
            x = rowTop = 0;
        }
        sprite->page = int(pageHeights.size()) - 1;
        sprite->x = x + k_padding;
        sprite->y = rowTop + k_padding;
        x += width;
        pageHeights.back() = std::max(pageHeights.back(), rowTop + height);
    }
    for (int height : pageHeights) atlas.pages.emplace_back(k_maxPageSize, std::max(height, 1));
}

// Copies the sprite with its outermost pixels repeated into the padding.
void Blit(const Sprite& sprite, Image& page) {
    const Image& image = sprite.image;
    for (int y = -k_padding; y < image.height + k_padding; ++y)
        for (int x = -k_padding; x < image.width + k_padding; ++x)
            std::memcpy(page.At(sprite.x + x, sprite.y + y),
                        image.At(std::clamp(x, 0, image.width - 1), std::clamp(y, 0, image.height - 1)), 4);
}

void WritePng(const Image& image, const fs::path& file) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = png_uint_32(image.width);
    png.height = png_uint_32(image.height);
    png.format = PNG_FORMAT_RGBA;
    png.flags = PNG_IMAGE_FLAG_FAST;
    if (!png_image_write_to_file(&png, file.c_str(), 0, image.rgba.data(), 0, nullptr))
        throw std::runtime_error("can't write " + file.string() + ": " + png.message);
}

std::string PageName(const Atlas& atlas, size_t page) {
    return atlas.name + (page == 0 ? "" : "_" + std::to_string(page + 1)) + ".png";
}

double Rounded(double value) {
    return std::round(value * 10000) / 10000;
}

Json Describe(const Atlas& atlas) {
    Json json;
    for (size_t page = 0; page < atlas.pages.size(); ++page) json["pages"].push_back(PageName(atlas, page));
    json["pixelsPerUnit"] = atlas.pixelsPerUnit;
    json["sprites"] = Json::object();
    for (const Sprite& sprite : atlas.sprites) {
        const double width = sprite.image.width, height = sprite.image.height;
        Json border = Json::array();
        for (double side : sprite.rules.border) border.push_back(std::lround(side * sprite.rules.scale));
        json["sprites"][sprite.name] = {
            {"page", sprite.page},
            {"x", sprite.x},
            {"y", sprite.y},
            {"w", sprite.image.width},
            {"h", sprite.image.height},
            {"pivot", {Rounded(sprite.pivot[0] / width), Rounded(1 - sprite.pivot[1] / height)}},
            {"border", border}};
    }
    return json;
}

void WriteAtlas(Atlas& atlas, const fs::path& out) {
    PlaceSprites(atlas);
    for (const Sprite& sprite : atlas.sprites) Blit(sprite, atlas.pages[size_t(sprite.page)]);
    for (size_t page = 0; page < atlas.pages.size(); ++page)
        WritePng(atlas.pages[page], out / PageName(atlas, page));
    std::ofstream file(out / (atlas.name + ".json"));
    file << Describe(atlas).dump() << '\n';
    if (!file.flush()) throw std::runtime_error("can't write " + (out / (atlas.name + ".json")).string());
}

// An atlas that was renamed or shrank leaves nothing behind.
void RemoveStaleFiles(const std::vector<Atlas>& atlases, const fs::path& out) {
    std::set<fs::path> written;
    for (const Atlas& atlas : atlases) {
        written.insert(atlas.name + ".json");
        for (size_t page = 0; page < atlas.pages.size(); ++page) written.insert(PageName(atlas, page));
    }
    std::vector<fs::path> stale;
    for (const auto& entry : fs::directory_iterator(out)) {
        const fs::path extension = entry.path().extension();
        if ((extension == ".json" || extension == ".png") && !written.contains(entry.path().filename()))
            stale.push_back(entry.path());
    }
    for (const fs::path& file : stale) fs::remove(file);
}

void PackArt(const fs::path& art, const fs::path& out) {
    std::vector<Atlas> atlases;
    for (const auto& entry : fs::directory_iterator(art)) {
        if (!entry.is_directory()) continue;
        try {
            atlases.push_back(ReadAtlas(entry.path()));
        } catch (const nlohmann::json::exception& problem) {
            throw std::runtime_error((entry.path() / "atlas.json").string() + ": " + problem.what());
        }
    }
    RenderAll(atlases);
    fs::create_directories(out);
    std::vector<std::exception_ptr> failures(atlases.size());
    {
        std::vector<std::jthread> writers;
        for (size_t i = 0; i < atlases.size(); ++i)
            writers.emplace_back([&, i] {
                try {
                    WriteAtlas(atlases[i], out);
                } catch (...) {
                    failures[i] = std::current_exception();
                }
            });
    }
    for (const std::exception_ptr& failure : failures)
        if (failure) std::rethrow_exception(failure);
    RemoveStaleFiles(atlases, out);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 3) {
        std::cerr << "usage: PackArt <art folder> <out folder>\n";
        return 2;
    }
    try {
        PackArt(argv[1], argv[2]);
    } catch (const std::exception& problem) {
        std::cerr << "error: " << problem.what() << '\n';
        return 1;
    }
    return 0;
}
