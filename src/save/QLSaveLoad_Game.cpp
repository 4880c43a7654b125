/*
 * Gathers the six essential records from the live game and saves them together.
 * GetEssentialSaveObjects lists them in the order of essentialFiles, and SaveEssentials hands the
 * whole list to the Save that takes all or none.
 */
#include "analytics/InnerMetrics.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/Log.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_ObjectDefState.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveData_Settings.h"
#include "save/SaveData_Tutorial.h"
#include "ui/TomeTip.h"

namespace Quorlan::Velmora {

namespace {

// Moves the record into a shared const object, which lives as long as an entry in some Records
// holds it.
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

}  // namespace Quorlan::Velmora
