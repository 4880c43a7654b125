#include "levels/LevelData.h"

#include <algorithm>
#include <array>

#include "board/Component_FilledWithDeath.h"
#include "creatures/EnemyScenarioDefinition.h"
#include "economy/ChaliceTestManager.h"
#include "engine/core/DeveloperErrors.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptLocalization.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

LevelData::LevelData(const ExcelRow& row) {
    row.Read("Level ID", LevelID);
    row.Read("Ver", MapVersion);
    row.ReadIfValue("Chain #", LevelChainNumber);
    row.Read("Level Completion: Prefab Needed", LevelCompletion_PrefabName);
    row.Read("Level Completion: Prefab Count", LevelCompletion_PrefabAmount);
    row.Read("Music", MusicTrackIndex);
    row.Read("Key - Banner", m_locKey_levelBanner);
    row.Read("Key - Map Name Override", m_locKey_nameOnMapOverride);
    row.Read("Is a Home Area", IsAHomeArea);
    row.Read("Challenge?", IsChallenge);
    row.Read("Secret?", IsSecret);
    row.Read("Test?", IsTest);
    Saves = !row["Don't Save?"].Bool();
    row.Read("Starts Visible", StartsVisible);
    row.Read("Level Loot Prefix", LevelLootPrefix);
    row.Read("Energy Cost", EnergyCost);
    EnergyCost = ChaliceTestManager::GetChaliceCostForLevel(LevelID, EnergyCost);
    row.Read("Tome Tip", TomeTipID);
    row.Read("Show Arrow on Tome Tip", ShowArrowOnTomeTip);
    row.Read("Level Start Tip", LevelStartTipID);
    row.Read("Level Unlocks", m_levelUnlockIDs);
    if (row.HasValue("Event Type")) EventType = static_cast<EventTypeID>(row["Event Type"].Int32());
    row.Read("Dazurev Tower ID", DazurevTowerID);
    row.Read("Level Complete Sound Index", LevelCompleteSoundIndex);
    CheckSoundIndex();
    if (row.HasValue("Goal Reward Prefab")) {
        GoalRewardPrefab = PrefabDB::GetPrefab(row["Goal Reward Prefab"].String());
    }
    row.ReadIfValue("Shop Tags", ShopTags);
    if (!IsAHomeArea) ReadTargets(row);
    ReadStartCamera(row);
    if (row.HasValue("Enemy Scenario ID")) {
        const std::string& scenario = row["Enemy Scenario ID"].String();
        EnemyScenario = EnemyScenarioDefinition::Scenarios.Find(scenario);
        if (!EnemyScenario) Report("Level " + LevelID + " has an unknown enemy scenario: " + scenario);
    }
    if (row.HasValue("Wind Loot")) WindLootData.emplace(row);
    if (IsChallenge) ReadChallenge(row);
    ReadRewards(row);
}

void LevelData::CheckSoundIndex() {
    if (LevelCompleteSoundIndex >= 1 && LevelCompleteSoundIndex <= 5) return;
    if (!IsAHomeArea) {
        Report("Unsupported Level Complete Music Index: " + std::to_string(LevelCompleteSoundIndex) +
               ", in level titled: " + LevelBanner());
    }
    LevelCompleteSoundIndex = 1;
}

void LevelData::ReadTargets(const ExcelRow& row) {
    const auto seconds = [&row](const std::string& grade) {
        return row[grade + " Mins"].Float() * 60 + row[grade + " Secs"].Float();
    };
    TimeTarget_Good = seconds("Good");
    TimeTarget_Great = seconds("Great");
    TimeTarget_Epic = seconds("Epic");
    row.Read("Good Score", ScoreTarget_Good);
    row.Read("Great Score", ScoreTarget_Great);
    row.Read("Epic Score", ScoreTarget_Epic);
}

void LevelData::ReadStartCamera(const ExcelRow& row) {
    HasStartCameraVars = row.HasValue("Start X") && row.HasValue("Start Y") && row.HasValue("Zoom 16x9");
    if (!HasStartCameraVars) return;
    StartCameraPosition = {row["Start X"].Float(), row["Start Y"].Float()};
    row.Read("Zoom 16x9", m_startZoom16x9);
    row.Read("Zoom 4x3", StartZoom4x3Override);
}

float LevelData::StartZoom(bool is4x3) const {
    constexpr float StartZoomMultiplierIf4x3 = 1.267f;
    if (!is4x3) return m_startZoom16x9;
    return StartZoom4x3Override > 0 ? StartZoom4x3Override : m_startZoom16x9 * StartZoomMultiplierIf4x3;
}

std::string LevelData::NameOnMap() const {
    return LocalizedName(M_LocKey_OnMap());
}

std::string LevelData::LocalizedName(const std::string& term) const {
    if (term.empty()) return "";
    std::string name = ScriptLocalization::Get(term);
    if (!LevelChainNumber.empty()) name = TextFormat::Replaced(name, k_NUMBER_SIGN, LevelChainNumber);
    if (name.find(k_NUMBER_SIGN) != std::string::npos) {
        Report("Level contains replacement string, but has no Level Chain Number set: " + name +
               " in level ID " + LevelID);
    } else if (name.find_first_of("{}") != std::string::npos) {
        Report("Level contains malformed string, with odd brace: " + name + " in level ID " + LevelID);
    }
    return name;
}

void LevelData::PlayLevelCompleteSound() const {
    constexpr std::array sounds = {&AudioManager::SFX_LevelComplete_1, &AudioManager::SFX_LevelComplete_2,
                                   &AudioManager::SFX_LevelComplete_3, &AudioManager::SFX_LevelComplete_4,
                                   &AudioManager::SFX_LevelComplete_5};
    Sounds::Play(sounds[static_cast<std::size_t>(LevelCompleteSoundIndex - 1)]);
}

std::int32_t LevelData::GetMapLocationDeadLevel() const {
    const auto deadLevels = static_cast<std::int32_t>(DeadLevelTable::LowToHighDeadLevels.size());
    if (MaxStars() < 1) return EverCompleted() ? 0 : deadLevels;
    const std::int32_t steps = MaxStars() + 1;
    const std::int32_t done = MaxStarsAchieved + (EverCompleted() ? 1 : 0);
    return std::max(steps - done, 0) * deadLevels / steps;
}

void LevelData::PostLoadProcess() {
    for (const std::string& id : m_levelUnlockIDs) {
        if (!LevelDataManager::HasLevel(id)) {
            Report("Level Data for level " + LevelID +
                   " specifies a Level Unlock that is not a valid ID: " + id);
            continue;
        }
        LevelData* child = LevelDataManager::GetLevelData(id);
        Children.push_back(child);
        child->Parents.push_back(this);
    }
}

}  // namespace Quorlan::Velmora
