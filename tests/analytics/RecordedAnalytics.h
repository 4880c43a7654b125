/*
 * Turns analytics calls into lines of text that a test can compare. Boot loads one recorder into
 * the ServiceLocator and returns a reference to it; code under test reaches the same object as
 * IAnalyticsService, TrackEvent appends a line for each event, and Take hands over the lines and
 * leaves the list empty for the next check. Revenue and published events leave no line.
 */
#pragma once

#include <any>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "framework/services/IAnalyticsService.h"
#include "framework/services/ServiceLocator.h"

/// Takes the place of the analytics service and writes down what it is told, an event a line:
/// "merge level=Test count=3 [common] [item Egg-1]". Fields that all events share, or all that concern an
/// object, are checked by name and stand in brackets.
class RecordedAnalytics : public Quorlan::Framework::IAnalyticsService {
  public:
    static RecordedAnalytics& Boot() {
        auto service = std::make_unique<RecordedAnalytics>();
        // Taken before the move: the unique_ptr passes on ownership but the object stays where it
        // is, so the reference holds for as long as the loaded service lives.
        RecordedAnalytics& recorded = *service;
        Quorlan::Framework::ServiceMap services;
        services.Add<Quorlan::Framework::IAnalyticsService>(std::move(service));
        Quorlan::Framework::ServiceLocator::Instance().LoadServices(std::move(services));
        return recorded;
    }
    /// Since the last call.
    std::vector<std::string> Take() { return std::exchange(m_events, {}); }

    void TrackEvent(const std::string& name, const Quorlan::Framework::AnalyticsParameters& fields) override {
        std::string text = name;
        for (std::size_t i = 0; i < fields.size(); ++i) {
            const std::string value = fields[i].second.value_or("(none)");
            if (Follow(fields, i, k_common)) {
                text += " [common]";
                // The loop's own ++i makes the last step: a run of 7 that starts at i = 1 leaves i
                // at 7, and the next field looked at is 8.
                i += k_common.size() - 1;
            } else if (Follow(fields, i, k_item)) {
                text += " [item " + value + "," + *fields[i + 1].second + "," + *fields[i + 2].second + "," +
                        *fields[i + 3].second + "," + *fields[i + 4].second + "," + *fields[i + 5].second +
                        "]";
                i += k_item.size() - 1;
            } else {
                text += " " + fields[i].first + "=" + value;
            }
        }
        m_events.push_back(text);
    }
    void TrackRevenue(std::int32_t, const Quorlan::Framework::AnalyticsParameters&) override {}
    std::any CreateServerRevenueEvent(const std::string&, std::int32_t,
                                      const Quorlan::Framework::AnalyticsParameters&) override {
        return {};
    }
    void PublishEvent(const Quorlan::Framework::AnalyticsImplementationEvent&) override {}
    void Awake() override {}
    void Start() override {}
    void Destroy() override {}

  private:
    using Keys = std::vector<std::string>;
    static inline const Keys k_common{"d_power", "q_stars",        "total_stars", "ms_timestamp",
                                      "fps",     "chalice_amount", "gem_amount"};
    static inline const Keys k_item{"item", "item_level", "item_fid", "item_iid", "item_id", "item_co"};

    static bool Follow(const Quorlan::Framework::AnalyticsParameters& fields, std::size_t at,
                       const Keys& keys) {
        for (std::size_t i = 0; i < keys.size(); ++i) {
            // The length is tested before the field is read, so a run cut off by the end of the
            // list is no match: with 8 fields and at = 2, the seventh key would need index 8.
            if (at + i >= fields.size() || fields[at + i].first != keys[i]) return false;
        }
        return true;
    }

    std::vector<std::string> m_events;
};
