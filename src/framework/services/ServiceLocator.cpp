#include "framework/services/ServiceLocator.h"

#include "engine/core/StaticState.h"
#include "framework/TypeNames.h"
#include "framework/errors/QLException.h"

namespace Quorlan::Framework {

namespace {

std::string Quoted(std::type_index type) {
    return "\"" + FullTypeName(type) + "\"";
}

}  // namespace

ServiceDecorator::ServiceDecorator(std::unique_ptr<IService> service)
    : m_service(std::move(service)), m_abstractService(dynamic_cast<AbstractService*>(m_service.get())) {}

void ServiceDecorator::Awake() {
    if (m_abstractService) m_abstractService->PreAwake();
    m_service->Awake();
    SetStatus(EnumServiceStatus::AWAKE);
}

void ServiceDecorator::Start() {
    SetStatus(EnumServiceStatus::STARTING);
    m_service->Start();
    SetStatus(EnumServiceStatus::STARTED);
}

void ServiceDecorator::Destroy() {
    SetStatus(EnumServiceStatus::DESTROYING);
    m_service->Destroy();
    SetStatus(EnumServiceStatus::DESTROYED);
}

void ServiceDecorator::SetStatus(EnumServiceStatus status) {
    if (m_abstractService) m_abstractService->m_status = status;
}

ServiceLocator::ServiceLocator() : m_logger(QLLogger::GetLogWriter(typeid(ServiceLocator))) {
    StaticState::Register(StaticState::Lifetime::Process, "services", [this] {
        // The last one first: a service may use those before it until it is gone.
        while (!m_services.empty()) m_services.pop_back();
        m_firstRun = true;
        m_isBooted = false;
    });
}

ServiceLocator& ServiceLocator::Instance() {
    static ServiceLocator locator;
    return locator;
}

bool ServiceLocator::LoadServices(ServiceMap services, const std::function<bool()>& postCallback) {
    for (auto& [key, service] : services.m_services) Boot(key, std::move(service));
    if (m_firstRun) m_isBooted = true;
    m_firstRun = false;
    const bool result = postCallback ? postCallback() : true;
    m_logger.Info(std::string("Loading services ") + (result ? "completed successfully!" : "failed!"));
    return result;
}

void ServiceLocator::Boot(std::type_index key, std::unique_ptr<IService> service) {
    const std::string skip = ". Skipping in this load operation.";
    if (!service) {
        m_logger.Log(LogLevel::Custom, "Service object is null with service key " + Quoted(key) + skip,
                     "#ff0000");
        return;
    }
    if (HasService(key)) {
        m_logger.Log(LogLevel::Custom, "Service already loaded with service key " + Quoted(key) + skip,
                     "#ff0000");
        return;
    }
    auto decorator = std::make_unique<ServiceDecorator>(std::move(service));
    decorator->Awake();
    m_logger.Info("Service " + Quoted(key) + " is awake!");
    decorator->Start();
    m_logger.Info("Service " + Quoted(key) + " is started!");
    m_services.emplace_back(key, std::move(decorator));
}

IService& ServiceLocator::GetService(std::type_index type) const {
    if (const ServiceDecorator* service = Find(type)) return service->GetOriginalService();
    m_logger.Critical("Somebody is trying to access service " + Quoted(type) +
                      " but service is not ready yet.");
    throw QLExceptionHelper::CreateException(QLCoreErrors::SERVICE_NOT_READY, type, {FullTypeName(type)});
}

bool ServiceLocator::IsServiceStarted(std::type_index type) const {
    const ServiceDecorator* service = Find(type);
    if (!service) return false;
    const AbstractService* abstractService = service->GetAbstractService();
    return !abstractService || abstractService->Status() == EnumServiceStatus::STARTED;
}

EnumServiceStatus ServiceLocator::GetServiceStatus(std::type_index type) const {
    const ServiceDecorator* service = Find(type);
    if (!service) return EnumServiceStatus::NOT_STARTED;
    if (service->GetAbstractService()) return service->GetAbstractService()->Status();
    m_logger.Critical(
        "Trying to check status of a service which is implemented with Service API V1 from a V2 API method. "
        "\"ServiceLocator.Instance.GetServiceStatus(Type)\" method only works with services implemnented V2. "
        "Please update your service implementation.");
    return EnumServiceStatus::NOT_STARTED;
}

void ServiceLocator::Destroy() {
    for (const auto& [key, service] : m_services) service->Destroy();
    m_isBooted = false;
}

const ServiceDecorator* ServiceLocator::Find(std::type_index type) const {
    for (const auto& [key, service] : m_services) {
        if (key == type) return service.get();
    }
    return nullptr;
}

}  // namespace Quorlan::Framework
