#pragma once

#include <cstdlib>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/core/Files.h"
#include "engine/core/StoredSettings.h"
#include "engine/native/NativeServices.h"
#include "framework/logging/QLLogger.h"
#include "tests/engine/EngineTest.h"

/// A fresh process, as far as the framework can tell, on a device and with a data folder of its own.
class FrameworkTest : public EngineTest {
  protected:
    FrameworkTest() : m_log(std::make_shared<Quorlan::Framework::TestPlugin>()) {
        Quorlan::Engine::Native::TheServices().device = std::make_unique<Device>();
        char folder[] = "/tmp/velmora-test-XXXXXX";
        m_folder = mkdtemp(folder);
        Quorlan::Engine::Files::SetDataFolder(m_folder);
        Quorlan::Framework::QLLogger::GetPluginContainer().AddPlugin(m_log);
        Quorlan::Engine::StoredSettings::Reload();
    }
    ~FrameworkTest() override {
        Restart();
        Quorlan::Framework::QLLogger::GetPluginContainer().RemovePlugin(m_log);
        std::filesystem::remove_all(m_folder);
    }

    /// What is only in memory is gone.
    static void Restart() {
        Quorlan::Engine::World::Clear();
        Quorlan::Engine::StaticState::Reset(Quorlan::Engine::StaticState::Lifetime::Process);
        Quorlan::Engine::StoredSettings::Reload();
    }
    std::string Path(const std::string& name) const { return m_folder + "/" + name; }
    /// Everything that was logged, a line an entry.
    std::string LoggedText() const {
        std::string text;
        for (const auto& entry : m_log->Stack()) text += entry.message + "\n";
        return text;
    }

  private:
    /// The machine that runs the tests may have no identifier.
    struct Device : Quorlan::Engine::Native::DeviceFacts {
        std::string Identifier() const override { return "a device of the tests"; }
    };

    std::string m_folder;
    std::shared_ptr<Quorlan::Framework::TestPlugin> m_log;
};

/// The text of the exception that `call` throws.
template <class Exception, class Call>
std::string ThrownBy(Call call) {
    try {
        call();
    } catch (const Exception& exception) {
        return exception.what();
    }
    return "nothing was thrown";
}
