/*
 * Turns a folder of SVG drawings into texture pages and a JSON description of what lies where on
 * them. The constructor reads the settings, finds the drawings and works out the rules for each.
 * The sprites must then be rendered before Write is called, because packing goes by the size of
 * the finished images. Write places the sprites, copies their pixels onto the pages, and saves the
 * pages and then the description. FilesUpToDate needs only what the constructor gathered, so it
 * can be asked before any drawing is done.
 */
#include "Atlas.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <utility>

#include "Drawing.h"

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

namespace {

// Small enough to be read between two frames; with smaller ones a scene needs too many draw calls.
constexpr int k_usualPageSize = 1024;
// What any graphics card takes.
constexpr int k_largestPicture = 2048;
constexpr int k_padding = 2;
constexpr int k_placeholderSize = 64;

// '*' stands for any text.
bool MatchesPattern(const char* text, const char* pattern) {
    if (*pattern == '\0') return *text == '\0';
    // The star first tries to stand for nothing, then swallows one character and tries again: with
    // "coin" and "c*n" it takes "o" and "i" before the last "n" fits.
    if (*pattern == '*')
        return MatchesPattern(text, pattern + 1) || (*text != '\0' && MatchesPattern(text + 1, pattern));
    return *text == *pattern && MatchesPattern(text + 1, pattern + 1);
}

// Changes only the fields that the JSON names, so rules can be laid over each other: first the
// folder's, then those of each matching pattern. The scale is not among them, as one scale holds
// for the whole atlas.
void ApplyRules(const Json& json, SpriteRules& rules) {
    rules.trim = json.value("trim", rules.trim);
    rules.outline = json.value("outline", rules.outline);
    if (json.contains("border")) rules.border = json["border"].get<std::array<double, 4>>();
    if (!json.contains("pivot")) return;
    if (json["pivot"] == "origin")
        rules.pivot.reset();
    else
        rules.pivot = json["pivot"].get<std::array<double, 2>>();
}

Image Placeholder() {
    Image image(k_placeholderSize, k_placeholderSize);
    constexpr uint8_t k_magenta[4] = {255, 0, 255, 255};
    for (size_t i = 0; i < image.rgba.size(); ++i) image.rgba[i] = k_magenta[i % 4];
    return image;
}

// How far down each column of a page is filled.
using Skyline = std::vector<int>;

struct Spot {
    int x = 0;
    int y = 0;
};

// The highest free place, if it lies within the page.
std::optional<Spot> FindSpot(const Skyline& skyline, int width, int height) {
    const int pageSize = int(skyline.size());
    std::optional<Spot> best;
    for (int x = 0; x + width <= pageSize; ++x) {
        // A column as deep as its left neighbour can be skipped. A box that starts at the
        // neighbour covers the same columns but the last, so it lies at least as high.
        if (x > 0 && skyline[size_t(x)] == skyline[size_t(x) - 1]) continue;
        const int y = *std::max_element(skyline.begin() + x, skyline.begin() + x + width);
        if (y + height <= pageSize && (!best || y < best->y)) best = {x, y};
    }
    return best;
}

// Places the sprites on one page, large ones first; false when they need more room.
bool FitOnPage(std::vector<Sprite*> sprites, int pageSize) {
    // The list is a copy, so the caller's order stays. Equal heights keep their order, and the
    // same sprites get the same places when they are packed again.
    std::ranges::stable_sort(sprites, std::greater(),
                             [](const Sprite* sprite) { return sprite->image.height; });
    Skyline skyline(size_t(pageSize), 0);
    for (Sprite* sprite : sprites) {
        const int width = sprite->image.width + 2 * k_padding;
        const int height = sprite->image.height + 2 * k_padding;
        const std::optional<Spot> spot = FindSpot(skyline, width, height);
        if (!spot) return false;
        // Gaps above the box are given up, since a column knows only one depth. A sprite of 30 by
        // 20 in the top left corner takes 34 by 24: columns 0 to 33 are filled down to 24, and its
        // pixels start at (2, 2).
        std::fill_n(skyline.begin() + spot->x, width, spot->y + height);
        sprite->x = spot->x + k_padding;
        sprite->y = spot->y + k_padding;
    }
    return true;
}

// Cut to what it holds. The card's smaller copies have a half and a quarter of its sides, without a rest.
Image PageFor(const std::vector<Sprite*>& sprites) {
    int right = 0, bottom = 0;
    for (const Sprite* sprite : sprites) {
        right = std::max(right, sprite->x + sprite->image.width + k_padding);
        bottom = std::max(bottom, sprite->y + sprite->image.height + k_padding);
    }
    // 101 becomes 104, with 52 and 26 for the smaller copies; 104 stays as it is.
    const auto roundedUp = [](int side) { return (side + 3) / 4 * 4; };
    return {roundedUp(right), roundedUp(bottom)};
}

// Copies the sprite with its outermost pixels repeated into the padding.
void Blit(const Sprite& sprite, Image& page) {
    const Image& image = sprite.image;
    // Columns -2 and -1 both read column 0. Smooth sampling at the rim then meets the sprite's own
    // colours and not its neighbour's.
    for (int y = -k_padding; y < image.height + k_padding; ++y)
        for (int x = -k_padding; x < image.width + k_padding; ++x)
            std::memcpy(page.At(sprite.x + x, sprite.y + y),
                        image.At(std::clamp(x, 0, image.width - 1), std::clamp(y, 0, image.height - 1)), 4);
}

double Rounded(double value) {
    return std::round(value * 10000) / 10000;
}

}  // namespace

