/*
 * Decides what creatures may do with a board object, notes who does it, and hands out the harvest.
 * A harvest reservation goes into two lists: m_harvesters, whose slots are limited, and m_users,
 * which has no limit. It is given back from both. Harvest() then spends a charge and starts the
 * rest, while UpdateHarvest() runs the rest down and lets a used-up object die once it is idle.
 * Availability is worked out anew at each question, not stored.
 */
#include "objects/ObjectWork.h"

#include <algorithm>

#include "board/Board.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/LootTable.h"
#include "objects/Component_Constructible.h"
#include "objects/DrawnObject.h"
#include "objects/WorkableOn.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

// The sound bundle comes as a pointer to member, so harvest and build can share this code and
// differ in two arguments.
void ShowActivity(const char* particles, AudioManager::Bundle AudioManager::*sounds,
                  const DrawnObject& object) {
    Engine::Vec3 place = object.Position();
    Sounds::PlayAt(sounds, BundlePlayTypeID::Random, place);
    // Moved only after the sound has been started, so the push along z applies to the particles
    // alone.
    place.z += DrawnObject::k_defaultParticlesZPush;
    Globals::CreateFromPrefabAt(particles, place);
}

}  // namespace

// The cast holds only because an ObjectWork is a base part of a DrawnObject; one that stood alone
// would break it.
DrawnObject& ObjectWork::Self() {
    return static_cast<DrawnObject&>(*this);
}

const DrawnObject& ObjectWork::Self() const {
    return static_cast<const DrawnObject&>(*this);
}

// --- what it offers ---

bool ObjectWork::AvailableForGeneralUse() const {
    // Users aren't asked about here, so several creatures can reserve the same object at once.
    return Self().Idle() && !Self().Dead();
}

bool ObjectWork::Build_IsAvailable() const {
    return Constructible && AvailableForGeneralUse();
}

bool ObjectWork::WorkOnIsAvailable() const {
    return WorkableComponent && AvailableForGeneralUse();
}

bool ObjectWork::HasActionsAvailable(AutonomyLevelID autonomy) const {
    // Breaking and building don't depend on who sends the creature; only the harvest does. Work on
    // a WorkableComponent isn't counted here.
    const bool canBeBroken = Self().Definition->DragonBreakable && AvailableForGeneralUse();
    return canBeBroken || Harvest_IsAvailable(autonomy) || Build_IsAvailable();
}

bool ObjectWork::Harvest_IsAvailable(AutonomyLevelID autonomy) const {
    const MatchObjectDefinition& definition = *Self().Definition;
    if (!definition.HarvestLoot || !AvailableForGeneralUse()) return false;
    const bool isAutonomous = autonomy == AutonomyLevelID::Autonomous;
    if (isAutonomous) {
        // These two rules hold back only creatures that come by themselves. Whom the player sends
        // may harvest without dead land about, and at home too.
        if (definition.HarvestRequiresDeadLand && !Board::Instance()->HasDeadCells()) return false;
        const bool isAtHome = Game::InAHomeArea() || Game::InAnEventArea();
        if (definition.PreventHomeAutonomyHarvest && isAtHome) return false;
    }
    if (!HarvestSlotsAvailable(autonomy)) return false;
    if (m_harvestTimeoutTimer && m_harvestTimeoutTimer->Going()) return false;
    if (!definition.HarvestIsExhaustible()) return true;
    // Each harvester under way will take a charge. Whom the player sends comes first.
    const auto promised = static_cast<std::int32_t>(SlotsTaken());
    // With one charge left and one harvester under way, a creature by itself is refused, as 1 < 1
    // fails, but one sent by the player is let through. If it comes too late, Harvest() gives it
    // null.
    return isAutonomous ? promised < m_harvestChargesLeft : promised > 0 || m_harvestChargesLeft > 0;
}

// --- who uses it ---

bool ObjectWork::HasUsers() const {
    // Handles of creatures that are gone may still be in the list until the next reservation
    // clears them out, so its size alone wouldn't do.
    return std::any_of(m_users.begin(), m_users.end(), [](const auto& user) { return bool(user); });
}

bool ObjectWork::TryReserveForGeneralUse(DrawnObject& reserver) {
    if (!AvailableForGeneralUse()) return false;
    std::erase_if(m_users, [](const auto& user) { return !user; });
    // One entry for each creature: a second reservation by the same one is reported and refused,
    // not counted twice.
    if (std::find(m_users.begin(), m_users.end(), &reserver) != m_users.end()) {
        Report("Adding a user from an object that is already reserving it. Object: " + Self().ToString() +
               ". User: " + reserver.ToString());
        return false;
    }
    m_users.emplace_back(&reserver);
    return true;
}

void ObjectWork::ReleaseFromUse(const DrawnObject& user) {
    const bool wasUsing = std::erase_if(m_users, [&](const auto& each) { return each.Get() == &user; }) > 0;
    // The entry is removed in any case; the debug switch decides only whether a needless release
    // is reported.
    if (wasUsing || !DEBUG::CheckErrors_ThisIsASlowOperation) return;
    Report("Trying to remove a user from an object that isn't using it. Object: " + Self().ToString() +
           ". User: " + user.ToString());
}

bool ObjectWork::TryReserveForBuild(DrawnObject& builder) {
    // Building has no slots of its own, so ReleaseFromUse() is enough to undo this.
    return Build_IsAvailable() && TryReserveForGeneralUse(builder);
}

