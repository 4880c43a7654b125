#include "engine/widgets/InterfaceInput.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine::InterfaceInput {

namespace {

// How far a finger may slip before it drags.
constexpr float k_dragInches = 0.1f;
// How soon, and how near, the second click of a double click follows.
constexpr double k_doubleClickSeconds = 0.3;
constexpr float k_doubleClickInches = 0.25f;

struct Press {
    std::int64_t touch = 0;
    Handle<SceneObject> object;
    Handle<Camera> camera;
    Vec2 start;
    Vec2 last;
    Handle<SceneObject> dragged;
    bool clicks = true;
    /// It means what the first click meant, wherever that is by now.
    bool isRepeated = false;
    /// What lay there may have gone with the first: the board behind it isn't meant.
    bool isSecondClick = false;
    bool isOver = false;
};

struct Click {
    Vec2 position;
    double time = -1;
    Handle<SceneObject> object;
    Handle<Camera> camera;
    /// A second one would mean what lies there now.
    bool wasDropped = false;
    /// So long a second one means the same, wherever that is by then.
    double repeatsFor = 0;
};

struct State {
    std::vector<Press> presses;
    Click lastClick;
    double lastPressTime = -1;
    Handle<SceneObject> hovered;
};

State s_state;
std::function<void()> s_clickSound;

const StaticState::Registration s_resetInterfaceInput(StaticState::Lifetime::Process, "interface input", [] {
    s_state = State{};
    s_clickSound = nullptr;
});
// What lay there at the first click went with its scene.
const StaticState::Registration s_dropSecondClick(StaticState::Lifetime::Scene, "second click",
                                                  DropSecondClick);

Vec2 ToWorld(const Camera& camera, Vec2 point) {
    return camera.ScreenToWorld(Vec3(point)).XY();
}

bool IsSeenAt(const Widget& widget, Vec2 point) {
    if (widget.TotalAlpha() <= 0) return false;
    const std::optional<Rect> clip = widget.ClipArea();
    return !clip || clip->Contains(point);
}

/// In the widget's own points.
float DistanceTo(const Widget& widget, Vec2 worldPoint) {
    const Vec2 point = widget.ToLocal(worldPoint);
    const Rect rect = widget.LocalRect();
    const Vec2 nearest{std::clamp(point.x, rect.x, rect.Right()), std::clamp(point.y, rect.y, rect.Top())};
    return Distance(point, nearest);
}

/// What a pointer finds below it: the foremost widget it is on, and the nearest control that it just misses.
struct PointerSearch {
    Vec2 point;
    Widget* foremost = nullptr;
    Widget* missed = nullptr;
    float missedBy = 0;

    void Look(Widget& widget) {
        if (widget.ContainsWorldPoint(point)) {
            if (foremost && widget.Key().IsBelow(foremost->Key())) return;
            if (IsSeenAt(widget, point)) foremost = &widget;
            return;
        }
        if (!widget.IsControl() || !widget.TouchRect().Contains(widget.ToLocal(point))) return;
        const float distance = DistanceTo(widget, point);
        if ((missed && distance >= missedBy) || !IsSeenAt(widget, point)) return;
        missed = &widget;
        missedBy = distance;
    }

    /// A control that is hit keeps the touch, and so does whatever covers the one that was missed.
    Widget* Result() const {
        if (!missed) return foremost;
        const bool isMeant = !foremost || (!foremost->IsControl() && foremost->Key().IsBelow(missed->Key()));
        return isMeant ? missed : foremost;
    }
};

struct Hit {
    Widget* widget = nullptr;
    Camera* camera = nullptr;
};

Hit FindHit(Vec2 screenPoint) {
    // Before their first layout, widgets lie anywhere.
    if (World::IsSceneNew()) return {};
    const std::vector<Camera*> cameras = Camera::Live();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        PointerSearch search{ToWorld(**camera, screenPoint)};
        for (Widget* widget : WidgetTree::InDrawOrder()) {
            if (widget->TakesTouches() && (*camera)->Sees(widget->Object().Layer())) search.Look(*widget);
        }
        if (Widget* found = search.Result()) return {found, *camera};
    }
    return {};
}

/// Calls all live listeners of an object; any of them may end it.
template <class F>
void Tell(const Handle<SceneObject>& object, F call) {
    if (!object) return;
    const std::vector<Handle<Component>> components(object->Components().begin(), object->Components().end());
    for (const Handle<Component>& component : components) {
        if (!component || !component->IsLive()) continue;
        auto* listener = dynamic_cast<TouchListener*>(component.Get());
        if (listener) component->Guarded("A touch", [&call, listener] { call(*listener); });
    }
}

