#pragma once

#include <array>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "Image.h"

inline constexpr const char* k_pictureExtension = ".pixels";

// What atlas.json says about one sprite. Lengths are in the drawing's own units.
struct SpriteRules {
    double scale = 1;
    bool trim = false;
    bool outline = false;  // the game learns where it is opaque: for what a finger takes
    std::optional<std::array<double, 2>> pivot = {{0.5, 0.5}};  // none: the drawing's origin
    std::array<double, 4> border{};                             // left, bottom, right, top
};

struct Sprite {
    std::filesystem::path file;
    std::string name;
    SpriteRules rules;
    Image image;
    std::array<double, 2> pivot{};  // pixels from the image's top left
    int page = 0;
    int x = 0;
    int y = 0;

    // A drawing that can't be drawn is told about and becomes a magenta square.
    void Render();
    // Where it is opaque, through a coarse grid: rows from the top, in which a hexadecimal digit tells of
    // four cells.
    std::vector<std::string> Outline() const;

  private:
    void Draw();
    void Trim();
};

// The sprites of one folder, and the pages they are packed on.
class Atlas {
  public:
    explicit Atlas(const std::filesystem::path& folder);

    std::vector<Sprite> sprites;

    // The files that an earlier run wrote, when nothing has changed since, `toolTime` included.
    std::optional<std::vector<std::string>> FilesUpToDate(const std::filesystem::path& out,
                                                          std::filesystem::file_time_type toolTime) const;
    // Writes the pages and what lies where on them; returns the names of the files.
    std::vector<std::string> Write(const std::filesystem::path& out);

  private:
    std::string m_name;
    std::filesystem::file_time_type m_changed;
    double m_pixelsPerUnit = 100;
    int m_fullSizeScreen = 0;  // see Texture::FullSizeScreen
    int m_pageSize = 0;
    std::vector<Image> m_pages;

    void PlaceSprites();
    std::string PageName(size_t page) const;
    std::string Description() const;
};
