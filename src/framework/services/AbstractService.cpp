#include "framework/services/AbstractService.h"

#include "framework/TypeNames.h"
#include "framework/errors/QLException.h"
#include "framework/services/ServiceLocator.h"

namespace Quorlan::Framework {

AbstractService::AbstractService(std::unique_ptr<ISubContextDef> contextDef)
    : m_contextDef(std::move(contextDef)) {}

AbstractService::~AbstractService() = default;

void AbstractService::PreAwake() {
    m_status = EnumServiceStatus::AWAKING;
    m_logger = QLLogger::GetLogWriter(typeid(*this));
    InjectDependencies();
    CheckSubContext();
}

void AbstractService::InjectDependencies() {
    const ServiceLocator& locator = ServiceLocator::Instance();
    for (const Dependency& dependency : m_dependencies) {
        if (!locator.HasService(dependency.interface)) {
            throw QLExceptionHelper::CreateException(QLCoreErrors::DEPENDENCY_NOT_READY, typeid(*this),
                                                     {FullTypeName(dependency.interface)});
        }
        IService& service = locator.GetService(dependency.interface);
        dependency.inject(service);
        Logger().Info("Injecting service \"" + FullTypeName(typeid(service)) + "\" as dependency to \"" +
                      FullTypeName(typeid(*this)) + "\"");
    }
}

void AbstractService::CheckSubContext() {
    if (!m_contextDef) return;
    m_contextDef->Init();
    if (const std::optional<std::string> missing = m_contextDef->Validate()) {
        throw QLExceptionHelper::CreateException(QLCoreErrors::SDK_SUB_CONTEXT_CANNOT_BE_VALIDATED,
                                                 typeid(*this), {*missing});
    }
}

}  // namespace Quorlan::Framework