/// This object or the nearest above it with a listener that answers yes.
template <class F>
SceneObject* FindAbove(SceneObject* object, F accepts) {
    for (; object; object = object->Parent()) {
        bool accepted = false;
        Tell(object, [&](TouchListener& listener) { accepted = accepted || accepts(listener); });
        if (accepted) return object;
    }
    return nullptr;
}

bool AreNear(Vec2 one, Vec2 other) {
    return Distance(one, other) <= k_doubleClickInches * Input::DotsPerInch();
}

bool IsSecondClickAt(Vec2 position) {
    const Click& first = s_state.lastClick;
    return Time::UnscaledNow() - first.time <= std::max(k_doubleClickSeconds, first.repeatsFor) &&
           AreNear(first.position, position);
}

void Begin(const Touch& touch) {
    s_state.lastPressTime = Time::UnscaledNow();
    Press press;
    press.touch = touch.id;
    press.start = press.last = touch.position;
    // What was touched while a scene loaded comes in its first frame, and means what lay there before.
    press.isSecondClick = World::IsSceneNew() || IsSecondClickAt(touch.position);
    // A third one is meant.
    const Click first = press.isSecondClick ? std::exchange(s_state.lastClick, {}) : Click{};
    press.clicks = !first.wasDropped;
    press.isRepeated = press.clicks && first.repeatsFor > 0 && first.object && first.camera;
    if (press.isRepeated) {
        press.object = first.object;
        press.camera = first.camera;
    } else if (const Hit hit = FindHit(touch.position); hit.widget) {
        press.object = &hit.widget->Object();
        press.camera = hit.camera;
    }
    s_state.presses.push_back(press);
    if (!press.object) return;
    const Vec2 point = ToWorld(*press.camera, touch.position);
    Tell(press.object, [point](TouchListener& listener) { listener.OnPress(point); });
}

void Move(Press& press, Vec2 position) {
    if (!press.object || !press.camera) return;
    const float slack = k_dragInches * Input::DotsPerInch();
    if (!press.dragged && Distance(press.start, position) > slack) {
        press.dragged =
            FindAbove(press.object.Get(), [](TouchListener& listener) { return listener.WantsDrags(); });
        Tell(press.dragged, [](TouchListener& listener) { listener.OnDragStart(); });
    }
    const Vec2 from = ToWorld(*press.camera, press.last);
    const Vec2 to = ToWorld(*press.camera, position);
    press.last = position;
    if (from == to) return;
    Tell(press.dragged, [from, to](TouchListener& listener) { listener.OnDrag(from, to); });
}

bool EndsWhereItBegan(const Press& press, Vec2 position) {
    if (press.isRepeated) return AreNear(press.start, position);
    const Hit hit = FindHit(position);
    return hit.widget && press.object == &hit.widget->Object();
}

void End(Press& press, const Touch& touch) {
    press.isOver = true;
    const Press ended = press;
    Tell(ended.object, [](TouchListener& listener) { listener.OnRelease(); });
    if (ended.dragged != Handle<SceneObject>()) {
        Tell(ended.dragged, [](TouchListener& listener) { listener.OnDragEnd(); });
        return;
    }
    if (touch.phase == TouchPhase::Canceled) return;
    if (!ended.clicks && !ended.isSecondClick)
        s_state.lastClick = {.position = touch.position, .time = Time::UnscaledNow(), .wasDropped = true};
    if (!ended.object || !ended.clicks || !EndsWhereItBegan(ended, touch.position)) return;
    s_state.lastClick = {touch.position, Time::UnscaledNow(), ended.object, ended.camera};
    bool isHeard = false;
    Tell(ended.object, [&isHeard](TouchListener& listener) {
        isHeard = isHeard || listener.IsHeard();
        listener.OnClick();
    });
    if (isHeard && s_clickSound) s_clickSound();
}

Press* FindPress(std::int64_t touch) {
    const auto found = std::find_if(s_state.presses.begin(), s_state.presses.end(),
                                    [touch](const Press& press) { return press.touch == touch; });
    return found == s_state.presses.end() ? nullptr : &*found;
}

void UpdateTouch(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        Begin(touch);
        return;
    }
    Press* press = FindPress(touch.id);
    if (!press) return;
    Move(*press, touch.position);
    // What was told of the move can't have changed the list: only this function does.
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) End(*press, touch);
}

