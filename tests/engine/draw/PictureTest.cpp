#include "engine/core/Files.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CardTexture.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/drive/Frame.h"
#include "engine/resources/Resources.h"
#include "engine/text/TextMesh.h"
#include "tests/TestPaths.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/TestFolder.h"

using namespace Quorlan::Engine;

namespace {

/// Counts the pictures that it is in.
class Witness : public SpriteRenderer {
  public:
    void Submit(DrawList&) override { ++pictures; }
    int pictures = 0;
};

/// Real pixels, drawn without a screen.
class PictureTest : public EngineTest {
  protected:
    static constexpr int k_width = 80;
    static constexpr int k_height = 40;

    PictureTest() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        EXPECT_TRUE(Window::Open(k_width, k_height, "test"));
        Camera& camera = SceneObject::Create("camera").AddComponent<Camera>();
        camera.SetSize(2);
        camera.SetBackground({0, 0, 1});
    }
    ~PictureTest() override { Window::Close(); }

    /// A square two units wide.
    static SpriteRenderer& AddSquare(Vec3 position, Color tint) {
        SceneObject& object = SceneObject::Create("square");
        object.SetPosition(position);
        object.SetLocalScale({2, 2, 1});
        SpriteRenderer& renderer = object.AddComponent<SpriteRenderer>();
        renderer.SetSprite(Sprite::White());
        renderer.SetTint(tint);
        return renderer;
    }
    static void ExpectColor(const Image& image, int x, int y, Color color) {
        const std::uint8_t* pixel = image.At(x, y);
        EXPECT_NEAR(pixel[0], color.r * 255, 3) << x << " " << y;
        EXPECT_NEAR(pixel[1], color.g * 255, 3) << x << " " << y;
        EXPECT_NEAR(pixel[2], color.b * 255, 3) << x << " " << y;
    }
};

}  // namespace

TEST_F(PictureTest, NearerCoversFartherAndRowsCountFromTheTop) {
    AddSquare({-1, 1, 0}, {1, 0, 0});
    AddSquare({0, 1, 1}, {0, 1, 0});
    AddSquare({3, -1, 1}, {0, 1, 0, 0.5f});
    const Image image = *Window::Screenshot();
    ASSERT_EQ(image.width, k_width);
    ASSERT_EQ(image.height, k_height);
    ExpectColor(image, 35, 10, {1, 0, 0});
    ExpectColor(image, 45, 10, {0, 1, 0});
    ExpectColor(image, 35, 30, {0, 0, 1});
    ExpectColor(image, 70, 30, {0, 0.5f, 0.5f});
}

TEST_F(PictureTest, MaterialsRecolour) {
    Image red(4, 4);
    for (std::size_t i = 0; i < red.pixels.size(); ++i) red.pixels[i] = i % 4 == 0 || i % 4 == 3 ? 200 : 0;
    for (std::size_t i = 3; i < red.pixels.size(); i += 4) red.pixels[i] = 255;
    const SpriteRef sprite = Sprite::FromTexture(Texture::FromImage(red), 4);
    const struct {
        const char* property;
        float value;
        Color color;
    } cases[] = {{"_Value", 10, {1, 1, 1}},
                 {"_Value", -1, {0, 0, 0}},
                 {"_Saturation", 0, {0.235f, 0.235f, 0.235f}},
                 {"_Additive", 1, {0.784f, 0, 1}}};
    SpriteRenderer& renderer = AddSquare({}, {});
    renderer.SetSprite(sprite);
    for (const auto& [property, value, color] : cases) {
        renderer.SetSharedMaterial(nullptr);
        renderer.OwnMaterial().SetFloat(property, value);
        ExpectColor(*Window::Screenshot(), k_width / 2, k_height / 2, color);
    }
}

TEST_F(PictureTest, ABrokenPictureIsReportedAndSeen) {
    const TestFolder folder;
    const std::string path = folder.Path("broken.pixels");
    ASSERT_TRUE(Files::WriteAtomically(path, std::string("PXLS\x40\0\0\0\x40\0\0\0 no pixels", 22)));
    const TextureRef texture = Texture::FromFile(path);
    EXPECT_EQ(texture->Width(), 64);
    AddSquare({}, {}).SetSprite(Sprite::FromTexture(texture, 64));
    EXPECT_THAT(DeveloperErrors::Take(), testing::IsEmpty()) << "nothing is decoded before it is drawn";
    EXPECT_GT(Window::Screenshot()->At(k_width / 2, k_height / 2)[0], 100);
    EXPECT_THAT(DeveloperErrors::Take(), testing::ElementsAre(testing::HasSubstr("broken.pixels")));
}

TEST_F(PictureTest, WhatAWholeSceneDoesNotDrawLeavesTheGraphicsCard) {
    Image green(4, 4);
    for (std::size_t i = 0; i < green.pixels.size(); ++i) green.pixels[i] = i % 2 ? 255 : 0;
    const TextureRef texture = Texture::FromImage(green);
    SpriteRenderer& renderer = AddSquare({}, {});
    renderer.SetSprite(Sprite::FromTexture(texture, 4));
    Window::Screenshot();
    StaticState::Reset(StaticState::Lifetime::Scene);
    EXPECT_TRUE(texture->Card()->IsThere());
    renderer.SetEnabled(false);
    Window::Screenshot();
    StaticState::Reset(StaticState::Lifetime::Scene);
    EXPECT_FALSE(texture->Card()->IsThere());
    renderer.SetEnabled(true);
    ExpectColor(*Window::Screenshot(), k_width / 2, k_height / 2, {0, 1, 0});
}

TEST_F(PictureTest, ASceneIsSeenFromItsSecondFrameOn) {
    const TestFolder folder;
    folder.Write("scenes/Next.json", "{}");
    Resources::SetRoot(folder.Path());
    auto& witness = Camera::Main()->Object().AddComponent<Witness>();
    witness.Object().SurviveSceneChanges();
    witness.SetSprite(Sprite::White());
    World::RequestScene("Next");
    for (const int pictures : {1, 1, 2, 3}) {
        RunFrame(1 / 60.0f);
        EXPECT_EQ(witness.pictures, pictures);
    }
}

TEST_F(PictureTest, ASmallScreenGetsHalfOfWhatItCannotShow) {
    Image checked(4, 4);
    for (std::size_t i = 0; i < checked.pixels.size(); ++i)
        checked.pixels[i] = i % 4 == 3 || i / 4 % 2 ? 255 : 0;
    const TextureRef texture = Texture::FromImage(checked);
    AddSquare({}, {}).SetSprite(Sprite::FromTexture(texture, 4));
    for (const int fullSize : {k_height, 2 * k_height, k_height}) {
        texture->SetFullSizeScreen(fullSize);
        Window::Screenshot();
        EXPECT_EQ(texture->Card()->isHalved, fullSize > k_height);
    }
    EXPECT_EQ(checked.Halved().At(1, 1)[0], 128);
}

TEST_F(PictureTest, LettersThatComeLaterAreSeen) {
    Resources::SetRoot(TestPaths::Build() + "/content");
    auto& text = SceneObject::Create("text").AddComponent<TextMesh>();
    TextStyle style;
    style.size = 2;
    text.SetStyle(style);
    // The second word's letters are added to a page that the card has.
    for (const char* word : {"moon", "WAX"}) {
        text.SetText(word);
        Window::Screenshot();
    }
    const Image grown = *Window::Screenshot();
    ASSERT_TRUE(Window::Open(k_width, k_height, "test"));
    EXPECT_EQ(grown.pixels, Window::Screenshot()->pixels) << "as when the card gets the whole page at once";
}
