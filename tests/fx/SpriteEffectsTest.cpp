#include <cmath>

#include "engine/draw/SpriteRenderer.h"
#include "engine/widgets/WidgetTree.h"
#include "fx/ChristmasHat.h"
#include "fx/Component_Blinker.h"
#include "fx/Component_RenderQueueModifier.h"
#include "fx/Component_SetRenderQueue.h"
#include "fx/Component_ShakeWatcher.h"
#include "fx/Flasher.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {

namespace {

using Engine::SceneObject;
using Engine::SpriteRenderer;

class SpriteEffectsTest : public GameTest {
  protected:
    SpriteEffectsTest() {
        ProvideFile("materials", "materials.json",
                    R"({"Resource_Material_HSV": {"_Hue": 0, "_Saturation": 1, "_Value": 1}})");
    }

    static SpriteRenderer& AddSprite(SceneObject* parent = nullptr) {
        return SceneObject::Create("sprite", parent).AddComponent<SpriteRenderer>();
    }
    static float ValueOf(const SpriteRenderer& sprite) { return sprite.DrawnMaterial().GetFloat("_Value"); }
};

}  // namespace

TEST_F(SpriteEffectsTest, AFlashReturnsEverySpriteToItsOwnMaterial) {
    SpriteRenderer& body = AddSprite();
    SpriteRenderer& glow = AddSprite(&body.Object());
    SpriteRenderer& changed = AddSprite(&body.Object());
    glow.Object().SetActive(false);
    const Engine::MaterialRef own = std::make_shared<Engine::Material>("own");
    const Engine::MaterialRef other = std::make_shared<Engine::Material>("other");
    HSV(30, 1, 0.5f).ApplyTo(*own);
    body.SetSharedMaterial(own);
    glow.SetSharedMaterial(other);

    Flasher::FlashWhite(&body.Object());
    EXPECT_EQ(ValueOf(body), HSV::V_WHITE);
    EXPECT_EQ(ValueOf(glow), HSV::V_WHITE);
    Flasher::NudgeHue(&body.Object(), true);
    EXPECT_EQ(body.Object().GetComponentsBelow<Flasher>().size(), 1u) << "one flash at a time";

    Step(5, 0.02f);
    EXPECT_NEAR(ValueOf(body), HSV::V_WHITE + (0.5f - HSV::V_WHITE) * 5 * 0.02f / Flasher::k_FLASH_FAST,
                0.01f);
    changed.SetSharedMaterial(own);
    Step(10, 0.02f);
    EXPECT_FALSE(Flasher::IsFlashing(body.Object()));
    EXPECT_EQ(body.SharedMaterial(), own);
    EXPECT_EQ(glow.SharedMaterial(), other);
    EXPECT_EQ(changed.SharedMaterial(), own) << "a material given during the flash stays";
}

TEST_F(SpriteEffectsTest, WithoutSpritesNothingFlashes) {
    SceneObject& empty = SceneObject::Create("empty");
    Flasher::FlashWhite(&empty);
    Flasher::NudgeHue(static_cast<SceneObject*>(nullptr), false);
    EXPECT_FALSE(Flasher::IsFlashing(empty));
}

TEST_F(SpriteEffectsTest, ABlinkerHidesItsSpriteInTheThirdFrameAndBlinksNowAndThen) {
    SpriteRenderer& lid = AddSprite();
    lid.Object().AddComponent<Component_Blinker>();
    Step(2);
    EXPECT_TRUE(lid.IsEnabled());
    Step();
    EXPECT_FALSE(lid.IsEnabled());
    constexpr float k_frame = 0.05f;
    int blinks = 0;
    int shownFrames = 0;
    constexpr int k_frames = 40000;
    bool wasShown = false;
    for (int i = 0; i < k_frames; ++i) {
        Step(1, k_frame);
        blinks += lid.IsEnabled() && !wasShown;
        shownFrames += lid.IsEnabled();
        wasShown = lid.IsEnabled();
    }
    // The mean wait is 0.2 x 0.15 + 1/3 x 4 + 7/15 x 11 seconds, then 0.2 shown.
    EXPECT_NEAR(float(blinks), k_frames * k_frame / 6.75f, 35);
    EXPECT_NEAR(float(shownFrames) / float(blinks), 4, 1.01f);
}

