#include "levels/LootTable.h"

#include <map>

#include "levels/LootListDefinition.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

const std::string k_header =
    "Num Columns: 12\nLoot Table Name\nDefault Item\nItem 1\nChance 1\nItem 2\nChance 2\nItem 3\n"
    "Chance 3\nItem 4\nChance 4\nItem 5\nChance 5\n";

class LootTableTest : public GameTest {
  protected:
    LootTableTest() {
        ProvidePrefabs({"Apple", "Pear", "Plum"});
        ProvideSheet("_Data_Loot Tables",
                     k_header +
                         "ROW:1\nd:Loot_Halves\nd:Plum\nd:Apple\nd:0.5\nd:Pear\nd:0.5\ne:6\n"
                         "ROW:2\nd:Loot_Nested\nd:Plum\nd:Loot_Halves\nd:1\nd:Later\nd:1\ne:6\n"
                         "ROW:3\nd:Grove_Fruit\nd:Pear\ne:10\n"
                         "ROW:4\nd:Loot_OfLevel\nd:#LevelLoot_Fruit\ne:10\n"
                         "ROW:5\nd:Grove_Fruit\nd:Apple\ne:10\n");
        ProvideSheet("_Data_Loot Tables - Event", k_header);
        LootTable::LoadLootTables();
        EXPECT_THAT(TakeErrors(),
                    ElementsAre("ERROR: Found two Loot Tables with the same Name! --> [Grove_Fruit]"));
    }
    static std::string Drop(const char* table) {
        const ObjectTemplate dropped = LootTable::LootTables.Item(table).DropPrefab();
        return dropped ? dropped->TemplateName() : "";
    }
};

TEST_F(LootTableTest, EntriesAreTriedInOrder) {
    for (const char* table : {"Loot_Halves", "Loot_Nested"}) {
        std::map<std::string, int> seen;
        for (int i = 0; i < 4000; ++i) ++seen[Drop(table)];
        EXPECT_NEAR(seen["Apple"], 2000, 120);
        EXPECT_NEAR(seen["Pear"], 1000, 120);
        EXPECT_NEAR(seen["Plum"], 1000, 120);
    }
}

TEST_F(LootTableTest, LevelLootFollowsTheLevel) {
    LootTable::SetLevelLootPrefix("Grove_");
    EXPECT_EQ(Drop("Loot_OfLevel"), "Pear");
    LootTable::SetLevelLootPrefix("Desert_");
    EXPECT_EQ(Drop("Loot_OfLevel"), "");
    EXPECT_THAT(TakeErrors(), ElementsAre("Could not find level loot table with ID: Desert_Fruit"));
}

TEST_F(LootTableTest, AnyTemplateNameIsALootTable) {
    LootTable* table = LootTable::GetLoot_CreateIfNecessary("Plum");
    EXPECT_EQ(table, LootTable::GetLoot_CreateIfNecessary("Plum"));
    EXPECT_EQ(table->DropPrefab()->TemplateName(), "Plum");
    EXPECT_EQ(LootTable::GetLoot_CreateIfNecessary("Nothing")->DropPrefab(), nullptr);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("[Nothing]"), HasSubstr("In: (Nothing @ 1)")));
}

TEST_F(LootTableTest, AListCountsAnItemWithoutACountOnce) {
    const std::string header = "Num Columns: 7\nList ID\nItem 1\nCount 1\nItem 2\nCount 2\nItem 3\nCount 3\n";
    ProvideSheet("_Data_Loot Lists", header + "ROW:1\nd:Basket\nd:Apple\nd:3\nd:Pear\ne:3\n");
    ProvideSheet("_Data_Loot Lists - Event", header);
    LootListDefinition::LoadPredefinedBundles();
    const auto& items = LootListDefinition::Definitions.Item("Basket").Items;
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[0].Count, 3);
    EXPECT_EQ(items[1].Count, 1);
}

}  // namespace
}  // namespace Quorlan::Velmora
