#include "backend/CommonModule.h"

#include "backend/RemoteAdapterFactory.h"
#include "engine/core/Log.h"

namespace Quorlan::Velmora {

void MockCommonRemoteAdapter::GetCurrentServerUTC(const std::string& /*callbackPayload*/,
                                                  ServerTimeHandler /*onSuccess*/,
                                                  GameBackendErrorHandler /*onError*/) {}

void MockCommonRemoteAdapter::GetApplicationSettings(const std::string& applicationID,
                                                     AppSettingsHandler onSuccess,
                                                     GameBackendErrorHandler /*onError*/) {
    Engine::Log::Info("i_applicationID:" + applicationID);
    onSuccess({});
}

CommonGBSModule::CommonGBSModule()
    : GameBackendAdapterModule("Common", "Common module adapter is not set.", [](const std::string& name) {
          return MakeInProcessAdapter<ICommonRemoteAdapter, MockCommonRemoteAdapter>(
              name, "CommonRemoteAdapterFactory", "the Common Remote Adapter");
      }) {}

void CommonGBSModule::GetCurrentServerUTC(const std::string& callbackPayload, ServerTimeHandler onSuccess,
                                          GameBackendErrorHandler onError) {
    if (ICommonRemoteAdapter* adapter = Gate(onError)) {
        adapter->GetCurrentServerUTC(callbackPayload, std::move(onSuccess), std::move(onError));
    }
}

void CommonGBSModule::GetApplicationSettings(const std::string& applicationID, AppSettingsHandler onSuccess,
                                             GameBackendErrorHandler onError) {
    if (ICommonRemoteAdapter* adapter = Gate(onError)) {
        adapter->GetApplicationSettings(applicationID, std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