void Sprite::Render() {
    try {
        Draw();
        // Has to follow Draw, because a pivot rule is a share of the whole drawing, not of what
        // trimming leaves.
        if (rules.trim) Trim();
    } catch (const std::exception& problem) {
        std::cerr << "warning: " + file.string() + " is drawn as a magenta square: " + problem.what() + "\n";
        // Later steps need an image, and the border was measured for the drawing, so it can't stay
        // with the square.
        image = Placeholder();
        pivot = {k_placeholderSize / 2.0, k_placeholderSize / 2.0};
        rules.border = {};
    }
}

void Sprite::Draw() {
    Drawing drawing = ::Draw(file, rules.scale);
    // With its padding, a side of 2044 pixels just fills a page of 2048.
    if (std::max(drawing.image.width, drawing.image.height) > k_largestPicture - 2 * k_padding)
        throw std::runtime_error("it is too large");
    image = std::move(drawing.image);
    pivot = drawing.origin;
    // The rule counts from the bottom left, but the image's rows run from the top, hence the flip:
    // [0.5, 0] on 100 by 80 pixels gives (50, 80).
    if (rules.pivot) pivot = {(*rules.pivot)[0] * image.width, (1 - (*rules.pivot)[1]) * image.height};
}

// Cuts clear rims but for one pixel, which keeps the outline smooth. The pivot stays where it was.
void Sprite::Trim() {
    // The bounds start inside out, so the first pixel that isn't clear sets all four. If right is
    // still -1 at the end, the image is wholly clear and keeps its size.
    int left = image.width, right = -1, top = image.height, bottom = -1;
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            if (image.IsClear(x, y)) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = std::max(bottom, y);
        }
    if (right < 0) return;
    // If only columns 10 to 19 of 100 hold something, 9 to 20 stay, which is 12 pixels, and a
    // pivot at 50 moves to 41, outside the image.
    left = std::max(left - 1, 0);
    top = std::max(top - 1, 0);
    right = std::min(right + 1, image.width - 1);
    bottom = std::min(bottom + 1, image.height - 1);
    image = image.Cut(left, top, right - left + 1, bottom - top + 1);
    pivot[0] -= left;
    pivot[1] -= top;
}

