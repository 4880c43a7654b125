#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "objects/MatchState.h"

namespace Quorlan::Velmora {

class DrawnObject;
enum class MonsterTypeID : std::int32_t;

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
    /// Lets a dragon of that type come from the camp, if a merge made the portal.
    template <MonsterTypeID type>
    static void Created_DragonPortal(DrawnObject& portal) {
        SummonDragonFromPortal(portal, type, false);
    }
    /// It lets out an enemy of that level.
    template <int level>
    static void Created_EnemyNexus(DrawnObject& nexus) {
        InitEnemyNexus(nexus, level);
    }

    // --- when it is gone ---
    /// What the player loses with a storage that is sold; empty for all other things.
    static std::string LostBySelling(const DrawnObject& thing);
    static void Destroyed_CurrencyStorage(DrawnObject& storageDestroyed, DeathReasonID deathReason);
    static void Destroyed_MonsterHome(DrawnObject& home, DeathReasonID deathReason);

    // --- when a cell beside it comes back to life ---
    static void NeighborHealerActivate(DrawnObject& neighborHealer);

    // --- when it is tapped ---
    static void NeighborHealerActivate_Tapped(DrawnObject& neighborHealer);

  private:
    /// Anyone who is free comes when there is nobody of that type: then as a backup.
    static void SummonDragonFromPortal(DrawnObject& portal, MonsterTypeID type, bool isBackupSummon);
    static void InitEnemyNexus(DrawnObject& object, int level);
};

}  // namespace Quorlan::Velmora
