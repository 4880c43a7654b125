/*
 * Saves and loads a player's counters, time stamps and one-time milestones. VisitFields gives the
 * file order: six basic fields, a stamp that depends on the purchase count, then the blocks that
 * formats 2 to 6 added. Write fills in a missing stamp first, so that count and stamp agree.
 */
#include "save/SaveData_InnerMetrics.h"

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_InnerMetrics::VisitFields(Record& record, Fields& fields) {
    fields(record.GemsSpent, record.GemsPurchased, record.NumPurchasesMade, record.NumAdsWatched,
           record.MetricsOn, record.TimeStamp_FirstSession);
    // The stamp has no flag in the file: the purchase count tells whether it is there, so the
    // count has to come earlier. With 0 purchases nothing is stored, with 1 a stamp is expected.
    if (record.NumPurchasesMade > 0) fields.WithoutFlag(record.TimeStamp_MostRecentSpend);
    if (fields.Format() >= 2) fields(record.TimeStamp_MostRecentAdDialog);
    if (fields.Format() >= 3) fields(record.DollarsSpent, record.HasEverFailedIapVerification);
    if (fields.Format() >= 4) {
        fields(record.eventSentLevel10Complete, record.eventSentLevel20Complete,
               record.eventSentLevel30Complete, record.eventSentLevel100Complete,
               record.eventSentFirstPurchase, record.eventSentDay30, record.eventSentDay7);
    }
    if (fields.Format() >= 5) fields(record.DollarsSpentVerified);
    if (fields.Format() >= 6)
        fields(record.eventSentLevel1Complete, record.eventSentLevel5Complete, record.eventSentHomeUnlocked);
}
void SaveData_InnerMetrics::Write(QLBinaryWriter& w) const {
    if (NumPurchasesMade > 0 && !TimeStamp_MostRecentSpend) {
        Engine::DeveloperErrors::Report(
            "NumPurchasesMade is " + std::to_string(NumPurchasesMade) +
            ", but TimeStamp_MostRecentSpend is null. Setting to default value of now.");
        // Possible in a const method only because the field is mutable.
        TimeStamp_MostRecentSpend.emplace();
    }
    WriteRecord(*this, w);
}
void SaveData_InnerMetrics::Read(QLBinaryReader& r) {
    FieldReader fields(r);
    // Below format 1 the record keeps the values it has.
    if (fields.Format() < 1) return;
    VisitFields(*this, fields);
    // Verification came later: half of what was spent before counts as verified.
    if (fields.Format() >= 5 && DollarsSpentVerified == 0 && DollarsSpent > 0)
        DollarsSpentVerified = DollarsSpent / 2;
}

}  // namespace Quorlan::Velmora
