#include "board/MatchRecipe.h"

#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;

class MatchRecipeTest : public GameTest {
  protected:
    MatchRecipeTest() { ProvidePrefabs({"Tree", "Apple", "Pear"}); }

    /// What merging seeds gives when the recipe's row has these cells behind the default output.
    std::vector<std::string> Merge(const std::string& cells) {
        std::string header =
            "Num Columns: 17\nMatch Input Item\nDefault Output\nAlso Drop Default Even if Chance "
            "Drops\nChance of a Chance Drop\nMerge Category\n";
        for (const std::string n : {"1", "2", "3", "4"}) {
            header += "Chance Item " + n + "\nWeight " + n + "\nDrop Count " + n + "\n";
        }
        ProvideSheet("_Data_Combos", header + "ROW:1\nd:Seed\nd:Tree\n" + cells);
        ProvideSheet("_Data_Combos - Event", header);
        MatchRecipe::CleanUp();
        MatchRecipe::LoadRecipes();
        std::vector<std::string> names;
        for (const ObjectTemplate output : MatchRecipe::MatchRecipes.Item("Seed").GetPrefabsOfOutputs()) {
            names.push_back(output->TemplateName());
        }
        return names;
    }
};

TEST_F(MatchRecipeTest, ChanceOutputsReplaceOrJoinTheDefault) {
    EXPECT_THAT(Merge("e:15\n"), ElementsAre("Tree"));
    EXPECT_THAT(Merge("e:1\nd:1\ne:1\nd:Apple\ne:11\n"), ElementsAre("Apple"));
    EXPECT_THAT(Merge("d:x\nd:1\ne:1\nd:Apple\ne:1\nd:2\ne:9\n"), ElementsAre("Tree", "Apple", "Apple"));
    EXPECT_THAT(Merge("e:1\nd:0\ne:1\nd:Apple\ne:11\n"), ElementsAre("Tree"));
}

TEST_F(MatchRecipeTest, AGapEndsTheChanceItems) {
    for (int i = 0; i < 20; ++i)
        EXPECT_THAT(Merge("e:1\nd:1\ne:1\nd:Apple\ne:5\nd:Pear\ne:5\n"), ElementsAre("Apple"));
}

TEST_F(MatchRecipeTest, AMergeNeverGivesNothing) {
    EXPECT_THAT(Merge("e:1\nd:1\ne:1\nd:Apple\ne:1\nd:0\ne:9\n"), ElementsAre("Tree"));
    EXPECT_THAT(TakeErrors(),
                ElementsAre("Outputs list for matching [Seed] is empty! Returning default item."));
}

TEST_F(MatchRecipeTest, TheInputCategoryIsReadByName) {
    Merge("e:2\nd:Eggs\ne:12\n");
    EXPECT_EQ(MatchRecipe::MatchRecipes.Item("Seed").InputCategory(), CategoryID::Eggs);
}

}  // namespace
}  // namespace Quorlan::Velmora
