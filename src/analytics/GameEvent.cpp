#include "analytics/GameEvent.h"

#include <cstdio>

#include "analytics/QLAnalyticsHelper.h"
#include "framework/services/ServiceLocator.h"

namespace Quorlan::Velmora {

using Framework::IAnalyticsService;
using Framework::ServiceLocator;

GameEvent::GameEvent(const char* name) : m_name(name) {
    const ServiceLocator& services = ServiceLocator::Instance();
    if (!services.HasService<IAnalyticsService>()) return;
    m_service = &services.GetService<IAnalyticsService>();
    constexpr std::size_t k_fieldsOfMostEvents = 24;
    m_fields.reserve(k_fieldsOfMostEvents);
}

GameEvent& GameEvent::AddCommon() {
    if (m_service) QLAnalyticsHelper::addCommonFields(m_fields);
    return *this;
}

GameEvent& GameEvent::AddItem(const MatchObjectDefinition* definition, std::int64_t instanceID) {
    if (m_service) QLAnalyticsHelper::addItemFields(m_fields, definition, instanceID);
    return *this;
}

GameEvent& GameEvent::AddStamina() {
    if (m_service) QLAnalyticsHelper::addStaminaFields(m_fields);
    return *this;
}

void GameEvent::Send() {
    if (m_service) m_service->TrackEvent(m_name, m_fields);
}

std::string GameEvent::Rounded(double number, int significantDigits) {
    char text[32];
    return {text,
            static_cast<std::size_t>(std::snprintf(text, sizeof text, "%.*G", significantDigits, number))};
}

}  // namespace Quorlan::Velmora
