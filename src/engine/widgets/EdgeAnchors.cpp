#include "engine/widgets/EdgeAnchors.h"

#include <nlohmann/json.hpp>
#include <optional>

namespace Quorlan::Engine {

namespace {

constexpr float k_tolerance = 0.01f;

struct Span {
    float low = 0;
    float high = 0;
};

void Apply(Span& span, const std::optional<float>& low, const std::optional<float>& high) {
    const float length = span.high - span.low;
    if (low) span = {*low, high ? *high : *low + length};
    if (!low && high) span = {*high - length, *high};
    span.high = std::max(span.low, span.high);
}

bool IsNear(const Rect& a, const Rect& b) {
    return std::abs(a.x - b.x) < k_tolerance && std::abs(a.y - b.y) < k_tolerance &&
           std::abs(a.width - b.width) < k_tolerance && std::abs(a.height - b.height) < k_tolerance;
}

}  // namespace

void ReadField(EdgeAnchor& value, const Json& json, FieldReader& reader) {
    value.isSet = true;
    if (json.is_array()) {
        if (json.size() != 2) throw FieldError("an edge needs two numbers: where, and how much further");
        ReadField(value.at, json[0], reader);
        ReadField(value.offset, json[1], reader);
        return;
    }
    if (!json.is_object()) throw FieldError("an edge is a list or a map");
    for (const auto& [key, item] : json.items()) {
        if (key == "to") {
            ReadField(value.target, item, reader);
        } else if (key == "at") {
            ReadField(value.at, item, reader);
        } else if (key == "offset") {
            ReadField(value.offset, item, reader);
        } else {
            throw FieldError("an edge has no \"" + key + "\"");
        }
    }
}

void EdgeAnchors::Describe(TypeDescriber<EdgeAnchors>& type) {
    type.Field("left", &EdgeAnchors::left);
    type.Field("right", &EdgeAnchors::right);
    type.Field("bottom", &EdgeAnchors::bottom);
    type.Field("top", &EdgeAnchors::top);
}

void EdgeAnchors::Stretch(Widget& target, float overhang) {
    left = {&target, 0, -overhang, true};
    right = {&target, 1, overhang, true};
    bottom = {&target, 0, -overhang, true};
    top = {&target, 1, overhang, true};
    Layout();
}

bool EdgeAnchors::Layout() {
    Widget* widget = Object().GetComponent<Widget>();
    if (!widget) return false;
    Widget* const above = Object().Parent() ? Object().Parent()->GetComponentAbove<Widget>() : nullptr;
    const Affine toParent = Object().Parent() ? Object().Parent()->ToWorld().Inverse() : Affine{};
    const auto place = [&](const EdgeAnchor& edge, bool upright) -> std::optional<float> {
        const Widget* target = edge.target ? edge.target.Get() : above;
        if (!edge.isSet || !target) return std::nullopt;
        const Vec3 point =
            toParent.Point(target->WorldPoint(upright ? Vec2{0.5f, edge.at} : Vec2{edge.at, 0.5f}));
        return (upright ? point.y : point.x) + edge.offset;
    };
    const Rect before = widget->RectInParent();
    Span across{before.x, before.Right()};
    Span up{before.y, before.Top()};
    Apply(across, place(left, false), place(right, false));
    Apply(up, place(bottom, true), place(top, true));
    const Rect after{across.low, up.low, across.high - across.low, up.high - up.low};
    if (IsNear(before, after)) return false;
    widget->SetRectInParent(after);
    return true;
}

}  // namespace Quorlan::Engine
