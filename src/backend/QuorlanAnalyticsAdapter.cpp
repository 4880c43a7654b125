#include "backend/QuorlanAnalyticsAdapter.h"

#include "backend/AnalyticsService.h"
#include "engine/core/Log.h"
#include "framework/BuildSettings.h"
#include "framework/Cryptography.h"
#include "framework/analytics/QuorlanAnalytics.h"
#include "framework/app/AppSettings.h"
#include "framework/services/IUserService.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

using Framework::AnalyticsImplementationEvent;
using Framework::AnalyticsParameters;
using Framework::IPersistencyService;
using Framework::IUserService;
using Framework::ServiceLocator;
using namespace Framework::QLAnalytics;

namespace {

IPersistencyService& Database() {
    return ServiceLocator::Instance().GetService<IPersistencyService>();
}

bool IsSecret(const std::string& digits) {
    constexpr std::size_t k_digits = 32;
    return digits.size() == k_digits &&
           digits.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos;
}

/// The build's, or else this installation's own. It must stay the same from run to run: what the last one
/// stored can't be read with another.
std::string StorageSecret(const char* name) {
    const std::string fromBuild = Framework::BuildSettings::Get(name);
    if (IsSecret(fromBuild)) return fromBuild;
    if (!fromBuild.empty()) {
        Engine::Log::Error(std::string("the build's setting \"") + name + "\" must be 32 hexadecimal digits");
    }
    std::string digits = Database().GetString(name);
    if (IsSecret(digits)) return digits;
    digits = Framework::Guid::New();
    std::erase(digits, '-');
    Database().SetString(name, digits, true);
    return digits;
}

}  // namespace

void QuorlanAnalyticsAdapter::SetService(AnalyticsService* value) {
    const AnalyticsService::ImplementationEventListener listener(
        this, &QuorlanAnalyticsAdapter::OnImplementationEventReceived);
    if (service) service->RemoveImplementationEventListener(listener);
    if (value) value->AddImplementationEventListener(listener);
    service = value;
}

void QuorlanAnalyticsAdapter::Start() {
    isReady = SetConfigFromContext() && SDK::QuorlanAnalytics::IsValidConfig(config);
    if (isReady) SDK::QuorlanAnalytics::Init(config);
}

bool QuorlanAnalyticsAdapter::SetConfigFromContext() {
    using namespace AnalyticsServiceConsts;
    config.ApplicationVersion = Framework::AppSettings::version;
    if (ServiceLocator::Instance().HasService<IUserService>()) {
        IUserService& user = ServiceLocator::Instance().GetService<IUserService>();
        config.IDFA = user.GetIDFA();
        config.UserUniqueId = user.GetUserID();
    }
    if (!Framework::Context::GetInstance().HasContext(AnalyticsServiceConsts::CONTEXT_NAME)) {
        Logger().Critical(
            "The context 'AnalyticsService' is not defined. Analytics Service will not be initialized.");
        return false;
    }
    const auto read = [this](auto& target, const char* key, ConfigOptions options = ConfigOptions::None) {
        return AbstractAnalyticsAdapter::SetConfigFromContext(target, key, options);
    };
    const bool isRead = read(config.ApplicationId, KEY__APPLICATION_ID, ConfigOptions::Required) &&
                        read(config.ApplicationVersion, KEY__APPLICATION_VERSION) &&
                        read(config.IDFA, KEY__IDFA) && read(config.UserUniqueId, KEY__USER_UNIQUE_ID) &&
                        read(config.PayloadAdditions, KEY__PAYLOAD_EXTRAS) &&
                        read(config.bufferType, KEY__BUFFER_TYPE);
    if (!isRead) return false;
    const Framework::QLEnvironment environment = service->Environment();
    const bool isForDevelopers =
        environment == Framework::QLEnvironment::DEVELOPMENT || environment == Framework::QLEnvironment::TEST;
    config.Mode = isForDevelopers ? SDK::Mode::DEBUG : SDK::Mode::PROD;
    config.StorageKey = StorageSecret("AnalyticsStorageKey");
    config.StorageVector = StorageSecret("AnalyticsStorageVector");
    return true;
}

SDK::QuorlanAnalyticsConfig& QuorlanAnalyticsAdapter::RunningConfig() {
    SDK::QuorlanAnalyticsConfig* running = SDK::QuorlanAnalytics::config();
    return running ? *running : config;
}

void QuorlanAnalyticsAdapter::AddConfigFromContext(const std::string& key, AnalyticsTextProvider provider) {
    RunningConfig().PayloadAdditions[key] = std::move(provider);
}

void QuorlanAnalyticsAdapter::RemoveConfigFromContext(const std::string& key) {
    RunningConfig().PayloadAdditions.erase(key);
}

std::any QuorlanAnalyticsAdapter::CreateServerRevenueEvent(std::int32_t amount,
                                                           const AnalyticsParameters& parameters) {
    const std::optional<SDK::Event> event =
        SDK::QuorlanAnalytics::CreateServerRevenueEvent(amount, parameters);
    return event ? std::any(*event) : std::any();
}

void QuorlanAnalyticsAdapter::TrackRevenue(std::int32_t amount, const AnalyticsParameters& parameters) {
    SDK::QuorlanAnalytics::TrackRevenue(amount, parameters);
}

void QuorlanAnalyticsAdapter::TrackEvent(const std::string& eventName,
                                         const AnalyticsParameters& parameters) {
    SDK::QuorlanAnalytics::TrackEvent(eventName, parameters);
}

void QuorlanAnalyticsAdapter::OnImplementationEventReceived(const AnalyticsImplementationEvent& event) {
    if (event.type != AdjustAttributionEvent::TYPE) return;
    if (m_isSendingAttribution || Database().GetBool(ATTRIBUTION_SENT_DB_KEY)) {
        Logger().Debug("Adjust attribution sent previously. Skipping resending.");
        return;
    }
    m_isSendingAttribution = true;
    const std::string& id = dynamic_cast<const AdjustAttributionEvent&>(event).adId;
    SDK::QuorlanAnalytics::TrackAttribution(id, "", [this](bool arrived) {
        m_isSendingAttribution = false;
        if (arrived) Database().SetBool(ATTRIBUTION_SENT_DB_KEY, true);
    });
}

}  // namespace Quorlan::Velmora
