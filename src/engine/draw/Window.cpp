#include "engine/draw/Window.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <stdexcept>
#include <string_view>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CardPainter.h"
#include "engine/draw/CardTexture.h"
#include "engine/draw/Texture.h"
#include "engine/draw/WindowEvents.h"
#include "engine/input/Input.h"

namespace Quorlan::Engine::Window {

namespace {

SDL_Window* s_window = nullptr;
SDL_GLContext s_context = nullptr;
std::unique_ptr<CardPainter> s_painter;
DrawList s_list;
bool s_showsFrames = false;

/// Once; it stays on until the program ends, as unloading graphics drivers leaks.
bool StartVideo() {
    if (SDL_WasInit(SDL_INIT_VIDEO) != 0) return true;
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // Who comes back from another window means what he clicks on.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    // Where it finds no screen, SDL draws out of sight without being asked.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !std::getenv("SDL_VIDEODRIVER")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        SDL_SetError("neither X nor Wayland answers");
        return false;
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    return SDL_GL_LoadLibrary(nullptr) == 0;
}

/// Of the title bar and the task bar: a picture of the "textures" folder.
void ShowIcon() {
    const TextureRef icon = Texture::Find("WindowIcon");
    if (!icon) return;
    Image pixels = icon->Pixels();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        pixels.pixels.data(), pixels.width, pixels.height, 8 * pixels.channels,
        pixels.width * pixels.channels, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return;
    SDL_SetWindowIcon(s_window, surface);
    SDL_FreeSurface(surface);
}

bool Create(int width, int height, const std::string& title) {
    constexpr Uint32 k_flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    s_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                k_flags);
    if (!s_window) return false;
    ShowIcon();
    s_context = SDL_GL_CreateContext(s_window);
    return s_context != nullptr;
}

/// While it lives, all is drawn into memory instead, in the size that Input tells: a picture may have another
/// size than the window.
class Canvas {
  public:
    Canvas(int width, int height) {
        glGenFramebuffers(1, &m_frame);
        glGenRenderbuffers(1, &m_pixels);
        glBindFramebuffer(GL_FRAMEBUFFER, m_frame);
        glBindRenderbuffer(GL_RENDERBUFFER, m_pixels);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, m_pixels);
    }
    ~Canvas() {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glDeleteRenderbuffers(1, &m_pixels);
        glDeleteFramebuffers(1, &m_frame);
    }
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

  private:
    GLuint m_frame = 0;
    GLuint m_pixels = 0;
};

void DrawCameras() {
    const Vec2 screen = Input::ScreenSize();
    s_painter->Clear({0, 0, screen.x, screen.y}, {0, 0, 0, 1});
    for (const Camera* camera : Camera::Live()) {
        if (camera->Background().a > 0) s_painter->Clear(camera->PixelRect(), camera->Background());
        camera->Collect(s_list);
        s_painter->Paint(s_list, camera->PixelRect());
    }
}

}  // namespace

bool Open(int width, int height, const std::string& title) {
    Close();
    if (!StartVideo() || !Create(width, height, title)) {
        const bool hasScreen = SDL_WasInit(SDL_INIT_VIDEO) != 0;
        DeveloperErrors::Report(
            (hasScreen ? "No picture can be drawn: " : "There is no screen to play on: ") +
            std::string(SDL_GetError()));
        Close();
        return false;
    }
    try {
        s_painter = std::make_unique<CardPainter>();
    } catch (const std::runtime_error& problem) {
        DeveloperErrors::Report(std::string("The graphics card can't draw the game: ") + problem.what());
        Close();
        return false;
    }
    // Waits for the screen, or doesn't where there is none to wait for.
    SDL_GL_SetSwapInterval(1);
    WindowEvents::TellScreen(*s_window);
    s_showsFrames = true;
    return true;
}

bool OpenForScreenshots(int width, int height) {
    if (!Open(width, height, "")) return false;
    s_showsFrames = false;
    return true;
}

void Close() {
    s_painter.reset();
    CardTexture::ForgetAll();
    if (s_context) SDL_GL_DeleteContext(s_context);
    if (s_window) SDL_DestroyWindow(s_window);
    s_context = nullptr;
    s_window = nullptr;
}

bool IsOpen() {
    return s_window != nullptr;
}

bool ShowsFrames() {
    return s_window && s_showsFrames;
}

bool PollEvents() {
    return !s_window || WindowEvents::Poll(*s_window);
}

void DrawFrame() {
    if (!s_window) return;
    DrawCameras();
    SDL_GL_SwapWindow(s_window);
    // Without a screen nobody waits for anything, and frames would pile up in the driver.
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") glFinish();
    CardTexture::EndFrame();
}

std::optional<Image> Screenshot() {
    if (!s_window) return std::nullopt;
    const Vec2 size = Input::ScreenSize();
    Image upsideDown(int(size.x), int(size.y));
    // What was shown belongs to the screen now, so it is drawn again.
    const Canvas canvas(upsideDown.width, upsideDown.height);
    DrawCameras();
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, upsideDown.width, upsideDown.height, GL_RGBA, GL_UNSIGNED_BYTE,
                 upsideDown.pixels.data());
    Image image(upsideDown.width, upsideDown.height);
    for (int y = 0; y < image.height; ++y)
        std::memcpy(image.At(0, y), upsideDown.At(0, image.height - 1 - y), std::size_t(image.width) * 4);
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

void ShowMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

void OpenUrl(const std::string& url) {
    if (SDL_OpenURL(url.c_str()) != 0) Log::Error("\"" + url + "\" cannot be opened: " + SDL_GetError());
}

}  // namespace Quorlan::Engine::Window
