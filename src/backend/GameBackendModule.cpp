#include "backend/GameBackendModule.h"

#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendConsts.h"
#include "framework/context/Context.h"

namespace Quorlan::Velmora {

void AbstractGameBackendServiceModule::Awake() {
    EnterAs(EnumModuleStatus::AWAKE, "awake");
}
void AbstractGameBackendServiceModule::Start() {
    EnterAs(EnumModuleStatus::STARTED, "started");
}
void AbstractGameBackendServiceModule::Destroy() {
    EnterAs(EnumModuleStatus::DESTROYED, "destroyed");
}

void AbstractGameBackendServiceModule::EnterAs(EnumModuleStatus status, const char* description) {
    Enter(status, std::string("GameBackendService ") + m_name + " module is " + description + "!");
}

void AbstractGameBackendServiceModule::Enter(EnumModuleStatus status, const std::string& message) {
    m_status = status;
    if (m_logger) m_logger->Info(message);
}

std::string AbstractGameBackendServiceModule::ConfiguredAdapterName() {
    using namespace GameBackendServiceConsts;
    return Framework::Context::GetInstance().Get<std::string>(Context::NAME, Context::KEY__USED_ADAPTER, "");
}

bool AbstractGameBackendServiceModule::RequireSignIn(const GameBackendErrorHandler& onError) {
    const AuthenticationGBSModule* authentication = GameBackend::AuthenticationModule();
    if (authentication && authentication->IsAuthenticated()) return true;
    onError(GameBackendServiceException("You must authenticate to the backend service first"));
    return false;
}

}  // namespace Quorlan::Velmora