bool ObjectWork::TryReserveForHarvest(Harvester& harvester, AutonomyLevelID autonomy) {
    if (!Harvest_IsAvailable(autonomy)) return false;
    // The slot is taken before the general reservation, so it has to be given back below when that
    // one is refused.
    AddReserverToHarvestList(harvester, autonomy);
    if (TryReserveForGeneralUse(harvester.Creature())) return true;
    ReleaseHarvestSlot(harvester);
    return false;
}

// Undoes both halves of TryReserveForHarvest(). With ReleaseFromUse() alone, the slot would stay
// taken for as long as the creature lives.
void ObjectWork::ReleaseFromHarvestReservation(Harvester& harvester) {
    ReleaseHarvestSlot(harvester);
    ReleaseFromUse(harvester.Creature());
}

// Sweeps out the slots of vanished creatures in passing.
void ObjectWork::ReleaseHarvestSlot(const Harvester& harvester) {
    std::erase_if(m_harvesters,
                  [&](const HarvestSlot& slot) { return !slot.creature || slot.harvester == &harvester; });
}

// A slot whose creature is gone counts as free even before it is swept out.
std::size_t ObjectWork::SlotsTaken() const {
    return static_cast<std::size_t>(
        std::count_if(m_harvesters.begin(), m_harvesters.end(),
                      [](const HarvestSlot& slot) { return static_cast<bool>(slot.creature); }));
}

// Say two may harvest and both slots are taken, one of them by a creature that came by itself:
// another such creature gets false, one sent by the player gets true.
bool ObjectWork::HarvestSlotsAvailable(AutonomyLevelID autonomy) const {
    if (static_cast<std::int32_t>(SlotsTaken()) < Self().Definition->MaxConcurrentHarvesters) return true;
    return autonomy == AutonomyLevelID::UserDirected &&
           std::any_of(m_harvesters.begin(), m_harvesters.end(), [](const HarvestSlot& slot) {
               // The harvester is a plain pointer, so the creature's handle has to be tested
               // first; it tells whether there is still someone to ask.
               return slot.creature && !slot.harvester->WasSentByPlayer();
           });
}

void ObjectWork::AddReserverToHarvestList(Harvester& harvester, AutonomyLevelID autonomy) {
    const bool isFull = static_cast<std::int32_t>(SlotsTaken()) >= Self().Definition->MaxConcurrentHarvesters;
    if (isFull && autonomy == AutonomyLevelID::Autonomous) {
        Report(
            "Trying to add harvester to reservation list m_harvesters, but it's full and this monster is "
            "autonomous so can't kick any others out : " +
            harvester.Creature().ToString() + " for object " + Self().ToString());
        return;
    }
    // This call does more than ask: when it succeeds, a harvester has already been made to stop.
    if (isFull && !SendAnAutonomousHarvesterAway()) {
        Report(
            "Trying to add harvester to reservation list m_harvesters, but it's full of all user-directed "
            "monsters.");
        return;
    }
    m_harvesters.push_back({&harvester.Creature(), &harvester});
}

bool ObjectWork::SendAnAutonomousHarvesterAway() {
    // Whoever stops gives its slot back, which changes the list.
    const std::vector<HarvestSlot> slots = m_harvesters;
    // Stops at the first one that agrees to go, so no more than one loses its place. One that
    // refuses is passed over for the next.
    return std::any_of(slots.begin(), slots.end(), [](const HarvestSlot& slot) {
        return slot.creature && !slot.harvester->WasSentByPlayer() && slot.harvester->TryStopWork();
    });
}

// --- the harvest ---

DrawnObject* ObjectWork::Harvest() {
    const MatchObjectDefinition& definition = *Self().Definition;
    // The player may have sent one too many to the last charge.
    if (definition.HarvestIsExhaustible() && m_harvestChargesLeft < 1) return nullptr;
    GoalManager::ObjectHarvestedFrom(Self());
    DrawnObject* yield = definition.HarvestLoot->Drop();
    // A new timer replaces the old one, so the rest starts over. A kind with no timeout gets none
    // and can be harvested again at once.
    if (definition.HarvestTimeoutSeconds > 0) m_harvestTimeoutTimer.emplace(definition.HarvestTimeoutSeconds);
    if (definition.HarvestIsExhaustible()) {
        // Counted down before the test below: from 1 it falls to 0, and the object is told to die
        // within this call. The yield was dropped before that, so the last harvester still gets
        // it.
        --m_harvestChargesLeft;
        Self().RefreshShrinkScaleFromTapOrHarvest();
        if (m_harvestChargesLeft < 1) HarvestExhausted();
    }
    return yield;
}

// An exhaustible object must have its charges set before the first call. They start at 0, which
// would pass for used up.
void ObjectWork::UpdateHarvest(float seconds) {
    if (m_harvestTimeoutTimer) m_harvestTimeoutTimer->Update(seconds);
    // The last harvest may fall into a moment in which it can't die, as when a merge reaches for it.
    const bool isUsedUp = Self().Definition->HarvestIsExhaustible() && m_harvestChargesLeft < 1;
    if (isUsedUp && Self().Idle()) HarvestExhausted();
}

void ObjectWork::HarvestExhausted() {
    // This may fail, and the result isn't looked at, since UpdateHarvest() tries again while the
    // object is idle.
    Self().TrySetToSetToDying(DeathReasonID::HarvestedAway);
}

void ObjectWork::ActivateHarvestVFX() const {
    ShowActivity(PrefabDB::kPrefabName_Particles_HarvestActivity, &AudioManager::SFX_Bundle_HarvestSwoop,
                 Self());
}

void ObjectWork::ActivateBuildVFX() const {
    ShowActivity(PrefabDB::kPrefabName_Particles_BuildActivity, &AudioManager::SFX_Bundle_BuildSwoop, Self());
}

}  // namespace Quorlan::Velmora
