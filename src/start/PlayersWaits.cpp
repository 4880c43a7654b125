#include "start/PlayersWaits.h"

#include <utility>

#include "creatures/Component_MonsterHome.h"
#include "creatures/QLDragonSleepingController.h"
#include "economy/Currencies.h"
#include "engine/core/StaticState.h"
#include "engine/input/Input.h"
#include "events/VictoryChestManager.h"
#include "foundation/Waits.h"

namespace Quorlan::Velmora::PlayersWaits {

namespace {

bool s_hadFocus = true;

const Engine::StaticState::Registration s_resetPlayersWaits(Engine::StaticState::Lifetime::Process,
                                                            "players' waits", [] { s_hadFocus = true; });

}  // namespace

void Limit() {
    if (auto& energy = Currencies::s_nextEnergyTime) Waits::Limit(*energy, Currencies::k_energyEveryNSeconds);
    if (auto& life = Currencies::s_nextLifeTime) Waits::Limit(*life, Currencies::k_lifeEveryNSeconds);
    QLDragonSleepingController::LimitSleep();
    // Where each house wakes its own sleepers.
    Component_MonsterHome::Application_UnSuspended();
    for (VictoryChestVO& chest : VictoryChestManager::chestsInventory) chest.LimitWait();
}

void NoticeReturn() {
    const bool hadFocus = std::exchange(s_hadFocus, Engine::Input::HasFocus());
    if (s_hadFocus && !hadFocus) Limit();
}

}  // namespace Quorlan::Velmora::PlayersWaits
