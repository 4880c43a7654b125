#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "backend/GameBackendModule.h"
#include "framework/services/AbstractService.h"
#include "framework/services/IService.h"

namespace Quorlan::Velmora {

/// The game's way to its backend: a set of modules, one a feature.
class IGameBackendService : public Framework::IService {
  public:
    virtual bool IsAuthenticated() const = 0;
    /// Throws a GameBackendServiceException for a configured adapter that nobody knows.
    virtual bool IsAvailable() const = 0;

    /// Wakes and starts the module before anybody can reach it. A type that is there stays as it is.
    template <class Module>
    void AddModule() {
        AddModule(GameBackendModuleType::Of<Module>());
    }
    /// None when the module isn't loaded.
    template <class Module>
    std::shared_ptr<Module> GetModule() const {
        return std::static_pointer_cast<Module>(GetModule(typeid(Module)));
    }
    template <class Module>
    void RemoveModule() {
        RemoveModule(typeid(Module));
    }

    virtual void AddModule(const GameBackendModuleType& type) = 0;
    virtual std::shared_ptr<IGameBackendServiceModule> GetModule(std::type_index type) const = 0;
    /// The module isn't destroyed: whoever holds it may go on with it.
    virtual void RemoveModule(std::type_index type) = 0;
};

class GameBackendService : public Framework::AbstractService, public IGameBackendService {
  public:
    using IGameBackendService::AddModule;
    using IGameBackendService::GetModule;
    using IGameBackendService::RemoveModule;

    bool IsAuthenticated() const override;
    bool IsAvailable() const override;
    void AddModule(const GameBackendModuleType& type) override;
    std::shared_ptr<IGameBackendServiceModule> GetModule(std::type_index type) const override;
    void RemoveModule(std::type_index type) override;

    void Awake() override;
    /// Loads the modules and signs the player in.
    void Start() override;
    void Destroy() override;

    static Framework::LogWriter GetLogger();
    static void Log(const std::string& text);
    static void LogMock(const std::string& text);

  private:
    std::vector<std::pair<std::type_index, std::shared_ptr<IGameBackendServiceModule>>> m_modules;
};

}  // namespace Quorlan::Velmora
