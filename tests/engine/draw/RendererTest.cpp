#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

using RendererTest = EngineTest;

SpriteRef Tall() {
    Sprite sprite = *Sprite::White();
    sprite.size = {2, 4};
    sprite.pivot = {0, 0};
    return std::make_shared<Sprite>(sprite);
}

}  // namespace

TEST_F(RendererTest, BoundsFollowTheObjectWithoutAWindow) {
    SceneObject& object = SceneObject::Create("tree");
    SpriteRenderer& renderer = object.AddComponent<SpriteRenderer>();
    renderer.SetSprite(Tall());
    EXPECT_EQ(renderer.WorldBounds(), (Bounds{{1, 2}, {1, 2}}));
    object.SetPosition({10, 0, 3});
    object.SetLocalScale({0.5f, 0.5f, 1});
    EXPECT_EQ(renderer.WorldBounds(), (Bounds{{10.5f, 1, 3}, {0.5f, 1}}));
    renderer.SetFlipX(true);
    EXPECT_EQ(renderer.WorldBounds().center, (Vec3{9.5f, 1, 3}));
    object.SetActive(false);
    EXPECT_EQ(renderer.WorldBounds().center, (Vec3{9.5f, 1, 3}));
}

TEST_F(RendererTest, OwnMaterialIsACopyAndSharedOneShowsOnAll) {
    SpriteRenderer& a = SceneObject::Create("a").AddComponent<SpriteRenderer>();
    SpriteRenderer& b = SceneObject::Create("b").AddComponent<SpriteRenderer>();
    const MaterialRef shared = std::make_shared<Material>("shared");
    a.SetSharedMaterial(shared);
    b.SetSharedMaterial(shared);
    shared->SetFloat("_Hue", 90);
    EXPECT_EQ(b.DrawnMaterial().DrawnEffect().hue, 90);
    a.OwnMaterial().SetFloat("_Hue", 10);
    a.OwnMaterial().SetFloat("_Value", 2);
    EXPECT_EQ(a.DrawnMaterial().DrawnEffect().hue, 10);
    EXPECT_EQ(b.DrawnMaterial().DrawnEffect().hue, 90);
    EXPECT_NE(a.SharedMaterial(), b.SharedMaterial());
}

TEST_F(RendererTest, CamerasMapScreenAndWorldBothWays) {
    Input::SetScreen({1000, 500}, 160);
    SceneObject& object = SceneObject::Create("camera");
    object.SetPosition({3, 4, -10});
    Camera& camera = object.AddComponent<Camera>();
    camera.SetSize(5);
    EXPECT_EQ(camera.ScreenToWorld({0, 0, 10}), (Vec3{-7, -1, 0}));
    EXPECT_EQ(camera.ScreenToWorld({500, 250, 0}), (Vec3{3, 4, -10}));
    EXPECT_EQ(camera.WorldToScreen({13, 9, 0}), (Vec3{1000, 500, 10}));

    Camera& later = SceneObject::Create("interface").AddComponent<Camera>();
    later.SetDepth(1);
    later.SetCullingMask(1u << 5);
    EXPECT_EQ(Camera::Main(), &camera);
    EXPECT_EQ(Camera::ForLayer(5), &later);
    EXPECT_EQ(Camera::ForLayer(0), &camera);
}
