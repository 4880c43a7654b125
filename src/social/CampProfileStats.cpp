#include "social/CampProfileStats.h"

#include <utility>

#include "creatures/Monster.h"
#include "framework/services/ServiceLocator.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"
#include "social/ISocialModuleFriendService.h"

namespace Quorlan::Velmora {

namespace {

/// `change` gets the profile and says whether the backend has to know.
template <class Change>
void Update(Change change) {
    const Framework::ServiceLocator& services = Framework::ServiceLocator::Instance();
    if (!services.HasService<ISocialModuleFriendService>()) return;
    auto& friends = services.GetService<ISocialModuleFriendService>();
    if (!friends.HasCampProfileBeenSet()) return;
    QLUserModel own = *friends.GetMyUserModel();
    if (!change(own)) return;
    friends.SetUserStats(own.DragonPower, own.StarCount, own.Score, own.DragonsDiscovered, own.BestLevelId);
}

}  // namespace

void CampProfileStats::CampIsNamed() {
    Update([](QLUserModel& own) {
        own.DragonPower = Game::InAHomeArea() ? Monster::TotalDragonPower
                                              : LevelDataManager::GetTotalDragonPowerInAllCamps();
        own.DragonsDiscovered = Monster::GetTotalDragonsDiscovered();
        own.StarCount = LevelDataManager::TotalHomeStarsEarned;
        return true;
    });
}

void CampProfileStats::DragonPowerIs(std::int32_t dragonPower) {
    Update([&](QLUserModel& own) {
        own.DragonsDiscovered = Monster::GetTotalDragonsDiscovered();
        return std::exchange(own.DragonPower, dragonPower) != dragonPower;
    });
}

void CampProfileStats::CampScoreIs(std::int32_t points) {
    Update([&](QLUserModel& own) { return std::exchange(own.Score, points) < points; });
}

void CampProfileStats::HomeStarsAre(std::int32_t stars) {
    Update([&](QLUserModel& own) { return std::exchange(own.StarCount, stars) != stars; });
}

void CampProfileStats::BestLevelIs(const std::string& levelId) {
    Update([&](QLUserModel& own) { return std::exchange(own.BestLevelId, levelId) != levelId; });
}

}  // namespace Quorlan::Velmora
