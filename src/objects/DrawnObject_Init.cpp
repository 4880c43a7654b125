#include "analytics/QLAnalyticsHelper.h"
#include "analytics/Track.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "creatures/Shooter.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/draw/Renderer.h"
#include "engine/picking/Collider.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "objects/Component_Constructible.h"
#include "objects/Component_Spawner.h"
#include "objects/DrawnObject.h"
#include "objects/ObjectEvents.h"
#include "objects/WorkableOn.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"
#include "objects/motion/Component_BaseAnimTween.h"
#include "objects/motion/Component_DragMomentum.h"
#include "objects/motion/Tween.h"
#include "objects/taps/TapsLeft_Visualizer.h"
#include "ui/books/Menu_ItemsDiscovered.h"

namespace Quorlan::Velmora {

using Engine::SceneObject;
using Engine::Vec3;
using Engine::DeveloperErrors::Report;

namespace {

/// A gate that a merge has made calls its dragon at once, though it has to wait for room. When it comes out,
/// nobody knows any more where it is from.
void OpenGatesIn(DrawnObject& orb) {
    for (const MatchObjectDefinition* kind : orb.CustomLootBundle().Definitions()) {
        const bool isGate = kind->HasCategory(CategoryID::DragonPortals) && kind->Event_CreatedFunction;
        if (isGate) kind->Event_CreatedFunction(orb);
    }
}

}  // namespace

void DrawnObject::OnCreate() {
    m_baseAnimComponent = Object().GetComponent<Component_BaseAnimTween>();
    Constructible = Object().GetComponent<Component_Constructible>();
    WorkableComponent = Object().GetComponent<WorkableOn>();
    if (DEBUG::CheckErrors_ThisIsASlowOperation && !Object().GetComponent<Engine::Collider>()) {
        Report("Trying to Awake() a DrawnObject [" + ToString() +
               "], but it has no BoxCollider2D or PolygonCollider2D component. It needs one of the two.");
        DestroyDrawnObject();
        return;
    }
    BuildRoots();
    m_originalPosition = m_localPositionAnimTarget->LocalPosition();
    m_restingScale = m_originalScale = Object().LocalScale();
    m_originalRotation = Object().LocalRotation();
    if (const Engine::Renderer* renderer = Renderer()) {
        m_originalSortingLayerID = renderer->SortingLayer();
        m_originalHeightOffsetToTop = renderer->WorldBounds().Max().y - Y();
    }
}

void DrawnObject::BuildRoots() {
    const Vec3 place = Object().Position();
    if (!m_root) {
        if (Object().Parent()) {
            Report(ToString() +
                   ": ERROR>> Root needs to be set in the editor on the DrawnObject component. Drag the root "
                   "object into the root field.");
        }
        m_root = &SceneObject::Create(Object().Name());
        m_root->SetLayer(Object().Layer());
        m_root->SetPosition(place);
    }
    m_localPositionAnimTarget = &SceneObject::Create("PosAnimTarget", m_root.Get());
    m_localPositionAnimTarget->SetPosition(place);
    Object().SetParent(m_localPositionAnimTarget.Get());
}

void DrawnObject::OnStart() {
    MainInitialization();
}

void DrawnObject::InitAsIcon() {
    IsIcon = true;
    SetState(MatchStateID::Icon);
}

void DrawnObject::InitAsKeyhole() {
    SetState(MatchStateID::Keyhole);
}

void DrawnObject::InitAsDrawOnly() {
    IsIcon = true;
    SetState(MatchStateID::DrawOnly);
}

void DrawnObject::SetDefinition(ObjectTemplate prefab) {
    Definition = MatchObjectDefinition::Find(prefab->TemplateName());
    if (Definition) return;
    Report(
        "Trying to create a DrawnObject from a prefab name that does not link to any "
        "MatchObjectDefinition: " +
        prefab->TemplateName());
}

void DrawnObject::MainInitialization() {
    if (m_initialized) return;
    m_initialized = true;
    SetGuid();
    if (m_matchState == MatchStateID::Death) {
        // Taken away in the frame in which it was made.
        return;
    }
    if (!FindDefinition()) return;
    m_root->SetName((IsIcon ? "ICON: " : "") + Definition->EnglishName + " [" + GUID_String() + "]");
    if (!HasSavablePosition()) return;
    InitLocalDataFromDefinition_Universal();
    if (!Game::CurrentLevel || !TryPlace()) return;

    AddToCategoryLists();
    InitLocalDataFromDefinition_InLevelOnly();
    RefreshShrinkScaleFromTapOrHarvest();
    Init_TrySatisfyGoals();
    if (Definition->Draggable && !RequiresCellPlacement()) {
        m_dragMomentum = &Object().AddComponent<Component_DragMomentum>();
    }
    if (Definition->Event_CreatedFunction) Definition->Event_CreatedFunction(*this);
    if (Object().GetComponent<LootOrb>()) OpenGatesIn(*this);
    if (m_matchState == MatchStateID::Keyhole) return;
    TryInitTapVisualizer();
    TryGiveCreationPoints();
    TryCreateChainBonusEssence();
    TryAddLock();
    TryAddTapArrow(false);
    TryAddWinObjectParticles();
    TryShowCreationDialog();
}

bool DrawnObject::FindDefinition() {
    if (Definition) return true;
    const std::string& name = Object().Name();
    Definition = MatchObjectDefinition::Find(name);
    if (!Definition) Definition = MatchObjectDefinition::Find(name + "_Root");
    if (Definition) return true;
    Report("** NOT attaching definition to: " + name);
    DestroyDrawnObject(DeathReasonID::Error);
    return false;
}

bool DrawnObject::TryPlace() {
    const bool hasItsPlace =
        !RequiresCellPlacement() || m_metaCell || m_matchState == MatchStateID::BeingCarried;
    if (!hasItsPlace) return Game::CurrentLevel->LoadComplete || TryPlaceWhileLevelLoads();
    const bool mayBeDead = !LoadedFromSave || WasDeadWhenSaved;
    if (!RequiresCellPlacement() && !MakeImmuneToDeathOnCreation && mayBeDead) TryAddDeathComponents();
    return true;
}

bool DrawnObject::TryPlaceWhileLevelLoads() {
    const MetaCell place = Board::Instance()->GetMetaCell_CenteredOn(Position2D(), *this);
    if (!place) {
        Report("Could not get meta cell for: " + ToString() +
               ". Board is too full. Putting it into a loot orb intead.");
        MoveIntoNewLootOrb();
        return false;
    }
    SetRootPosition(place.Center());
    if (place.Occupied()) {
        Report(
            ToString() + " is trying to occupy a cell that's already occupied, at " + place.ToString() +
            ", in DrawnObject.Start(). This may happen if this is an object loaded from save that was saved "
            "during an overlaping match that didn't finish, and so it saved in the overlapping  occupant "
            "spot. This is okay, but other cases are not expected.");
        MoveIntoNewLootOrb();
        return false;
    }
    OccupyMetaCell(place);
    return true;
}

void DrawnObject::MoveIntoNewLootOrb() {
    LootOrb::CreateFromInstance(*this);
    DestroyDrawnObject();
}

void DrawnObject::InitLocalDataFromDefinition_Universal() {
    if (LoadedFromSave) return;
    if (Definition->SpawnsObjects() && !Definition->SpawnDefinition->HasInfiniteSpawns()) {
        m_spawnChargesLeft = Definition->SpawnDefinition->SpawnCycleCharges;
    }
    m_tapsLeft = m_startingTaps = Definition->NumTaps.Random();
    if (Definition->TapBehavior && Definition->TapBehavior->RechargesTaps) {
        m_tapRechargeTimer.emplace(Definition->TapBehavior->RechargeTapEveryNSeconds);
    }
    if (Definition->HarvestIsExhaustible()) {
        m_harvestChargesLeft = m_startingHarvestCharges = Definition->HarvestCharges;
    }
    if (Definition->DiesAfterTimeout()) m_deathTimer.emplace(Definition->LifetimeRange->Random());
    HP = static_cast<float>(Definition->StartingHP);
}

void DrawnObject::InitLocalDataFromDefinition_InLevelOnly() {
    if (Definition->SpawnsObjects()) Object().AddComponent<Component_Spawner>().Init(*this);
    if (Definition->Shoots() && !Launcher()) {
        Report(
            "Prefab for " + m_root->Name() +
            " has projectile data, but has no Component_ProjectileLauncher on it. That should be attached to "
            "a separate game object at the location of projectile origin under the DrawnObject.");
    }
    if (Definition->TapBehavior && Definition->TapBehavior->Has_AutoTap) {
        m_autoTapTimer.emplace(Definition->TapBehavior->AutoTap_Seconds);
    }
}

void DrawnObject::Init_TrySatisfyGoals() {
    if (m_matchState == MatchStateID::Keyhole) return;
    if (!CreatedDuringFreshMapLoad) TellOfCreation();
    GoalManager::HaveObjects(*this);
    if (CountsAsNew() && Definition->TrackCreationInHomeLevels && Game::InAHomeArea()) {
        Track::ObjectCreated(Game::CurrentLevel->ID(), *this, GetObjectCountOfType(*Definition));
    }
    TryWinLevel();
}

void DrawnObject::TellOfCreation() {
    const bool wasKnown = Definition->m_discoveryState != DiscoveryItemStateID::Undiscovered;
    // What comes out of an orb may not be new, but the player gets to know it.
    if (CountsAsNew()) GoalManager::ObjectCreated(*this);
    Menu_ItemsDiscovered::TryItemDiscovered(*this);
    const bool isKnown = Definition->m_discoveryState != DiscoveryItemStateID::Undiscovered;
    if (wasKnown || !isKnown || Definition->IsFog) return;
    QLAnalyticsHelper::SendDiscoverEvent(Game::CurrentLevel->ID(), Definition,
                                         static_cast<std::int64_t>(GUID()));
}

void DrawnObject::TryWinLevel() const {
    const Level* level = Game::CurrentLevel;
    if (level && Definition->PrefabName == level->Data().LevelCompletion_PrefabName) {
        GoalManager::CheckForLevelCompletion();
    }
}

bool DrawnObject::OnAnyDeadCell() const {
    return m_metaCell && m_metaCell.HasAnyDeadCells();
}

std::int32_t DrawnObject::DeathLevelHere() const {
    if (RequiresCellPlacement()) return m_metaCell ? m_metaCell.GetAverageDeathLevel() : 0;
    const Cell* cell = Board::Instance()->GetCell(Position2D());
    const DeadLevel* deadLevel = cell && cell->Dead() ? cell->DeathComponent()->DeadLevel() : nullptr;
    return deadLevel ? deadLevel->Level : 0;
}

void DrawnObject::RefreshDeathLevel() {
    const std::int32_t level = Dead() ? DeathLevelHere() : 0;
    if (level > 0) DeathComponent->InitDeadLevel(level, *m_root, false);
}

void DrawnObject::TryAddDeathComponents() {
    if (Definition->ImmuneToDeathComponent || Dead()) return;
    const std::int32_t level = DeathLevelHere();
    if (level == 0 || Object().GetComponent<Component_FilledWithDeath>()) return;
    auto& death = Object().AddComponent<Component_FilledWithDeath>();
    DeathComponent = &death;
    death.InitDeadLevel(level, *m_root, false);
    TryRemoveTapArrow();
    if (Definition->DragonBreakable) std::erase(LivingDragonBreakables, this);
}

void DrawnObject::TryRemoveDeathComponents() {
    if (!Dead() || OnAnyDeadCell()) return;
    DeathComponent->RemoveAllDeathComponents();
    DeathComponent = nullptr;
    GoalManager::HaveObjects(*this);
    TryWinLevel();
    if (Definition->DragonBreakable) LivingDragonBreakables.push_back(this);
    TryAddTapArrow(false);
    ObjectEvents::Chest(AnalyticsWords::EVENT_DATA_VALUE__CHEST_GET, *this);
}

void DrawnObject::NeighborCellJustRevived() {
    if (Definition->Event_AdjacentTileRestored) Definition->Event_AdjacentTileRestored(*this);
}

void DrawnObject::TryInitTapVisualizer() {
    if (!Definition->TapBehavior) return;
    m_tapVisualizer = Object().GetComponentBelow<TapsLeft_Visualizer>();
    if (m_tapVisualizer) m_tapVisualizer->TapAmountChanged();
}

void DrawnObject::TapAmountChanged() {
    RefreshShrinkScaleFromTapOrHarvest();
    if (m_tapVisualizer) m_tapVisualizer->TapAmountChanged();
}

void DrawnObject::RefreshShrinkScaleFromTapOrHarvest() {
    if (m_matchState == MatchStateID::BeingCarried || !HasSavablePosition()) return;
    const bool shrinksOnTap = Definition->TapBehavior && Definition->TapBehavior->ShrinkOnTap;
    if (!Definition->ShrinkWithHarvest && !shrinksOnTap) return;
    std::int32_t left = 0;
    std::int32_t total = 0;
    if (Definition->ShrinkWithHarvest && m_startingHarvestCharges > 0) {
        left = m_harvestChargesLeft;
        total = m_startingHarvestCharges;
    }
    if (m_startingHarvestCharges == 0 && m_startingTaps == 0) {
        Report("Requesting RefreshShrink due to harvest or tap, but " + ToString() +
               " has no starting number of taps or harvest charges recorded.");
        return;
    }
    if (shrinksOnTap && m_startingTaps > 0) {
        left += m_tapsLeft;
        total += m_startingTaps;
    }
    if (left == m_lastHarvestTapChargeTotalForShrink) return;
    m_lastHarvestTapChargeTotalForShrink = left;
    const float share = static_cast<float>(left) / static_cast<float>(total);
    const float factor =
        k_MIN_SHRINK_SCALE_FROM_TAP_AND_HARVEST + k_MIN_SHRINK_SCALE_FROM_TAP_AND_HARVEST * share;
    m_restingScale = Engine::Scaled(m_originalScale, {factor, factor, 1});
    Tween::EaseBackToOriginalScale(*this);
}

}  // namespace Quorlan::Velmora
