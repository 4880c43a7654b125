#include <algorithm>
#include <numeric>

#include "creatures/Monster.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Globals.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"

/// What camps, books, goals and analytics ask about dragons.
namespace Quorlan::Velmora {

std::int32_t Monster::GetTotalWorkCapacity() {
    return std::accumulate(Monsters.begin(), Monsters.end(), 0, [](std::int32_t sum, const Monster* dragon) {
        return sum + dragon->m_workCapacityInitial;
    });
}

std::int32_t Monster::GetTotalRemainingWorkCapacity() {
    return std::accumulate(Monsters.begin(), Monsters.end(), 0, [](std::int32_t sum, const Monster* dragon) {
        return sum + dragon->m_workCapacityLeft;
    });
}

namespace {

SaveData_HomeStats CampStats() {
    if (LevelDataManager::HasLevel(Globals::k_homeLevelID)) {
        return LevelDataManager::GetLevelData(Globals::k_homeLevelID)->HomeStats;
    }
    Engine::DeveloperErrors::Report("Could not find level with ID: Level_Home");
    return {};
}

}  // namespace

std::int32_t Monster::TryGetCampDragonPower() {
    return CampStats().m_dragonPower;
}

std::int32_t Monster::TryGetCampTotalStars() {
    return CampStats().m_starsEarned;
}

void Monster::SetBestDragons(std::string& first, std::string& second, std::string& third) {
    List left = Monsters;
    for (std::string* name : {&first, &second, &third}) {
        name->clear();
        if (left.empty()) continue;
        auto best = left.begin();
        for (auto each = left.begin() + 1; each != left.end(); ++each) {
            const std::int32_t gain = (*each)->MonsterDef().DragonPower - (*best)->MonsterDef().DragonPower;
            if (gain > 0 || (gain == 0 && Globals::CoinFlip())) best = each;
        }
        *name = (*best)->Definition->PrefabName;
        left.erase(best);
    }
}

std::int32_t Monster::GetTotalDragonsDiscovered() {
    std::int32_t count = 0;
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
        const bool isKnown = kind->m_discoveryState >= DiscoveryItemStateID::JustDiscoveredAndUnlockable;
        if (kind->IsAMonsterDef() && isKnown) ++count;
    }
    return count;
}

bool Monster::IsMergeableFromDragonBookUI() const {
    if (!Definition->Matchable() || !m_matchPartners.empty()) return false;
    return HomeCurrentlyInside || (!IsDying() && IsInASelectableState());
}

std::int32_t Monster::CountMergesForDragonBookPIP() {
    constexpr std::ptrdiff_t k_neededForMerge = 3;
    std::int32_t count = 0;
    for (const auto& [kind, objects] : DrawnObjectLists) {
        if (!kind->IsAMonsterDef()) continue;
        const auto isMergeable = [](const DrawnObject* object) {
            const auto* dragon = dynamic_cast<const Monster*>(object);
            return dragon && dragon->IsMergeableFromDragonBookUI();
        };
        if (std::ranges::count_if(objects, isMergeable) >= k_neededForMerge) ++count;
    }
    return count;
}

bool Monster::IsFreeToBuild() const {
    return Idle() && (m_monsterState == MonsterStateID::Idle || m_monsterState == MonsterStateID::Wander);
}

bool Monster::CanInterruptToBuild() const {
    return Idle() && !InAHome();
}

Monster* Monster::GetMostEligibleBuilder() {
    for (bool (Monster::*isEligible)() const : {&Monster::IsFreeToBuild, &Monster::CanInterruptToBuild}) {
        for (Monster* dragon : BestBuilders) {
            if ((dragon->*isEligible)() && dragon->SetToIdleIfInterruptible(false)) return dragon;
        }
    }
    return nullptr;
}

}  // namespace Quorlan::Velmora
