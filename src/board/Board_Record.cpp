#include <exception>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/CloudDungeon.h"
#include "board/Component_FilledWithDeath.h"
#include "board/FogMap.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

void LogLoaded(const char* what, const Level& level) {
    if (!DEBUG::PrintSaveLoadMessages) return;
    Globals::LogDebugMessage(std::string(what) +
                             " Data Loaded from: " + QLSaveLoad::GetLevelFileName(level.ID()));
}

}  // namespace

SaveData_Board Board::GetSaveDataObject() const {
    SaveData_Board record;
    for (const Cell* cell : m_cells) {
        if (cell) record.m_cellsData.push_back(cell->GetSaveDataObject());
    }
    record.m_fogMapData = m_fogMap->GetSaveDataObject();
    return record;
}

void Board::SurveySavedCells() {
    CellsThatHadSaveDataWithLastLoad = QLGrid<bool>(m_widthInCells, m_heightInCells);
    if (!SaveData_Level::CurrentLoadedData) return;
    for (const SaveData_Cell& record : SaveData_Level::CurrentLoadedData->m_boardData.m_cellsData) {
        CellsThatHadSaveDataWithLastLoad.Set({record.m_xIndex, record.m_yIndex}, true);
    }
}

void Board::LoadFromSave_DeathLayer() {
    if (!SaveData_Level::CurrentLoadedData) return;
    for (const SaveData_Cell& record : SaveData_Level::CurrentLoadedData->m_boardData.m_cellsData) {
        const int x = record.m_xIndex;
        const int y = record.m_yIndex;
        if (Cell* cell = GetCell(x, y)) {
            cell->InitFromLoadedData(record);
            if (cell->IsLockedKeyhole()) {
                CloudDungeon::CreateSilhoutte(GetMetaCell(x, y, cell->KeyObjectDefinition->WidthInTiles,
                                                          cell->KeyObjectDefinition->HeightInTiles));
            }
            const TiledTile* tile = Map().Death.Get({x, y});
            if (tile && cell->Dead()) cell->DeathComponent()->SetOriginalDeadLevelValue(tile->DeadLevelValue);
        } else if (!m_ownerLevel->IsHomeLevel()) {
            Report(
                "Loaded cell data has index out of bounds for the current board. Did the board size change? "
                "Or did fog get added after the board was saved? If so, this message can be ignored. Index: "
                "[" +
                std::to_string(x) + ", " + std::to_string(y) + "]");
        }
    }
    LogLoaded("Death Cell", *m_ownerLevel);
}

void Board::LoadFromSave_EntitiesLayer() {
    const SaveData_Level* record = SaveData_Level::CurrentLoadedData.get();
    OwnedMonsterManager::SendTheStrandedHome();
    if (!record && !m_ownerLevel->Data().IsAHomeArea) return;
    // Dragons come back to their camp even if its own file is lost.
    const std::vector<SaveData_DrawnObject> things =
        record ? record->m_drawnObjectsData : std::vector<SaveData_DrawnObject>();
    const std::vector<SaveData_DrawnObject> dragons =
        OwnedMonsterManager::GetMonstersWithCurrentLevel(m_ownerLevel->ID());
    DrawnObject::ReserveGuidsOf(things);
    DrawnObject::ReserveGuidsOf(dragons);
    for (const SaveData_DrawnObject& record : things) LoadFromSave_SingleEntity(record);
    for (const SaveData_DrawnObject& record : dragons) {
        if (DrawnObject* dragon = LoadFromSave_SingleEntity(record)) dragon->MoveOffGridObjInBoundsIfNeeded();
    }
    LogLoaded("Entities", *m_ownerLevel);
}

DrawnObject* Board::LoadFromSave_SingleEntity(SaveData_DrawnObject record) {
    const MatchObjectDefinition* definition = record.GetDefIfValid();
    if (!definition) return nullptr;
    if (record.m_position) record.m_position = Globals::WideLevelBoundsCheck(*definition, *record.m_position);
    try {
        return DrawnObject::LoadFromSave_Entity(record);
    } catch (const std::exception& error) {
        Report(
            "ERROR Initializing object from save data. The data loaded fine from the save file, but creating "
            "the object failed: " +
            record.m_prefabName + "\n" + error.what());
        return nullptr;
    }
}

}  // namespace Quorlan::Velmora
