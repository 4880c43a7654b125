/*
 * Places colliders in the world and asks Picking which of them lie under a point, and in which
 * order. The tests need no frame steps: a move, a new parent, a flip or a removal has to show in
 * the very next query. Boxes, circles, polygons and pictures are covered, the last with a sprite's
 * outline deciding between the picture and the box around it.
 */
#include "engine/picking/Picking.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/picking/PictureCollider.h"
#include "engine/scene/Templates.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

using PickingTest = EngineTest;

Collider& Box(Vec3 position, Vec2 size = {1, 1}) {
    SceneObject& object = SceneObject::Create("box");
    object.SetPosition(position);
    BoxCollider& box = object.AddComponent<BoxCollider>();
    box.SetBox({}, size);
    return box;
}

}  // namespace

TEST_F(PickingTest, NearestFirstThenNewest) {
    Collider& far = Box({0, 0, 5});
    Collider& near = Box({0, 0, 1});
    Collider& newest = Box({0.2f, 0, 1});
    Collider& huge = Box({0, 0, 9}, {5000, 5000});
    // The point lies in all four boxes. A smaller z is nearer, so z 1 comes before 5 and 9, and of
    // the two at z 1 the one made later wins.
    EXPECT_EQ(Picking::AllAt({0.1f, 0}), (std::vector{&newest, &near, &far, &huge}));
    newest.Object().SetActive(false);
    near.Object().DestroyNow();
    // The inactive box and the destroyed one both drop out at once, which leaves the one at z 5.
    EXPECT_EQ(Picking::FirstAt({0, 0}), &far);
    EXPECT_EQ(Picking::FirstAt({900, 900}), &huge);
}

TEST_F(PickingTest, FollowsMovesOfTheObjectAndItsParents) {
    SceneObject& parent = SceneObject::Create("parent");
    Collider& box = Box({1, 0});
    box.Object().SetParent(&parent);
    EXPECT_EQ(Picking::FirstAt({1, 0}), &box);
    parent.SetPosition({100, 0});
    EXPECT_EQ(Picking::FirstAt({1, 0}), nullptr);
    EXPECT_EQ(Picking::FirstAt({101, 0}), &box);
    // Half a turn about the vertical axis takes the box from 1 right of the parent to 1 left of
    // it: 100 - 1 = 99.
    parent.SetLocalEuler({0, 180, 0});
    EXPECT_EQ(Picking::FirstAt({99, 0}), &box);
}

TEST_F(PickingTest, CirclesAndPolygons) {
    ComponentType::Register<CircleCollider>("CircleCollider");
    ComponentType::Register<PolygonCollider>("PolygonCollider");
    Templates::LoadText(R"({
        "Round": { "components": { "CircleCollider": { "radius": 2 } } },
        "Corner": { "position": [10, 0],
                    "components": { "PolygonCollider": { "points": [[0, 0], [4, 0], [4, 1], [1, 1], [1, 4], [0, 4]] } } } })",
                        "t.json");
    Templates::Create("Round");
    Templates::Create("Corner");
    // For the circle of radius 2, 1.4 gives 1.96 + 1.96 = 3.92, below 4, while 1.5 gives 4.5. The
    // polygon is an L with its corner at x = 10: two points lie in its arms, and (12, 2) lies in
    // the notch, which a test against the bounds alone would hit.
    const struct {
        Vec2 point;
        bool hit;
    } cases[] = {{{1.4f, 1.4f}, true},
                 {{1.5f, 1.5f}, false},
                 {{10.5f, 3}, true},
                 {{13, 0.5f}, true},
                 {{12, 2}, false}};
    for (const auto& [point, hit] : cases) EXPECT_EQ(Picking::FirstAt(point) != nullptr, hit) << point.x;
}

// A picture whose left half is clear, and a box around all of it.
TEST_F(PickingTest, APictureIsHitWhereItIsOpaqueAndItsBoxWhereNothingShows) {
    Sprite half = *Sprite::White();
    half.size = {2, 2};
    half.outline = {"3", "3"};
    const auto add = [&half](Vec3 position) -> PictureCollider& {
        SceneObject& object = SceneObject::Create("picture");
        object.SetPosition(position);
        PictureCollider& collider = object.AddComponent<PictureCollider>();
        collider.SetBox({}, {2, 2});
        object.AddComponent<SpriteRenderer>().SetSprite(std::make_shared<Sprite>(half));
        return collider;
    };
    PictureCollider& front = add({0, 0, 1});
    // The point is on the clear half, but no other picture is there, so the box counts.
    EXPECT_EQ(Picking::FirstAt({-0.5f, 0}), &front);
    PictureCollider& behind = add({-1, 0, 2});
    // The one behind covers x from -2 to 0 and is opaque from -1 to 0. What shows there beats the
    // clear half of the nearer one.
    EXPECT_EQ(Picking::FirstAt({-0.5f, 0}), &behind);
    EXPECT_EQ(Picking::FirstAt({0.5f, 0}), &front);

    auto& picture = *front.Object().GetComponent<SpriteRenderer>();
    picture.SetFlipX(true);
    // The flip brings the opaque half to the left, so the nearer picture wins again.
    EXPECT_EQ(Picking::FirstAt({-0.5f, 0}), &front);
    picture.SetFlipX(false);
    behind.Object().GetComponent<SpriteRenderer>()->SetSortingOrder(1);
    half.outline.clear();
    half.size = {6, 2};
    // Six wide around x = -1, the picture now reaches from -4 to 2 while its box still ends at -2
    // and 0. Both points below are thus hit through the picture and not through the box.
    behind.Object().GetComponent<SpriteRenderer>()->SetSprite(std::make_shared<Sprite>(half));
    EXPECT_EQ(Picking::FirstAt({0.5f, 0}), &behind) << "it is larger now, and drawn in front";
    EXPECT_EQ(Picking::FirstAt({-3.5f, 0}), &behind);
}
