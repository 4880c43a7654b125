#include "backend/VLSocialGBSModule.h"

#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/QLServices.h"
#include "backend/VLSocialRemoteAdapterFactory.h"
#include "framework/TypeNames.h"
#include "framework/services/IUserService.h"

namespace Quorlan::Velmora {

VLSocialGBSModule::VLSocialGBSModule()
    : VLSocialGBSModule(VLSocialRemoteAdapterFactory::GetVLSocialRemoteAdapter) {}

VLSocialGBSModule::VLSocialGBSModule(MakeAdapter makeAdapter)
    : GameBackendAdapterModule("Velmora Social GameBackendService", "", makeAdapter) {}

void VLSocialGBSModule::Destroy() {
    DropAdapter();
    Enter(EnumModuleStatus::DESTROYED, "Velmora Social GameBackendService module is destroyed!");
}

const char* VLSocialGBSModule::WhyClosed() const {
    if (!GetAdapter()) return "Adapter is not set on module. ";
    const AuthenticationGBSModule* authentication = GameBackend::AuthenticationModule();
    const bool isSignedIn = authentication && authentication->IsAuthenticated();
    return isSignedIn ? nullptr : "You must authenticate to the backend service first. ";
}

std::string VLSocialGBSModule::RequesterID() {
    return QLServices::GetUserService().GetUserID();
}

GameBackendServiceException VLSocialGBSModule::Refusal(const char* reason, std::type_index request) {
    return GameBackendServiceException(std::string(reason) +
                                       "[module:" + Framework::ShortTypeName(typeid(VLSocialGBSModule)) +
                                       "][request:" + Framework::ShortTypeName(request) + "]");
}

}  // namespace Quorlan::Velmora
