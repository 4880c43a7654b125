#include "save/SaveData_Shop.h"

#include <algorithm>

#include "save/RecordFields.h"

namespace Quorlan::Velmora {

template <typename Record, typename Fields>
void SaveData_TimedShopEntry::VisitFields(Record& record, Fields& fields) {
    fields(record.m_timedShopId, record.m_prefabId, record.m_saleLimit, record.m_timesPurchased);
}
void SaveData_TimedShopEntry::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_TimedShopEntry::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

template <typename Record, typename Fields>
void SaveData_Shop::VisitFields(Record& record, Fields& fields) {
    fields(record.UnlocksActivatedByPlayer);
    if (fields.Format() >= 2) fields(record.HardCoinIDsPurchased);
    if (fields.Format() >= 3) fields(record.m_dailyPass);
    if (fields.Format() >= 4) fields(record.DidPurchasePremiumLand);
    if (fields.Format() >= 5) fields(record.DidPurchaseStarterPack);
    if (fields.Format() >= 6) fields(record.EventTimedOffersPurchased);
    if (fields.Format() >= 7) fields(record.PurchasedTimedBundleChests);
    if (fields.Format() >= 8) fields(record.PurchasedProgressionDupes);
    if (fields.Format() >= 9) fields(record.SmartTimedShopEntries);
    if (fields.Format() >= 10) fields(record.DidPurchasePremiumLand2, record.DidPurchasePremiumLand3);
    if (fields.Format() >= 11) fields(record.DidPurchasePremiumLand4);
    if (fields.Format() >= 12) fields(record.DidPurchasePremiumLand5);
}
void SaveData_Shop::Write(QLBinaryWriter& w) const {
    WriteRecord(*this, w);
}
void SaveData_Shop::Read(QLBinaryReader& r) {
    ReadRecord(*this, r);
}

void SaveData_PermaCostIncs::Write(QLBinaryWriter& w) const {
    w.Write(Format);
    w.Write(static_cast<std::int32_t>(PermaIncrements.Count()));
    for (const auto& [tag, increment] : PermaIncrements) {
        w.Write(tag);
        w.Write(increment);
    }
}
bool SaveData_PermaCostIncs::operator==(const SaveData_PermaCostIncs& other) const {
    return std::ranges::equal(PermaIncrements, other.PermaIncrements);
}
void SaveData_PermaCostIncs::Read(QLBinaryReader& r) {
    const FieldReader fields(r);
    if (fields.Format() < 1) {
        ReportUnsupportedFormat(fields.Format(), "SaveData_PermaCostIncs");
        return;
    }
    PermaIncrements.Clear();
    for (auto left = r.Read<std::int32_t>(); left > 0; --left) {
        const auto tag = r.Read<std::string>();
        PermaIncrements.Add(tag, r.Read<std::int32_t>());
    }
}

}  // namespace Quorlan::Velmora
