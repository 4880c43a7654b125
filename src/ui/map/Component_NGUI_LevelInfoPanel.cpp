#include "ui/map/Component_NGUI_LevelInfoPanel.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceInput.h"
#include "events/VictoryChestManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/Rarity.h"
#include "foundation/Timer.h"
#include "foundation/VelmoraAppConfig.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/LevelEntry.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/map/WorldMapManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_nothingYet = " - ";

std::string PartText(std::int32_t done, std::int32_t all) {
    return TextFormat::Grouped(done) + " / " + TextFormat::Grouped(all);
}

}  // namespace

void Component_NGUI_LevelInfoPanel::Describe(Engine::TypeDescriber<Component_NGUI_LevelInfoPanel>& type) {
    using Self = Component_NGUI_LevelInfoPanel;
    type.Required("Label_LevelName", &Self::Label_LevelName);
    type.Required("Label_CampName", &Self::Label_CampName);
    type.Required("EggIconObjects", &Self::EggIconObjects);
    type.Required("EggDrawnObjectIcons", &Self::EggDrawnObjectIcons);
    type.Required("EggRarityLabels", &Self::EggRarityLabels);
    type.Required("Label_NoIndigenousEggs", &Self::Label_NoIndigenousEggs);
    type.Required("VictoryChest", &Self::VictoryChest);
    type.Required("VictoryChestIcon", &Self::VictoryChestIcon);
    type.Required("Label_Guaranteed", &Self::Label_Guaranteed);
    type.Required("VictoryChestDescription", &Self::VictoryChestDescription);
    type.Required("Label_BestTime", &Self::Label_BestTime);
    type.Required("Label_HighScore", &Self::Label_HighScore);
    type.Required("Label_ItemsCollected", &Self::Label_ItemsCollected);
    type.Required("Label_PlayButtonText", &Self::Label_PlayButtonText);
    type.Required("Label_PlayButtonText_NoEnergyRing", &Self::Label_PlayButtonText_NoEnergyRing);
    type.Required("Obj_LabelRewards", &Self::Obj_LabelRewards);
    type.Required("Obj_LabelBestDragons", &Self::Obj_LabelBestDragons);
    type.Required("DragonPowerIconObj", &Self::DragonPowerIconObj);
    type.Required("ClockIconObj", &Self::ClockIconObj);
    type.Required("Slot3Container", &Self::Slot3Container);
    type.Required("DrawnIcon3", &Self::DrawnIcon3);
    type.Required("Slot3ProgressSlider", &Self::Slot3ProgressSlider);
    type.Required("Slot3ProgressSliderWidget", &Self::Slot3ProgressSliderWidget);
    type.Required("EnergySpriteObj", &Self::EnergySpriteObj);
    type.Required("Label_EnergyCost", &Self::Label_EnergyCost);
    type.Required("Transitioner", &Self::Transitioner);
    type.Required("CameraScreenOffsetWidthMarker", &Self::CameraScreenOffsetWidthMarker);
    type.Required("RewardsLockIconObj", &Self::RewardsLockIconObj);
    type.Required("ChallengeLevelUI_v2", &Self::ChallengeLevelUI_v2);
    type.Required("StandardUI", &Self::StandardUI);
    type.Method("PlayLevelButtonClicked", &Self::PlayLevelButtonClicked);
    type.Method("TimeDragonPowerClicked", &Self::TimeDragonPowerClicked);
    type.Method("PointsClicked", &Self::PointsClicked);
    type.Method("RewardHealProgressClicked", &Self::RewardHealProgressClicked);
    type.Method("Reward1Clicked", &Self::Reward1Clicked);
    type.Method("Reward2Clicked", &Self::Reward2Clicked);
    type.Method("Reward3Clicked", &Self::Reward3Clicked);
}

void Component_NGUI_LevelInfoPanel::ShowForLevel(const std::string& levelID) {
    LevelData* level = LevelDataManager::GetLevelData(levelID);
    if (!level) return;
    m_currentLevelID = levelID;
    m_currentLevelData = level;
    m_currentLocation =
        WorldMapManager::Exists() ? WorldMapManager::Instance()->GetLocationForLevelID(levelID) : nullptr;
    UpdateLevelInfo();
    Transitioner->Show(false);
    SetUpForChallengeLevel(level->IsChallenge);
}

bool Component_NGUI_LevelInfoPanel::IsShowingFor(const std::string& levelID) const {
    return levelID == m_currentLevelID && Transitioner->IsShowing();
}

bool Component_NGUI_LevelInfoPanel::RewardsLocked() const {
    return !LevelDataManager::UnlockedRewardsYet() &&
           m_currentLevelID != LevelDataManager::LevelIDThatRewardsUnlockOn;
}

