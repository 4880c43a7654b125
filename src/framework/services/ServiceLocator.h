#pragma once

#include <functional>
#include <memory>
#include <typeindex>
#include <utility>
#include <vector>

#include "framework/services/AbstractService.h"
#include "framework/services/IService.h"

namespace Quorlan::Framework {

/// Services to be loaded, each under the interface by which others will ask for it, in the order of adding.
class ServiceMap {
  public:
    template <class Interface>
    void Add(std::unique_ptr<Interface> service) {
        m_services.emplace_back(typeid(Interface), std::move(service));
    }

  private:
    friend class ServiceLocator;
    std::vector<std::pair<std::type_index, std::unique_ptr<IService>>> m_services;
};

/// Takes one service through its life.
class ServiceDecorator : public IService {
  public:
    explicit ServiceDecorator(std::unique_ptr<IService> service);

    void Awake() override;
    void Start() override;
    void Destroy() override;
    IService& GetOriginalService() const { return *m_service; }
    /// None when the service doesn't derive from AbstractService.
    const AbstractService* GetAbstractService() const { return m_abstractService; }

  private:
    void SetStatus(EnumServiceStatus status);

    std::unique_ptr<IService> m_service;
    AbstractService* m_abstractService = nullptr;
};

/// All services of the program by interface. Main thread only.
class ServiceLocator {
  public:
    static ServiceLocator& Instance();

    /// Wakes, starts and registers one service after the other. An error thrown by one leaves at once: it and
    /// those behind it are not registered. Returns what the callback says, true without one.
    bool LoadServices(ServiceMap services, const std::function<bool()>& postCallback = nullptr);

    /// Throws a QLException when nothing is registered for the interface; ask HasService where that may be.
    IService& GetService(std::type_index type) const;
    template <class Interface>
    Interface& GetService() const {
        return dynamic_cast<Interface&>(GetService(typeid(Interface)));
    }
    bool HasService(std::type_index type) const { return Find(type) != nullptr; }
    template <class Interface>
    bool HasService() const {
        return HasService(typeid(Interface));
    }
    bool IsServiceStarted(std::type_index type) const;
    EnumServiceStatus GetServiceStatus(std::type_index type) const;

    /// Ends every service, in the order of registration; they stay registered.
    void Destroy();
    bool IsBooted() const { return m_isBooted; }

  private:
    ServiceLocator();

    void Boot(std::type_index key, std::unique_ptr<IService> service);
    const ServiceDecorator* Find(std::type_index type) const;

    LogWriter m_logger;
    std::vector<std::pair<std::type_index, std::unique_ptr<ServiceDecorator>>> m_services;
    bool m_firstRun = true;
    bool m_isBooted = false;
};

}  // namespace Quorlan::Framework
