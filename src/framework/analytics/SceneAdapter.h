#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

/// The SDK's place in the scene: it survives scene changes, runs the SDK's tasks and hears when the program
/// pauses and ends.
class SceneAdapter : public Engine::Component {
  public:
    static SceneAdapter& Create();

    SceneAdapter& Configurate(SDK::Mode mode);
    void AddListeners(std::function<void(bool)> onPause, std::function<void()> onApplicationQuit);
    void RemoveListeners();
    Engine::TaskHandle AttachCoroutine(Engine::Task task);

    void OnCreate() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

  private:
    void LogStep(const std::string& text) const;

    SDK::Mode m_mode = SDK::Mode::DEBUG;
    std::function<void(bool)> m_onPause;
    std::function<void()> m_onApplicationQuit;
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
