#include "backend/GameBackendModule.h"

#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendConsts.h"
#include "framework/context/Context.h"

namespace Quorlan::Velmora {

void AbstractGameBackendServiceModule::Awake() {
    Enter(EnumModuleStatus::AWAKE, "awake");
}
void AbstractGameBackendServiceModule::Start() {
    Enter(EnumModuleStatus::STARTED, "started");
}
void AbstractGameBackendServiceModule::Destroy() {
    Enter(EnumModuleStatus::DESTROYED, "destroyed");
}

void AbstractGameBackendServiceModule::Enter(EnumModuleStatus status, const char* description) {
    m_status = status;
    if (m_logger)
        m_logger->Info(std::string("GameBackendService ") + m_name + " module is " + description + "!");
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