std::vector<std::string> Sprite::Outline() const {
    constexpr int k_cellsInADigit = 4;
    constexpr int k_cell = 4;  // pixels at most
    // Rounded up, so that a line has whole digits and no cell is wider than four pixels: a width
    // of 100 gives 7 digits, or 28 columns of about 3.6 pixels.
    const int digits = (image.width - 1) / (k_cell * k_cellsInADigit) + 1;
    const int columns = digits * k_cellsInADigit;
    const int rows = (image.height - 1) / k_cell + 1;
    const auto isOpaque = [&](int column, int row) {
        // One pixel speaks for the whole cell. Of those 28 columns the first reads x = 1 and the
        // last x = 98.
        const uint8_t* middle = image.At((2 * column + 1) * image.width / (2 * columns),
                                         (2 * row + 1) * image.height / (2 * rows));
        return middle[3] > 127;
    };
    std::vector<std::string> outline;
    for (int row = 0; row < rows; ++row) {
        std::string& line = outline.emplace_back();
        for (int column = 0; column < columns; column += k_cellsInADigit) {
            // The leftmost cell is the highest bit: two opaque cells and then two clear ones make
            // 12, written as c.
            int digit = 0;
            for (int cell = 0; cell < k_cellsInADigit; ++cell)
                digit = 2 * digit + isOpaque(column + cell, row);
            line += "0123456789abcdef"[digit];
        }
    }
    return outline;
}

// The last part of the path names the output, so the path must not end in a slash. The folder's
// own time counts because it changes when a drawing is added or removed.
Atlas::Atlas(const fs::path& folder)
    : m_name(folder.filename().string()), m_changed(fs::last_write_time(folder)) {
    Json settings = Json::object();
    const fs::path settingsFile = folder / "atlas.json";
    try {
        if (std::ifstream file(settingsFile); file) settings = Json::parse(file);
        SpriteRules common;
        common.scale = settings.value("scale", 1.0);
        ApplyRules(settings, common);
        m_fullSizeScreen = settings.value("fullSizeScreen", 0);
        m_pageSize = settings.value("pageSize", k_usualPageSize);
        // Grows with the scale, so that a finer rendering keeps its size in the game: 100 at scale
        // 2 becomes 200.
        m_pixelsPerUnit = settings.value("pixelsPerUnit", 100.0) * common.scale;

        const Json spriteRules = settings.value("sprites", Json::object());
        for (const auto& entry : fs::directory_iterator(folder)) {
            m_changed = std::max(m_changed, entry.last_write_time());
            if (entry.path().extension() != ".svg") continue;
            Sprite& sprite = sprites.emplace_back();
            sprite.file = entry.path();
            sprite.name = entry.path().stem().string();
            sprite.rules = common;
            // Patterns apply in the order of the file, which ordered_json keeps. Where two of them
            // set the same field, the later one wins.
            for (const auto& [pattern, rules] : spriteRules.items())
                if (MatchesPattern(sprite.name.c_str(), pattern.c_str())) ApplyRules(rules, sprite.rules);
        }
    } catch (const nlohmann::json::exception& problem) {
        throw std::runtime_error(settingsFile.string() + ": " + problem.what());
    }
    // A directory is listed in no certain order; sorting gives the same pages on each run.
    std::ranges::sort(sprites, {}, &Sprite::name);
}

