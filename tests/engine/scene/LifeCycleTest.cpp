/*
 * Logs the hooks of components as "name call" strings and compares the log with the exact order
 * expected. Witness writes the calls into s_hooks, and TakeCalls hands them over and empties the
 * log, so each check covers only what happened since the one before. The tests cover the order
 * within a frame, activation, destruction now or at the end of the frame, and changes made from
 * inside a hook.
 */
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;

namespace {

// Shared by all witnesses, so that the order between objects shows as well; the fixture clears it
// before each test.
std::vector<std::string> s_hooks;

/// Writes down each call it gets.
class Witness : public Component {
  public:
    void OnCreate() override { Say("create"); }
    void OnEnable() override { Say("enable"); }
    void OnStart() override { Say("start"); }
    void OnUpdate() override {
        Say("update");
        // Called after the line is logged, so whatever the callback triggers stands behind this
        // update in the log.
        if (onUpdate) onUpdate();
    }
    void OnLateUpdate() override { Say("late"); }
    void OnDisable() override { Say("disable"); }
    void OnDestroy() override {
        Say("destroy");
        if (onDestroy) onDestroy();
    }

    std::function<void()> onUpdate;
    std::function<void()> onDestroy;

  private:
    void Say(const std::string& call) { s_hooks.push_back(Object().Name() + " " + call); }
};

// A lower order puts this type's start, update and late update ahead of those of a plain Witness,
// even if the object was made last.
class EarlyWitness : public Witness {
  public:
    static void Describe(TypeDescriber<EarlyWitness>& type) { type.Order(-1); }
};

class LifeCycleTest : public EngineTest {
  protected:
    LifeCycleTest() { s_hooks.clear(); }
    static std::vector<std::string> TakeCalls() { return std::exchange(s_hooks, {}); }
};

}  // namespace

TEST_F(LifeCycleTest, HooksRunInTheirOrder) {
    SceneObject& object = SceneObject::Create("a");
    object.AddComponent<Witness>();
    EXPECT_THAT(TakeCalls(), ElementsAre("a create", "a enable"));
    Step();
    EXPECT_THAT(TakeCalls(), ElementsAre("a start", "a update", "a late"));
    object.SetActive(false);
    Step();
    EXPECT_THAT(TakeCalls(), ElementsAre("a disable"));
    object.SetActive(true);
    Step();
    // No second start: that hook runs once, before the first update, and not at each activation.
    EXPECT_THAT(TakeCalls(), ElementsAre("a enable", "a update", "a late"));
    object.Destroy();
    // Destroy only marks the object. It still gets the update and late update of the next frame
    // before it is disabled and destroyed.
    EXPECT_THAT(TakeCalls(), ElementsAre());
    Step();
    EXPECT_THAT(TakeCalls(), ElementsAre("a update", "a late", "a disable", "a destroy"));
}

TEST_F(LifeCycleTest, ParentsStartBeforeChildrenAndEarlyTypesUpdateFirst) {
    SceneObject& parent = SceneObject::Create("parent");
    // The child gets its component before the parent does. The start order therefore shows the
    // tree at work, while the updates of equal order follow the order in which the components were
    // added.
    SceneObject::Create("child", &parent).AddComponent<Witness>();
    parent.AddComponent<Witness>();
    SceneObject::Create("early").AddComponent<EarlyWitness>();
    TakeCalls();
    Step();
    EXPECT_THAT(TakeCalls(),
                ElementsAre("early start", "parent start", "child start", "early update", "child update",
                            "parent update", "early late", "child late", "parent late"));
}

TEST_F(LifeCycleTest, AnInactiveObjectWaitsForItsCreation) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    SceneObject& child = SceneObject::Create("child", &parent);
    child.AddComponent<Witness>();
    Step();
    EXPECT_THAT(TakeCalls(), ElementsAre());
    // A search that asks for inactive objects finds the component although it wasn't created yet;
    // the world's plain search passes it by.
    EXPECT_NE(parent.GetComponentBelow<Witness>(Search::InactiveToo), nullptr);
    EXPECT_EQ(World::Find<Witness>(), nullptr);
    parent.SetActive(true);
    // Creation is made up for inside SetActive, without a frame.
    EXPECT_THAT(TakeCalls(), ElementsAre("child create", "child enable"));
}

TEST_F(LifeCycleTest, AddingAndRemovingWhileOthersUpdate) {
    Witness& first = SceneObject::Create("first").AddComponent<Witness>();
    SceneObject& second = SceneObject::Create("second");
    second.AddComponent<Witness>();
    Step();
    TakeCalls();
    first.onUpdate = [&] {
        second.DestroyNow();
        SceneObject::Create("third").AddComponent<Witness>();
        first.onUpdate = nullptr;
    };
    Step();
    // The second object never gets its update, as it was removed before its turn. The third is
    // created and enabled at once, but has to wait for the next frame to start and update.
    EXPECT_THAT(TakeCalls(), ElementsAre("first update", "second disable", "second destroy", "third create",
                                         "third enable", "first late"));
    Step();
    EXPECT_THAT(TakeCalls(),
                ElementsAre("third start", "first update", "third update", "first late", "third late"));
}

TEST_F(LifeCycleTest, DestructionWaitsForTheEndOfTheFrame) {
    SceneObject& object = SceneObject::Create("a");
    const Handle<SceneObject> handle = &object;
    const Handle<SceneObject> child = &SceneObject::Create("b", &object);
    const Handle<Witness> witness = &object.AddComponent<Witness>();
    // Eight bytes that can be copied bit by bit leave no room for counted ownership: a handle
    // doesn't keep its object alive.
    static_assert(sizeof(handle) == 8 && std::is_trivially_copyable_v<Handle<SceneObject>>);
    object.Destroy();
    EXPECT_TRUE(handle && child && witness);
    // The mark reaches the children too, while the handles stay valid until the frame ends.
    EXPECT_TRUE(handle->IsGoing() && child->IsGoing());
    Step();
    EXPECT_FALSE(handle || child || witness);
    // A new object in the old one's place isn't taken for it.
    SceneObject::Create("c");
    EXPECT_FALSE(handle || child);
}

TEST_F(LifeCycleTest, DestroyingAComponentLeavesItsObject) {
    SceneObject& object = SceneObject::Create("a");
    object.AddComponent<Witness>().Destroy();
    Step();
    EXPECT_THAT(object.Components(), ElementsAre());
    EXPECT_TRUE(object.IsActive());
}

TEST_F(LifeCycleTest, AChildMayRemoveItsParentWhileItGoes) {
    SceneObject& parent = SceneObject::Create("parent");
    Witness& child = SceneObject::Create("child", &parent).AddComponent<Witness>();
    const Handle<SceneObject> handle = &parent;
    // The parent's destruction starts while its child is halfway through its own. Neither may be
    // destroyed twice, and the child's removal has to finish although its parent is gone.
    child.onDestroy = [&parent] { parent.DestroyNow(); };
    child.Object().DestroyNow();
    EXPECT_FALSE(handle);
    EXPECT_EQ(World::ObjectCount(), 0u);
}

TEST_F(LifeCycleTest, ASearchSurvivesThatItsFindsGo) {
    for (int i = 0; i < 3; ++i) SceneObject::Create("w").AddComponent<Witness>();
    int seen = 0;
    // Each find is destroyed during the loop, so the search result must not depend on the world's
    // own list staying as it was.
    for (Witness* witness : World::FindAll<Witness>()) {
        witness->Object().DestroyNow();
        ++seen;
    }
    EXPECT_EQ(seen, 3);
}
