#include "framework/analytics/Event.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/JsonText.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"
#include "framework/analytics/Session.h"
#include "framework/analytics/Util.h"
#include "framework/logging/QLLogger.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

using Json = nlohmann::ordered_json;

namespace {

constexpr const char* k_onlineKey = "o";
constexpr const char* k_timeKey = "t";

/// Bytes that are no UTF-8 must not keep an event from its way.
void Append(std::string& json, const std::string& text) {
    json += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
}

void Append(std::string& json, const AnalyticsParameters& values) {
    json += '{';
    for (const auto& [key, value] : values) {
        if (json.back() != '{') json += ',';
        Append(json, key);
        json += ':';
        if (value) {
            Append(json, *value);
        } else {
            json += "null";
        }
    }
    json += '}';
}

AnalyticsParameters ToParameters(const Json& json) {
    AnalyticsParameters values;
    for (const auto& [key, value] : json.items()) {
        values.emplace_back(key, value.is_null() ? std::nullopt : std::optional(value.get<std::string>()));
    }
    return values;
}

const LogWriter& EventLogger() {
    static const LogWriter logger = QLLogger::GetLogWriter(typeid(EventFactory));
    return logger;
}

}  // namespace

std::string Event::ToJson() const {
    constexpr std::size_t k_mostEvents = 1024;
    std::string json;
    json.reserve(k_mostEvents);
    json += "{\"t\":" + std::to_string(t) + ",\"u\":";
    Append(json, u);
    json += ",\"a\":";
    Append(json, a);
    json += ",\"e\":";
    Append(json, e);
    json += ",\"s\":";
    Append(json, s);
    json += ",\"d\":";
    Append(json, d);
    json += ",\"p\":";
    if (p) {
        Append(json, *p);
    } else {
        json += "null";
    }
    return json + "}";
}

Event Event::FromJson(const std::string& text) try {
    const Json json = Engine::ReadJson<Json>(text);
    Event event{json.at("t").get<std::int64_t>(),
                json.at("u").get<std::string>(),
                json.at("a").get<std::string>(),
                json.at("e").get<std::string>(),
                ToParameters(json.at("s")),
                ToParameters(json.at("d")),
                std::nullopt};
    if (!json.at("p").is_null()) event.p = ToParameters(json.at("p"));
    return event;
} catch (const Json::exception& error) {
    throw std::invalid_argument(std::string("this is no event: ") + error.what());
}

void EventUtils::AddOnlineStatusToPayload(Event& event, const std::string& online) {
    if (!event.p) return;
    for (auto& [key, value] : *event.p) {
        if (key == k_onlineKey) value = online;
    }
}

Event EventFactory::CreateEvent(const Session& session, EventType type,
                                std::optional<AnalyticsParameters> payload, const std::string& eventName,
                                std::int32_t amount, const QuorlanAnalyticsConfig& config) {
    Event event{
        Util::GetTime(),        config.UserUniqueId,        config.ApplicationId,
        getEventTypeName(type), getSessionDetails(session), getEventDetails(type, eventName, amount, config),
        std::move(payload)};
    if (event.p) addPayloadAdditions(config, *event.p, event.t);
    return event;
}

const char* EventFactory::getEventTypeName(EventType type) {
    switch (type) {
        case EventType::INSTALL:
            return "i";
        case EventType::LOGIN:
            return "l";
        case EventType::EVENT:
            return "c";
        case EventType::REVENUE:
            return "r";
        case EventType::SERVER_REVENUE:
            return "s";
    }
    throw std::invalid_argument("Event type not implemented.");
}

AnalyticsParameters EventFactory::getSessionDetails(const Session& session) {
    return {{"i", std::to_string(session.GetIndex())}, {"st", std::to_string(session.GetSessionTime())}};
}

AnalyticsParameters EventFactory::getEventDetails(EventType type, const std::string& eventName,
                                                  std::int32_t amount, const QuorlanAnalyticsConfig& config) {
    switch (type) {
        case EventType::INSTALL:
            return {{"idfa_gaid", config.IDFA},
                    {"device", config.Device},
                    {"os", config.OS},
                    {"app_version", config.ApplicationVersion},
                    {"tz", config.Timezone}};
        case EventType::LOGIN:
            return {{"app_version", config.ApplicationVersion}, {"sdk_version", config.SDKVersion()}};
        case EventType::EVENT:
            return {{"ev", eventName}, {"app_version", config.ApplicationVersion}};
        default:
            return {{"amount", std::to_string(amount)}, {"app_version", config.ApplicationVersion}};
    }
}

void EventFactory::addPayloadAdditions(const QuorlanAnalyticsConfig& config, AnalyticsParameters& payload,
                                       std::int64_t time) {
    std::erase_if(payload, [](const auto& entry) {
        const bool isReserved = entry.first == k_onlineKey || entry.first == k_timeKey;
        if (isReserved)
            EventLogger().Warning("The key " + entry.first + " belongs to the SDK. Ignoring parameter.");
        return isReserved;
    });
    const std::size_t given = payload.size();
    for (const auto& [key, provider] : config.PayloadAdditions) {
        const auto end = payload.begin() + static_cast<std::ptrdiff_t>(given);
        if (std::find_if(payload.begin(), end, [&](const auto& entry) { return entry.first == key; }) !=
            end) {
            EventLogger().Warning("Key collusion on key: " + key +
                                  " . Ignoring payload addition, continue with parameter provided.");
        } else {
            payload.emplace_back(key, provider());
        }
    }
    payload.emplace_back(k_onlineKey, config.isSDKOnline);
    payload.emplace_back(k_timeKey, std::to_string(time));
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
