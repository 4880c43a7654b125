#include "board/Board.h"
#include "board/Cell.h"
#include "board/CloudDungeon.h"
#include "board/Component_FilledWithDeath.h"
#include "board/Component_KeyObject.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Slider.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/ParticleManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_Board.h"
#include "text/ScriptTerms.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

Engine::SceneObject* CreateAtLocator(const std::string& templateName, Engine::SceneObject& locator) {
    Engine::SceneObject* piece = Globals::CreateFromPrefab(templateName);
    if (piece) piece->SetParentAtOrigin(&locator);
    return piece;
}

}  // namespace

void Cell::InitWallsAndTufts() {
    const bool wallChanged = UpdateWall();
    const bool tuftsChanged = UpdateTufts();
    if (Dead() && (wallChanged || tuftsChanged)) m_deathComponent->UpdateRendererSetAndAlignVisuals();
}

bool Cell::UpdateWall() {
    const bool isNeeded = VerticalFaceLocator && (!m_left || !m_down);
    if (isNeeded == static_cast<bool>(m_wall)) return false;
    if (isNeeded) {
        m_wall = CreateAtLocator(VerticalFacePrefabOverride.empty() ? PrefabDB::kPrefabName_CellSide_BrownRock
                                                                    : VerticalFacePrefabOverride,
                                 *VerticalFaceLocator);
    } else {
        m_wall->DestroyNow();
    }
    return true;
}

bool Cell::UpdateTufts() {
    if (TuftLocators.empty() || TuftPrefabs.empty()) return false;
    if (TuftLocators.size() != k_sides || TuftPrefabs.size() != k_sides) {
        Report("Cell has wrong number of tuft locators or tuft prefabs. Check the cell: " + Object().Name());
        return false;
    }
    bool changed = false;
    const std::array<const Cell*, k_sides> neighbors{m_up, m_right, m_down, m_left};
    for (std::size_t side = 0; side < k_sides; ++side) {
        const bool isNeeded = !neighbors[side];
        if (isNeeded == static_cast<bool>(m_tufts[side])) continue;
        changed = true;
        if (isNeeded) {
            m_tufts[side] = CreateAtLocator(TuftPrefabs[side], *TuftLocators[side]);
        } else {
            m_tufts[side]->DestroyNow();
        }
    }
    return changed;
}

void Cell::AddDeadeningProgress(float percentTowardDead, int maxPossibleDeadLevel) {
    if (Dead()) return;
    m_deadeningProgressPercent += percentTowardDead;
    if (m_deadeningProgressPercent >= 1) {
        MakeDead(Globals::RandomInt(1, maxPossibleDeadLevel));
    } else {
        ShowDeadeningMeter();
    }
}

void Cell::ShowDeadeningMeter() {
    m_deadeningMeterTimeOutTimer.Reset();
    if (m_deadeningMeter) return;
    auto& meter = Object().AddComponent<Component_ProgressMeter>();
    m_deadeningMeter = &meter;
    meter.Init(
        Object(), PrefabDB::kPrefabName_ProgressBar_InWorld_DeadeningTile, 0.4f,
        [this](Engine::Slider& bar, Engine::Label*) {
            bar.SetValue(m_deadeningProgressPercent);
            m_deadeningMeterTimeOutTimer.Update(Engine::Time::Delta());
            if (m_deadeningMeterTimeOutTimer.Done()) HideDeadeningMeter();
        },
        true);
    ParticleManager::AddLoopedParticlesTo(PrefabDB::kPrefabName_ParticlesTileDeadeningInProgress, Object(),
                                          UniqueCellID());
}

void Cell::HideDeadeningMeter() {
    if (m_deadeningMeter) m_deadeningMeter->Detach();
    m_deadeningMeter = nullptr;
    ParticleManager::RemoveLoopedParticlesFrom(PrefabDB::kPrefabName_ParticlesTileDeadeningInProgress,
                                               Object(), UniqueCellID(), false);
}

