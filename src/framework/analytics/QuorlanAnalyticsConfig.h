#pragma once

#include <functional>
#include <map>
#include <string>

namespace Quorlan::Framework::QLAnalytics::SDK {

/// In DEBUG the SDK tells the log each of its steps.
enum class Mode { DEBUG, PROD };
enum class Environment { Sandbox, Production };
/// Whether tracked events are written at once or on a thread of their own.
enum class BufferType { SYNC, ASYNC };

/// Asked anew for each event.
using TextProvider = std::function<std::string()>;

/// Who sends events, and where they go.
class QuorlanAnalyticsConfig {
  public:
    static constexpr const char* SDK_VERSION = "2.0.1";
    /// The root addresses are settings of the build, each with a slash at its end.
    static constexpr const char* ANALYTICS_URL_PROD = "AnalyticsAddress";
    static constexpr const char* ANALYTICS_URL_SANDBOX = "AnalyticsSandboxAddress";

    explicit QuorlanAnalyticsConfig(bool setEnvAutomatically);

    SDK::Mode Mode = SDK::Mode::DEBUG;
    std::string UserUniqueId;
    /// The device's advertising id.
    std::string IDFA;
    std::string ApplicationId;
    std::string ApplicationVersion;
    std::string Device;
    std::string OS;
    /// "02:00:00" is two hours east of UTC.
    std::string Timezone;
    Environment Env = Environment::Production;
    /// Whether the last event arrived: "1" or "0".
    std::string isSDKOnline = "1";
    BufferType bufferType = BufferType::SYNC;
    /// What each event with a payload carries too.
    std::map<std::string, TextProvider> PayloadAdditions;
    /// With these the SDK enciphers its files: 32 hexadecimal digits each.
    std::string StorageKey;
    std::string StorageVector;

    QuorlanAnalyticsConfig& SetApplicationId(std::string id);
    QuorlanAnalyticsConfig& SetMode(SDK::Mode mode);
    QuorlanAnalyticsConfig& SetUserId(std::string id);
    QuorlanAnalyticsConfig& SetIDFA(std::string id);
    QuorlanAnalyticsConfig& SetApplicationVersion(std::string version);
    QuorlanAnalyticsConfig& SetEnvironment(Environment environment);
    QuorlanAnalyticsConfig& SetBuffertype(BufferType type);
    QuorlanAnalyticsConfig& SetEnvironmentAutomatically();
    /// Throws std::invalid_argument for a key that is there.
    QuorlanAnalyticsConfig& AddToPayload(const std::string& key, TextProvider provider);

    void SetSDKOnline() { isSDKOnline = "1"; }
    void SetSDKOffline() { isSDKOnline = "0"; }
    bool IsSDKOnline() const { return isSDKOnline == "1"; }
    std::string SDKVersion() const { return SDK_VERSION; }
    std::string AnalyticsEndpoint() const;
    std::string AttributionEndPoint() const { return AnalyticsEndpoint() + "/id-mapping"; }
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
