#include "start/PlayersWaits.h"

#include <utility>

#include "creatures/Component_MonsterHome.h"
#include "creatures/QLDragonSleepingController.h"
#include "economy/Currencies.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "events/QLGachaManager.h"
#include "events/VictoryChestManager.h"
#include "foundation/Waits.h"
#include "social/QLSocialFriendsService.h"

namespace Quorlan::Velmora::PlayersWaits {

namespace {

bool s_hadFocus = true;
/// By the frames: the clock on the wall is what can't be trusted.
double s_lastLimit = 0;
constexpr double k_secondsBetweenLimits = 60;

const StaticState::Registration s_resetPlayersWaits(StaticState::Lifetime::Process, "players' waits", [] {
    s_hadFocus = true;
    s_lastLimit = 0;
});

}  // namespace

void Limit() {
    s_lastLimit = Engine::Time::UnscaledNow();
    if (auto& energy = Currencies::s_nextEnergyTime) Waits::Limit(*energy, Currencies::k_energyEveryNSeconds);
    if (auto& life = Currencies::s_nextLifeTime) Waits::Limit(*life, Currencies::k_lifeEveryNSeconds);
    QLDragonSleepingController::LimitSleep();
    // Where each house wakes its own sleepers.
    Component_MonsterHome::Application_UnSuspended();
    for (VictoryChestVO& chest : VictoryChestManager::chestsInventory) chest.LimitWait();
    QLGachaManager::LimitWait();
    QLSocialFriendsService::LimitWaits();
}

void Update() {
    const bool hadFocus = std::exchange(s_hadFocus, Engine::Input::HasFocus());
    const bool isBack = s_hadFocus && !hadFocus;
    if (isBack || Engine::Time::UnscaledNow() - s_lastLimit >= k_secondsBetweenLimits) Limit();
}

}  // namespace Quorlan::Velmora::PlayersWaits
