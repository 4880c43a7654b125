#pragma once

#include <string_view>

#include "objects/MatchState.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// What kinds do at the great moments of their objects' lives. The object sheet names these functions.
class CustomCalls {
  public:
    using Hook = void (*)(DrawnObject& object);
    using DestroyedHook = void (*)(DrawnObject& object, DeathReasonID reason);

    /// Null for any other name.
    static Hook FindHook(std::string_view name);
    static DestroyedHook FindDestroyedHook(std::string_view name);

    // --- when it is created ---
    static void Created_CurrencyStorage(DrawnObject& storageCreated);
    static void Created_DragonGrass_1_Root(DrawnObject& dragon);
    static void Created_Home(DrawnObject& home);

    // --- when it is gone ---
    static void Destroyed_CurrencyStorage(DrawnObject& storageDestroyed, DeathReasonID deathReason);
    static void Destroyed_MonsterHome(DrawnObject& home, DeathReasonID deathReason);

    // --- when a cell beside it comes back to life ---
    static void NeighborHealerActivate(DrawnObject& neighborHealer);

    // --- when it is tapped ---
    static void NeighborHealerActivate_Tapped(DrawnObject& neighborHealer);
};

}  // namespace Quorlan::Velmora