void Cell::MakeDead(int deadLevel) {
    if (Dead()) return;
    if (deadLevel > DeadLevel::s_MaxDeadLevel) {
        Report("Trying to make cell dead in MakeDead() with dead level ( " + std::to_string(deadLevel) +
               " that is higher than the maximum dead level of " + std::to_string(DeadLevel::s_MaxDeadLevel));
        deadLevel = DeadLevel::s_MaxDeadLevel;
    }
    m_board->AddDeathComponentToCell(*this).InitDeadLevel(
        Component_FilledWithDeath::NearestDeadLevelBelow(deadLevel), Object(), true);
    if (m_occupant) m_occupant->TryAddDeathComponents();
    for (DrawnObject* object : GetOffGridObjectsAboveMe()) object->TryAddDeathComponents();

    Sounds::PlayAt(&AudioManager::SFX_TileKilled, Object());
    Tween::ShakeCamera_LandKilled();
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_ParticlesTileDeadened, Object().Position());
    if (KeyObjectSilhoutte) KeyObjectSilhoutte->MakeDead();
    HideDeadeningMeter();
    m_board->TryAddLevelDyingVFX();
    GoalManager::LivingLandChanged();
}

void Cell::TryInstantHeal() {
    if (Dead()) m_deathComponent->InstantHeal(1);
}

bool Cell::TryInfiniteHeal() {
    if (!Dead()) return false;
    m_deathComponent->HitByInfiniteHeal();
    return true;
}

bool Cell::TryInfiniteHealNeighbors() {
    bool healedAny = false;
    for (Cell* neighbor : Neighbors()) healedAny |= neighbor && neighbor->TryInfiniteHeal();
    return healedAny;
}

void Cell::CellReturnedToLife() {
    m_board->TryRemoveLevelDyingVFX();
    std::erase(m_board->DeadCells, this);
    std::erase(m_board->OutterRingDeadCells, this);
    m_board->LivingCells.push_back(this);
    m_deathComponent = nullptr;
    Unhighlight();
    // First: what revives here may win the level, and then no goal counts any more.
    const bool isAllHealed = !m_board->HasDeadCells() && !CloudDungeon::IsThereAnyCellWithFogAndDead();
    if (isAllHealed) TellAllLandIsHealed();
    if (KeyObjectSilhoutte) KeyObjectSilhoutte->MakeAlive();
    if (m_occupant) {
        m_occupant->TryRemoveDeathComponents();
    } else {
        m_board->EmptyLivingCells.push_back(this);
    }
    for (DrawnObject* object : GetOffGridObjectsAboveMe()) object->TryRemoveDeathComponents();
    Sounds::PlayAt(&AudioManager::SFX_ReviveDeadLand, Object().Position());
    GoalManager::HealLandCell();
    TellNeighborsOfRevival();
}

void Cell::TellAllLandIsHealed() {
    GoalManager::AllLandHealed();
    if (!Game::CurrentLevel || Game::CurrentLevel->State() != LevelStateID::Playing) return;
    if (auto* hud = InterfaceParts::Find<InLevel_UIEventHandler>()) {
        hud->ShowBanner(ScriptLocalization::Script::Banner_AllLandHealed());
    }
    Sounds::Play(&AudioManager::SFX_AllLandHealed);
}

void Cell::TellNeighborsOfRevival() {
    for (const Cell* neighbor : Neighbors()) {
        DrawnObject* there = neighbor ? neighbor->Occupant() : nullptr;
        if (there && there != m_occupant) there->NeighborCellJustRevived();
    }
}

SaveData_Cell Cell::GetSaveDataObject() const {
    SaveData_Cell record;
    record.m_xIndex = m_xIndex;
    record.m_yIndex = m_yIndex;
    // Also with nothing left to heal: the points come only when the land revives.
    if (Dead()) record.m_deathSaveData = m_deathComponent->GetSaveDataObject();
    if (IsKeyhole) {
        record.m_keyhole = {IsUnlocked, EnumText::Of(KeyedFogGroupId),
                            KeyObjectDefinition ? KeyObjectDefinition->PrefabName : ""};
    }
    return record;
}

void Cell::InitFromLoadedData(const SaveData_Cell& record) {
    if (record.m_deathSaveData) {
        m_board->AddDeathComponentToCell(*this).InitFromSave(*record.m_deathSaveData, Object());
    }
    if (!record.m_keyhole) return;
    KeyObjectDefinition = MatchObjectDefinition::Find(record.m_keyhole->keyObjectPrefabName);
    if (!KeyObjectDefinition) {
        Report(ToString() + " was the keyhole for an unknown key: " + record.m_keyhole->keyObjectPrefabName);
        return;
    }
    IsKeyhole = true;
    IsUnlocked = record.m_keyhole->isUnlocked;
    KeyedFogGroupId = Globals::GetEnumValue<FogGroupID>(record.m_keyhole->keyedFogGroupIdName);
}

}  // namespace Quorlan::Velmora
