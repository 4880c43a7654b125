/*
 * Passes each tracking call on to a list of adapters that the service owns, in the order of the
 * list. The constructor links the adapters to the service, Awake reads the environment and wakes
 * them, and Start starts them one by one and sets the ready flag at the end. Tracking and
 * publishing check that flag and drop the call while it is false; configuration entries and server
 * revenue events do not. Events from an implementation take a separate path, through PublishEvent
 * to the registered listeners.
 */
#include "backend/AnalyticsService.h"

#include "backend/QuorlanAnalyticsAdapter.h"
#include "framework/context/Context.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

namespace {

/// Without a server events would only pile up on the player's disk.
std::vector<std::unique_ptr<IAnalyticsAdapter>> DefaultAdapters() {
    // Filled with push_back because an initializer list would have to copy its elements, which
    // unique_ptr forbids.
    std::vector<std::unique_ptr<IAnalyticsAdapter>> adapters;
    // One adapter is made either way, so the mock and the real one never run side by side by
    // default.
    if (Framework::QLAnalytics::SDK::QuorlanAnalyticsConfig(true).AnalyticsEndpoint().empty()) {
        adapters.push_back(std::make_unique<MockAnalyticsAdapter>());
    } else {
        adapters.push_back(std::make_unique<QuorlanAnalyticsAdapter>());
    }
    return adapters;
}

}  // namespace

AnalyticsService::AnalyticsService() : AnalyticsService(DefaultAdapters()) {}

AnalyticsService::AnalyticsService(std::vector<std::unique_ptr<IAnalyticsAdapter>> implementations)
    : m_implementations(std::move(implementations)) {
    // The adapters keep this raw pointer, so the service has to stay at its address while they use
    // it. Entries must not be null, as the loops here call through them unchecked.
    for (const auto& adapter : m_implementations) adapter->SetService(this);
}

void AnalyticsService::Awake() {
    const Framework::Context& context = Framework::Context::GetInstance();
    if (!context.HasContext("AnalyticsService")) {
        Logger().Critical(
            "The context 'AnalyticsService' is not defined. Analytics Service will not be initialized.");
        return;
    }
    // Set before the adapters wake, so one that asks the service for its environment in Awake gets
    // the configured value. After the early return above it stays PRODUCTION.
    m_environment = context.Get("AnalyticsService", "Environment", Framework::QLEnvironment::PRODUCTION);
    for (const auto& adapter : m_implementations) adapter->Awake();
}

void AnalyticsService::Start() {
    if (!Framework::ServiceLocator::Instance().HasService<Framework::IPersistencyService>()) {
        Logger().Critical(
            "IPersistencyService is required for AnalyticsService. Please Boot this service first.");
        return;
    }
    // The first adapter that is not ready ends the start. If the second of three fails, the first
    // has been started, the third has not, and m_isReady stays false for all of them.
    for (const auto& adapter : m_implementations) {
        adapter->Start();
        if (adapter->IsReady()) continue;
        Logger().Critical("'" + adapter->GetImplementationId() +
                          "' AnalyticsAdapter is not ready. Please check the Config.");
        return;
    }
    // Comes after the loop, so an event that an adapter tracks through the service during its own
    // Start is still dropped.
    m_isReady = true;
}

void AnalyticsService::Destroy() {
    for (const auto& adapter : m_implementations) adapter->Destroy();
}

bool AnalyticsService::CheckIfReady() const {
    if (!m_isReady) {
        Logger().Critical(
            "You cannot use this service, because it is not ready. Please make sure that is properly "
            "booted.");
    }
    return m_isReady;
}

std::any AnalyticsService::CreateServerRevenueEvent(const std::string& implementationId, std::int32_t amount,
                                                    const Framework::AnalyticsParameters& parameters) {
    // An unknown id yields an empty std::any. The mock returns the same, so an empty result does
    // not tell the two cases apart.
    IAnalyticsAdapter* adapter = GetImplementationById(implementationId);
    return adapter ? adapter->CreateServerRevenueEvent(amount, parameters) : std::any();
}

void AnalyticsService::TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) {
    if (!CheckIfReady()) return;
    for (const auto& adapter : m_implementations) adapter->TrackRevenue(amount, parameters);
}

void AnalyticsService::TrackEvent(const std::string& eventName,
                                  const Framework::AnalyticsParameters& parameters) {
    if (!CheckIfReady()) return;
    for (const auto& adapter : m_implementations) adapter->TrackEvent(eventName, parameters);
}

void AnalyticsService::PublishEvent(const Framework::AnalyticsImplementationEvent& implementationEvent) {
    if (!CheckIfReady()) return;
    // A copy, because a listener may add or remove listeners while it runs, which would invalidate
    // the loop over m_listeners. One removed meanwhile still gets this event; one added waits for
    // the next.
    const std::vector<ImplementationEventListener> listeners = m_listeners;
    for (const ImplementationEventListener& listener : listeners) listener(implementationEvent);
}

void AnalyticsService::AddImplementationEventListener(ImplementationEventListener listener) {
    m_listeners.push_back(std::move(listener));
}

void AnalyticsService::RemoveImplementationEventListener(const ImplementationEventListener& listener) {
    // Removes every equal entry: a listener added twice is gone after one call.
    std::erase(m_listeners, listener);
}

void AnalyticsService::AddConfigFromContext(const std::string& key, const AnalyticsTextProvider& provider) {
    for (const auto& adapter : m_implementations) adapter->AddConfigFromContext(key, provider);
}

void AnalyticsService::RemoveConfigFromContext(const std::string& key) {
    for (const auto& adapter : m_implementations) adapter->RemoveConfigFromContext(key);
}

IAnalyticsAdapter* AnalyticsService::GetImplementationById(const std::string& id) const {
    for (const auto& adapter : m_implementations) {
        // An empty id matches nothing, and with duplicate ids the first adapter wins. The returned
        // pointer still belongs to the service.
        if (!id.empty() && adapter->GetImplementationId() == id) return adapter.get();
    }
    return nullptr;
}

}  // namespace Quorlan::Velmora
