#include "economy/PermaCostIncManager.h"

#include <utility>

#include "economy/EconomyNews.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

namespace {

SaveData_PermaCostIncs s_data;

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Player,
                                                "permanent price rises", [] { s_data = {}; });

}  // namespace

std::int32_t PermaCostIncManager::GetIncrementValue(std::string_view tag) {
    const std::int32_t* rise = s_data.PermaIncrements.Find(tag);
    return rise ? *rise : 0;
}

void PermaCostIncManager::ItemPurchasedWithIncrementTag(const std::string& tag,
                                                        std::int32_t incrementAmount) {
    s_data.PermaIncrements.Item(tag, GetIncrementValue(tag) + incrementAmount);
    EconomyNews::Tell();
}

const SaveData_PermaCostIncs& PermaCostIncManager::GetSaveDataObject() {
    return s_data;
}
void PermaCostIncManager::InitFromSaveData(SaveData_PermaCostIncs data) {
    s_data = std::move(data);
}

}  // namespace Quorlan::Velmora
