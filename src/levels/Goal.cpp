#include "levels/Goal.h"

#include <algorithm>

#include "backend/GameStatsService.h"
#include "backend/QLServices.h"
#include "board/Board.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "board/MatchRecipe.h"
#include "engine/core/DeveloperErrors.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/Debug.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/Numbers.h"
#include "foundation/PrefabDB.h"
#include "fx/AudioManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "levels/PurpleStarManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveData_Level.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

namespace {

constexpr float k_secondsUntilStar = 1.5f;

std::string ReadTerm(const ExcelRow& row, const char* column) {
    return std::string(Numbers::Trimmed(row[column].String()));
}

/// Others watch the camp's stars.
void UpdateHomeStars() {
    if (!Game::InAHomeArea()) return;
    // The HUD counts once the star has flown.
    if (!GoalManager::Display) LevelDataManager::SaveFileJustUpdated();
    QLServices::GetGameStatsService().Update("hometotalstar",
                                             Game::CurrentLevel->Data().GoalsCompleteInAllChains());
    QLAlarmClockManager::OnStarCountUpdated();
}

bool IsFallenStar(ObjectTemplate prefab) {
    const auto* kind = prefab ? MatchObjectDefinition::Find(prefab->TemplateName()) : nullptr;
    return kind && kind->HasCategory(CategoryID::NormalFallenStars);
}

void DropWithImpact(ObjectTemplate prefab) {
    const DrawnObject* reward = DrawnObject::CreateInFreeCell(
        prefab,
        {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_EarthImpact), .shakeCamera = true});
    if (reward) Sounds::PlayAt(&AudioManager::SFX_StarImpact, reward->Position());
}

/// What has to be merged for it; null when no merge gives it for certain.
const MatchObjectDefinition* MergesInto(const MatchObjectDefinition& target) {
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
        if (kind->Matchable() && kind->MatchRecipe->Gives(target.PrefabName)) return kind;
    }
    return nullptr;
}

}  // namespace

Goal::Goal(const ExcelRow& row, LevelData& level) {
    row.Read("Level ID", LevelID);
    row.Read("Goal ID", LocalID);
    m_locKey_text = ReadTerm(row, "Key - Text");
    m_locKey_helpText = ReadTerm(row, "Key - Help");
    row.Read("Object Target Prefab Name", PrefabName);
    row.ReadIfValue("Object Target Category", TargetCategory);
    row.Read("Icon Prefab", IconPrefabName);
    row.Read("Skip Cost", SkipCostGems);
    row.Read("Objective Type", GoalType);
    row.ReadIfValue("Chain", ChainID);
    row.ReadIfValue("Fog Group", FogGroup);
    if (row.HasValue("Override Star Index")) {
        OverrideStarRewardIndex = row["Override Star Index"].Int32() - 1;
    }
    if (!PrefabName.empty() && TargetCategory != CategoryID::NONE) {
        Report(
            "A goal has both a Target Prefab Name AND a Target Category ID. It can only have one or the "
            "other." +
            ToString());
    }
    if (const std::int32_t count = row["Count"].Int32(); count > 0) {
        TimesToComplete = count;
        UpdateCountText();
    }
    level.TryVerifyUniqueLocalID_AndAddToGoalIDMap(*this);
    AddGoalToLevelData(level);
    const auto hasBrace = [](const std::string& text) {
        return text.find_first_of("{}") != std::string::npos;
    };
    if (hasBrace(Text())) Report("Found a goal with { or } still in the text: " + ToString());
    if (hasBrace(HelpText())) Report("Found a goal with { or } still in the help text: " + HelpText());
    if (DEBUG::PrintGoalsOnLoad) Globals::LogDebugMessage(ToString());
}

void Goal::AddGoalToLevelData(LevelData& level) {
    if (IsFogGoal()) {
        level.FogGoals.Add(FogGroup, this);
    } else if (level.IsAHomeArea) {
        if (ChainID == GoalChainID::NONE) {
            Report("Home Levels require that the normal goals have a Chain ID set.");
            return;
        }
        level.AddChainGoal(*this);
        ++LevelDataManager::TotalHomeStarsPossible;
    } else {
        if (ChainID != GoalChainID::NONE) {
            Report(
                "Normal Levels aren't supposed to have goals with Chain IDs set! They are only supposed to "
                "have a max of 3 goals!");
            return;
        }
        level.ActiveStarGoals.push_back(this);
        ++LevelDataManager::TotalLevelStarsPossible;
    }
}

bool Goal::HasOverrideStar() const {
    return OverrideStarRewardIndex >= 0 &&
           OverrideStarRewardIndex < std::ssize(PrefabDB::kPrefabNames_FallenStars);
}

std::string Goal::FilledText(const std::string& term) const {
    if (term.empty()) return "";
    std::string text = ScriptLocalization::Get(term);
    if (const MatchObjectDefinition* target = MatchObjectDefinition::Find(PrefabName)) {
        const std::string level = target->HasVisibleLevel() ? std::to_string(target->VisibleLevel) : "?";
        text = TextFormat::Replaced(text, "{NAME}", target->Name());
        text = TextFormat::Replaced(text, "{PLURAL}", target->NamePlural());
        if (const MatchObjectDefinition* source = MergesInto(*target))
            text = TextFormat::Replaced(text, "{FROM}", source->NamePlural());
        text =
            TextFormat::Replaced(text, "{Lvl}", ScriptLocalization::Script::ObjectLevelLabel() + " " + level);
    }
    text = TextFormat::Replaced(text, "{#}", std::to_string(TimesToComplete));
    return TextFormat::Replaced(text, "{DNW}", ScriptLocalization::Script::Goal_DoesNotWork());
}

