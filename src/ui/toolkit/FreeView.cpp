#include "ui/toolkit/FreeView.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/widgets/Widget.h"
#include "foundation/Globals.h"
#include "text/Localization_TextObjectToggler.h"

namespace Quorlan::Velmora {

using Engine::Bounds;
using Engine::Camera;
using Engine::Rect;
using Engine::Vec2;
using Engine::Vec3;

namespace {

Rect FreeArea() {
    // The purses lie over the upper rim.
    constexpr float k_free = 0.91f;
    constexpr float k_rim = 0.15f;
    const Rect view = Camera::Main()->WorldRect();
    return {view.x + k_rim, view.y + k_rim, view.width - 2 * k_rim, view.height * k_free - k_rim};
}

/// On the side of the view where its place is.
Vec2 WayOut(const Rect& thing, Vec2 place, const Rect& view) {
    if (!thing.Overlaps(view)) return {};
    if (place.x < view.x) return {view.x - thing.Right(), 0};
    if (place.x >= view.Right()) return {view.Right() - thing.x, 0};
    return {0, place.y < view.y ? view.y - thing.Top() : view.Top() - thing.y};
}

Rect Moved(const Rect& rect, Vec2 way) {
    return {rect.x + way.x, rect.y + way.y, rect.width, rect.height};
}

template <class Counts>
std::vector<Rect> AreasOf(const Counts& counts) {
    std::vector<Rect> areas;
    for (const CoversBoard* cover : CoversBoard::Live()) {
        if (counts(*cover) && !cover->IsHidden()) areas.push_back(cover->AreaOnBoard());
    }
    return areas;
}

/// So that rounding doesn't make neighbours overlap.
constexpr float k_gap = 0.001f;

bool LiesIn(const Rect& thing, const Rect& view) {
    return thing.x >= view.x - k_gap && thing.y >= view.y - k_gap && thing.Right() <= view.Right() + k_gap &&
           thing.Top() <= view.Top() + k_gap;
}

bool IsClear(const Rect& thing, const std::vector<Rect>& areas) {
    return std::ranges::none_of(areas, [&thing](const Rect& area) { return area.Overlaps(thing); });
}

/// Where a thing is clear of all these areas if it moves to the right. They are sorted by their left sides:
/// then none that it has passed can lie in its way again.
float RightOf(Rect thing, const std::vector<Rect>& fromTheLeft) {
    for (const Rect& area : fromTheLeft) {
        if (area.Overlaps(thing)) thing.x = area.Right() + k_gap;
    }
    return thing.x;
}

/// The same to the left.
float LeftOf(Rect thing, const std::vector<Rect>& fromTheRight) {
    for (const Rect& area : fromTheRight) {
        if (area.Overlaps(thing)) thing.x = area.x - thing.width - k_gap;
    }
    return thing.x;
}

}  // namespace

std::vector<Rect> FreeView::Covered() {
    return AreasOf([](const CoversBoard& cover) { return !cover.Passes(); });
}

std::vector<Rect> FreeView::CoveredByScreen() {
    return AreasOf([](const CoversBoard& cover) {
        return !cover.Passes() && !cover.Object().GetComponent<StaysReadable>();
    });
}

std::vector<Rect> FreeView::TakenFromWords() {
    std::vector<Rect> taken = AreasOf([](const CoversBoard&) { return true; });
    for (const StaysReadable* sign : StaysReadable::Live()) taken.push_back(sign->AreaOnBoard());
    return taken;
}

Vec2 FreeView::WayToClearPlace(const Rect& home, const std::vector<Rect>& covered) {
    const Rect view = FreeArea();
    const Vec2 wayIntoView = home.WayInto(view);
    const Rect inView = Moved(home, wayIntoView);
    if (IsClear(inView, covered)) return wayIntoView;

    std::vector<Rect> fromTheLeft = covered;
    std::ranges::sort(fromTheLeft, {}, &Rect::x);
    std::vector<Rect> fromTheRight = covered;
    std::ranges::sort(fromTheRight, std::greater(), &Rect::Right);
    // The nearest clear place lies as high as this one, or just above or below something.
    std::vector<float> upward{wayIntoView.y};
    for (const Rect& area : covered)
        upward.insert(upward.end(), {area.y - home.Top() - k_gap, area.Top() - home.y + k_gap});
    std::ranges::sort(upward, {}, [](float y) { return std::abs(y); });

    Vec2 nearest = wayIntoView;
    float shortest = view.width + view.height;
    for (const float y : upward) {
        if (std::abs(y) >= shortest) break;
        const Rect row = Moved(home, {wayIntoView.x, y});
        for (const float x : {RightOf(row, fromTheLeft), LeftOf(row, fromTheRight)}) {
            const Vec2 way{x - home.x, y};
            const float length = Engine::Distance(way, {});
            if (length >= shortest || !LiesIn(Moved(home, way), view)) continue;
            nearest = way;
            shortest = length;
        }
    }
    return nearest;
}

void CoversBoard::Describe(Engine::TypeDescriber<CoversBoard>& type) {
    type.Field("margin", &CoversBoard::m_margin);
    type.Field("passes", &CoversBoard::m_passes);
}

bool CoversBoard::IsHidden() const {
    const auto* widget = Object().GetComponent<Engine::Widget>();
    return widget && widget->Alpha() <= 0;
}

Rect CoversBoard::AreaOnBoard() const {
    const auto* widget = Object().GetComponent<Engine::Widget>();
    const Camera* from = Camera::ForLayer(Object().Layer());
    const Camera* to = Camera::Main();
    if (!widget || !from || !to) return {};
    const Rect area = widget->LocalRect();
    const auto onBoard = [&](float x, float y) {
        return to->ScreenToWorld(from->WorldToScreen(Object().ToWorld().Point({x, y})));
    };
    const Vec3 low = onBoard(area.x - m_margin, area.y - m_margin);
    const Vec3 high = onBoard(area.Right() + m_margin, area.Top() + m_margin);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void StaysReadable::Describe(Engine::TypeDescriber<StaysReadable>& type) {
    type.Field("roomBelow", &StaysReadable::m_roomBelow);
    type.Field("passes", &StaysReadable::m_passes);
    type.Field("moves", &StaysReadable::m_moves);
}

void StaysReadable::OnEnable() {
    const auto firstThatMoves = std::ranges::find(s_live, true, &StaysReadable::m_moves);
    s_live.insert(m_moves ? s_live.end() : firstThatMoves, this);
}

Rect StaysReadable::AreaOnBoard() const {
    if (!Object().GetComponentBelow<Engine::Renderer>()) return {};
    const Rect shown = Globals::GetTotalBounds(Object()).Front();
    return {shown.x, shown.y - m_roomBelow, shown.width, shown.height + m_roomBelow};
}

bool StaysReadable::AnyBelongsAt(Vec2 point) {
    return std::ranges::any_of(s_live, [point](const StaysReadable* sign) {
        return !sign->m_moves && !sign->m_passes && !sign->IsButton() && sign->AreaAfter({}).Contains(point);
    });
}

void StaysReadable::MeasureRoom() {
    constexpr float k_pulse = 1.1f;
    const Rect area = AreaOnBoard();
    const Rect room = area == Rect{} ? area : Moved(area, Object().Position().XY() * -1);
    const bool onlyPulses =
        LiesIn(room, m_room) && m_room.width < room.width * k_pulse && m_room.height < room.height * k_pulse;
    if (!onlyPulses) m_room = room;
}

Rect StaysReadable::AreaAfter(Vec2 step) const {
    return Moved(m_room, Object().Parent()->Position().XY() + step);
}

bool StaysReadable::IsButton() const {
    return Object().GetComponent<CoversBoard>() != nullptr;
}

std::vector<Rect> StaysReadable::OlderSigns() const {
    // Or the words of neighbours read as one line. Buttons over a row of houses touch each other.
    const Vec2 between = IsButton() ? Vec2{-0.02f, -0.02f} : Vec2{0.2f, 0};
    // Clear of more names than these, it would stand far from its thing, and take long to find a place.
    constexpr int k_mostNames = 8;
    int names = 0;
    std::vector<Rect> signs;
    for (const StaysReadable* sign : s_live) {
        if (sign == this || (sign->m_moves && ++names > k_mostNames)) break;
        if (sign->IsButton() != IsButton() || sign->m_passes || sign->m_isHidden) continue;
        if (sign->m_room == Rect{}) continue;
        const Rect area = sign->AreaAfter(sign->m_wantedStep);
        signs.push_back({area.x - between.x, area.y - between.y, area.width + 2 * between.x,
                         area.height + 2 * between.y});
    }
    return signs;
}

Vec2 StaysReadable::StepClearOf(const std::vector<Rect>& taken) const {
    const Vec2 nearest = FreeView::WayToClearPlace(AreaAfter({}), taken);
    // Of two places alike now one is nearer and now the other: it stays at the one where it is, as long as
    // something lies between them.
    constexpr float k_alike = 0.3f;
    const Vec2 here = m_step + FreeView::WayToClearPlace(AreaAfter(m_step), taken);
    const bool staysHere = Engine::Distance(here, nearest) > k_alike &&
                           Engine::Distance(here, {}) < Engine::Distance(nearest, {}) + k_alike &&
                           !IsClear(AreaAfter(here).JoinedWith(AreaAfter(nearest)), taken);
    return staysHere ? here : nearest;
}

const StaysReadable* StaysReadable::OlderTwin() const {
    const auto wordsOf = [](const StaysReadable& sign) {
        const auto* words = sign.Object().GetComponent<Localization_TextObjectToggler>();
        return words ? words->GetText() : "";
    };
    const auto end = std::ranges::find(s_live, this);
    const auto twin = std::find_if(s_live.begin(), end, [&](const StaysReadable* other) {
        // Where it stands by now: in a long row, the last would find their words above the first.
        return other->m_moves && other->AreaAfter(other->m_wantedStep).Overlaps(AreaAfter({})) &&
               wordsOf(*other) == wordsOf(*this);
    });
    return twin == end ? nullptr : *twin;
}

Vec2 StaysReadable::WantedStep() const {
    const Camera* camera = Camera::Main();
    if (!camera || m_room == Rect{}) return m_step;
    const Rect view = camera->WorldRect();
    const Vec2 place = Object().Parent()->Position().XY();
    if (!m_passes && !view.Contains(place)) return WayOut(AreaAfter({}), place, view);
    if (const StaysReadable* twin = m_moves ? OlderTwin() : nullptr)
        return twin->AreaAfter(twin->m_wantedStep).Center() - AreaAfter({}).Center();
    const std::vector<Rect> covered = IsButton() ? FreeView::CoveredByScreen() : FreeView::Covered();
    if (m_passes) return StepClearOf(covered);
    std::vector<Rect> taken = OlderSigns();
    taken.insert(taken.end(), covered.begin(), covered.end());
    const Vec2 step = StepClearOf(taken);
    // Where there is no room for all, it rather lies over its like than under what covers the board.
    return IsClear(AreaAfter(step), taken) ? step : StepClearOf(covered);
}

bool StaysReadable::IsSeenToBelong() const {
    // As far as from the place above a house down to its roof.
    constexpr float k_farthest = 1.7f;
    if (Engine::Distance(m_wantedStep, {}) > k_farthest) return false;
    const Vec2 place = AreaAfter({}).Center();
    const Vec2 here = place + m_wantedStep;
    return std::ranges::none_of(s_live, [&](const StaysReadable* other) {
        if (!other->m_thing || other->m_thing == m_thing) return false;
        const auto* picture = other->m_thing->GetComponentBelow<Engine::Renderer>();
        const Rect thing = picture ? picture->WorldBounds().Front() : Rect();
        // In a crowd it may stand before another thing in its own place already.
        return thing.Contains(here) && !thing.Contains(place);
    });
}

void StaysReadable::OnLateUpdate() {
    constexpr float k_partPerSecond = 10;
    constexpr float k_closeEnough = 0.02f;
    MeasureRoom();
    m_wantedStep = WantedStep();
    if (m_thing) {
        m_isHidden = !IsSeenToBelong();
        Object().GetComponent<Engine::Widget>()->SetAlpha(m_isHidden ? 0 : 1);
    }
    const Vec2 missing = m_wantedStep - m_step;
    // It stands right when it is first seen, and glides when the player moves the view.
    const bool isThere = !m_hasStepped || Engine::Distance(missing, {}) < k_closeEnough;
    const float part = isThere ? 1 : std::min(1.0f, k_partPerSecond * Engine::Time::Delta());
    m_hasStepped = true;
    m_step = m_step + missing * part;
    Object().SetPosition(Object().Parent()->Position() + Vec3(m_step));
}

}  // namespace Quorlan::Velmora
