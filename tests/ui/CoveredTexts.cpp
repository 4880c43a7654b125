/*
 * Finds texts that are hard to read on a screen, because something is drawn over them or because
 * they touch their frame. AllShown() gathers the renderers that can be seen, each with the area
 * its clipping leaves. CoveredTexts() compares each label with all the others in that list, and
 * TextsThatTouchTheirFrame() measures the gaps between a label and the picture around it. Both
 * return one sentence for each finding, with paths that begin at the screen.
 */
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

// Renderers of other kinds, and labels without text, count as 0 and so drop out of AllShown().
float AlphaOf(const Renderer& renderer) {
    if (const auto* label = dynamic_cast<const Engine::Label*>(&renderer)) {
        return label->Text().empty() ? 0 : label->TotalAlpha();
    }
    if (const auto* sprite = dynamic_cast<const Engine::SpriteWidget*>(&renderer))
        return sprite->TotalAlpha();
    if (const auto* sprite = dynamic_cast<const Engine::SpriteRenderer*>(&renderer)) {
        // Tint and veil multiply: 0.5 under a veil of 0.1 gives 0.05, too faint to count.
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
    // Width or height turns negative when the clip lies wholly outside: bounds from 0 to 10 and a
    // clip from 20 give 10 - 20 = -10. Cover() and the frame check rely on this to pass over what
    // is scrolled away.
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

/// Outlines and round corners may touch.
bool Cover(const Rect& one, const Rect& other) {
    constexpr float k_slack = 8 * Engine::InterfaceRoot::k_scale;
    // Negative when the two lie apart. Both directions must overlap by more than the slack, so a
    // long but thin overlap doesn't count.
    const float width = std::min(one.Right(), other.Right()) - std::max(one.x, other.x);
    const float height = std::min(one.Top(), other.Top()) - std::max(one.y, other.y);
    return width > k_slack && height > k_slack;
}

std::string PathOf(const Engine::SceneObject& object, const Engine::SceneObject& top) {
    const Engine::SceneObject* parent = object.Parent();
    // Climbs until it meets the top or an object without a parent, then joins the names from there
    // down.
    return !parent || &object == &top ? object.Name() : PathOf(*parent, top) + "/" + object.Name();
}

struct Shown {
    // Not owned: the screen's objects must outlive the list.
    const Renderer* renderer;
    Rect area;
};

std::vector<Shown> AllShown(const Engine::SceneObject& screen) {
    std::vector<Shown> all;
    for (const Renderer* renderer : screen.GetComponentsBelow<Renderer>()) {
        constexpr float k_leastAlpha = 0.1f;
        if (renderer->IsLive() && AlphaOf(*renderer) >= k_leastAlpha)
            all.push_back({renderer, ShownArea(*renderer)});
    }
    return all;
}

/// The picture that a text stands in; null if that has no frame around it.
const Engine::SpriteWidget* FrameOf(const Engine::Label& label) {
    // The search begins at the parent, so a sprite on the label's own object isn't taken for its
    // frame. Only the nearest picture counts: if it has no left border, none further up is tried.
    const auto* picture = label.Object().Parent()->GetComponentAbove<Engine::SpriteWidget>();
    return picture && picture->GetSprite() && picture->GetSprite()->border.left > 0 ? picture : nullptr;
}

}  // namespace

std::vector<std::string> CoveredTexts(const Engine::SceneObject& screen) {
    const std::vector<Shown> all = AllShown(screen);
    std::vector<std::string> covered;
    for (const Shown& text : all) {
        const auto* label = dynamic_cast<const Engine::Label*>(text.renderer);
        if (!label) continue;
        for (const Shown& other : all) {
            // Only the lower of two is reported, so a pair of crossing texts appears once.
            // Comparing addresses works because both loops walk the same vector by reference.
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

std::vector<std::string> TextsThatTouchTheirFrame(const Engine::SceneObject& screen) {
    // The gap asked for at the sides. Texts of several lines also need a third of it, 4 units,
    // above and below.
    constexpr float k_leastGap = 12 * Engine::InterfaceRoot::k_scale;
    std::vector<std::string> touching;
    for (const Shown& text : AllShown(screen)) {
        const auto* label = dynamic_cast<const Engine::Label*>(text.renderer);
        const Engine::SpriteWidget* picture = label ? FrameOf(*label) : nullptr;
        const Rect frame = picture ? picture->WorldBounds().Front() : Rect();
        const bool isScrolledAway = text.area.width <= 0 || text.area.height <= 0;
        // A text whose middle lies outside the picture isn't taken as standing in it.
        if (isScrolledAway || !frame.Contains(text.area.Center())) continue;
        // The smaller of the two side gaps; it is negative where the text sticks out, which is
        // reported as touching too.
        const float beside = std::min(text.area.x - frame.x, frame.Right() - text.area.Right());
        const float above = std::min(text.area.y - frame.y, frame.Top() - text.area.Top());
        // A single line has room enough above and below its letters.
        const bool isTooHigh = label->Layout().LineCount() > 1 && above < k_leastGap / 3;
        if (beside >= k_leastGap && !isTooHigh) continue;
        touching.push_back(PathOf(label->Object(), screen) + " \"" + label->Text() +
                           "\" touches the frame of " + PathOf(picture->Object(), screen));
    }
    return touching;
}

}  // namespace Quorlan::Velmora