void Component_NGUI_LevelInfoPanel::UpdateLevelInfo() {
    for (const auto& part : StandardUI) part->SetActive(true);
    UpdateName();
    UpdateRewards();
    UpdateTimeOrDragonPower();
    UpdateScore();
    UpdateProgress();
    UpdateVictoryChest();
    UpdatePlayButton();
}

void Component_NGUI_LevelInfoPanel::UpdateName() {
    const bool isCamp = m_currentLevelData->IsAHomeArea;
    Label_LevelName->Object().SetActive(!isCamp);
    Label_CampName->Object().SetActive(isCamp);
    (isCamp ? Label_CampName : Label_LevelName)
        ->SetText(m_currentLocation ? m_currentLocation->LevelName() : m_currentLevelData->NameOnMap());
}

// --- rewards, or the best dragons of a camp ---

void Component_NGUI_LevelInfoPanel::UpdateRewards() {
    for (const Slot slot : {Left, Middle, Right}) ShowInSlot(slot, nullptr);
    const bool isCamp = m_currentLevelData->IsAHomeArea;
    const bool isLocked = !isCamp && RewardsLocked();
    Obj_LabelBestDragons->SetActive(isCamp);
    Obj_LabelRewards->SetActive(!isCamp && !isLocked);
    Obj_LabelRewards->Parent()->SetActive(!isLocked);
    RewardsLockIconObj->SetActive(isLocked);
    Label_NoIndigenousEggs->Object().SetActive(false);
    if (isCamp) {
        UpdateBestDragons();
    } else if (!isLocked) {
        UpdateLevelRewards();
    }
}

void Component_NGUI_LevelInfoPanel::UpdateLevelRewards() {
    const LevelData& level = *m_currentLevelData;
    Label_NoIndigenousEggs->Object().SetActive(!level.FreeRewardEgg);
    ShowInSlot(Middle, level.FreeRewardEgg);
    ShowInSlot(Left, level.FreeReward_Chance1);
    const bool showsRareEgg = level.RareRewardEgg && !VelmoraAppConfig::RETENTION_CHESTS_ENABLED();
    ShowInSlot(Right, showsRareEgg ? level.RareRewardEgg : level.FreeReward_Chance2);
}

void Component_NGUI_LevelInfoPanel::UpdateBestDragons() {
    const SaveData_HomeStats& camp = m_currentLevelData->HomeStats;
    Label_NoIndigenousEggs->Object().SetActive(camp.m_bestDragon1.empty());
    if (camp.m_bestDragon1.empty()) return;
    ShowInSlot(Middle, MatchObjectDefinition::Find(camp.m_bestDragon1));
    if (camp.m_bestDragon2.empty()) return;
    ShowInSlot(Left, MatchObjectDefinition::Find(camp.m_bestDragon2));
    if (!camp.m_bestDragon3.empty()) ShowInSlot(Right, MatchObjectDefinition::Find(camp.m_bestDragon3));
}

void Component_NGUI_LevelInfoPanel::ShowInSlot(Slot slot, const MatchObjectDefinition* definition) {
    EggIconObjects[slot]->SetActive(definition != nullptr);
    EggDrawnObjectIcons[slot]->ShowObject(definition ? PrefabDB::GetPrefab(definition->PrefabName) : nullptr,
                                          {.alignToBottom = true});
    const Rarity* rarity = definition ? definition->Rarity : nullptr;
    EggRarityLabels[slot]->Object().SetActive(rarity != nullptr);
    if (rarity) rarity->FormatRarityLabel(*EggRarityLabels[slot], rarity->Name());
}

void Component_NGUI_LevelInfoPanel::OnDisable() {
    // Else a double click on the close box would open what lies behind it.
    Engine::InterfaceInput::DropSecondClick();
}

void Component_NGUI_LevelInfoPanel::OnUpdate() {
    // The chest room opens over the panel, and there a slot may become free.
    if (VictoryChest->IsActive() && m_hasSlot != VictoryChestManager::IsThereFreeSpace())
        UpdateVictoryChest();
}

void Component_NGUI_LevelInfoPanel::UpdateVictoryChest() {
    const LevelData& level = *m_currentLevelData;
    const bool isShown = VictoryChestManager::FeatureIsActive() && !level.IsAHomeArea && !RewardsLocked() &&
                         level.FreeRewardEgg && level.HasTimedChests();
    VictoryChest->SetActive(isShown);
    if (!isShown) return;
    const std::string& name = level.TimedChests_BasicSize[VictoryChestManager::GetCurrentTierIndex()];
    const MatchObjectDefinition& chest = *MatchObjectDefinition::Definitions.Item(name);
    const bool hasSlot = m_hasSlot = VictoryChestManager::IsThereFreeSpace();
    VictoryChestIcon->ShowObject(chest.Prefab(), {.alignToBottom = true});
    VictoryChestIcon->Object().GetComponent<Engine::Widget>()->SetAlpha(hasSlot ? 1 : 0.5f);
    Label_Guaranteed->SetText(hasSlot ? Script::Chest_Guaranteed() : Script::Chest_Full());
    VictoryChestDescription->SetText(
        chest.Name() + "\n" + FormatShortCountdown(static_cast<std::int64_t>(chest.TimedUnlockSeconds)));
}

