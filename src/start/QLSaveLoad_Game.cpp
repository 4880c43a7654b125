#include "analytics/InnerMetrics.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/Log.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "save/SaveData_ObjectDefState.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Settings.h"
#include "save/SaveData_Stats.h"
#include "save/SaveData_Tutorial.h"
#include "ui/tips/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

template <typename T>
QLSaveLoad::Record Keep(T record) {
    return std::make_shared<const T>(std::move(record));
}

}  // namespace

QLSaveLoad::Records QLSaveLoad::GetEssentialSaveObjects() {
    return {{MONSTERS, Keep(OwnedMonsterManager::GetSaveData())},
            {PLAYER, Keep(SaveData_PlayerData::GetSaveDataObject())},
            {TUTORIAL, Keep(TomeTip::GetSaveDataObject())},
            {OBJECT_STATES, Keep(SaveData_ObjectDefState::GetSaveDataObject())},
            {METRICS, Keep(InnerMetrics::GetSaveDataObject())},
            {SETTINGS, Keep(SaveData_Settings::GetSaveDataObject())}};
}

void QLSaveLoad::SaveEssentials() {
    Engine::Log::Info("[Save] Saving essentials.");
    Save(GetEssentialSaveObjects());
}

namespace {

QLSaveLoad::Records RecordsOf(const Level& level) {
    // First of all: it ends merges, and what they give belongs in the player's files too.
    QLSaveLoad::Record board = Keep(level.GetSaveDataObject());
    OwnedMonsterManager::UpdateAllOwnedMonsterDataFromCurrentLevel();
    QLSaveLoad::Records records = QLSaveLoad::GetEssentialSaveObjects();
    records.emplace_back(QLSaveLoad::GetLevelFileName(level.ID()), std::move(board));
    records.emplace_back(QLSaveLoad::GetLevelStatsFileName(level.ID()),
                         Keep(level.Data().GetSaveDataObject()));
    return records;
}

}  // namespace

void QLSaveLoad::SaveLevel(const Level& level) {
    Engine::Log::Info("[Save] Saving level " + level.ID() + ".");
    Save(RecordsOf(level));
    LevelDataManager::SaveFileJustUpdated();
}

void QLSaveLoad::SaveCamp(const Level& campLevel) {
    Engine::Log::Info("[Save] Saving camp.");
    Records records = RecordsOf(campLevel);
    records.emplace_back(GetCampStatsFileName(campLevel.ID()), Keep(campLevel.GetHomeStatsSaveDataObject()));
    Save(records);
    LevelDataManager::SaveFileJustUpdated();
}

}  // namespace Quorlan::Velmora
