#include <nlohmann/json.hpp>

#include "engine/text/TextMesh.h"
#include "engine/widgets/SpriteWidget.h"
#include "foundation/Rarity.h"
#include "tests/ui/InterfaceTest.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/DeveloperErrorOverlay.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;

namespace {

constexpr float k_leastText = 44;
/// In world units: 40 points on the squarest screen, at the zoom with which the camp opens.
constexpr float k_leastTextOnBoard = 0.352f;

/// What stands in the tree below an object, measured in the points of that object.
Engine::Vec2 ScaleWithin(const Engine::SceneObject& object, const Engine::SceneObject& top) {
    const Engine::Vec3 all = object.WorldScale();
    const Engine::Vec3 around = top.WorldScale();
    return {std::abs(all.x / around.x), std::abs(all.y / around.y)};
}

float Luminance(Engine::Color color) {
    const auto linear = [](float part) {
        return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(color.r) + 0.7152f * linear(color.g) + 0.0722f * linear(color.b);
}

/// From 1, the same, to 21, black on white.
float Contrast(Engine::Color one, Engine::Color other) {
    const auto [dark, light] = std::minmax({Luminance(one), Luminance(other)});
    return (light + 0.05f) / (dark + 0.05f);
}

class UITemplatesTest : public InterfaceTest {
  protected:
    /// Nobody has to look twice to read it, nor to aim.
    static void ExpectLargeEnough(const Engine::SceneObject& top) {
        if (top.GetComponentBelow<DeveloperErrorOverlay>(Engine::Search::InactiveToo)) return;
        const bool isOnBoard = top.Name().starts_with("NGUI_InWorld");
        const float least =
            isOnBoard ? k_leastTextOnBoard / Component_ProgressMeter::k_NGUItoWorldProgressMeterScale.y
                      : k_leastText;
        for (const auto* label : top.GetComponentsBelow<Engine::Label>(Engine::Search::InactiveToo)) {
            EXPECT_GE(label->Style().size * ScaleWithin(label->Object(), top).y, least)
                << label->Object().Name();
        }
        for (const auto* text : top.GetComponentsBelow<Engine::TextMesh>(Engine::Search::InactiveToo)) {
            EXPECT_GE(text->Style().size, k_leastTextOnBoard);
        }
        for (const auto* widget : top.GetComponentsBelow<Engine::Widget>(Engine::Search::InactiveToo)) {
            if (!widget->TakesTouches() || !widget->Object().GetComponent<Engine::Button>()) continue;
            const Engine::Rect area = widget->TouchRect();
            const Engine::Vec2 scale = ScaleWithin(widget->Object(), top);
            EXPECT_GE(std::min(area.width * scale.x, area.height * scale.y), Engine::Widget::k_leastTouch)
                << widget->Object().Name();
        }
    }
    /// What is half transparent would be opaque as soon as it has faded in.
    static void ExpectNothingFadesIntoAnother(const Engine::SceneObject& top) {
        using Transition = Component_NGUI_UITransition;
        for (const auto* transition : top.GetComponentsBelow<Transition>(Engine::Search::InactiveToo)) {
            const float alpha = transition->Object().GetComponent<Engine::Widget>()->Alpha();
            EXPECT_TRUE(alpha == 0 || alpha == 1) << transition->Object().Name();
        }
    }
};

}  // namespace

TEST_F(UITemplatesTest, AllCanBeMadeReadAndTouched) {
    int made = 0;
    for (const std::string& file : Engine::Resources::Names("templates")) {
        if (!file.starts_with("ui/")) continue;
        const auto templates = Engine::Json::parse(*Engine::Resources::ReadText("templates", file));
        for (const auto& [name, node] : templates.items()) {
            Engine::SceneObject* object = Engine::Templates::Create(name);
            ASSERT_TRUE(object) << name;
            SCOPED_TRACE(name);
            ExpectLargeEnough(*object);
            ExpectNothingFadesIntoAnother(*object);
            object->DestroyNow();
            ++made;
        }
    }
    EXPECT_GT(made, 50);
}

TEST_F(UITemplatesTest, ANameInTheColourOfItsRarityStandsOutFromItsGround) {
    Engine::Templates::LoadText(
        R"({"Name": {"extends": "UI_Text", "children": {"Ground": {"extends": "UI_RarityGround"}}}})",
        "name.json");
    const Engine::SceneObject* name = Engine::Templates::CreateChild("Name", *root);
    auto& label = *name->GetComponent<Engine::Label>();
    const auto& ground = *name->GetComponentBelow<Engine::SpriteWidget>();
    for (int id = 1; id <= 6; ++id) {
        Rarity::Rarities.Item(RarityID(id)).FormatRarityLabel(label);
        constexpr float k_readable = 4.5f;
        EXPECT_GE(Contrast(label.GetColor(), ground.GetColor()), k_readable) << id;
        EXPECT_EQ(ground.Alpha(), 1);
    }
}
