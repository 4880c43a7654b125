#include "levels/DazurevTowers.h"

#include "engine/core/StaticState.h"
#include "foundation/UberDictionary.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"

namespace Quorlan::Velmora {

namespace {

using Counters = UberDictionary<std::string, std::int32_t>;

Counters dazurevTowersActiveByType{"dazurevTowersActiveByType", "DazurevTowers"};
Counters dazurevTowersDestroyedByType{"dazurevTowersDestroyedByType", "DazurevTowers"};

void ForgetTowers() {
    dazurevTowersActiveByType.Clear();
    dazurevTowersDestroyedByType.Clear();
}

const StaticState::Registration s_resetTowers(StaticState::Lifetime::Process, "map towers", ForgetTowers);

std::int32_t& CountOf(Counters& counters, const std::string& type) {
    if (!counters.ContainsKey(type)) counters.Add(type, 0);
    return counters.Item(type);
}

}  // namespace

std::int32_t& DazurevTowers::Active(const std::string& type) {
    return CountOf(dazurevTowersActiveByType, type);
}

std::int32_t& DazurevTowers::Destroyed(const std::string& type) {
    return CountOf(dazurevTowersDestroyedByType, type);
}

void DazurevTowers::Init() {
    ForgetTowers();
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        if (!level->HasDazurevTower()) continue;
        const std::int32_t won = level->EverCompleted() ? 1 : 0;
        Active(level->DazurevTowerID) += won;
        Destroyed(level->DazurevTowerID) += won;
    }
}

}  // namespace Quorlan::Velmora
