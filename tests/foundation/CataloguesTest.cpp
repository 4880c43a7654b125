/*
 * Checks what the game's catalogues give back once they are filled: the build menu and its rising
 * prices, the daily chests, and the chests that belong to nests. Where a sheet names board
 * objects, Define has to register them first; then the sheet is provided, loaded and looked up by
 * name.
 */
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/DailyChestDefinition.h"
#include "economy/PriceRise.h"
#include "objects/kinds/EggNestChestMap.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/foundation/DefinitionSheets.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class CataloguesTest : public GameTest {
  protected:
    // An object needs both a template and a definition under the same name. The dictionary takes
    // over ownership of each definition.
    void Define(std::initializer_list<const char*> names) {
        ProvidePrefabs(names);
        for (const char* name : names) {
            auto definition = std::make_unique<MatchObjectDefinition>();
            definition->PrefabName = name;
            MatchObjectDefinition::AddDefinitionToDictionary(std::move(definition));
        }
    }
};

TEST_F(CataloguesTest, TheFirstBuildingForThisPlayerCountsAndItsPriceRises) {
    Define({"Hut", "House"});
    // The three rows share a Save ID, so only one may enter the menu. The first is tagged for
    // testers alone, the second has a fitting tag in its list, and the third, without a tag, comes
    // too late.
    ProvideSheet(
        "_Data_Catalog - Build",
        SheetText(
            {"Currency", "Stars to Unlock", "Build Hrs", "Build Mins", "Build Secs", "Build Site Prefab",
             "Show in Home Menu", "Show in Level Menu", "Speed Up Cost"},
            {{{"Save ID", "a"},
              {"Prefab", "House"},
              {"Cost", "1"},
              {"Currency", "Stone"},
              {"Tag", "testers"}},
             {{"Save ID", "a"},
              {"Prefab", "Hut"},
              {"Cost", "100"},
              {"Currency", "Stone"},
              {"Tag", "x, a2p"},
              {"Cost Increment", "10"},
              {"Cost Increment Category", "MonsterHouse"}},
             {{"Save ID", "a"}, {"Prefab", "House"}, {"Cost", "2"}, {"Currency", "Stone"}, {"Tag", ""}}}));
    BuildMenu_ItemDefinition::Init_LoadDefinitions();
    ASSERT_EQ(BuildMenu_ItemDefinition::MenuItemDefinitions.size(), 1u);
    const BuildMenu_ItemDefinition& hut = BuildMenu_ItemDefinition::MenuItemDefinitions[0];
    EXPECT_EQ(hut.ObjectDef, MatchObjectDefinition::Find("Hut"));
    EXPECT_EQ(hut.GetCurrentCost(), 100);
    // Levels 1 and 2 together add 40 to the base of 100, and level 3 adds another 90, which makes
    // 230.
    EXPECT_EQ(PriceRise::ForItemLevels(100, 10, {1, 2}), 140);
    EXPECT_EQ(PriceRise::ForItemLevels(100, 10, {1, 2, 3}), 230);
    // Such high levels would overflow the price, which stays at the largest 32-bit value instead.
    EXPECT_EQ(PriceRise::ForItemLevels(100, 10, {21, 40}), std::numeric_limits<std::int32_t>::max());
}

TEST_F(CataloguesTest, DailyChestsStartOver) {
    EXPECT_EQ(DailyChestDefinition::GetChestDefinitionAfterDays(3), nullptr);
    // Taking the error is part of the test, since one left behind would fail it.
    EXPECT_EQ(TakeErrors().size(), 1u);
    for (const char* id : {"a", "b", "c", "d", "e", "f", "g"})
        DailyChestDefinition::Definitions.push_back({1, id});
    // Seven chests repeat after a week: 9 leaves 2 when divided by 7, and index 2 holds "c".
    EXPECT_EQ(DailyChestDefinition::GetChestDefinitionAfterDays(9)->ChestId, "c");
}

TEST_F(CataloguesTest, AnEggMayLackAChest) {
    Define({"Egg", "Vault"});
    // The row fills only Egg and Vault, which SheetText adds as columns of their own; Nest and
    // Chest stay empty. The missing chest must give null without an error.
    ProvideSheet("_Data_EggNestChestMap",
                 SheetText({"Nest", "Chest"}, {{{"Egg", "Egg"}, {"Vault", "Vault"}}}));
    EggNestChestMap::Load();
    EXPECT_EQ(EggNestChestMap::TryGetChestDefinition("Egg"), nullptr);
    EXPECT_EQ(EggNestChestMap::TryGetVaultDefinition("Egg"), MatchObjectDefinition::Find("Vault"));
    EXPECT_EQ(EggNestChestMap::TryGetVaultDefinition("Duck"), nullptr);
}

}  // namespace
}  // namespace Quorlan::Velmora
