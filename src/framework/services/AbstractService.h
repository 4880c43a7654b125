#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeindex>
#include <vector>

#include "framework/logging/QLLogger.h"

namespace Quorlan::Framework {

class IService;

enum class EnumServiceStatus { NOT_STARTED, AWAKING, AWAKE, STARTING, STARTED, DESTROYING, DESTROYED };

/// What a service needs in its configuration context.
class ISubContextDef {
  public:
    virtual ~ISubContextDef() = default;
    /// Puts the service's own entries, such as its version, into the context.
    virtual void Init() = 0;
    /// Empty when the context holds everything, else what is missing.
    virtual std::optional<std::string> Validate() const = 0;
};

/// What most services share: a status, a logger named after the class, and other services put into its
/// fields before it wakes. A service derives from this and from its own interface.
class AbstractService {
  public:
    explicit AbstractService(std::unique_ptr<ISubContextDef> contextDef = nullptr);
    virtual ~AbstractService();
    AbstractService(const AbstractService&) = delete;
    AbstractService& operator=(const AbstractService&) = delete;

    EnumServiceStatus Status() const { return m_status; }

  protected:
    /// For the constructor: from Awake on, `slot` points to the service registered for this interface.
    template <class Interface>
    void DependsOn(Interface*& slot) {
        m_dependencies.push_back(
            {typeid(Interface), [&slot](IService& service) { slot = &dynamic_cast<Interface&>(service); }});
    }
    /// Usable from Awake on.
    const LogWriter& Logger() const { return *m_logger; }

  private:
    friend class ServiceDecorator;

    struct Dependency {
        std::type_index interface;
        std::function<void(IService&)> inject;
    };

    void PreAwake();
    void InjectDependencies();
    void CheckSubContext();

    EnumServiceStatus m_status = EnumServiceStatus::NOT_STARTED;
    std::optional<LogWriter> m_logger;
    std::unique_ptr<ISubContextDef> m_contextDef;
    std::vector<Dependency> m_dependencies;
};

}  // namespace Quorlan::Framework
