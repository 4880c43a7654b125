/*
 * Loads templates from JSON text, creates objects from them and checks the resulting tree, its
 * fields and the messages for mistakes. Bell is the test component: its Describe ties JSON names
 * to members and methods, which lets the loader fill fields, resolve paths to other objects and
 * bind events. Further tests cover how a template is merged with the one it extends, what a child
 * takes from its parent, and looking at a template without creating it in the world.
 */
#include "engine/scene/Templates.h"

#include <nlohmann/json.hpp>

#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

enum class Mood { Calm, Wild };
// In the order of the enumerators, so that an index into the names matches the value.
[[maybe_unused]] constexpr const char* k_moodNames[] = {"Calm", "Wild"};
// The parameter has no name because only its type matters: it picks the overload for this enum.
[[maybe_unused]] constexpr const auto& EnumNames(Mood) {
    return k_moodNames;
}

class Bell : public Component {
  public:
    static void Describe(TypeDescriber<Bell>& type) {
        // A template that leaves this one out is refused; the fields below keep their defaults
        // instead.
        type.Required("tone", &Bell::tone);
        type.Field("volume", &Bell::volume);
        type.Field("color", &Bell::color);
        type.Field("mood", &Bell::mood);
        type.Field("others", &Bell::others);
        type.Field("holder", &Bell::holder);
        type.Field("onRing", &Bell::onRing);
        type.Method("Ring", &Bell::Ring);
        type.Method("SetVolume", &Bell::SetVolume);
    }
    // Keeps what OnCreate saw. This tells whether the fields were filled before the hook ran, and
    // stays 0 if it never ran.
    void OnCreate() override { toneAtCreation = tone; }
    void Ring() { ++rings; }
    // Takes an int although volume is a float, so that a binding's argument is checked as a whole
    // number.
    void SetVolume(int value) { volume = static_cast<float>(value); }

    int tone = 0;
    int toneAtCreation = 0;
    float volume = 1;
    Color color;
    Mood mood = Mood::Calm;
    std::vector<Handle<Bell>> others;
    Handle<SceneObject> holder;
    Event onRing;
    int rings = 0;
};

class TemplateTest : public EngineTest {
  protected:
    TemplateTest() { ComponentType::Register<Bell>("Bell"); }
};

}  // namespace

TEST_F(TemplateTest, BuildsTheTreeWithFieldsReferencesAndBindings) {
    // Paths such as "Room/Small" start at the object that holds the component. A binding is either
    // "path:Method" or an object with "call" and "argument", where the call may also name the
    // component type, as in "Room/Small:Bell.SetVolume".
    Templates::LoadText(R"({
        "Tower": {
            "position": [1, 2], "rotation": 90, "scale": 2,
            "components": { "Bell": { "tone": 7, "color": "#ff000080", "mood": "Wild", "others": ["Room/Small"],
                "holder": "Room", "onRing": ["Room/Small:Ring", {"call": "Room/Small:Bell.SetVolume", "argument": 5}] } },
            "children": { "Room": { "active": false, "children": { "Small": { "components": { "Bell": { "tone": 9 } } } } } }
        } })",
                        "t.json");
    SceneObject* tower = Templates::Create("Tower");
    Bell* bell = tower->GetComponent<Bell>();
    EXPECT_EQ(tower->TemplateName(), "Tower");
    EXPECT_EQ(tower->Position(), Vec3(1, 2));
    EXPECT_EQ(bell->toneAtCreation, 7);
    EXPECT_EQ(bell->mood, Mood::Wild);
    // The last two hex digits are the alpha: 80 is 128 of 255.
    EXPECT_FLOAT_EQ(bell->color.a, 128 / 255.0f);
    // Asserted and not just expected, because the next line reads the first element.
    ASSERT_EQ(bell->others.size(), 1u);
    Bell* small = bell->others[0].Get();
    EXPECT_EQ(small->tone, 9);
    EXPECT_EQ(small->toneAtCreation, 0) << "inactive parts are not created yet";
    EXPECT_EQ(bell->holder->Name(), "Room");
    // Both bindings run, although their target is inactive and was never created.
    bell->onRing.Fire();
    EXPECT_EQ(small->rings, 1);
    EXPECT_EQ(small->volume, 5);
}

