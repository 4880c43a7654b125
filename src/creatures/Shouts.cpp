#include "creatures/Shouts.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/ExcelTextDatabase.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "text/ScriptLocalization.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

UberDictionary<ShoutCategoryID, std::vector<std::string>> Shouts::ShoutSets("ShoutSets", "Shouts");

namespace {

const StaticState::Registration s_resetShouts(StaticState::Lifetime::Process, "shouts",
                                              [] { Shouts::ShoutSets.Clear(); });

}  // namespace

void Shouts::LoadShouts() {
    for (const ExcelRow& row : ExcelTextDatabase({k_DataResourceFileName}).Rows) {
        if (row["Category"].String().empty()) continue;
        const auto category = row["Category"].Enum<ShoutCategoryID>();
        if (!ShoutSets.ContainsKey(category)) ShoutSets.Add(category, {});
        ShoutSets.Item(category).push_back(row["Loc Key"].String());
    }
}

std::string Shouts::GetShout(ShoutCategoryID category) {
    const std::vector<std::string>* lines = ShoutSets.Find(category);
    if (!lines) {
        Engine::DeveloperErrors::Report("No shout exists of category: " + EnumText::Of(category));
        return "";
    }
    return "\"" + ScriptLocalization::Get(Globals::RandomElement(*lines)) + "\"";
}

void Shouts::Shout(ShoutCategoryID category, ShoutPrefabID prefabID, const DrawnObject& aboveObject) {
    const std::string line = GetShout(category);
    if (!line.empty()) Shout(line, prefabID, aboveObject);
}

void Shouts::Shout(const std::string& shoutText, ShoutPrefabID prefabID, const DrawnObject& aboveObject) {
    FloatingText::CreateOverheadSpeech(shoutText, PrefabDB::GetPrefab(EnumText::Of(prefabID)),
                                       aboveObject.PositionTopCenter(),
                                       *aboveObject.LocalPositionAnimTarget());
}

}  // namespace Quorlan::Velmora
