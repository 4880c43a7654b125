#pragma once

namespace Quorlan::Framework {

/// A long-lived part of the program that others find through the ServiceLocator by its interface.
class IService {
  public:
    virtual ~IService() = default;

    /// Awake and Start run once each, before the service is registered: the services registered earlier can
    /// be used, later ones can't.
    virtual void Awake() = 0;
    virtual void Start() = 0;
    virtual void Destroy() = 0;
};

}  // namespace Quorlan::Framework
