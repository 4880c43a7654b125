/*
 * Keeps a widget's rectangle, color and links into the tree, and turns what it draws into a mesh
 * in world space. New sizes, pivots and colors only mark the mesh stale; Submit rebuilds it. The
 * parent, clipping panel and place come from WidgetOrder and may lag behind the tree, so what
 * reads them here calls WidgetTree::Refresh first.
 */
#include "engine/widgets/Widget.h"

#include <nlohmann/json.hpp>

#include "engine/draw/DrawList.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine {

namespace {

// In front of all that lies on the board at the usual queue.
constexpr int k_firstRenderQueue = Material::k_defaultQueue + 2;

}  // namespace

void Widget::SetSize(Vec2 size) {
    if (m_size == size) return;
    m_size = size;
    Redraw();
    OnResize();
}

void Widget::SetPivot(Vec2 pivot) {
    if (m_pivot == pivot) return;
    m_pivot = pivot;
    Redraw();
    OnResize();
}

Rect Widget::LocalRect() const {
    // With the pivot (0.5, 0.5), a size of (100, 100) gives (-50, -50, 100, 100).
    return {-m_pivot.x * m_size.x, -m_pivot.y * m_size.y, m_size.x, m_size.y};
}

void Widget::MakeControl() {
    m_takesTouches = true;
    // A value that was set before stays, even 0: such a widget takes touches but doesn't count as
    // a control.
    if (m_leastTouch < 0) m_leastTouch = k_leastTouch;
}

Rect Widget::TouchRect() const {
    const Rect rect = LocalRect();
    // At a least touch of 170, a widget of 100 by 300 gets 170 by 300. A negative one changes
    // nothing.
    const Vec2 size{std::max(rect.width, m_leastTouch), std::max(rect.height, m_leastTouch)};
    return {rect.Center().x - size.x / 2, rect.Center().y - size.y / 2, size.x, size.y};
}

Rect Widget::RectInParent() const {
    const Rect rect = LocalRect();
    const Vec3 scale = Object().LocalScale();
    const Vec3 origin = Object().LocalPosition();
    return {origin.x + rect.x * scale.x, origin.y + rect.y * scale.y, rect.width * scale.x,
            rect.height * scale.y};
}

void Widget::SetRectInParent(Rect rect) {
    const Vec3 scale = Object().LocalScale();
    // No size could fill the rectangle at a scale of 0, and the division below would fail.
    if (scale.x == 0 || scale.y == 0) return;
    SetSize({rect.width / scale.x, rect.height / scale.y});
    // The origin goes where the pivot lies: the rectangle (10, 20, 100, 40) with the pivot (0.5,
    // 0.5) puts it at (60, 40).
    Object().SetLocalPosition(
        {rect.x + m_pivot.x * rect.width, rect.y + m_pivot.y * rect.height, Object().LocalPosition().z});
}

Vec3 Widget::WorldPoint(Vec2 fraction) const {
    const Rect rect = LocalRect();
    return Object().ToWorld().Point({rect.x + fraction.x * rect.width, rect.y + fraction.y * rect.height});
}

Vec2 Widget::ToLocal(Vec2 worldPoint) const {
    const Affine& place = Object().ToWorld();
    const Vec2 x = place.xAxis.XY();
    const Vec2 y = place.yAxis.XY();
    const Vec2 offset = worldPoint - place.origin.XY();
    // The determinant of the two axes; dividing by it below undoes rotation, scale and skew at
    // once.
    const float area = x.x * y.y - x.y * y.x;
    // Squashed to a line, it is nowhere.
    constexpr float k_nowhere = 1e9f;
    if (area == 0) return {k_nowhere, k_nowhere};
    return {(offset.x * y.y - offset.y * y.x) / area, (x.x * offset.y - x.y * offset.x) / area};
}

Bounds Widget::WorldBounds() const {
    Bounds bounds{WorldPoint({0, 0}), {}};
    // All four corners, because a rotated widget may reach farthest with any of them.
    for (const Vec2 corner : {Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) bounds.Include({WorldPoint(corner), {}});
    return bounds;
}

void Widget::SetColor(Color color) {
    if (m_color == color) return;
    m_color = color;
    Redraw();
}

float Widget::TotalAlpha() const {
    const Widget* parent = ParentWidget();
    return parent ? m_color.a * parent->TotalAlpha() : m_color.a;
}

void Widget::SetOrder(int order) {
    if (m_order == order) return;
    m_order = order;
    WidgetTree::MarkChanged(Object());
}

int Widget::RenderQueue() const {
    WidgetTree::Refresh();
    return m_place < 0 ? 0 : k_firstRenderQueue + 2 * m_place;
}

SortKey Widget::Key() const {
    return {SortingLayer(), SortingOrder(), RenderQueue(), Object().Position().z};
}

Widget* Widget::ParentWidget() const {
    WidgetTree::Refresh();
    return m_parentWidget.Get();
}

std::optional<Rect> Widget::ClipArea() const {
    WidgetTree::Refresh();
    return m_clippingPanel ? m_clippingPanel->ClipAreaBelow() : std::nullopt;
}

Veil Widget::VeilOver() const {
    const Widget* parent = ParentWidget();
    return {ClipArea(), parent ? parent->TotalAlpha() : 1};
}

Veil Widget::VeilBelow() const {
    // One that isn't live neither clips nor fades what is below it.
    return IsLive() ? Veil{ClipAreaBelow(), TotalAlpha()} : VeilOver();
}

void Widget::Submit(DrawList& list) {
    if (m_color.a <= 0) return;
    RefreshMesh();
    if (!m_mesh.IsEmpty()) list.Add(Key(), m_mesh, DrawnMaterial());
}

void Widget::RefreshMesh() {
    const Affine& toWorld = Object().ToWorld();
    const std::uint32_t place = Object().PlaceVersion();
    // The mesh holds world points, so it is also out of date when the object has moved.
    if (!m_meshIsStale && m_meshPlace == place) return;
    m_meshIsStale = false;
    m_meshPlace = place;
    m_mesh.Clear();
    Draw(m_mesh);
    m_mesh.Place(toWorld);
}

void Widget::OnEnable() {
    Renderer::OnEnable();
    WidgetTree::Add(*this);
}

void Widget::OnDisable() {
    Renderer::OnDisable();
    WidgetTree::Remove(*this);
}

void Widget::OnMoveInTree() {
    WidgetTree::Move(*this);
}

void Widget::OnDump(nlohmann::ordered_json& out) const {
    out["size"] = {m_size.x, m_size.y};
    out["alpha"] = TotalAlpha();
}

}  // namespace Quorlan::Engine
