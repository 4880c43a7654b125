#include "engine/draw/DrawList.h"
#include "engine/draw/SpriteRenderer.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

using VeilTest = WidgetTest;

}  // namespace

// Things of the board that stand on a screen are no widgets, and still are part of it.
TEST_F(VeilTest, WhatHangsBelowAWidgetIsClippedAndFadesWithIt) {
    ComponentType::Register<SpriteRenderer>("SpriteRenderer");
    SceneObject& panel =
        Build(R"({ "components": { "Panel": { "size": [200, 200], "clips": true, "alpha": 0.5 } },
        "children": { "Thing": { "position": [100, 0], "components": { "SpriteRenderer": {} } } } })");
    SceneObject& thing = *panel.FindByPath("Thing");
    thing.GetComponent<SpriteRenderer>()->SetSprite(Sprite::White());
    thing.SetLocalScale({5000, 5000, 1});
    DrawList list;
    Camera::Main()->Collect(list);
    ASSERT_EQ(list.Vertices().size(), 4u);
    EXPECT_EQ(list.Vertices()[0].tint[3], 128);
    const Rect clip = list.Batches()[0].clips[list.Vertices()[0].clip];
    EXPECT_NEAR(clip.Right(), 100 / 720.0f, 1e-5);
    thing.SetLocalPosition({100000, 0});
    Camera::Main()->Collect(list);
    EXPECT_TRUE(list.Vertices().empty());
    thing.SetParent(root);
    thing.SetLocalPosition({});
    Camera::Main()->Collect(list);
    EXPECT_EQ(list.Vertices()[0].tint[3], 255) << "elsewhere it is as before";
}
