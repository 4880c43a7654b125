#include "engine/text/TextLayout.h"

#include "engine/draw/Mesh.h"
#include "engine/resources/Resources.h"
#include "engine/text/Font.h"
#include "tests/TestPaths.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

class TextLayoutTest : public EngineTest {
  protected:
    TextLayoutTest() { Resources::SetRoot(TestPaths::Build() + "/content"); }

    static TextStyle Boxed(TextOverflow overflow, Vec2 box) {
        TextStyle style;
        style.overflow = overflow;
        style.box = box;
        return style;
    }
};

}  // namespace

TEST_F(TextLayoutTest, MarkupColoursAndStrikesButPlayersTextIsLeftAlone) {
    const std::string text = "a[FF0000]b[-][s]c[/s] [x] [ABC] [";
    TextStyle style;
    const TextLayout marked(text, style);
    EXPECT_EQ(marked.ShownText(), "abc [x] [ABC] [");
    Mesh mesh;
    marked.AddTo(mesh, {}, {});
    EXPECT_EQ(mesh.Vertices()[0].tint, PackColor({1, 1, 1}));
    EXPECT_EQ(mesh.Vertices()[4].tint, PackColor({1, 0, 0}));
    EXPECT_EQ(mesh.Vertices()[8].tint, PackColor({1, 1, 1}));
    EXPECT_EQ(mesh.Parts().size(), 2u) << "letters, then the bar through c";
    style.markup = false;
    EXPECT_EQ(TextLayout(text, style).ShownText(), text);
}

TEST_F(TextLayoutTest, TheStrokesOfDenseLettersStayApart) {
    const Font::Picture& fog = *Font::Find("Text").PictureOf(U'霧');
    const Image& page = fog.texture->Pixels();
    const int left = int(fog.uv.x * float(page.width));
    const int right = int(fog.uv.Right() * float(page.width));
    const int top = int((1 - fog.uv.Top()) * float(page.height));
    const int bottom = int((1 - fog.uv.y) * float(page.height));
    const auto isInk = [&page](int x, int y) { return *page.At(x, y) > 127; };
    int most = 0;
    for (int x = left; x < right; ++x) {
        int strokes = 0;
        for (int y = top + 1; y < bottom; ++y) strokes += isInk(x, y) && !isInk(x, y - 1);
        most = std::max(most, strokes);
    }
    EXPECT_GE(most, 7) << "from top to bottom";
}

TEST_F(TextLayoutTest, LinesBreakWhereTheirLanguageAllows) {
    const struct {
        const char* text;
        float width;
        const char* shown;
    } cases[] = {
        {"one two\nthree", 1000, "one two\nthree"},
        {"the dragon sleeps", 140, "the dragon\nsleeps"},
        {"\n\nthird", 100, "\n\nthird"},
        {"Drachenhöhlen", 60, "Drac\nhenh\nöhle\nn"},
        {"龍は寝ています。", 97, "龍は寝て\nいます。"},
        {"龍は寝て。", 97, "龍は\n寝て。"},
        {"", 100, ""},
        // Lines of about equal length, none with a last word of its own.
        {"dragons merge when three are of a kind", 330, "dragons merge when\nthree are of a kind"},
        // Japanese words stay whole while there is room.
        {"卵はひとりでに土地をいやす", 190, "卵はひとりでに\n土地をいやす"},
        {"お菓子をお届けします", 170, "お菓子を\nお届けします"},
        {"石がもっとほしいドラゴンがもらえる", 230, "石がもっとほしい\nドラゴンがもらえる"},
        {"この扉が上がるとき", 130, "この扉が\n上がるとき"},
        {"新しい土地が17か所", 150, "新しい\n土地が17か所"},
        {"ドラゴン", 60, "ドラ\nゴン"},
    };
    for (const auto& [text, width, shown] : cases)
        EXPECT_EQ(TextLayout(text, Boxed(TextOverflow::Wrap, {width, 0})).ShownText(), shown);
}

TEST_F(TextLayoutTest, ShrinksUntilAllFitsWithoutCuttingWords) {
    for (const Vec2 box : {Vec2{200, 100}, Vec2{100, 30}, Vec2{40, 200}, Vec2{15, 15}}) {
        const TextLayout layout("Merge three dragons of a kind", Boxed(TextOverflow::Shrink, box));
        EXPECT_LE(layout.Size().x, box.x * 1.01f);
        EXPECT_LE(layout.Size().y, box.y * 1.01f);
        EXPECT_GT(layout.LetterSize(), 0);
        EXPECT_NE(layout.ShownText().find("dragons"), std::string::npos);
    }
    EXPECT_EQ(TextLayout("Go", Boxed(TextOverflow::Shrink, {200, 100})).LetterSize(), TextStyle{}.size);
}

TEST_F(TextLayoutTest, AllTwelveLanguagesHaveTheirLetters) {
    const char* const alphabets[] = {"ÄÖÜß àâçéèêëîïôûùüÿœæ ¿¡ñ ãõ ìò",
                                     "ğıİşçöü",
                                     "Съешь ещё этих мягких булок",
                                     "ドラゴンを合わせる魔法",
                                     "드래곤 합치기",
                                     "合并三条龙",
                                     "合併三條龍"};
    TextStyle style;
    TextLayout none("\U000F0000", style);  // a letter that no font has
    Mesh missing;
    none.AddTo(missing, {}, {});
    for (const char* alphabet : alphabets) {
        Mesh mesh;
        TextLayout(alphabet, style).AddTo(mesh, {}, {});
        for (const Vertex& vertex : mesh.Vertices())
            ASSERT_NE(vertex.uv, missing.Vertices()[0].uv) << alphabet;
    }
}

TEST_F(TextLayoutTest, TheCaretFollowsTheLetters) {
    TextStyle style;
    style.align = TextAlign::Left;
    const std::string text = "aé\nb";
    const TextLayout layout(text, style);
    EXPECT_EQ(layout.CaretAt(0).x, 0);
    EXPECT_GT(layout.CaretAt(1).x, 0);
    EXPECT_GT(layout.CaretAt(3).x, layout.CaretAt(1).x);
    EXPECT_EQ(layout.CaretAt(4).x, 0);
    EXPECT_LT(layout.CaretAt(4).y, layout.CaretAt(3).y);
    EXPECT_GT(layout.CaretAt(text.size()).x, 0);
    EXPECT_EQ(TextLayout("", style).CaretAt(0).x, 0);
}
