/*
 * Follows one Singleton type through the life of its scene objects: Instance finds a component
 * that was simply added, and gives null once its object is gone.
 */
#include "foundation/Singleton.h"

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

class Bell : public Singleton<Bell> {};

using SingletonTest = GameTest;

TEST_F(SingletonTest, FindsTheOneThatLivesInTheScene) {
    EXPECT_FALSE(Bell::Exists());
    Engine::SceneObject& first = Engine::SceneObject::Create("First");
    Bell& bell = first.AddComponent<Bell>();
    EXPECT_EQ(Bell::Instance(), &bell);
    first.Destroy();
    // Destroy is followed by a Step before the instance is asked for again.
    Step();
    EXPECT_EQ(Bell::Instance(), nullptr);

    Engine::SceneObject& asleep = Engine::SceneObject::Create("Asleep");
    asleep.SetActive(false);
    asleep.AddComponent<Bell>();
    // A component on an inactive object doesn't count, which leaves room for the second one.
    EXPECT_FALSE(Bell::Exists());
    Bell& second = Engine::SceneObject::Create("Second").AddComponent<Bell>();
    EXPECT_EQ(Bell::Instance(), &second);
}

}  // namespace
}  // namespace Quorlan::Velmora
