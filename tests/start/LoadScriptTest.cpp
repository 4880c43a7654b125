#include "start/LoadScript.h"

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

class LoadScriptTest : public GameTest {};

TEST_F(LoadScriptTest, TheBarShowsEachPartByItsWeight) {
    for (const LoadScriptID done :
         {LoadScriptID::Globals, LoadScriptID::TomeTips, LoadScriptID::PrimeTilesets,
          LoadScriptID::Currencies, LoadScriptID::LootTables, LoadScriptID::MatchRecipes,
          LoadScriptID::LootTables}) {
        LoadScript::IncLoadProgress(done, 1);
    }
    LoadScript::IncLoadProgress(LoadScriptID::MatchObjectDefinitions, 0.2f);
    LoadScript::IncLoadProgress(LoadScriptID::MatchObjectDefinitions, 0.4f);
    EXPECT_NEAR(LoadScript::GetTotalLoadProgress(), 24 / 82.3, 1e-5);

    LoadScript::IncLoadProgress(LoadScriptID::NONE, 1);
    EXPECT_THAT(TakeErrors(), testing::ElementsAre("Script not present in LoadScript: NONE"));
}

}  // namespace
}  // namespace Quorlan::Velmora