TEST_F(TemplateTest, ExtendingSaysOnlyWhatDiffers) {
    // "Loud" changes the volume and keeps the tone and scale of "Base". Children are matched by
    // name: "Icon" gets a new tone but keeps its position, and null removes "Extra". "Part"
    // extends "Base" afresh, so it still has its own "Extra".
    Templates::LoadText(R"({
        "Base": { "scale": 3, "components": { "Bell": { "tone": 1, "volume": 0.5 } },
                  "children": { "Icon": { "position": [1, 1], "components": { "Bell": { "tone": 4 } } }, "Extra": {} } },
        "Loud": { "extends": "Base", "components": { "Bell": { "volume": 2 } },
                  "children": { "Icon": { "components": { "Bell": { "tone": 5 } } }, "Extra": null,
                                "Part": { "extends": "Base" } } } })",
                        "t.json");
    SceneObject* loud = Templates::Create("Loud");
    EXPECT_EQ(loud->LocalScale(), Vec3(3, 3, 3));
    EXPECT_EQ(loud->GetComponent<Bell>()->tone, 1);
    EXPECT_EQ(loud->GetComponent<Bell>()->volume, 2);
    EXPECT_EQ(loud->FindByPath("Icon")->GetComponent<Bell>()->tone, 5);
    EXPECT_EQ(loud->FindByPath("Icon")->LocalPosition(), Vec3(1, 1));
    EXPECT_EQ(loud->FindByPath("Extra"), nullptr);
    EXPECT_NE(loud->FindByPath("Part/Extra"), nullptr);
}

TEST_F(TemplateTest, StylesOfTextsAreMergedWordByWord) {
    const auto merge = [](const char* base, const char* own) {
        Templates::LoadText(R"({"Base": {"components": {"Label": {"style": )" + std::string(base) + "}}}}",
                            "t.json");
        const Json node = Json::parse(R"({"extends": "Base", "components": {"Label": {"style": )" +
                                      std::string(own) + "}}}");
        const std::string merged = Templates::Merge(node)["components"]["Label"]["style"].dump();
        // Drops the loaded templates so that the next call can bring its own "Base".
        StaticState::Reset(StaticState::Lifetime::Process);
        return merged;
    };
    // The style's own size wins and the alignment is kept. The text is compared as it stands, so
    // the order of the keys counts too.
    EXPECT_EQ(merge(R"({"size": 50, "align": "Left"})", R"({"size": 60})"), R"({"size":60,"align":"Left"})");
    // A base that is only a name can't be merged word by word, so it is kept under "like" beside
    // the new words.
    EXPECT_EQ(merge(R"("Title")", R"({"size": 60})"), R"({"like":"Title","size":60})");
    // The other way round, the name replaces the whole base and its size is gone.
    EXPECT_EQ(merge(R"({"size": 50})", R"("Title")"), R"("Title")");
}

TEST_F(TemplateTest, AChildComesToItsParentsOriginAndLayer) {
    Templates::LoadText(R"({ "Thing": { "position": [5, 5], "scale": 4 } })", "t.json");
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetLayer(3);
    SceneObject* child = Templates::CreateChild("Thing", parent);
    // The template's own position of (5, 5) and scale of 4 give way to the parent's origin and a
    // scale of 1.
    EXPECT_EQ(child->LocalPosition(), Vec3());
    EXPECT_EQ(child->LocalScale(), Vec3(1, 1, 1));
    EXPECT_EQ(child->Layer(), 3);

    Templates::LoadText(R"({ "Tree": { "layer": 5, "children": {
        "Branch": { "children": { "Leaf": {} } }, "Nest": { "layer": 2 } } } })",
                        "t.json");
    SceneObject* tree = Templates::Create("Tree");
    // The layer passes down through "Branch", which names none, to "Leaf". "Nest" names its own
    // and keeps it.
    EXPECT_EQ(tree->FindByPath("Branch/Leaf")->Layer(), 5);
    EXPECT_EQ(tree->FindByPath("Nest")->Layer(), 2);
}

