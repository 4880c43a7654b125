#include "engine/widgets/Stack.h"

#include <bit>
#include <cmath>

#include "engine/tween/Tweens.h"
#include "engine/widgets/EdgeAnchors.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/SideAnchor.h"

namespace Quorlan::Engine {

namespace {

/// One that pops up from nothing already has its room, and one that swings for a moment takes no more.
Vec2 ScaleOf(const Widget& item) {
    const Vec2 scale = Tweens::RestingScale(item.Object());
    return {scale.x == 0 ? 1 : std::abs(scale.x), scale.y == 0 ? 1 : std::abs(scale.y)};
}

Vec2 RoomOf(const Widget& item) {
    const Vec2 scale = ScaleOf(item);
    return {item.Width() * scale.x, item.Height() * scale.y};
}

void PlaceMiddle(const Widget& item, Vec2 middle) {
    const Vec2 room = RoomOf(item);
    const Vec2 pivot = item.Pivot();
    SceneObject& object = item.Object();
    object.SetLocalPosition({middle.x + (pivot.x - 0.5f) * room.x, middle.y + (pivot.y - 0.5f) * room.y,
                             object.LocalPosition().z});
}

}  // namespace

void Stack::Describe(TypeDescriber<Stack>& type) {
    type.Field("direction", &Stack::m_direction);
    type.Field("gap", &Stack::m_gap);
    type.Field("padding", &Stack::m_padding);
    type.Field("grows", &Stack::m_grows);
    type.Field("least", &Stack::m_least);
    type.Field("align", &Stack::m_align);
    type.Field("fills", &Stack::m_fills);
}

std::vector<Widget*> Stack::Items() const {
    std::vector<Widget*> items;
    for (const SceneObject* child : Object().Children()) {
        if (!child->IsActiveSelf() || child->IsGoing()) continue;
        if (child->GetComponent<EdgeAnchors>() || child->GetComponent<SideAnchor>()) continue;
        if (Widget* widget = child->GetComponent<Widget>()) items.push_back(widget);
    }
    return items;
}

std::uint64_t Stack::MarkOf(const Widget& frame, const std::vector<Widget*>& items) const {
    std::uint64_t mark = 1;
    const auto add = [&mark](std::uint64_t value) { mark = (mark ^ value) * 0x9E3779B97F4A7C15u; };
    const auto addSize = [&add](Vec2 size) {
        add(std::bit_cast<std::uint32_t>(size.x));
        add(std::bit_cast<std::uint32_t>(size.y));
    };
    addSize(frame.Size());
    for (const Widget* item : items) {
        add(static_cast<std::uint64_t>(item->InstanceId()));
        addSize(item->Size());
    }
    return mark;
}

bool Stack::Fit() {
    Widget* frame = Object().GetComponent<Widget>();
    if (!frame) return false;
    const std::vector<Widget*> items = Items();
    if (MarkOf(*frame, items) == m_arranged) return false;
    const bool isColumn = m_direction == GridDirection::Downward;
    float length = items.empty() ? 0 : m_gap * static_cast<float>(items.size() - 1);
    float thickness = 0;
    for (Widget* item : items) {
        const Vec2 room = RoomOf(*item);
        length += isColumn ? room.y : room.x;
        thickness = std::max(thickness, isColumn ? room.x : room.y);
    }
    Grow(*frame, isColumn ? Vec2{thickness, length} : Vec2{length, thickness});
    Arrange(*frame, items, length);
    m_arranged = MarkOf(*frame, items);
    if (auto* scrollView = Object().GetComponentAbove<ScrollView>()) scrollView->ContentChanged();
    return true;
}

void Stack::Grow(Widget& frame, Vec2 content) const {
    const bool isColumn = m_direction == GridDirection::Downward;
    const Vec2 needed = content + m_padding * 2;
    Vec2 size = frame.Size();
    if (m_grows == StackGrowth::Both || (m_grows == StackGrowth::Along && !isColumn)) size.x = needed.x;
    if (m_grows == StackGrowth::Both || (m_grows == StackGrowth::Along && isColumn)) size.y = needed.y;
    frame.SetSize({std::max(size.x, m_least.x), std::max(size.y, m_least.y)});
}

void Stack::Arrange(const Widget& frame, const std::vector<Widget*>& items, float length) const {
    const Rect rect = frame.LocalRect();
    const Rect inside{rect.x + m_padding.x, rect.y + m_padding.y, rect.width - 2 * m_padding.x,
                      rect.height - 2 * m_padding.y};
    const bool isColumn = m_direction == GridDirection::Downward;
    float at = isColumn ? inside.Top() - (1 - m_align.y) * (inside.height - length)
                        : inside.x + m_align.x * (inside.width - length);
    for (Widget* item : items) {
        if (m_fills && isColumn) item->SetWidth(inside.width / ScaleOf(*item).x);
        if (m_fills && !isColumn) item->SetHeight(inside.height / ScaleOf(*item).y);
        const Vec2 room = RoomOf(*item);
        if (isColumn) {
            const float free = inside.width - room.x;
            PlaceMiddle(*item, {inside.x + m_align.x * free + room.x / 2, at - room.y / 2});
            at -= room.y + m_gap;
        } else {
            const float free = inside.height - room.y;
            PlaceMiddle(*item, {at + room.x / 2, inside.y + m_align.y * free + room.y / 2});
            at += room.x + m_gap;
        }
    }
}

}  // namespace Quorlan::Engine
