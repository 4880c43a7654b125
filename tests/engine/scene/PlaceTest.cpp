/*
 * Checks how an object's place in the world follows from its own position, rotation and scale and
 * from those of its parents, and how the setters work back from world to local values. The queries
 * come right after the setters, with no frame between them.
 */
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

using PlaceTest = EngineTest;

// Compares by distance, since rotations leave small rounding errors.
void ExpectNear(Vec3 a, Vec3 b) {
    EXPECT_LT(Distance(a, b), 1e-4f) << a.x << " " << a.y << " " << a.z;
}

}  // namespace

TEST_F(PlaceTest, ChildrenFollowAndInheritScale) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    child.SetLocalPosition({1, 0});
    ExpectNear(child.Position(), {1, 0});
    parent.SetLocalScale({2, 2, 1});
    parent.SetLocalEuler({0, 0, 90});
    parent.SetPosition({10, 0, 5});
    // Local (1, 0) is scaled to (2, 0), turned by 90 degrees to (0, 2) and then moved by (10, 0,
    // 5).
    ExpectNear(child.Position(), {10, 2, 5});
    child.SetPosition({10, 4, 5});
    // The way back: (0, 4) from the parent, turned back to (4, 0), then halved by the scale of 2.
    ExpectNear(child.LocalPosition(), {2, 0});
}

TEST_F(PlaceTest, ANewParentKeepsThePlaceInTheWorld) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetPosition({3, 1});
    parent.SetLocalScale({0.5f, 0.5f, 1});
    parent.SetLocalEuler({0, 0, 30});
    SceneObject& child = SceneObject::Create("child");
    child.SetPosition({7, 7, 2});
    child.SetParent(&parent);
    ExpectNear(child.Position(), {7, 7, 2});
    // The local scale had to become 2 to make up for the parent's 0.5.
    ExpectNear(child.WorldScale(), {1, 1, 1});
    ExpectNear(child.ToWorld().Direction({1, 0}), {1, 0});
    // Unlike SetParent, this gives up the old place and takes on the parent's.
    child.SetParentAtOrigin(&parent);
    ExpectNear(child.Position(), {3, 1});
    ExpectNear(child.LocalScale(), {1, 1, 1});
}

TEST_F(PlaceTest, AnObjectCannotGoBelowItself) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    // Refused, as it would close a circle of parents.
    parent.SetParent(&child);
    EXPECT_EQ(parent.Parent(), nullptr);
}

TEST_F(PlaceTest, TurningAboutTheVerticalAxisMirrors) {
    SceneObject& object = SceneObject::Create("a");
    object.SetLocalEuler({0, 180, 0});
    ExpectNear(object.ToWorld().Point({1, 2, 3}), {-1, 2, -3});
    // Angles come back between 0 and 360, so 359 must not return as -1, nor 300 as -60.
    for (const Vec3 angles : {Vec3{10, 200, 30}, Vec3{0, 0, 359}, Vec3{300, 5, 5}}) {
        ExpectNear(Rotation::FromEuler(angles).ToEuler(), angles);
    }
}
