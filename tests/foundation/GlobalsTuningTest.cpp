/*
 * Feeds a small tuning sheet to Globals::Init and reads back the static values it fills. The sheet
 * is provided before Init runs, and what it lacks is looked for in the collected errors.
 */
#include "foundation/Globals.h"
#include "foundation/Tuning.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;

using GlobalsTuningTest = GameTest;

TEST_F(GlobalsTuningTest, ASheetThatLacksValuesSetsAllTheOthers) {
    ProvideSheet("_Data_Globals",
                 "Num Columns: 2\nVariable\nValue\n"
                 "ROW:1\nd:Life Every N Minutes\nd:30\n"
                 "ROW:2\nd:Base Coin Storage\nd:250\n"
                 "ROW:3\nd:Speed Bonus Points Multiplier Range\nd:0.5,2\n"
                 "ROW:4\nd:Bomb Bundle Size\nd:7\n");
    Globals::Init();
    const auto& storage = Globals::CurrencyBaseStorageAmounts;
    EXPECT_THAT(storage.GetKeysAsStrings(), ElementsAre("Emblems", "Stone", "Premium", "Energy", "Life",
                                                        "Booster_Shovel", "Booster_Bomb", "Booster_Swapper"));
    // The 250 comes from "Base Coin Storage". The boosters hold 99 and the others 0 although no
    // row names them.
    EXPECT_THAT(storage.Values(), ElementsAre(250, 0, 0, 0, 0, 99, 99, 99));
    // The sheet speaks of minutes and the field of seconds: 30 * 60 = 1800.
    EXPECT_EQ(CurrenciesTuning::k_lifeEveryNSeconds, 1800);
    EXPECT_EQ(LevelTuning::s_speedBonusPointsMutliplierRange, RangeF(0.5f, 2));
    EXPECT_EQ(CurrenciesTuning::k_BombBundleSize, 7);

    const auto errors = TakeErrors();
    // Four rows are given, so 47 - 4 = 43 messages are left, one for each value not found.
    EXPECT_EQ(errors.size(), 47u - 4);
    EXPECT_THAT(errors, Each(HasSubstr("_Data_Globals")));
    EXPECT_THAT(errors, Contains(HasSubstr("[Energy Every N Minutes]")));
}

}  // namespace
}  // namespace Quorlan::Velmora