// --- what was reached ---

void Component_NGUI_LevelInfoPanel::UpdateTimeOrDragonPower() {
    const LevelData& level = *m_currentLevelData;
    ClockIconObj->SetActive(!level.IsAHomeArea);
    DragonPowerIconObj->SetActive(level.IsAHomeArea);
    if (level.IsAHomeArea) {
        Label_BestTime->SetText(TextFormat::Grouped(level.HomeStats.m_dragonPower));
    } else {
        Label_BestTime->SetText(level.EverCompleted() ? Timer::GetDisplayString(level.BestTime, false)
                                                      : k_nothingYet);
    }
}

void Component_NGUI_LevelInfoPanel::UpdateScore() {
    const LevelData& level = *m_currentLevelData;
    if (level.IsAHomeArea) {
        Label_HighScore->SetText(TextFormat::Grouped(level.HomeStats.m_runningScore));
    } else {
        Label_HighScore->SetText(level.EverCompleted() ? TextFormat::Grouped(level.HighScore) : k_nothingYet);
    }
}

void Component_NGUI_LevelInfoPanel::UpdateProgress() {
    const LevelData& level = *m_currentLevelData;
    const bool isShown = level.IsAHomeArea ? level.HasHomeStats() : level.HasProgressRewards();
    Slot3Container->SetActive(isShown);
    if (!isShown) return;
    if (level.IsAHomeArea) {
        const std::int32_t healed = level.HomeStats.m_healedLand;
        const std::int32_t all = healed + level.HomeStats.m_unhealedLand;
        ShowProgress(PrefabDB::kPrefabName_HomeInfo_HealLand, Color_ProgressBarDuskBlue,
                     PartText(healed, all), static_cast<float>(healed) / static_cast<float>(all));
    } else {
        ShowProgress(
            level.GetProgressRewardPrefabName(), Color_ProgressBarLightBlue,
            PartText(level.TimesWonSinceLastReward, level.GetTotalWinsNeededForThisProgressReward()) + " " +
                Script::Level_Wins(),
            level.GetProgressPercentToProgressReward());
    }
}

void Component_NGUI_LevelInfoPanel::ShowProgress(const std::string& icon, Engine::Color color,
                                                 const std::string& text, float part) {
    DrawnIcon3->ShowObject(PrefabDB::GetPrefab(icon));
    Slot3ProgressSliderWidget->SetColor(color);
    Label_ItemsCollected->SetText(text);
    Slot3ProgressSlider->SetValue(part);
}

// --- the way in ---

void Component_NGUI_LevelInfoPanel::UpdatePlayButton() {
    const LevelData& level = *m_currentLevelData;
    const std::int32_t cost = LevelEntry::GetEntryCost(level);
    const bool isFree = cost < 1;
    Label_PlayButtonText_NoEnergyRing->Object().SetActive(isFree);
    Label_PlayButtonText->Object().SetActive(!isFree);
    std::string text = level.EverCompleted() ? Script::Level_PlayAgain() : Script::Level_Play();
    if (Level::HasSaveFile(m_currentLevelID)) text = Script::Level_Continue();
    // One that was left tells beside it how much time is left.
    if (level.IsChallenge) text = Script::Challenge_PlayChallenge();
    if (Level::IsSavedAsWon(m_currentLevelID)) text = Script::Chest_Room_Collect();
    (isFree ? Label_PlayButtonText_NoEnergyRing : Label_PlayButtonText)->SetText(text);
    EnergySpriteObj->SetActive(!isFree);
    if (!isFree) Label_EnergyCost->SetText(std::to_string(cost));
}

void Component_NGUI_LevelInfoPanel::SetUpForChallengeLevel(bool isChallengeLevel) {
    ChallengeLevelUI_v2->Object().SetActive(isChallengeLevel);
    if (!isChallengeLevel) return;
    ChallengeLevelUI_v2->Init(*m_currentLevelData);
    for (const auto& part : StandardUI) part->SetActive(false);
}

void Component_NGUI_LevelInfoPanel::PlayLevelButtonClicked() {
    if (m_currentLevelID.empty()) {
        Engine::DeveloperErrors::Report(
            "Trying to enter level when LevelInfoPanel's current level ID is set to an empty string.");
        return;
    }
    WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(m_currentLevelID, true, Transitioner.Get(),
                                                            m_currentLocation.Get());
}

}  // namespace Quorlan::Velmora
