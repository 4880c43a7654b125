#include "engine/draw/WindowEvents.h"

#include <SDL.h>

#include <string>

#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace Quorlan::Engine::WindowEvents {

namespace {

/// From window points, y downward, to pixels, y upward.
Vec2 ToPixels(SDL_Window& window, int x, int y) {
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(&window, &width, &height);
    const Vec2 screen = Input::ScreenSize();
    return {float(x) / float(width) * screen.x, screen.y - float(y) / float(height) * screen.y};
}

Vec2 ToPixels(const SDL_TouchFingerEvent& finger) {
    const Vec2 screen = Input::ScreenSize();
    return {finger.x * screen.x, (1 - finger.y) * screen.y};
}

/// The names that Input documents.
std::string KeyName(const SDL_Keysym& pressed) {
    const SDL_Keycode key = pressed.sym;
    // The key before the digits is the same one on each keyboard, whatever is written on it.
    if (pressed.scancode == SDL_SCANCODE_GRAVE) return "Backquote";
    if (key == SDLK_SPACE) return "Spacebar";
    if (key == SDLK_AC_BACK) return "Escape";
    if (key == SDLK_KP_ENTER) return "Return";
    return SDL_GetKeyName(key);
}

void TellKeyboard(SDL_Window& window) {
    const std::optional<Rect>& place = Input::KeyboardPlace();
    const bool isShown = SDL_IsTextInputActive();
    if (place.has_value() == isShown) return;
    if (!place) return SDL_StopTextInput();
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(&window, &width, &height);
    const Vec2 screen = Input::ScreenSize();
    const Vec2 scale{float(width) / screen.x, float(height) / screen.y};
    const SDL_Rect area{int(place->x * scale.x), int((screen.y - place->Top()) * scale.y),
                        int(place->width * scale.x), int(place->height * scale.y)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

/// Minimised, or on a part of the desktop that doesn't show. Whoever uses it sees it, though, whatever his
/// desktop says.
bool IsOutOfSight(SDL_Window& window) {
    const Uint32 flags = SDL_GetWindowFlags(&window);
    return (flags & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)) != 0 && (flags & SDL_WINDOW_INPUT_FOCUS) == 0;
}

void Handle(SDL_Window& window, const SDL_WindowEvent& event) {
    if (event.event == SDL_WINDOWEVENT_SIZE_CHANGED) TellScreen(window);
    if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        Input::SetFocus(false);
        // Nobody tells when the button is let go of now.
        Input::Release(Input::k_mouseTouch, Input::PointerPosition(), true);
    }
    if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED) Input::SetFocus(true);
    // Each desktop has an order of its own for what it tells as the window goes and comes back, and leaves
    // some of it out. The window knows how it ended.
    World::Pause(IsOutOfSight(window));
}

void Handle(SDL_Window& window, const SDL_Event& event) {
    switch (event.type) {
        case SDL_WINDOWEVENT:
            return Handle(window, event.window);
        case SDL_MOUSEMOTION: {
            const Vec2 place = ToPixels(window, event.motion.x, event.motion.y);
            Input::Move(Input::k_mouseTouch, place);
            return Input::MovePointer(place);
        }
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return Input::Press(Input::k_mouseTouch, ToPixels(window, event.button.x, event.button.y));
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return Input::Release(Input::k_mouseTouch, ToPixels(window, event.button.x, event.button.y));
        case SDL_MOUSEWHEEL:
            return Input::Scroll(event.wheel.preciseY);
        case SDL_FINGERDOWN:
            return Input::Press(event.tfinger.fingerId, ToPixels(event.tfinger));
        case SDL_FINGERMOTION:
            return Input::Move(event.tfinger.fingerId, ToPixels(event.tfinger));
        case SDL_FINGERUP:
            return Input::Release(event.tfinger.fingerId, ToPixels(event.tfinger));
        case SDL_KEYDOWN:
            return Input::PressKey(KeyName(event.key.keysym));
        case SDL_KEYUP:
            return Input::ReleaseKey(KeyName(event.key.keysym));
        case SDL_TEXTINPUT:
            return Input::Type(event.text.text);
        case SDL_APP_DIDENTERBACKGROUND:
            return World::Pause(true);
        case SDL_APP_WILLENTERFOREGROUND:
            return World::Pause(false);
        default:
            return;
    }
}

}  // namespace

bool Poll(SDL_Window& window) {
    TellKeyboard(window);
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) return false;
        Handle(window, event);
    }
    return true;
}

void TellScreen(SDL_Window& window) {
    int width = 0;
    int height = 0;
    SDL_GL_GetDrawableSize(&window, &width, &height);
    float dotsPerInch = 0;
    // An unknown density stays 0, which Input replaces.
    SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(&window), &dotsPerInch, nullptr, nullptr);
    Input::SetScreen({float(width), float(height)}, dotsPerInch);
}

}  // namespace Quorlan::Engine::WindowEvents
