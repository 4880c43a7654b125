#include "engine/input/Input.h"

#include <algorithm>
#include <deque>
#include <functional>
#include <set>
#include <utility>

#include "engine/core/StaticState.h"

namespace Quorlan::Engine::Input {

namespace {

using Names = std::set<std::string, std::less<>>;

// What phones of middling density have; a screen that doesn't know must not make every tap a drag.
constexpr float k_usualDotsPerInch = 160;
constexpr float k_axisPerNotch = 0.1f;

struct State {
    std::vector<Touch> touches;
    Vec2 pointer;
    Vec2 pointerBefore;
    bool pointerIsMouse = true;
    Names held;
    Names pressed;
    Names repeated;
    Names released;
    float scroll = 0;
    std::string typed;
    std::optional<Rect> keyboardPlace;
    Vec2 screenSize{1280, 720};
    float dotsPerInch = k_usualDotsPerInch;
    bool hasFocus = true;
    /// Each tells whether it could happen in this frame; the first that can't, and all after it, wait.
    std::deque<std::function<bool()>> waiting;
};

State s_state;

const StaticState::Registration s_resetInput(StaticState::Lifetime::Process, "input", Reset);

Touch* Find(std::int64_t id) {
    const auto found = std::find_if(s_state.touches.begin(), s_state.touches.end(),
                                    [id](const Touch& touch) { return touch.id == id; });
    return found == s_state.touches.end() ? nullptr : &*found;
}

bool IsOver(const Touch& touch) {
    return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
}

void SetPointer(Vec2 position, bool isMouse) {
    s_state.pointer = position;
    s_state.pointerIsMouse = isMouse;
}

bool BeginTouch(std::int64_t id, Vec2 position) {
    if (const Touch* touch = Find(id)) return !IsOver(*touch);
    const bool isMouse = id == k_mouseTouch;
    s_state.touches.push_back({id, position, TouchPhase::Began, isMouse});
    SetPointer(position, isMouse);
    return true;
}

bool MoveTouch(std::int64_t id, Vec2 position) {
    Touch* touch = Find(id);
    if (!touch || IsOver(*touch)) return true;
    // What is pressed lies where the press was, however late the frame comes.
    if (touch->phase == TouchPhase::Began) return false;
    if (touch->phase == TouchPhase::Stationary) touch->phase = TouchPhase::Moved;
    touch->position = position;
    SetPointer(position, touch->isMouse);
    return true;
}

bool EndTouch(std::int64_t id, Vec2 position, bool canceled) {
    Touch* touch = Find(id);
    if (!touch) return true;
    if (touch->phase == TouchPhase::Began) return false;
    touch->phase = canceled ? TouchPhase::Canceled : TouchPhase::Ended;
    touch->position = position;
    SetPointer(position, touch->isMouse);
    return true;
}

void ForgetLastFrame() {
    std::erase_if(s_state.touches, IsOver);
    for (Touch& touch : s_state.touches) touch.phase = TouchPhase::Stationary;
    s_state.pressed.clear();
    s_state.repeated.clear();
    s_state.released.clear();
    s_state.typed.clear();
    s_state.scroll = 0;
    s_state.pointerBefore = s_state.pointer;
}

bool AnyTouch(TouchPhase phase) {
    return std::any_of(s_state.touches.begin(), s_state.touches.end(),
                       [phase](const Touch& touch) { return touch.phase == phase; });
}

constexpr std::string_view k_mainAction = "MainAction";

}  // namespace

const std::vector<Touch>& Touches() {
    return s_state.touches;
}
Vec2 PointerPosition() {
    return s_state.pointer;
}
bool PointerIsMouse() {
    return s_state.pointerIsMouse;
}

bool IsHeld(std::string_view button) {
    if (button == k_mainAction) return !std::all_of(s_state.touches.begin(), s_state.touches.end(), IsOver);
    return s_state.held.contains(button);
}

bool WasPressed(std::string_view button) {
    return button == k_mainAction ? AnyTouch(TouchPhase::Began) : s_state.pressed.contains(button);
}

bool WasTyped(std::string_view key) {
    return s_state.pressed.contains(key) || s_state.repeated.contains(key);
}

bool WasReleased(std::string_view button) {
    if (button == k_mainAction) return AnyTouch(TouchPhase::Ended) || AnyTouch(TouchPhase::Canceled);
    return s_state.released.contains(button);
}

float Axis(std::string_view axis) {
    if (axis == "MouseScrollWheel") return s_state.scroll;
    if (axis == "MouseX") return s_state.pointer.x - s_state.pointerBefore.x;
    if (axis == "MouseY") return s_state.pointer.y - s_state.pointerBefore.y;
    return IsHeld(axis) ? 1 : 0;
}

const std::string& TypedText() {
    return s_state.typed;
}
Vec2 ScreenSize() {
    return s_state.screenSize;
}
float DotsPerInch() {
    return s_state.dotsPerInch;
}
bool HasFocus() {
    return s_state.hasFocus;
}

void SetScreen(Vec2 size, float dotsPerInch) {
    s_state.screenSize = size;
    s_state.dotsPerInch = dotsPerInch > 0 ? dotsPerInch : k_usualDotsPerInch;
}
void SetFocus(bool hasFocus) {
    s_state.hasFocus = hasFocus;
}

void Press(std::int64_t touch, Vec2 position) {
    s_state.waiting.push_back([=] { return BeginTouch(touch, position); });
}

void Move(std::int64_t touch, Vec2 position) {
    s_state.waiting.push_back([=] { return MoveTouch(touch, position); });
}

void Release(std::int64_t touch, Vec2 position, bool canceled) {
    s_state.waiting.push_back([=] { return EndTouch(touch, position, canceled); });
}

void MovePointer(Vec2 position) {
    s_state.waiting.push_back([=] {
        // What is let go lies where that happened, however late the frame comes.
        if (AnyTouch(TouchPhase::Ended)) return false;
        SetPointer(position, true);
        return true;
    });
}

void Scroll(float notches) {
    s_state.waiting.push_back([=] {
        s_state.scroll += notches * k_axisPerNotch;
        return true;
    });
}

void PressKey(std::string_view key) {
    s_state.waiting.push_back([name = std::string(key)] {
        if (s_state.released.contains(name)) return false;
        const bool isNew = s_state.held.insert(name).second;
        (isNew ? s_state.pressed : s_state.repeated).insert(name);
        return true;
    });
}

void ReleaseKey(std::string_view key) {
    s_state.waiting.push_back([name = std::string(key)] {
        if (s_state.pressed.contains(name)) return false;
        if (s_state.held.erase(name) > 0) s_state.released.insert(name);
        return true;
    });
}

void Type(std::string_view text) {
    s_state.waiting.push_back([typed = std::string(text)] {
        s_state.typed += typed;
        return true;
    });
}

void BeginFrame() {
    ForgetLastFrame();
    while (!s_state.waiting.empty() && s_state.waiting.front()()) s_state.waiting.pop_front();
}

void ShowKeyboard(Rect writtenAt) {
    s_state.keyboardPlace = writtenAt;
}

void HideKeyboard() {
    s_state.keyboardPlace.reset();
}

const std::optional<Rect>& KeyboardPlace() {
    return s_state.keyboardPlace;
}

void Reset() {
    s_state = State{};
}

}  // namespace Quorlan::Engine::Input
