/*
 * Takes a picture of the game at each size in m_sizes and writes them as PNG files. StartCapture
 * starts Capture as a task, which changes the screen, lets some frames pass for the layout, saves
 * the picture and at the end puts the first size back.
 */
#include "devtools/ScreenshotSet.h"

#include <filesystem>
#include <optional>

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"

namespace Quorlan::Velmora {

namespace {

/// Anchors and lists take their places one after the other.
constexpr int k_framesToArrange = 5;

void SavePicture(Engine::Vec2 size) {
    const std::optional<Engine::Image> picture = Engine::Window::Screenshot();
    const std::string folder = Engine::Files::DataFolder() + "/screenshots";
    // The size asked for is part of the name, so pictures of different sizes taken at the same
    // time don't overwrite each other.
    const std::string path = folder + "/" + std::to_string(static_cast<std::int64_t>(Engine::Time::Utc())) +
                             "_" + std::to_string(static_cast<int>(size.x)) + "x" +
                             std::to_string(static_cast<int>(size.y)) + ".png";
    std::error_code problem;
    // The error code keeps this from throwing. It isn't looked at, because without the folder the
    // writing below fails and is logged.
    std::filesystem::create_directories(folder, problem);
    if (picture && picture->WritePng(path)) {
        Engine::Log::Info("Screenshot: " + path);
    } else {
        Engine::Log::Error("The screenshot can't be written: " + path);
    }
}

}  // namespace

void ScreenshotSet::StartCapture() {
    m_capture = StartTask("screenshots", Capture());
}

Engine::Task ScreenshotSet::Capture() {
    const Engine::Vec2 window = Engine::Input::ScreenSize();
    const float dotsPerInch = Engine::Input::DotsPerInch();
    // The loop stays in m_sizes across frames, so the list mustn't change while the task runs.
    for (const Engine::Vec2 size : m_sizes) {
        Engine::Input::SetScreen(size, dotsPerInch);
        for (int frame = 0; frame < k_framesToArrange; ++frame) co_await Engine::NextFrame();
        SavePicture(size);
    }
    Engine::Input::SetScreen(window, dotsPerInch);
}

}  // namespace Quorlan::Velmora
