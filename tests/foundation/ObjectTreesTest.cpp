/*
 * Builds small trees of scene objects and runs the Globals helpers that work on whole trees:
 * depth, materials, bounds and creation from templates. Colour shifts travel through a material,
 * written by HSV::ApplyTo and read back from an object by HSV::ExtractFrom.
 */
#include "engine/draw/SpriteRenderer.h"
#include "foundation/Globals.h"
#include "foundation/HSV.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using Engine::SceneObject;
using Engine::SpriteRenderer;

using ObjectTreesTest = GameTest;

TEST_F(ObjectTreesTest, BadVectorsAreReportedAndMended) {
    const float nan = std::numeric_limits<float>::quiet_NaN();
    const float infinity = std::numeric_limits<float>::infinity();
    // Just the bad components become 0; the 2 between them is kept. The message shows the vector
    // as it was before mending.
    EXPECT_EQ(Globals::InfinityAndNaNCheck(Engine::Vec3(nan, 2, infinity)), Engine::Vec3(0, 2, 0));
    EXPECT_EQ(Globals::InfinityAndNaNCheck(Engine::Vec2{1, 2}), (Engine::Vec2{1, 2}));
    EXPECT_THAT(TakeErrors(), testing::ElementsAre("Found vector with NaN or Infinity:(NaN, 2, Infinity)"));
}

TEST_F(ObjectTreesTest, OrdersBecomeDepth) {
    SceneObject& object = SceneObject::Create("Tree");
    object.SetPosition({0, 0, 10});
    SpriteRenderer& sprite = object.AddComponent<SpriteRenderer>();
    sprite.SetSortingOrder(4);
    Globals::SetSortingLayerOnAll(object, "Default", true);
    // The order moves into z and is then cleared: order 4 brings the object from 10 to 8, half a
    // unit for each step.
    EXPECT_EQ(object.Position().z, 8);
    EXPECT_EQ(sprite.SortingOrder(), 0);
}

TEST_F(ObjectTreesTest, AMaterialIsSetOnAllAndTheFirstOneGivenBack) {
    SceneObject& object = SceneObject::Create("Tree");
    SceneObject& leaf = SceneObject::Create("Leaf", &object);
    // Fetched before the flash is set, since afterwards the renderer no longer holds this
    // material.
    const auto before = object.AddComponent<SpriteRenderer>().SharedMaterial();
    leaf.AddComponent<SpriteRenderer>();
    // An inactive child must be reached too, or it would show the old material once it is switched
    // on.
    leaf.SetActive(false);
    const auto flash = std::make_shared<Engine::Material>("Flash");
    HSV(90, 0.5f, 2).ApplyTo(*flash);
    EXPECT_EQ(Globals::SetMaterialOnAll(object, flash, MaterialTypeID::SharedMaterial,
                                        MaterialTypeID::SharedMaterial),
              before);
    // Reading from the leaf proves that the material went down the tree; an object without a
    // renderer gives no value at all.
    EXPECT_EQ(HSV::ExtractFrom(leaf), HSV(90, 0.5f, 2));
    EXPECT_EQ(HSV::ExtractFrom(SceneObject::Create("Nothing")), std::nullopt);
}

TEST_F(ObjectTreesTest, AnInactiveObjectHasTheBoundsOfAUnitBox) {
    SceneObject& object = SceneObject::Create("Tree");
    object.SetActive(false);
    EXPECT_EQ(Globals::GetTotalBounds(object).Size(), Engine::Vec3(1, 1, 1));
}

TEST_F(ObjectTreesTest, AMissingTemplateMakesNothing) {
    EXPECT_EQ(Globals::CreateFromPrefabAt("Nothing", {1, 2, 3}), nullptr);
    // One failed creation leaves two messages, so a caller that collects errors must expect both.
    EXPECT_EQ(TakeErrors().size(), 2u);
}

}  // namespace
}  // namespace Quorlan::Velmora
