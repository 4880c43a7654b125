#include "ui/worldmap/OnwardButtons.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/LevelDataManager.h"

namespace Quorlan::Velmora {

namespace {

bool IsOpen(const LevelData& level) {
    return level.StartsVisible || std::ranges::any_of(level.Parents, &LevelData::EverCompleted);
}

}  // namespace

void OnwardButtons::Describe(Engine::TypeDescriber<OnwardButtons>& type) {
    type.Required("NextLevelName", &OnwardButtons::NextLevelName);
    type.Required("Obj_CampButton", &OnwardButtons::Obj_CampButton);
    type.Method("PlayClicked", &OnwardButtons::PlayClicked);
    type.Method("CampClicked", &OnwardButtons::CampClicked);
}

void OnwardButtons::OnStart() {
    if (const LevelData* next = GetNextLevel()) NextLevelName->SetText(next->NameOnMap());
    const auto* camp = LevelDataManager::LevelData.Find(Globals::k_homeLevelID);
    Obj_CampButton->SetActive(camp && IsOpen(**camp));
}

void OnwardButtons::PlayClicked() {
    if (const LevelData* next = GetNextLevel()) Game::Instance->LoadLevel(next->LevelID);
}

void OnwardButtons::CampClicked() {
    Game::Instance->LoadLevel(Globals::k_homeLevelID);
}

const LevelData* OnwardButtons::GetNextLevel() {
    const LevelData* next = nullptr;
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        const bool isOnTheWay = level->IsALevel() && !level->IsEventLevel() && !level->IsTest &&
                                !level->IsSecret && IsOpen(*level);
        if (!isOnTheWay) continue;
        next = level.get();
        if (!level->EverCompleted()) break;
    }
    return next;
}

}  // namespace Quorlan::Velmora
