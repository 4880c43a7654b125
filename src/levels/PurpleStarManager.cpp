#include "levels/PurpleStarManager.h"

#include <algorithm>
#include <cstddef>
#include <iterator>

#include "foundation/Globals.h"
#include "foundation/VelmoraAppConfig.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

namespace {

float ChanceInThisLevel() {
    const std::int32_t highest = std::ssize(PurpleStarManager::K_CHALICE_BASED_LOW) - 1;
    const auto cost =
        static_cast<std::size_t>(std::clamp(Game::CurrentLevel->Data().EnergyCost - 1, 0, highest));
    switch (VelmoraAppConfig::PURPLE_STARS_AB_TEST()) {
        case 1:
            return PurpleStarManager::K_FLAT_CHANCE_LOW;
        case 2:
            return PurpleStarManager::K_FLAT_CHANCE_MID;
        case 3:
            return PurpleStarManager::K_FLAT_CHANCE_HIGH;
        case 4:
            return PurpleStarManager::K_CHALICE_BASED_LOW[cost];
        case 5:
            return PurpleStarManager::K_CHALICE_BASED_MID[cost];
        case 6:
            return PurpleStarManager::K_CHALICE_BASED_HIGH[cost];
        default:
            return PurpleStarManager::K_CHANCE_OF_DRAGON_STAR;
    }
}

}  // namespace

bool PurpleStarManager::CanCreatePurpleStar() {
    if (Game::ChildModeOn || Game::InAnEventArea() || Game::InAChallengeArea()) return false;
    return Globals::Chance(ChanceInThisLevel());
}

}  // namespace Quorlan::Velmora
