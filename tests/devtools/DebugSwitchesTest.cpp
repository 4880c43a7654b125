#include "foundation/Debug.h"
#include "tests/devtools/ConsoleTest.h"

namespace Quorlan::Velmora {
namespace {

/// Nobody plays with these on, so only a test notices when one of them breaks.
class DebugSwitchesTest : public ConsoleTest {
  protected:
    DebugSwitchesTest() { SetAll(true); }
    ~DebugSwitchesTest() override { SetAll(false); }

  private:
    static void SetAll(bool on) {
        for (bool* tells :
             {&DEBUG::PrintInput, &DEBUG::PrintMouseCoords, &DEBUG::CheckErrors_ThisIsASlowOperation,
              &DEBUG::LogRecipes, &DEBUG::PrintObjectCreation, &DEBUG::PrintLootTables,
              &DEBUG::PrintNoMatchRecipeWarning, &DEBUG::PrintHarvestableCount,
              &DEBUG::PrintObjectDestruction, &DEBUG::PrintMatchChains, &DEBUG::PrintObjectCreationTimes,
              &DEBUG::PrintCurrencyCapUpdates, &DEBUG::PrintSaveLoadMessages,
              &DEBUG::PrintSharedDeadMaterialCounts, &DEBUG::PrintBackButtonStack,
              &DEBUG::PrintGoalsOnLoad}) {
            *tells = on;
        }
    }
};

TEST_F(DebugSwitchesTest, ThoseThatOnlyTellLeaveTheGameAlone) {
    for (const char* level : {"Level_Start_2", "Level_Home"}) {
        Start(level);
        Run(1200);
        Enter("/spawn Fruit_Tree_1 5");
        Run(300);
        Enter("/DestroyAllObjects");
        Run(120);
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
