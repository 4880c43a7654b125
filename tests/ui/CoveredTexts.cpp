#include "tests/ui/CoveredTexts.h"

#include <algorithm>

#include "engine/draw/SpriteRenderer.h"
#include "engine/widgets/DropDown.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Velmora {

namespace {

using Engine::Rect;
using Engine::Renderer;

float AlphaOf(const Renderer& renderer) {
    if (const auto* label = dynamic_cast<const Engine::Label*>(&renderer)) {
        return label->Text().empty() ? 0 : label->TotalAlpha();
    }
    if (const auto* sprite = dynamic_cast<const Engine::SpriteWidget*>(&renderer))
        return sprite->TotalAlpha();
    if (const auto* sprite = dynamic_cast<const Engine::SpriteRenderer*>(&renderer)) {
        return sprite->Tint().a * sprite->VeilOver().alpha;
    }
    return 0;
}

/// What the panels above leave of it.
Rect ShownArea(const Renderer& renderer) {
    const Engine::Bounds bounds = renderer.WorldBounds();
    Engine::Vec3 low = bounds.Min();
    Engine::Vec3 high = bounds.Max();
    if (const auto clip = renderer.VeilOver().clip) {
        low = {std::max(low.x, clip->x), std::max(low.y, clip->y), 0};
        high = {std::min(high.x, clip->Right()), std::min(high.y, clip->Top()), 0};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// Outlines and round corners may touch.
bool Cover(const Rect& one, const Rect& other) {
    constexpr float k_slack = 8 * Engine::InterfaceRoot::k_scale;
    const float width = std::min(one.Right(), other.Right()) - std::max(one.x, other.x);
    const float height = std::min(one.Top(), other.Top()) - std::max(one.y, other.y);
    return width > k_slack && height > k_slack;
}

std::string PathOf(const Engine::SceneObject& object, const Engine::SceneObject& top) {
    const Engine::SceneObject* parent = object.Parent();
    return !parent || &object == &top ? object.Name() : PathOf(*parent, top) + "/" + object.Name();
}

}  // namespace

std::vector<std::string> CoveredTexts(const Engine::SceneObject& screen) {
    struct Shown {
        const Renderer* renderer;
        Rect area;
    };
    std::vector<Shown> all;
    for (const Renderer* renderer : screen.GetComponentsBelow<Renderer>()) {
        constexpr float k_leastAlpha = 0.1f;
        if (renderer->IsLive() && AlphaOf(*renderer) >= k_leastAlpha) {
            all.push_back({renderer, ShownArea(*renderer)});
        }
    }
    std::vector<std::string> covered;
    for (const Shown& text : all) {
        const auto* label = dynamic_cast<const Engine::Label*>(text.renderer);
        if (!label) continue;
        for (const Shown& other : all) {
            if (&other == &text || !label->Key().IsBelow(other.renderer->Key()) ||
                !Cover(text.area, other.area))
                continue;
            // While one chooses, a list lies over what is below it.
            if (other.renderer->Object().GetComponentAbove<Engine::DropDown>()) continue;
            covered.push_back(PathOf(label->Object(), screen) + " \"" + label->Text() + "\" lies behind " +
                              PathOf(other.renderer->Object(), screen));
        }
    }
    return covered;
}

}  // namespace Quorlan::Velmora
