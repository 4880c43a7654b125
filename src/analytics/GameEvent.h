#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// One analytics event on its way out: fields are added in the order in which they arrive. Where no service
/// runs, as in most tests, nothing is gathered.
class GameEvent {
  public:
    explicit GameEvent(const char* name);

    template <class Value>
    GameEvent& Add(const char* key, const Value& value) {
        if (m_service) m_fields.emplace_back(key, AsText(value));
        return *this;
    }
    GameEvent& AddCommon();
    GameEvent& AddItem(const MatchObjectDefinition* definition, std::int64_t instanceID);
    GameEvent& AddStamina();
    void Send();

  private:
    static std::string AsText(const char* text) { return text; }
    static const std::string& AsText(const std::string& text) { return text; }
    static const std::optional<std::string>& AsText(const std::optional<std::string>& text) { return text; }
    static std::string AsText(bool flag) { return flag ? "True" : "False"; }
    static std::string AsText(std::int32_t number) { return std::to_string(number); }
    static std::string AsText(std::int64_t number) { return std::to_string(number); }
    static std::string AsText(float number) { return Rounded(number, 7); }
    static std::string AsText(double number) { return Rounded(number, 15); }
    static std::string Rounded(double number, int significantDigits);

    const char* m_name;
    Framework::IAnalyticsService* m_service = nullptr;
    Framework::AnalyticsParameters m_fields;
};

}  // namespace Quorlan::Velmora
