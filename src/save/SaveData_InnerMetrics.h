#pragma once

#include <cstdint>
#include <optional>

#include "foundation/TimeStamp.h"
#include "save/IBinarySerialization.h"

namespace Quorlan::Velmora {

/// What the game itself remembers of the player's sessions and purchases.
class SaveData_InnerMetrics : public IBinarySerialization {
  public:
    static constexpr std::int32_t Format = 6;
    static constexpr const char* k_saveFileName = "_InnerMetrics";

    std::int32_t GemsSpent = 0;
    std::int32_t GemsPurchased = 0;
    std::int32_t NumPurchasesMade = 0;
    std::int32_t NumAdsWatched = 0;
    /// The player allows metrics.
    bool MetricsOn = true;
    TimeStamp TimeStamp_FirstSession;
    /// None before the first purchase. Writing sets a missing one.
    mutable std::optional<TimeStamp> TimeStamp_MostRecentSpend;
    TimeStamp TimeStamp_MostRecentAdDialog;
    std::int32_t DollarsSpent = 0;
    std::int32_t DollarsSpentVerified = 0;
    bool HasEverFailedIapVerification = false;

    /// Milestones that were told once.
    bool eventSentLevel1Complete = false;
    bool eventSentLevel5Complete = false;
    bool eventSentLevel10Complete = false;
    bool eventSentLevel20Complete = false;
    bool eventSentLevel30Complete = false;
    bool eventSentLevel100Complete = false;
    bool eventSentFirstPurchase = false;
    bool eventSentDay7 = false;
    bool eventSentDay30 = false;
    bool eventSentHomeUnlocked = false;

    void Write(QLBinaryWriter& w) const override;
    void Read(QLBinaryReader& r) override;
    bool operator==(const SaveData_InnerMetrics&) const = default;

    template <typename Record, typename Fields>
    static void VisitFields(Record& record, Fields& fields);
};

}  // namespace Quorlan::Velmora
