#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeindex>

#include "backend/GameBackendServiceException.h"
#include "framework/logging/QLLogger.h"

namespace Quorlan::Velmora {

enum class EnumModuleStatus { NOT_STARTED, AWAKE, STARTED, DESTROYED };

/// One feature of the game backend, owned by the GameBackendService.
class IGameBackendServiceModule {
  public:
    virtual ~IGameBackendServiceModule() = default;
    virtual void Awake() = 0;
    virtual void Start() = 0;
    virtual void Destroy() = 0;
    virtual void SetLogger(Framework::LogWriter logger) = 0;
};

/// A module class that can be switched on by configuration.
struct GameBackendModuleType {
    template <class Module>
    static GameBackendModuleType Of() {
        return {typeid(Module), [] { return std::make_shared<Module>(); }};
    }

    std::type_index type;
    std::function<std::shared_ptr<IGameBackendServiceModule>()> make;
};

/// A module that is ready as soon as it is awake; what it asks for goes to its adapter.
class AbstractGameBackendServiceModule : public IGameBackendServiceModule {
  public:
    EnumModuleStatus Status() const { return m_status; }

    void SetLogger(Framework::LogWriter logger) override { m_logger = std::move(logger); }
    void Awake() override;
    void Start() override;
    void Destroy() override;

  protected:
    /// `name` is how log lines call the module.
    explicit AbstractGameBackendServiceModule(const char* name) : m_name(name) {}

    /// Empty when the configuration names none.
    static std::string ConfiguredAdapterName();
    /// False, and the request's error callback was called, when the player isn't signed in.
    static bool RequireSignIn(const GameBackendErrorHandler& onError);
    /// `message` tells of it in the log.
    void Enter(EnumModuleStatus status, const std::string& message);

  private:
    void EnterAs(EnumModuleStatus status, const char* description);

    const char* m_name;
    EnumModuleStatus m_status = EnumModuleStatus::NOT_STARTED;
    std::optional<Framework::LogWriter> m_logger;
};

/// A module whose requests are answered by an adapter, made when the module wakes.
template <class Adapter>
class GameBackendAdapterModule : public AbstractGameBackendServiceModule {
  public:
    void Awake() override {
        m_adapter = m_makeAdapter(ConfiguredAdapterName());
        AbstractGameBackendServiceModule::Awake();
    }
    void Destroy() override {
        DropAdapter();
        AbstractGameBackendServiceModule::Destroy();
    }

  protected:
    using MakeAdapter = std::unique_ptr<Adapter> (*)(const std::string& adapterName);

    GameBackendAdapterModule(const char* name, const char* missingText, MakeAdapter makeAdapter)
        : AbstractGameBackendServiceModule(name), m_missingText(missingText), m_makeAdapter(makeAdapter) {}

    /// None without an adapter; the error callback was called then.
    Adapter* RequireAdapter(const GameBackendErrorHandler& onError) const {
        if (!m_adapter) onError(GameBackendServiceException(m_missingText));
        return m_adapter.get();
    }
    /// The adapter, if the player is signed in too; else none, and the error callback was called.
    Adapter* Gate(const GameBackendErrorHandler& onError) const {
        Adapter* adapter = RequireAdapter(onError);
        return adapter && RequireSignIn(onError) ? adapter : nullptr;
    }
    Adapter* GetAdapter() const { return m_adapter.get(); }
    void DropAdapter() { m_adapter.reset(); }

  private:
    const char* m_missingText;
    MakeAdapter m_makeAdapter;
    std::unique_ptr<Adapter> m_adapter;
};

}  // namespace Quorlan::Velmora
