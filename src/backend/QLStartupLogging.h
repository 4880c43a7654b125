#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "framework/services/IService.h"

namespace Quorlan::Engine {
class Label;
}

namespace Quorlan::Velmora {

/// The small print on the loading screen.
class QLStartupLoggingUI : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLStartupLoggingUI>& type);
    void OnCreate() override;

    Engine::Handle<Engine::Label> UserIdLabel;
    Engine::Handle<Engine::Label> VersionLabel;
    Engine::Handle<Engine::Label> LogLabel;
};

/// Shows who plays what, and how far the start has come. Does nothing once the loading screen is gone.
class IStartupLogging : public Framework::IService {
  public:
    virtual void DisplayUserId(const std::string& userId) = 0;
    virtual void DisplayAppVersion(const std::string& version) = 0;
    virtual void Log(const std::string& message) = 0;
};

class QLStartupLogging : public IStartupLogging {
  public:
    void DisplayUserId(const std::string& userId) override;
    void DisplayAppVersion(const std::string& version) override;
    void Log(const std::string& message) override;

    void Awake() override {}
    void Start() override {}
    void Destroy() override {}
};

}  // namespace Quorlan::Velmora