TEST_F(TemplateTest, MistakesAreRefusedWithFileAndPlace) {
    // Each node is loaded under the name "Broken", which is why the one that extends "Broken"
    // extends itself. The error is only a part of the message expected.
    const struct {
        const char* node;
        const char* error;
    } cases[] = {
        {R"({"components": {"Gong": {}}})", "there is no component \"Gong\""},
        {R"({"components": {"Bell": {"tone": 1, "colour": 1}}})", "Bell has no field \"colour\""},
        {R"({"components": {"Bell": {}}})", "Bell needs its field \"tone\""},
        {R"({"components": {"Bell": {"tone": "high"}}})", "Bell.tone: it needs a whole number, not \"high\""},
        {R"({"components": {"Bell": {"tone": 1, "mood": "Odd"}}})",
         "Bell.mood: \"Odd\" is none of Calm, Wild"},
        {R"({"components": {"Bell": {"tone": 1, "holder": "Roof"}}})",
         "Bell.holder: there is no object \"Roof\""},
        {R"({"components": {"Bell": {"tone": 1, "others": ["."], "onRing": "Sing"}}})",
         "Bell.onRing: there is no method \"Sing\""},
        {R"({"components": {"Bell": {"tone": 1, "onRing": {"call": "Ring", "argument": 1}}}})",
         "Bell.onRing: the method takes no argument"},
        {R"({"components": {"Bell": {"tone": 1, "onRing": {"call": "SetVolume", "argument": "loud"}}}})",
         "Bell.onRing: it needs a whole number, not \"loud\""},
        {R"({"children": {"A": {"children": {"B": {"components": {"Gong": {}}}}}}})",
         "A: B: there is no component"},
        {R"({"extends": "Nothing"})", "it extends \"Nothing\", which does not exist"},
        {R"({"extends": "Broken"})", "it extends itself"},
        {R"({"position": [1, "a"]})", "position: it needs a number, not \"a\""},
        {R"({"sclae": 1})", "a node has no \"sclae\""},
    };
    for (const auto& [node, error] : cases) {
        // Clears the template of the case before. Bell stays registered through this, or the cases
        // about its fields would fail with an unknown component.
        StaticState::Reset(StaticState::Lifetime::Process);
        Templates::LoadText("{\"Broken\": " + std::string(node) + "}", "things.json");
        EXPECT_EQ(Templates::Create("Broken"), nullptr) << node;
        // Exactly one message per mistake, with the file and the template in front and the place
        // within it after that.
        EXPECT_THAT(
            DeveloperErrors::Take(),
            ElementsAre(testing::AllOf(HasSubstr("things.json: template \"Broken\": "), HasSubstr(error))));
    }
    EXPECT_EQ(Templates::Create("Unknown"), nullptr);
    EXPECT_THAT(DeveloperErrors::Take(), ElementsAre("There is no template \"Unknown\"."));
}

TEST_F(TemplateTest, LookingRunsNoHooks) {
    Templates::LoadText(R"({ "Thing": { "components": { "Bell": { "tone": 3 } } } })", "t.json");
    // The model has its fields filled, but OnCreate didn't run and the world doesn't count it as
    // an object.
    const SceneObject* model = Templates::Look("Thing");
    EXPECT_EQ(model->GetComponent<Bell>()->tone, 3);
    EXPECT_EQ(model->GetComponent<Bell>()->toneAtCreation, 0);
    EXPECT_EQ(World::ObjectCount(), 0u);
}