// Pages are filled in the order of names: what belongs together is seen, and read, together. A large picture
// has a page to itself, so that nobody reads it for the small ones beside it.
void Atlas::PlaceSprites() {
    // Packs once more, since the last attempt, with one sprite too many, may have moved the
    // others. The result needs no check: these sprites have fitted before, or there is only one
    // and it is no longer than the page.
    const auto place = [this](const std::vector<Sprite*>& page, int pageSize) {
        FitOnPage(page, pageSize);
        for (Sprite* sprite : page) sprite->page = int(m_pages.size());
        m_pages.push_back(PageFor(page));
    };
    std::vector<Sprite*> page;
    for (Sprite& sprite : sprites) {
        const int width = sprite.image.width, height = sprite.image.height;
        const int longSide = std::max(width, height) + 2 * k_padding;
        // A picture is large when it is too long for a page or covers more than a quarter of it.
        // At 1024, 512 by 512 still shares a page and 520 by 512 doesn't.
        if (longSide > m_pageSize || 4 * width * height > m_pageSize * m_pageSize) {
            place({&sprite}, longSide);
            // The page for small sprites stays open meanwhile, so it gets a later number than this
            // one.
            continue;
        }
        std::vector<Sprite*> withIt = page;
        withIt.push_back(&sprite);
        if (!FitOnPage(withIt, m_pageSize)) place(std::exchange(page, {}), m_pageSize);
        page.push_back(&sprite);
    }
    if (!page.empty()) place(page, m_pageSize);
}

std::string Atlas::PageName(size_t page) const {
    return m_name + (page == 0 ? "" : "_" + std::to_string(page + 1)) + k_pictureExtension;
}

std::string Atlas::Description() const {
    Json json;
    json["pages"] = Json::array();
    for (size_t page = 0; page < m_pages.size(); ++page) json["pages"].push_back(PageName(page));
    json["pixelsPerUnit"] = m_pixelsPerUnit;
    if (m_fullSizeScreen > 0) json["fullSizeScreen"] = m_fullSizeScreen;
    json["sprites"] = Json::object();
    for (const Sprite& sprite : sprites) {
        const int width = sprite.image.width, height = sprite.image.height;
        Json border = Json::array();
        // From the drawing's units to pixels: 12.5 at scale 2 is 25.
        for (double side : sprite.rules.border) border.push_back(std::lround(side * sprite.rules.scale));
        json["sprites"][sprite.name] = {
            {"page", sprite.page},
            {"x", sprite.x},
            {"y", sprite.y},
            {"w", width},
            {"h", height},
            {"pivot", {Rounded(sprite.pivot[0] / width), Rounded(1 - sprite.pivot[1] / height)}},
            {"border", border}};
        if (sprite.rules.outline) json["sprites"][sprite.name]["outline"] = sprite.Outline();
    }
    return json.dump();
}

std::optional<std::vector<std::string>> Atlas::FilesUpToDate(const fs::path& out,
                                                             fs::file_time_type toolTime) const {
    const fs::path description = out / (m_name + ".json");
    // Times are coarse: a picture that changed in the same moment counts as newer.
    if (!fs::exists(description) || fs::last_write_time(description) <= std::max(m_changed, toolTime))
        return {};
    std::vector<std::string> files{m_name + ".json"};
    std::ifstream stream(description);
    const Json atlas = Json::parse(stream);
    // The names come from the earlier description, because m_pages is empty until PlaceSprites has
    // run.
    for (const Json& page : atlas["pages"]) files.push_back(page);
    const bool complete =
        std::ranges::all_of(files, [&](const std::string& file) { return fs::exists(out / file); });
    return complete ? std::optional(files) : std::nullopt;
}

std::vector<std::string> Atlas::Write(const fs::path& out) {
    PlaceSprites();
    std::vector<std::string> files{m_name + ".json"};
    for (const Sprite& sprite : sprites) Blit(sprite, m_pages[size_t(sprite.page)]);
    for (size_t page = 0; page < m_pages.size(); ++page) {
        files.push_back(PageName(page));
        m_pages[page].Write(out / files.back());
    }
    // The description comes last. If a run after a change breaks off among the pages, the old
    // description keeps its old time, and FilesUpToDate asks for another run.
    std::ofstream file(out / files.front());
    file << Description() << '\n';
    if (!file.flush()) throw std::runtime_error("can't write " + (out / files.front()).string());
    return files;
}
