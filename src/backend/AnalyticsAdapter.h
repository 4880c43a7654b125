#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <string>
#include <type_traits>

#include "backend/AnalyticsServiceConsts.h"
#include "framework/TypeNames.h"
#include "framework/context/Context.h"
#include "framework/logging/QLLogger.h"
#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Velmora {

class AnalyticsService;

/// Asked anew for each event.
using AnalyticsTextProvider = std::function<std::string()>;

/// Hands what the game tracks to one analytics implementation.
class IAnalyticsAdapter {
  public:
    virtual ~IAnalyticsAdapter() = default;
    /// Null when the service lets go of it.
    virtual void SetService(AnalyticsService* service) = 0;
    virtual AnalyticsService* GetService() const = 0;
    virtual std::any CreateServerRevenueEvent(std::int32_t amount,
                                              const Framework::AnalyticsParameters& parameters) = 0;
    virtual void TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) = 0;
    virtual void TrackEvent(const std::string& eventName,
                            const Framework::AnalyticsParameters& parameters) = 0;
    /// From now on every event carries this too.
    virtual void AddConfigFromContext(const std::string& key, AnalyticsTextProvider provider) = 0;
    virtual void RemoveConfigFromContext(const std::string& key) = 0;
    virtual void Start() = 0;
    virtual void Awake() = 0;
    virtual void Destroy() = 0;
    virtual bool IsReady() const = 0;
    virtual std::string GetImplementationId() const = 0;
};

/// What adapters share.
class AbstractAnalyticsAdapter : public IAnalyticsAdapter {
  public:
    void SetService(AnalyticsService* value) override { service = value; }
    AnalyticsService* GetService() const override { return service; }
    bool IsReady() const override { return isReady; }
    void Start() override {}
    void Awake() override {}
    void Destroy() override {}

  protected:
    enum class ConfigOptions { None, Required };

    /// Reads one entry of the service's context. An absent one leaves the target as it is. False, with the
    /// reason in the log, when a required one is absent or the value is of another type.
    template <class Value>
    bool SetConfigFromContext(Value& target, const std::string& key,
                              ConfigOptions options = ConfigOptions::None) const {
        const Framework::Context& context = Framework::Context::GetInstance();
        if (!context.ContainsData(AnalyticsServiceConsts::CONTEXT_NAME, key)) {
            if (options == ConfigOptions::Required) ReportMissing(key);
            return options != ConfigOptions::Required;
        }
        const std::any value = context.GetData(AnalyticsServiceConsts::CONTEXT_NAME, key);
        const Value* typed = std::any_cast<Value>(&value);
        if (typed) {
            target = *typed;
        } else {
            const bool isText = std::is_same_v<Value, std::string>;
            ReportWrongType(key, isText ? "text" : Framework::FullTypeName(typeid(Value)));
        }
        return typed != nullptr;
    }
    Framework::LogWriter Logger() const { return Framework::QLLogger::GetLogWriter(typeid(*this)); }

    AnalyticsService* service = nullptr;
    bool isReady = false;

  private:
    void ReportMissing(const std::string& key) const;
    void ReportWrongType(const std::string& key, const std::string& type) const;
};

/// Only tells the log what it gets.
class MockAnalyticsAdapter : public AbstractAnalyticsAdapter {
  public:
    static constexpr const char* IMPLEMENTATION_ID = "Mock";

    std::any CreateServerRevenueEvent(std::int32_t amount,
                                      const Framework::AnalyticsParameters& parameters) override;
    void TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) override;
    void TrackEvent(const std::string& eventName, const Framework::AnalyticsParameters& parameters) override;
    void AddConfigFromContext(const std::string& key, AnalyticsTextProvider provider) override;
    void RemoveConfigFromContext(const std::string& key) override;
    void Start() override;
    void Destroy() override;
    std::string GetImplementationId() const override { return IMPLEMENTATION_ID; }

  private:
    void Log(const std::string& text) const;
};

}  // namespace Quorlan::Velmora