TEST_F(SpriteEffectsTest, ThingsStayJustInFrontOfTheirWidgetOrBehind) {
    SceneObject& panel = SceneObject::Create("panel");
    panel.AddComponent<Engine::Widget>();
    Engine::Widget& first = SceneObject::Create("first", &panel).AddComponent<Engine::Widget>();
    Engine::Widget& second = SceneObject::Create("second", &panel).AddComponent<Engine::Widget>();
    SpriteRenderer& front = AddSprite();
    SpriteRenderer& back = AddSprite();
    front.Object().AddComponent<Component_RenderQueueModifier>().Init(&second, RenderQueueModifierID::FRONT);
    back.Object().AddComponent<Component_RenderQueueModifier>().Init(&second, RenderQueueModifierID::BACK);
    Step(2);
    EXPECT_TRUE(first.Key().IsBelow(back.Key()));
    EXPECT_TRUE(back.Key().IsBelow(second.Key()));
    EXPECT_TRUE(second.Key().IsBelow(front.Key()));
    second.SetOrder(-1);
    Step(1);
    EXPECT_EQ(front.Key().queue, second.RenderQueue() + 1);
    EXPECT_TRUE(front.Key().IsBelow(first.Key()));
}

TEST_F(SpriteEffectsTest, AFixedRenderQueueLeavesTheSharedMaterialAlone) {
    SpriteRenderer& sprite = AddSprite();
    const Engine::MaterialRef shared = std::make_shared<Engine::Material>("shared");
    sprite.SetSharedMaterial(shared);
    sprite.Object().AddComponent<Component_SetRenderQueue>().Init(3100);
    Step(2);
    EXPECT_EQ(sprite.Key().queue, 3100);
    EXPECT_EQ(shared->RenderQueue(), Component_SetRenderQueue::k_DEFAULT_RENDER_QUEUE);
}

TEST_F(SpriteEffectsTest, TheShakeWatcherTellsEachFramesMovement) {
    SceneObject& handle = SceneObject::Create("shaken");
    handle.SetLocalPosition({5, 5});
    auto& watcher = handle.AddComponent<Component_ShakeWatcher>();
    Step(2);
    EXPECT_EQ(watcher.ShakeAmountThisFrame, Engine::Vec2());
    handle.SetLocalPosition({5.5f, 4});
    Step();
    EXPECT_EQ(watcher.ShakeAmountThisFrame, (Engine::Vec2{0.5f, -1}));
    Step();
    EXPECT_EQ(watcher.ShakeAmountThisFrame, Engine::Vec2());
}

TEST_F(SpriteEffectsTest, HatsAreWornInTheLocalDecember) {
    constexpr double k_lastSecondOfNovember = 1796083199;  // 2026, UTC
    const struct {
        double utc;
        int offset;
        bool worn;
    } cases[] = {{k_lastSecondOfNovember, 0, false},
                 {k_lastSecondOfNovember + 1, 0, true},
                 {k_lastSecondOfNovember, 3600, true},
                 {k_lastSecondOfNovember + 31 * 86400.0 + 1, 0, false}};
    for (const auto& [utc, offset, worn] : cases) {
        Engine::Time::SetWallClock(utc);
        Engine::Time::SetLocalOffsetSeconds(offset);
        SceneObject& hat = SceneObject::Create("hat");
        hat.AddComponent<ChristmasHat>();
        Step(2, 0);
        EXPECT_EQ(hat.IsActive(), worn) << std::llround(utc) << " " << offset;
    }
}

}  // namespace Quorlan::Velmora
