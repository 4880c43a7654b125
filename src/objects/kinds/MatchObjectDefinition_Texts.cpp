#include <cmath>

#include "foundation/VelmoraAppConfig.h"
#include "levels/LevelDataManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptLocalization.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

std::string TextOf(const std::string& term) {
    return term.empty() ? "" : ScriptLocalization::Get(term);
}

}  // namespace

std::string MatchObjectDefinition::Name() const {
    return TextOf(m_locKey_Name);
}
std::string MatchObjectDefinition::ChainName() const {
    return TextOf(m_locKey_Chain);
}
std::string MatchObjectDefinition::ActionText() const {
    return TextOf(m_locKey_Action);
}
std::string MatchObjectDefinition::Text2() const {
    return TextOf(m_locKey_Text2);
}

std::string MatchObjectDefinition::DescriptionShort_Base() const {
    if (HasCategory(CategoryID::MonsterHouse) && VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) {
        const MatchObjectDefinition* best = Find(LevelDataManager::GetIdOfBestHome());
        return TextFormat::Fill(ScriptLocalization::Get("Script/Sleeping_Time_HomeInfo"),
                                {std::to_string(LevelDataManager::GetBestHomeDiscount()) + "%",
                                 std::to_string(best ? best->VisibleLevel : 1)});
    }
    const std::string text = TextFormat::Replaced(TextOf(m_locKey_Description), "{AMOUNT}",
                                                  TextFormat::Grouped(std::lround(Strength)));
    return TextFormat::Replaced(text, "{MINUTES}", std::to_string(std::lround(FloatRegister2)));
}

std::string MatchObjectDefinition::NamePlural() const {
    if (m_locKey_NamePlural.empty()) {
        Report("Trying to get plural for thing that has no plural defined: " + Name());
        return Name();
    }
    std::string plural = TextOf(m_locKey_NamePlural);
    if (plural.empty())
        Report("No plural name found for object, but code is trying to use it: " + PrefabName);
    return plural;
}

std::string MatchObjectDefinition::GetVisibleLevelText() const {
    return VisibleLevelText("Script/ObjectLevelLabel_WithNumber");
}

std::string MatchObjectDefinition::GetVisibleLevelTextShortParenthetical() const {
    return VisibleLevelText("Script/ObjectLevelLabel_WithNumber_Short");
}

std::string MatchObjectDefinition::VisibleLevelText(const char* term) const {
    return HasVisibleLevel() ? TextFormat::Fill(ScriptLocalization::Get(term), {std::to_string(VisibleLevel)})
                             : "";
}

std::string MatchObjectDefinition::InfoPanelHeadlineText() const {
    if (!HasVisibleLevel()) return Name();
    return Name() + " - " + ScriptLocalization::Get("Script/ObjectLevelLabel") + " " +
           std::to_string(VisibleLevel);
}

}  // namespace Quorlan::Velmora
