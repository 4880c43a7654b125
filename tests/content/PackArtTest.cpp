#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/draw/PixelFile.h"
#include "tests/TestPaths.h"
#include "tests/content/ContentToolTest.h"

namespace Quorlan::Velmora {

namespace {

using Engine::Image;
using Json = nlohmann::json;
using Colour = std::array<int, 4>;

class PackArt : public ContentToolTest {
  protected:
    PackArt() : ContentToolTest("PackArt") {}

    /// The colour at a place in a packed sprite, from its top left.
    Colour ColourAt(const Json& sprite, int x, int y) {
        const std::optional<Image> page = Engine::PixelFile::Read(m_folder / "out" / "Fruit.pixels");
        if (!page) return {};
        const auto* pixel = page->At(int(sprite["x"]) + x, int(sprite["y"]) + y);
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }
};

// 30 by 20 units, the origin 10 from the left and 5 from the top; a half-clear red square of 10 at the
// origin.
constexpr const char* k_redSquare = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -5 30 20">)"
                                    R"(<path d="M0 0h10v10H0z" fill="#ff0000" fill-opacity="0.5"/></svg>)";

TEST_F(PackArt, KeepsPivotBorderAndColourWhereTheyBelong) {
    Write("Fruit/Big - Apple.svg", k_redSquare);
    Write("Fruit/Panel.svg", k_redSquare);
    Write("Fruit/atlas.json", R"({"scale": 2, "pivot": "origin", "trim": true,
                                  "sprites": {"Pan*": {"trim": false, "pivot": [0, 1], "border": [1, 2, 3, 4]}}})");
    const ToolOutcome run = Run();
    ASSERT_EQ(run.code, 0) << run.messages;
    const Json atlas = Json::parse(Read("Fruit.json"));
    EXPECT_EQ(atlas["pixelsPerUnit"], 200);

    const Json& apple = atlas["sprites"]["Big - Apple"];
    EXPECT_EQ(apple["w"], 22) << "the square and a pixel around it";
    EXPECT_EQ(apple["h"], 22);
    EXPECT_NEAR(apple["pivot"][0], 1 / 22.0, 1e-4);
    EXPECT_NEAR(apple["pivot"][1], 21 / 22.0, 1e-4);
    EXPECT_EQ(ColourAt(apple, 11, 11), (Colour{128, 0, 0, 128}));
    EXPECT_EQ(ColourAt(apple, 0, 0), (Colour{0, 0, 0, 0}));

    const Json& panel = atlas["sprites"]["Panel"];
    EXPECT_EQ(panel["w"], 60);
    EXPECT_EQ(panel["pivot"], Json::parse("[0.0, 1.0]"));
    EXPECT_EQ(panel["border"], Json::parse("[2, 4, 6, 8]"));
}

TEST_F(PackArt, TellsWhereThingsAreOpaque) {
    // A shadow on the left, a square at the lower right.
    Write("Fruit/Apple.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 8">)"
                             R"(<path d="M0 0h16v8H0z" opacity="0.4"/><path d="M16 4h16v4H16z"/></svg>)");
    Write("Fruit/atlas.json", R"({"outline": true})");
    ASSERT_EQ(Run().code, 0);
    EXPECT_EQ(Json::parse(Read("Fruit.json"))["sprites"]["Apple"]["outline"], Json::parse(R"(["00", "0f"])"));
}

TEST_F(PackArt, ShowsAndNamesWhatItCannotDraw) {
    Write("Fruit/Apple.svg", "<svg xmlns=");
    Write("Fruit/Pear.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9999 10"/>)");
    const ToolOutcome run = Run();
    EXPECT_EQ(run.code, 0);
    const Json sprites = Json::parse(Read("Fruit.json"))["sprites"];
    for (const char* name : {"Apple", "Pear"}) {
        EXPECT_NE(run.messages.find(std::string(name) + ".svg"), std::string::npos) << run.messages;
        EXPECT_EQ(ColourAt(sprites[name], 5, 5), (Colour{255, 0, 255, 255}));
    }
}

TEST_F(PackArt, KeepsWhatIsUpToDateAndDropsWhatIsGone) {
    Write("Fruit/Apple.svg", k_redSquare);
    Write("Nuts/Hazel.svg", k_redSquare);
    Write("Face.svg", k_redSquare);
    ASSERT_EQ(Run().code, 0);
    std::filesystem::remove(m_folder / "in" / "Face.svg");
    Write("Fruit/Pear.svg", k_redSquare);
    ASSERT_EQ(Run().code, 0);
    EXPECT_EQ(Json::parse(Read("Fruit.json"))["sprites"].size(), 2u);
    EXPECT_NE(Read("Nuts.pixels"), "");
    EXPECT_EQ(Read("Face.pixels"), "");
}

TEST_F(PackArt, PacksWithoutOverlap) {
    constexpr int k_count = 40;
    for (int i = 0; i < k_count; ++i) {
        const std::string size =
            std::to_string(100 + 37 * i % 500) + " " + std::to_string(100 + 53 * i % 400);
        Write("Fruit/" + std::to_string(i) + ".svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 )" + size + "\"/>");
    }
    ASSERT_EQ(Run().code, 0);
    const Json atlas = Json::parse(Read("Fruit.json"));
    ASSERT_EQ(atlas["sprites"].size(), k_count);
    const auto overlap = [](const Json& a, const Json& b) {
        const auto meet = [&](const char* start, const char* size) {
            return int(a[start]) < int(b[start]) + int(b[size]) &&
                   int(b[start]) < int(a[start]) + int(a[size]);
        };
        return a["page"] == b["page"] && meet("x", "w") && meet("y", "h");
    };
    for (const auto& [nameA, a] : atlas["sprites"].items()) {
        EXPECT_LE(int(a["x"]) + int(a["w"]), 1024);
        EXPECT_LE(int(a["y"]) + int(a["h"]), 1024);
        for (const auto& [nameB, b] : atlas["sprites"].items())
            EXPECT_FALSE(nameA != nameB && overlap(a, b)) << nameA << " and " << nameB;
    }
}

TEST(Art, EverySpriteNameStandsOnce) {
    std::map<std::string, std::string> atlasOf;
    for (const auto& file : std::filesystem::directory_iterator(TestPaths::Build() + "/content/art")) {
        if (file.path().extension() != ".json") continue;
        std::ifstream stream(file.path());
        const Json atlas = Json::parse(stream);
        for (const auto& [name, sprite] : atlas["sprites"].items()) {
            const auto [known, isNew] = atlasOf.emplace(name, file.path().stem().string());
            EXPECT_TRUE(isNew) << name << " is in " << known->second << " and in " << file.path().stem();
        }
    }
    EXPECT_FALSE(atlasOf.empty());
}

}  // namespace

}  // namespace Quorlan::Velmora
