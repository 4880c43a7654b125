#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// Takes pictures of what shows, one in each size that a store asks for, into the folder "screenshots" beside
/// the saves.
class ScreenshotSet : public Singleton<ScreenshotSet> {
  public:
    static void Describe(Engine::TypeDescriber<ScreenshotSet>& type) {
        type.Required("sizes", &ScreenshotSet::m_sizes);
    }

    void StartCapture();
    bool IsBusy() const { return m_capture.IsRunning(); }

  private:
    Engine::Task Capture();

    /// In pixels.
    std::vector<Engine::Vec2> m_sizes;
    Engine::TaskHandle m_capture;
};

}  // namespace Quorlan::Velmora
