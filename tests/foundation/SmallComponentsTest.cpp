/*
 * Checks a component that removes itself and others when a scene starts, and the small angle and
 * bit helpers.
 */
#include "engine/scene/Templates.h"
#include "foundation/EditorComponentDisabler.h"
#include "foundation/LMXTools.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using namespace LMXTools::ExtensionMethods;
using testing::ElementsAre;

using SmallComponentsTest = GameTest;

TEST_F(SmallComponentsTest, HelpersOfTheSceneEditorAreRemoved) {
    // The type is registered before the text is loaded, so that the template can name it.
    Engine::ComponentType::Register<EditorComponentDisabler>("EditorComponentDisabler");
    Engine::Templates::LoadText(R"({
        "Board": {"components": {"EditorComponentDisabler": {"m_componentsToDisable": ["Ruler"]}},
                  "children": {"Ruler": {"components": {"EditorComponentDisabler": {}}}}}
    })",
                                "test");
    Engine::SceneObject& board = *Engine::Templates::Create("Board");
    Step();
    EXPECT_TRUE(board.Components().empty());
    EXPECT_TRUE(board.Children()[0]->Components().empty());
    // Two disablers ran but one message came: the board's lists "Ruler", while the child's has no
    // list.
    EXPECT_THAT(TakeErrors(), ElementsAre("EditorComponentDisabler had no component to disable."));
}

TEST_F(SmallComponentsTest, AnglesAndPowers) {
    // ToAngleDeg counts from straight up, with right at 90 and down at 180. DegToVector counts
    // from the right, with up at 90, so neither undoes the other.
    EXPECT_FLOAT_EQ(ToAngleDeg({1, 0}), 90);
    EXPECT_FLOAT_EQ(ToAngleDeg({0, -1}), 180);
    EXPECT_NEAR((DegToVector(90) - Engine::Vec2{0, 1}).Length(), 0, 1e-6);
    // The highest bit alone is a power of two; read as a signed number it would be negative.
    EXPECT_TRUE(isPowerOfTwo(0x80000000u));
    EXPECT_FALSE(isPowerOfTwo(0) || isPowerOfTwo(12));
}

}  // namespace
}  // namespace Quorlan::Velmora
