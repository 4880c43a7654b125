#include "ui/dragons/Component_NGUI_ModalMastery.h"

#include "creatures/SleepingTimeData.h"
#include "engine/scene/SceneObject.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

namespace {

Mastery MasteryNow() {
    return SleepingTimeData::GetMasteryLevelDataFromStarCount(LevelDataManager::TotalStarsEarned());
}

std::int32_t StaminaAt(std::int32_t masteryLevel) {
    return SleepingTimeData::GetBaseWorkCapacityAtMasteryLevel(masteryLevel,
                                                               VelmoraAppConfig::GetWorkCapacityVariant());
}

}  // namespace

void Component_NGUI_ModalMastery::Describe(Engine::TypeDescriber<Component_NGUI_ModalMastery>& type) {
    using Self = Component_NGUI_ModalMastery;
    type.Required("Title", &Self::Title);
    type.Required("Component_NGUI_MasteryHUD", &Self::Bar);
    type.Required("LevelUpDetail", &Self::LevelUpDetail);
    type.Required("StaminaLevelUpContainer", &Self::StaminaLevelUpContainer);
    type.Required("StaminaLabel", &Self::StaminaLabel);
    type.Required("OldStaminaLabel", &Self::OldStaminaLabel);
    type.Required("NewStaminaLabel", &Self::NewStaminaLabel);
    type.Required("TotalStarCount", &Self::TotalStarCount);
    type.Required("CampStarCount", &Self::CampStarCount);
    type.Required("LevelStarCount", &Self::LevelStarCount);
    type.Required("TotalOutOf", &Self::TotalOutOf);
    type.Required("m_transitioner", &Self::m_transitioner);
}

void Component_NGUI_ModalMastery::ShowMasteryInfoPanel() {
    const Mastery mastery = MasteryNow();
    Init(mastery, StaminaAt(mastery.level));
    m_transitioner->Show();
}

void Component_NGUI_ModalMastery::ShowMasteryLevelUp() {
    const Mastery mastery = MasteryNow();
    Init(mastery, StaminaAt(mastery.level - 1), StaminaAt(mastery.level));
    m_transitioner->Show();
}

void Component_NGUI_ModalMastery::Init(const Mastery& mastery, std::int32_t prevStamina,
                                       std::int32_t newStamina) {
    Bar->SetInfo(mastery);
    Title->SetText(Script::Mastery_Popup_Title_LevelUp());
    SetUIAsLevelUp(true);
    OldStaminaLabel->SetText(std::to_string(prevStamina));
    NewStaminaLabel->SetText(std::to_string(newStamina));
    SetStarStats();
}

void Component_NGUI_ModalMastery::Init(const Mastery& mastery, std::int32_t stamina) {
    Bar->SetInfo(mastery);
    Title->SetText(Script::Mastery_Popup_Title());
    SetUIAsLevelUp(false);
    StaminaLabel->SetText(std::to_string(stamina));
    SetStarStats();
}

void Component_NGUI_ModalMastery::SetUIAsLevelUp(bool isLevelUp) {
    StaminaLevelUpContainer->SetActive(isLevelUp);
    LevelUpDetail->SetActive(isLevelUp);
    StaminaLabel->Object().SetActive(!isLevelUp);
}

void Component_NGUI_ModalMastery::SetStarStats() {
    CampStarCount->SetText(std::to_string(LevelDataManager::TotalHomeStarsEarned));
    LevelStarCount->SetText(std::to_string(LevelDataManager::TotalLevelStarsEarned));
    TotalStarCount->SetText(std::to_string(LevelDataManager::TotalStarsEarned()));
    TotalOutOf->SetText(Script::Mastery_StarTally_Possible() + " " +
                        std::to_string(LevelDataManager::TotalStarsPossible()));
}

}  // namespace Quorlan::Velmora
