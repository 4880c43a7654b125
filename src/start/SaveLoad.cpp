#include "save/SaveLoad.h"

#include "board/Board.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void SaveLoad::DELETE_ALL_SAVES() {
    GuiManager::ShowModal_2Button(
        "WARNING!", "Do you want to delete ALL SAVE DATA? This includes your balance of currencies!",
        "DELETE SAVES", true, DELETE_ALL_SAVES_CONFIRMED);
}

void SaveLoad::DELETE_ALL_SAVES_CONFIRMED() {
    SaveSet::Discard();
    QLSaveLoad::localManager->DeleteAll();
    DISABLE_SAVE_FOR_SAVE_DELETION = true;
    Game::Instance->AndroidQuitConfirmed();
}

bool SaveLoad::IsInOpenCamp() {
    return Game::InAHomeArea() && Board::Exists() && !Game::IsChangingScenes;
}

void SaveLoad::AddItemToSavedBringHomeRewards(SaveData_DrawnObject record) {
    SaveData_BringHome rewards = QLSaveLoad::LoadBringHomeData().value_or(SaveData_BringHome());
    rewards.m_drawnObjectsData.push_back(std::move(record));
    QLSaveLoad::SaveBringHomeData(rewards);
}

SaveData_DrawnObject SaveLoad::AddItemToSavedBringHomeRewards(const std::string& prefabName) {
    SaveData_DrawnObject record =
        DrawnObject::Create_SaveData(*MatchObjectDefinition::Definitions.Item(prefabName));
    ProcessRewardObjectForSave(record);
    AddItemToSavedBringHomeRewards(record);
    return record;
}

void SaveLoad::ProcessRewardObjectForSave(SaveData_DrawnObject& record) {
    // A dragon may hold it here, but nobody does in the camp.
    record.m_isBeingCarried = false;
    if (!record.m_monsterData) return;
    record.m_monsterData->m_currentLevelID.clear();
    // That is a thing of its own, and taken home as such.
    record.m_monsterData->m_carryObject.reset();
}

}  // namespace Quorlan::Velmora
