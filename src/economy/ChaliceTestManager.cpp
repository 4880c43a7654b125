#include "economy/ChaliceTestManager.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/JsonText.h"
#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "foundation/Globals.h"
#include "foundation/VLConsts.h"
#include "framework/services/ServiceLocator.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

using nlohmann::json;

namespace {

constexpr std::int32_t k_extraForNewPlayers = 8;

std::shared_ptr<const ChaliceTestData> s_cached;

const StaticState::Registration s_resetEnergyTest(StaticState::Lifetime::Process, "energy test",
                                                  [] { s_cached = nullptr; });

template <typename T>
void Read(const json& object, const char* member, T& field) {
    const auto found = object.find(member);
    if (found != object.end() && !found->is_null()) field = found->get<typename T::value_type>();
}

ChaliceTestData FromJson(const json& object) {
    ChaliceTestData data;
    Read(object, "chaliceCap", data.chaliceCap);
    Read(object, "startingChaliceCount", data.startingChaliceCount);
    Read(object, "chaliceRefreshDurationSeconds", data.chaliceRefreshDurationSeconds);
    const auto costs = object.find("chaliceCostByLevelId");
    if (costs != object.end() && !costs->is_null()) costs->get_to(data.chaliceCostByLevelId);
    return data;
}

json ToJson(const std::optional<std::int32_t>& value) {
    return value ? json(*value) : json();
}
json ToJson(const ChaliceTestData& data) {
    return {{"chaliceCap", ToJson(data.chaliceCap)},
            {"startingChaliceCount", ToJson(data.startingChaliceCount)},
            {"chaliceRefreshDurationSeconds", ToJson(data.chaliceRefreshDurationSeconds)},
            {"chaliceCostByLevelId", data.chaliceCostByLevelId}};
}

std::int32_t BaseEnergyStorage() {
    const std::int32_t* base = Globals::CurrencyBaseStorageAmounts.Find(CurrencyID::Energy);
    return base ? *base : 0;
}

/// Null before the services are there, as in tools and tests that need none.
Framework::IPersistencyService* Store() {
    const Framework::ServiceLocator& services = Framework::ServiceLocator::Instance();
    return services.HasService<Framework::IPersistencyService>()
               ? &services.GetService<Framework::IPersistencyService>()
               : nullptr;
}

}  // namespace

void ChaliceTestManager::SetChaliceData(const std::string& abDatumValue) {
    const json value = Engine::TryReadJson<json>(abDatumValue);
    Framework::IPersistencyService* store = Store();
    if (!value.is_object() || !store) {
        Engine::Log::Info("[CHALICE] Invalid chalice data received from ab test");
        return;
    }
    try {
        store->SetString(VLConsts::SETTINGS__KEY__CHALICE_DATA, ToJson(FromJson(value)).dump(), true);
        s_cached = nullptr;
    } catch (const json::exception& error) {
        Engine::Log::Error(std::string("[CHALICE] Exception while serializing chalice data: ") +
                           error.what());
    }
}

std::shared_ptr<const ChaliceTestData> ChaliceTestManager::GetChaliceData() {
    Framework::IPersistencyService* store = Store();
    if (s_cached || !store) return s_cached;
    const std::string text = store->GetString(VLConsts::SETTINGS__KEY__CHALICE_DATA);
    if (text.empty()) return nullptr;
    try {
        s_cached = std::make_shared<const ChaliceTestData>(FromJson(Engine::ReadJson<json>(text)));
    } catch (const json::exception& error) {
        Engine::Log::Error(std::string("[CHALICE] Exception while deserialing chalice data: ") +
                           error.what());
    }
    return s_cached;
}

std::int32_t ChaliceTestManager::GetChaliceCap() {
    const auto data = GetChaliceData();
    return data ? data->chaliceCap.value_or(BaseEnergyStorage()) : BaseEnergyStorage();
}

std::int32_t ChaliceTestManager::GetChaliceStartingCount() {
    const std::int32_t usual = BaseEnergyStorage() + k_extraForNewPlayers;
    const auto data = GetChaliceData();
    return data ? data->startingChaliceCount.value_or(usual) : usual;
}

std::int32_t ChaliceTestManager::GetChaliceRefreshDurationInSeconds(std::int32_t defaultDuration) {
    const auto data = GetChaliceData();
    // Appointments can't repeat in no time.
    return std::max(data ? data->chaliceRefreshDurationSeconds.value_or(defaultDuration) : defaultDuration,
                    1);
}

std::int32_t ChaliceTestManager::GetChaliceCostForLevel(const std::string& levelId,
                                                        std::int32_t defaultCost) {
    const auto data = GetChaliceData();
    if (!data) return defaultCost;
    const auto found = data->chaliceCostByLevelId.find(levelId);
    return found == data->chaliceCostByLevelId.end() ? defaultCost : found->second;
}

}  // namespace Quorlan::Velmora