void UpdateHover() {
    // What a press has brought up below the mouse isn't hovered before that press was let go of everywhere.
    if (!s_state.presses.empty()) return;
    const Widget* widget = IsMouseScheme() ? WidgetAt(Input::PointerPosition()) : nullptr;
    const Handle<SceneObject> now = widget ? &widget->Object() : nullptr;
    if (now == s_state.hovered) return;
    const Handle<SceneObject> before = std::exchange(s_state.hovered, now);
    Tell(before, [](TouchListener& listener) { listener.OnHover(false); });
    Tell(now, [](TouchListener& listener) { listener.OnHover(true); });
}

bool AnyBegins(const std::vector<Touch>& touches) {
    return std::ranges::any_of(touches, [](const Touch& touch) { return touch.phase == TouchPhase::Began; });
}

void UpdateWheel() {
    const float amount = Input::Axis("MouseScrollWheel");
    if (amount == 0) return;
    if (Widget* widget = WidgetAt(Input::PointerPosition())) {
        FindAbove(&widget->Object(), [amount](TouchListener& listener) { return listener.OnScroll(amount); });
    }
}

}  // namespace

void Update() {
    std::erase_if(s_state.presses, [](const Press& press) { return press.isOver; });
    const std::vector<Touch> touches = Input::Touches();
    // A mouse that comes from a button and presses in the same frame is no longer on the button.
    if (AnyBegins(touches)) UpdateHover();
    for (const Touch& touch : touches) UpdateTouch(touch);
    UpdateHover();
    UpdateWheel();
}

SceneObject* HoveredObject() {
    return s_state.hovered.Get();
}

bool IsHovered(const SceneObject& object) {
    const SceneObject* hovered = HoveredObject();
    return hovered && (hovered == &object || hovered->IsBelow(object));
}

SceneObject* TouchedObject() {
    for (const Press& press : s_state.presses) {
        if (press.object) return press.object.Get();
    }
    return nullptr;
}

bool IsInterfaceHit() {
    return HoveredObject() || ActiveTouchCount() > 0;
}

bool IsMouseScheme() {
    return Input::PointerIsMouse();
}

int ActiveTouchCount() {
    return static_cast<int>(std::ranges::count_if(s_state.presses, [](const Press& press) {
        return press.isSecondClick || press.object != Handle<SceneObject>();
    }));
}

unsigned EventLayerMask() {
    unsigned mask = 0;
    for (const Camera* camera : Camera::Live()) mask |= camera->CullingMask();
    return mask;
}

bool PressedOutside(const SceneObject& object) {
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase != TouchPhase::Began) continue;
        const Press* press = FindPress(touch.id);
        const SceneObject* pressed = press ? press->object.Get() : nullptr;
        if (!pressed || (pressed != &object && !pressed->IsBelow(object))) return true;
    }
    return false;
}

void DropClicks() {
    for (Press& press : s_state.presses) press.clicks = false;
}

void DropSecondClick() {
    s_state.lastClick.wasDropped = true;
}

void RepeatWhenClickedAgain(double seconds) {
    s_state.lastClick.repeatsFor = seconds;
}

double LastPressTime() {
    return s_state.lastPressTime;
}

bool IsSecondClick() {
    return std::ranges::any_of(s_state.presses, &Press::isSecondClick);
}

void SetClickSound(std::function<void()> play) {
    s_clickSound = std::move(play);
}

Widget* WidgetAt(Vec2 screenPoint) {
    return FindHit(screenPoint).widget;
}

TapPlace FindTapPlace(std::string_view objectName) {
    const std::string name(objectName);
    const SceneObject* object = World::FindObject(objectName);
    if (!object) return {{}, "there is no active object \"" + name + "\""};
    for (const Widget* widget : object->GetComponentsBelow<Widget>()) {
        const Camera* camera = Camera::ForLayer(widget->Object().Layer());
        if (!widget->TakesTouches() || !camera) continue;
        const Vec2 point = camera->WorldToScreen(widget->WorldPoint({0.5f, 0.5f})).XY();
        const Widget* hit = WidgetAt(point);
        if (hit == widget) return {point, ""};
        const std::string other =
            hit ? "\"" + hit->Object().Name() + "\" lies in front of it" : "it can't be seen";
        return {{}, "\"" + name + "\" can't be touched: " + other};
    }
    return {{}, "\"" + name + "\" has no widget that takes touches"};
}

}  // namespace Quorlan::Engine::InterfaceInput
