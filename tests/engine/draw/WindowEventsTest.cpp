#include <SDL.h>

#include "engine/draw/Window.h"
#include "tests/engine/EngineTest.h"

using namespace Quorlan::Engine;

namespace {

class WindowEventsTest : public EngineTest {
  protected:
    WindowEventsTest() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        EXPECT_TRUE(Window::OpenForScreenshots(80, 40));
        window = SDL_GL_GetCurrentWindow();
        Window::PollEvents();
    }
    ~WindowEventsTest() override { Window::Close(); }

    void Tell(SDL_WindowEventID what) const {
        SDL_Event event{};
        event.window.type = SDL_WINDOWEVENT;
        event.window.windowID = SDL_GetWindowID(window);
        event.window.event = static_cast<Uint8>(what);
        SDL_PushEvent(&event);
        Window::PollEvents();
    }

    SDL_Window* window = nullptr;
};

}  // namespace

TEST_F(WindowEventsTest, TheGameStandsStillJustWhileItsWindowIsOutOfSight) {
    EXPECT_FALSE(World::IsPaused());
    SDL_HideWindow(window);
    Window::PollEvents();
    EXPECT_TRUE(World::IsPaused());
    // Some desktops still hand the window the keys as it goes.
    for (const SDL_WindowEventID late : {SDL_WINDOWEVENT_FOCUS_GAINED, SDL_WINDOWEVENT_FOCUS_LOST})
        Tell(late);
    EXPECT_TRUE(World::IsPaused());
    SDL_ShowWindow(window);
    Window::PollEvents();
    EXPECT_FALSE(World::IsPaused());
    // And some tell late that it went.
    Tell(SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_FALSE(World::IsPaused());
}
