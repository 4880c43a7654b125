/*
 * Keeps, for each tag, the sum by which purchases have raised a price, in one record that all the
 * methods share. A purchase adds to the sum and tells the screens; loading replaces the record
 * whole.
 */
#include "economy/PermaCostIncManager.h"

#include <utility>

#include "economy/EconomyNews.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

namespace {

SaveData_PermaCostIncs s_rises;

// The sums belong to one player, so they go when the player's state is reset.
const StaticState::Registration s_resetPermanentPriceRises(StaticState::Lifetime::Player,
                                                           "permanent price rises", [] { s_rises = {}; });

}  // namespace

std::int32_t PermaCostIncManager::GetIncrementValue(std::string_view tag) {
    const std::int32_t* rise = s_rises.PermaIncrements.Find(tag);
    return rise ? *rise : 0;
}

void PermaCostIncManager::ItemPurchasedWithIncrementTag(const std::string& tag,
                                                        std::int32_t incrementAmount) {
    // A tag without an entry starts from 0: two purchases that add 5 each leave 5, then 10.
    s_rises.PermaIncrements.Item(tag, GetIncrementValue(tag) + incrementAmount);
    EconomyNews::Tell();
}

const SaveData_PermaCostIncs& PermaCostIncManager::GetSaveDataObject() {
    return s_rises;
}
void PermaCostIncManager::InitFromSaveData(SaveData_PermaCostIncs data) {
    s_rises = std::move(data);
}

}  // namespace Quorlan::Velmora
