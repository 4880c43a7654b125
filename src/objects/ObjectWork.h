#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/Handle.h"
#include "foundation/Timer.h"
#include "objects/Harvester.h"

namespace Quorlan::Velmora {

class Component_Constructible;
class DrawnObject;
class WorkableOn;

/// What creatures do with a board object: they harvest it, build it, work on it. Whoever uses it is noted,
/// but it stays idle meanwhile, so the player may take it away from under them.
class ObjectWork {
  public:
    /// On a site; null for all else.
    Engine::Handle<Component_Constructible> Constructible;
    /// On a monument and its like; null for all else.
    Engine::Handle<WorkableOn> WorkableComponent;

    /// Free for a creature to use.
    bool AvailableForGeneralUse() const;
    bool Harvest_IsAvailable(AutonomyLevelID autonomy) const;
    bool Build_IsAvailable() const;
    bool WorkOnIsAvailable() const;
    bool HasActionsAvailable(AutonomyLevelID autonomy) const;
    /// Whom the player sends may take the place of one who came by itself.
    bool HarvestSlotsAvailable(AutonomyLevelID autonomy) const;

    bool TryReserveForGeneralUse(DrawnObject& reserver);
    bool TryReserveForBuild(DrawnObject& builder);
    bool TryReserveForHarvest(Harvester& harvester, AutonomyLevelID autonomy);
    void ReleaseFromUse(const DrawnObject& user);
    void ReleaseFromHarvestReservation(Harvester& harvester);
    bool HasUsers() const;

    /// One harvest: what it yields, for the harvester to carry. Null when no charge is left.
    DrawnObject* Harvest();
    /// Dies as after its last harvest.
    void HarvestExhausted();

    void ActivateHarvestVFX() const;
    void ActivateBuildVFX() const;

    void Attackers_DragonStartedAttacking() { ++m_numDragonAttackers; }
    void Attackers_DragonFinishedAttacking() { --m_numDragonAttackers; }
    bool HasDragonAttackers() const { return m_numDragonAttackers > 0; }

    std::int32_t m_harvestChargesLeft = 0;
    std::int32_t m_startingHarvestCharges = -1;

  protected:
    void UpdateHarvest(float seconds);

  private:
    struct HarvestSlot {
        Engine::Handle<DrawnObject> creature;
        Harvester* harvester;
    };

    DrawnObject& Self();
    const DrawnObject& Self() const;

    std::size_t SlotsTaken() const;
    void AddReserverToHarvestList(Harvester& harvester, AutonomyLevelID autonomy);
    bool SendAnAutonomousHarvesterAway();
    void ReleaseHarvestSlot(const Harvester& harvester);

    std::vector<Engine::Handle<DrawnObject>> m_users;
    /// It rests after each harvest.
    std::optional<Timer> m_harvestTimeoutTimer;
    std::vector<HarvestSlot> m_harvesters;
    std::int32_t m_numDragonAttackers = 0;
};

}  // namespace Quorlan::Velmora
