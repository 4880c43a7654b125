/*
 * Lets the tracking side work with an analytics implementation through one set of virtual calls,
 * without knowing which one it is. Events and revenue go through the Track methods, while
 * AddConfigFromContext leaves a function behind instead of a finished text. The mock fulfils the
 * same interface; there IsReady turns true with Start.
 */
#pragma once

#include <any>
#include <cstdint>
#include <functional>
#include <string>

#include "framework/logging/QLLogger.h"
#include "framework/services/IAnalyticsService.h"

namespace Quorlan::Velmora {

// Declared only, since nothing here needs more than a pointer to it; the full header isn't pulled
// into every user of the interface.
class AnalyticsService;

/// Asked anew for each event.
using AnalyticsTextProvider = std::function<std::string()>;

/// Hands what the game tracks to one analytics implementation.
class IAnalyticsAdapter {
  public:
    // Virtual, so that deleting an adapter through this interface runs the destructor of the real
    // one.
    virtual ~IAnalyticsAdapter() = default;
    virtual void SetService(AnalyticsService* service) = 0;
    // The type inside the any is up to the implementation; it may also be empty, as the mock's is.
    virtual std::any CreateServerRevenueEvent(std::int32_t amount,
                                              const Framework::AnalyticsParameters& parameters) = 0;
    virtual void TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) = 0;
    virtual void TrackEvent(const std::string& eventName,
                            const Framework::AnalyticsParameters& parameters) = 0;
    /// From now on every event carries this too.
    virtual void AddConfigFromContext(const std::string& key, AnalyticsTextProvider provider) = 0;
    // Takes the same key that AddConfigFromContext was given.
    virtual void RemoveConfigFromContext(const std::string& key) = 0;
    virtual void Start() = 0;
    virtual void Awake() = 0;
    virtual void Destroy() = 0;
    virtual bool IsReady() const = 0;
    virtual std::string GetImplementationId() const = 0;
};

/// Only tells the log what it gets.
class MockAnalyticsAdapter : public IAnalyticsAdapter {
  public:
    static constexpr const char* IMPLEMENTATION_ID = "Mock";

    void SetService(AnalyticsService* /*service*/) override {}
    std::any CreateServerRevenueEvent(std::int32_t amount,
                                      const Framework::AnalyticsParameters& parameters) override;
    void TrackRevenue(std::int32_t amount, const Framework::AnalyticsParameters& parameters) override;
    void TrackEvent(const std::string& eventName, const Framework::AnalyticsParameters& parameters) override;
    void AddConfigFromContext(const std::string& key, AnalyticsTextProvider provider) override;
    void RemoveConfigFromContext(const std::string& key) override;
    void Start() override;
    void Awake() override {}
    void Destroy() override;
    bool IsReady() const override { return m_isReady; }
    std::string GetImplementationId() const override { return IMPLEMENTATION_ID; }

  private:
    // Static, so it can't depend on whether the mock has started.
    static void Log(const std::string& text);

    bool m_isReady = false;
};

}  // namespace Quorlan::Velmora
