#include "engine/core/DeveloperErrors.h"
#include "foundation/PrefabDB.h"
#include "foundation/Rarity.h"
#include "foundation/Timer.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

void Tell(const std::string& title, const std::string& body, const std::string& button,
          const std::string& focalObject, bool showRays) {
    GuiManager::ShowModal_1Button(title, body, button, true, focalObject, showRays, nullptr);
}

}  // namespace

void Component_NGUI_LevelInfoPanel::TimeDragonPowerClicked() {
    const LevelData& level = *m_currentLevelData;
    if (level.IsAHomeArea) {
        const std::string power = TextFormat::Grouped(level.HomeStats.m_dragonPower);
        const std::string tally =
            Script::Dialog_LevelInfo_DragonPower_TallyA() + " " +
            TextFormat::Replaced(Script::Dialog_LevelInfo_DragonPower_TallyB(), "{DRAGONPOWER}", power);
        Tell(Script::TotalDragonPower(),
             level.HasHomeStats() ? tally : Script::Dialog_LevelInfo_DragonPower_None(),
             Script::Button_Right(), PrefabDB::kPrefabName_DragonPower, true);
        return;
    }
    const std::string tally = Script::Dialog_LevelInfo_FastestTime_Tally() + " [A804FF]" +
                              Timer::GetDisplayString(level.BestTime, false) + "[-]!";
    Tell(Script::Dialog_LevelInfo_FastestTime_Title(),
         level.EverCompleted() ? tally : Script::Dialog_LevelInfo_FastestTime_None(), Script::Button_Okay(),
         PrefabDB::kPrefabName_Time, false);
}

void Component_NGUI_LevelInfoPanel::PointsClicked() {
    const LevelData& level = *m_currentLevelData;
    const auto tally = [](const std::string& text, std::int32_t points) {
        return TextFormat::Replaced(text, "{HIGHSCOREPOINTS}", TextFormat::Grouped(points));
    };
    std::string title = Script::Dialog_LevelInfo_Points_Title();
    std::string body = level.EverCompleted() ? tally(Script::Dialog_LevelInfo_Points_Tally(), level.HighScore)
                                             : Script::Dialog_LevelInfo_Points_None();
    if (level.IsAHomeArea) {
        title = Script::Dialog_LevelInfo_HomeScore_Title();
        body = level.HasHomeStats()
                   ? tally(Script::Dialog_LevelInfo_HomeScore_Tally(), level.HomeStats.m_runningScore)
                   : Script::Dialog_LevelInfo_HomeScore_None();
    }
    Tell(title, body, Script::Button_Okay(), PrefabDB::kPrefabName_Points, false);
}

void Component_NGUI_LevelInfoPanel::RewardHealProgressClicked() {
    const LevelData& level = *m_currentLevelData;
    if (level.IsAHomeArea) {
        const std::string tally =
            TextFormat::Replaced(Script::Dialog_LevelInfo_HealedLand_Tally(), "{TOTALHEALEDLAND}",
                                 TextFormat::Grouped(level.HomeStats.m_healedLand));
        Tell(Script::Dialog_LevelInfo_HealedLand_Title(),
             level.HasHomeStats() ? tally : Script::Dialog_LevelInfo_HealedLand_None(), Script::Button_Okay(),
             PrefabDB::kPrefabName_HomeInfo_HealLand, false);
        return;
    }
    const std::int32_t wins = level.GetWinsNeededForNextReward();
    const MatchObjectDefinition* reward = MatchObjectDefinition::Find(level.GetProgressRewardPrefabName());
    if (!reward) return;
    const std::string body = TextFormat::Replaced(wins == 1 ? Script::Dialog_MultiWinReward_Body_Singular()
                                                            : Script::Dialog_MultiWinReward_Body_Plural(),
                                                  "{WINSNEEDED}", std::to_string(wins));
    Tell(Script::Dialog_MultiWinReward_Progress(), TextFormat::Replaced(body, "{REWARDNAME}", reward->Name()),
         Script::Button_Sweet(), reward->PrefabName, true);
}

void Component_NGUI_LevelInfoPanel::ShowReward(std::size_t slot) const {
    const std::string prefab = EggDrawnObjectIcons[slot]->PrefabNameOfDrawnObject();
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(prefab);
    if (!definition) {
        Engine::DeveloperErrors::Report(
            "Trying to show info for a null DrawnObject in the Reward Items / Best Dragons array.");
        return;
    }
    const bool isPrecious = definition->Rarity && definition->Rarity->Rareness > RarityID::Common;
    Tell(definition->Name(), definition->DescriptionShort_Base(), Script::Button_Okay(), prefab, isPrecious);
}

}  // namespace Quorlan::Velmora
