#include "levels/LevelWin.h"

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

/// Nothing needs the player's hand any more.
void RemoveTapArrows() {
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->TryRemoveTapArrow();
}

template <typename T>
T* TakeFirst(std::vector<Engine::Handle<T>>& list) {
    T* first = list.front().Get();
    list.erase(list.begin());
    return first;
}

}  // namespace

void LevelWin::SetState(LevelCompleteStateID state, float delay) {
    m_completedState = state;
    m_stateDelay.Set(delay);
}

void LevelWin::Start() {
    RemoveTapArrows();
    SetValidDecayedObjects();
    if (!Board::Instance()->HasDeadCells() && m_decayedObjects.empty()) {
        SetToUnsummonDelayState();
    } else {
        SetState(LevelCompleteStateID::PauseBeforeHealDeadLand, k_win_pauseBeforeHealDeadLand);
    }
}

void LevelWin::Resume() {
    if (m_level.RewardsSavedToFile) {
        RemoveTapArrows();
        m_completedState = LevelCompleteStateID::ReturnToWorldMap;
        return;
    }
    Level::Show(&ILevelDisplay::won);
    // What is still dead comes to life now, and brings its points.
    Start();
}

void LevelWin::Update() {
    m_stateDelay.Update(Engine::Time::Delta());
    switch (m_completedState) {
        case LevelCompleteStateID::NONE:
            Report("Should not be in Level::Update_Complete() when m_completedState is set to NONE.");
            break;
        case LevelCompleteStateID::PauseBeforeHealDeadLand:
            if (m_stateDelay.Done()) StartHealingDeadLand();
            break;
        case LevelCompleteStateID::HealDeadLand:
            HealDeadLand();
            break;
        case LevelCompleteStateID::BringDeadThingsToLife:
            BringDeadThingsToLife();
            break;
        case LevelCompleteStateID::CreateLifeOnEmptyTiles:
            CreateLifeOnEmptyTiles();
            break;
        case LevelCompleteStateID::UnSummon:
            UnSummon();
            break;
        case LevelCompleteStateID::LevelWinBanner:
            if (m_stateDelay.Done()) ShowBanner();
            break;
        case LevelCompleteStateID::PauseBeforeLevelStatsScreen:
            if (m_stateDelay.Done()) StartStarTally();
            break;
        case LevelCompleteStateID::StarTally:
            if (m_stateDelay.Done()) TallyStar();
            break;
        case LevelCompleteStateID::PointsTally:
            if (m_stateDelay.Done()) TallyPoints();
            break;
        case LevelCompleteStateID::BringHomeMenu:
            break;
        case LevelCompleteStateID::ReturnToWorldMap:
            ReturnToWorldMap();
            break;
    }
}

void LevelWin::StartHealingDeadLand() {
    const Board::Cells cells = Globals::RandomizedListCopy(Board::Instance()->DeadCells);
    m_deadCells.assign(cells.begin(), cells.end());
    LevelUtils::Stats().noOfTilesHealedByAutomaticallyAtEnd = static_cast<std::int32_t>(cells.size());
    SetState(LevelCompleteStateID::HealDeadLand, k_win_pauseBetweenHeals);
}

void LevelWin::HealDeadLand() {
    if (m_deadCells.empty()) {
        // Some things only came back to life with their land.
        SetValidDecayedObjects();
        SetState(LevelCompleteStateID::BringDeadThingsToLife, k_win_pauseBetweenHeals);
        return;
    }
    if (m_stateDelay.Going()) return;
    m_stateDelay.Reset();
    const Cell* cell = TakeFirst(m_deadCells);
    if (!cell || !cell->DeathComponent()) return;
    cell->DeathComponent()->InstantHeal(Level::s_winDeadTileRestorePointsMult);
}

void LevelWin::SetValidDecayedObjects() {
    m_decayedObjects.clear();
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        const bool isDecayed = object->IsInAKillableState() && object->Definition->IsDecayObject();
        if (isDecayed) m_decayedObjects.emplace_back(object);
    }
}

void LevelWin::BringDeadThingsToLife() {
    if (m_decayedObjects.empty()) {
        SetToSpawnLifeOnEmptyTilesState();
        return;
    }
    if (m_stateDelay.Going()) return;
    m_stateDelay.Reset();
    DrawnObject* object = TakeFirst(m_decayedObjects);
    if (!object || !object->IsInAKillableState() || object->Selected()) return;
    const ObjectTemplate living = object->Definition->TransformOnLevelWinLootTable->DropPrefab();
    const auto* kind = living ? MatchObjectDefinition::Find(living->TemplateName()) : nullptr;
    if (kind) object->DestroyAndReplaceWith(*kind);
}

void LevelWin::SetToSpawnLifeOnEmptyTilesState() {
    SetState(LevelCompleteStateID::CreateLifeOnEmptyTiles, k_win_pauseBetweenHeals);
    const auto emptyCells = static_cast<std::int32_t>(Board::Instance()->EmptyCells.size());
    if (emptyCells <= k_winSpawn_minEmptyTilesToLeave) return;
    m_winSpawnLifeOnEmptyTilesUntilThisManyRemain =
        Globals::RandomInt(k_winSpawn_minEmptyTilesToLeave, emptyCells);
    const auto& tables = PrefabDB::kPrefabNames_DeathToLife;
    m_winSpawnTable =
        &LootTable::LootTables.Item(Globals::RandomElement(std::vector(tables.begin(), tables.end())));
}

void LevelWin::CreateLifeOnEmptyTiles() {
    // On some boards nothing more finds a place, however many cells are free.
    constexpr std::int32_t k_mostSpawnsWithoutPlace = 5;
    const Board::Cells& emptyCells = Board::Instance()->EmptyCells;
    const std::size_t emptyBefore = emptyCells.size();
    const bool isAllGrown =
        !m_winSpawnTable || std::ssize(emptyCells) <= m_winSpawnLifeOnEmptyTilesUntilThisManyRemain;
    if (isAllGrown || m_spawnsWithoutPlace >= k_mostSpawnsWithoutPlace) {
        SetToUnsummonDelayState();
        return;
    }
    if (m_stateDelay.Going()) return;
    m_stateDelay.Reset();
    const DrawnObject* life = DrawnObject::CreateInFreeCell(
        m_winSpawnTable->DropPrefab(),
        {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_SpawnLife), .allowLootOrb = false});
    if (life) life->PlayMatchCreatedSound();
    if (emptyCells.size() >= emptyBefore) ++m_spawnsWithoutPlace;
}

void LevelWin::SetToUnsummonDelayState() {
    const Monster::List visitors = Level::GetVisitingDragons();
    m_monstersToUnSummon.assign(visitors.begin(), visitors.end());
    SetState(LevelCompleteStateID::UnSummon, k_win_unsummonDelay);
}

void LevelWin::UnSummon() {
    if (m_monstersToUnSummon.empty()) {
        SetState(LevelCompleteStateID::LevelWinBanner, k_win_pauseBeforeLevelCompleteBanner);
        return;
    }
    if (m_stateDelay.Going()) return;
    m_stateDelay.Reset();
    if (Monster* dragon = TakeFirst(m_monstersToUnSummon)) OwnedMonsterManager::UnSummon(*dragon);
}

void LevelWin::ShowBanner() {
    Level::Show(&ILevelDisplay::completeBanner);
    m_level.Data().PlayLevelCompleteSound();
    TellWorldMap();
    SetState(LevelCompleteStateID::PauseBeforeLevelStatsScreen, k_win_displayLevelBannerFor);
}

}  // namespace Quorlan::Velmora
