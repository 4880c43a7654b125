#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "backend/GameBackendModule.h"

namespace Quorlan::Velmora {

/// What the backend tells about the live application.
struct RemoteAppSettings {
    std::string CurrentVersion;
    bool ForceUpdate = false;
    std::map<std::string, std::string> DataMap;
};

/// Gets the request's own payload back, and the server's UTC time in seconds and in milliseconds since 1970;
/// either may be absent.
using ServerTimeHandler =
    std::function<void(const std::string& callbackPayload, std::optional<double> serverUTCAsS,
                       std::optional<double> serverUTCAsMS)>;
using AppSettingsHandler = std::function<void(const RemoteAppSettings&)>;

class ICommonRemoteAdapter {
  public:
    virtual ~ICommonRemoteAdapter() = default;
    virtual void GetCurrentServerUTC(const std::string& callbackPayload, ServerTimeHandler onSuccess,
                                     GameBackendErrorHandler onError) = 0;
    virtual void GetApplicationSettings(const std::string& applicationID, AppSettingsHandler onSuccess,
                                        GameBackendErrorHandler onError) = 0;
};

/// Has no clock of its own, so the question for the server's time stays open; the settings are empty.
class MockCommonRemoteAdapter : public ICommonRemoteAdapter {
  public:
    void GetCurrentServerUTC(const std::string& callbackPayload, ServerTimeHandler onSuccess,
                             GameBackendErrorHandler onError) override;
    void GetApplicationSettings(const std::string& applicationID, AppSettingsHandler onSuccess,
                                GameBackendErrorHandler onError) override;
};

/// The server's time and the settings of the live application.
class CommonGBSModule : public GameBackendAdapterModule<ICommonRemoteAdapter> {
  public:
    CommonGBSModule();

    void GetCurrentServerUTC(const std::string& callbackPayload, ServerTimeHandler onSuccess,
                             GameBackendErrorHandler onError);
    void GetApplicationSettings(const std::string& applicationID, AppSettingsHandler onSuccess,
                                GameBackendErrorHandler onError);
};

}  // namespace Quorlan::Velmora