std::string Goal::ToString() const {
    return "Quest: Type=" + EnumText::Of(GoalType) + " > " + Text() + " on level " + LevelID;
}

void Goal::UpdateCountText() {
    m_countLabelText = std::to_string(TimesDoneSoFar) + " / " + std::to_string(TimesToComplete);
    if (Component_FogArea* fog = FogArea()) fog->UpdateCountText();
}

void Goal::SatisfyOnce() {
    ++TimesDoneSoFar;
    if (TimesDoneSoFar <= TimesToComplete) UpdateCountText();
    TryComplete();
}

void Goal::SetSatisfactionCount(std::int32_t count) {
    if (count == TimesDoneSoFar) return;
    const bool isMore = count > TimesDoneSoFar;
    TimesDoneSoFar = std::min(count, TimesToComplete);
    UpdateCountText();
    if (isMore) TryComplete();
}

void Goal::TryComplete() {
    if (m_completed) return;
    if (IsFogGoal()) {
        TryComplete_FogGoal();
    } else {
        TryComplete_StarGoal();
    }
}

void Goal::TryComplete_FogGoal() {
    if (TimesDoneSoFar < TimesToComplete) return;
    m_completed = true;
    if (Component_FogArea* fog = FogArea()) fog->GoalComplete();
}

Component_FogArea* Goal::FogArea() const {
    const bool hasFog = IsFogGoal() && Game::CurrentLevel && Game::CurrentLevel->ID() == LevelID &&
                        Board::Exists() && Board::Instance()->m_fogMap;
    return hasFog ? Board::Instance()->m_fogMap->FindArea(FogGroup) : nullptr;
}

void Goal::TryComplete_StarGoal() {
    const int slot = UIIndex();
    if (!GoalManager::VerifyGoalIndex(slot)) return;
    if (TimesDoneSoFar < TimesToComplete) {
        // The score itself is in sight all the time.
        if (GoalManager::Display && GoalType != GoalTypeID::Score) {
            GoalManager::Display->progressed(slot, *this);
        }
        return;
    }
    m_completed = true;
    Celebrate(k_secondsUntilStar);
}

void Goal::Debug_TryCompleteGoalInUI() {
    const std::vector<Goal*> stars = GoalManager::StarGoals();
    if (std::ranges::find(stars, this) != stars.end()) Celebrate(k_secondsUntilStar);
}

void Goal::Skip() {
    m_completed = true;
    TimesDoneSoFar = TimesToComplete;
    UpdateCountText();
    Celebrate(0);
}

void Goal::Celebrate(float delay) {
    UpdateHomeStars();
    const int slot = UIIndex();
    if (!GoalManager::VerifyGoalIndex(slot)) return;
    m_isRewardOwed = Game::CurrentLevel->Data().GoalRewardPrefab != nullptr;
    if (GoalManager::Display) {
        GoalManager::Display->completed(slot, *this, delay);
    } else {
        DropReward();
    }
}

void Goal::Reset() {
    TimesDoneSoFar = 0;
    m_completed = false;
    EverViewed = false;
    m_isRewardOwed = false;
    UpdateCountText();
}

int Goal::UIIndex() const {
    const Level* level = Game::CurrentLevel;
    const LevelData::Goals slots = level ? level->Data().ActiveStarGoals : LevelData::Goals();
    const auto slot = std::ranges::find(slots, this);
    if (slot != slots.end()) return static_cast<int>(slot - slots.begin());
    Report("Error trying to get Goal's UI Index. Current Level: " + (level ? level->ID() : "none") +
           " Goal is in ActiveStarGoalsList: False");
    return 0;
}

ObjectTemplate Goal::GetNormalRewardPrefab() const {
    if (!HasOverrideStar()) return Game::CurrentLevel->Data().GoalRewardPrefab;
    return PrefabDB::GetPrefab(
        PrefabDB::kPrefabNames_FallenStars[static_cast<std::size_t>(OverrideStarRewardIndex)]);
}

void Goal::DropReward() {
    if (!std::exchange(m_isRewardOwed, false)) return;
    const bool isPurple =
        IsFallenStar(Game::CurrentLevel->Data().GoalRewardPrefab) && PurpleStarManager::CanCreatePurpleStar();
    if (isPurple) DropWithImpact(PrefabDB::GetPrefab(PrefabDB::kPrefabName_PurpleStar));
    // It takes the place of another star, but of nothing else.
    const ObjectTemplate reward = GetNormalRewardPrefab();
    if (!isPurple || !IsFallenStar(reward)) DropWithImpact(reward);
}

SaveData_Goal Goal::GetSaveDataObject() const {
    return {LocalID, TimesDoneSoFar, m_completed, EverViewed};
}

void Goal::InitFromSaveData(const SaveData_Goal& record) {
    TimesDoneSoFar = record.m_timesDoneSoFar;
    m_completed = record.m_completed;
    EverViewed = record.m_everViewed;
    UpdateCountText();
}

}  // namespace Quorlan::Velmora
