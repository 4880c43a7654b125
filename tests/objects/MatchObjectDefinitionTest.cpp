#include "objects/kinds/MatchObjectDefinition.h"

#include "creatures/MonsterDefinition.h"
#include "creatures/ProjectileDefinition.h"
#include "foundation/Rarity.h"
#include "objects/kinds/DiscoveryChain.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/foundation/DefinitionSheets.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class MatchObjectDefinitionTest : public GameTest {
  protected:
    MatchObjectDefinitionTest() {
        ProvideTerms(R"({"Thing": "Thing", "Fruit": "Fruit", "Script/ObjectLevelLabel": "Level",
                         "Script/ObjectLevelLabel_WithNumber": "Level {0}", "Script/Rarity_Rare": "Rare"})");
    }

    /// Each row is a thing with a template, unless it says otherwise.
    void Load(std::vector<SheetRow> rows, std::vector<SheetRow> eventRows = {}) {
        for (auto* sheet : {&rows, &eventRows}) {
            for (SheetRow& row : *sheet) {
                row.try_emplace("Key - Name", "Thing");
                if (!Engine::Templates::Exists(row["Prefab"])) ProvidePrefabs({row["Prefab"].c_str()});
            }
        }
        std::vector<std::string> columns = k_objectColumns;
        for (const SheetRow& row : rows) {
            for (const auto& [column, cell] : row) {
                if (std::find(columns.begin(), columns.end(), column) == columns.end())
                    columns.push_back(column);
            }
        }
        ProvideSheet("_Data_Object Definitions", SheetText(columns, rows));
        ProvideSheet("_Data_Object Definitions - Event", SheetText(columns, eventRows));
        while (MatchObjectDefinition::LoadMatchObjectDefs().loadState == 0) {
        }
    }
    MatchObjectDefinition& LoadOne(SheetRow row) {
        row["Prefab"] = "One";
        Load({row});
        return *MatchObjectDefinition::Definitions.Item("One");
    }
};

TEST_F(MatchObjectDefinitionTest, TheSheetIsReadTenRowsAtATime) {
    for (const int count : {20, 25}) {
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
        std::vector<SheetRow> rows;
        for (int i = 0; i < count; ++i) {
            rows.push_back({{"Prefab", "Thing_" + std::to_string(i)}, {"Key - Name", "Thing"}});
            ProvidePrefabs({rows.back()["Prefab"].c_str()});
        }
        ProvideTerms(R"({"Thing": "Thing"})");
        ProvideSheet("_Data_Object Definitions", SheetText(k_objectColumns, rows));
        ProvideSheet("_Data_Object Definitions - Event", SheetText(k_objectColumns, {}));
        std::vector<LoadProgress> steps;
        do steps.push_back(MatchObjectDefinition::LoadMatchObjectDefs());
        while (steps.back().loadState == 0);
        ASSERT_EQ(steps.size(), 3u);
        EXPECT_FLOAT_EQ(steps[0].fraction, 10.0f / static_cast<float>(count));
        EXPECT_EQ(steps[2].fraction, 1);
        EXPECT_EQ(MatchObjectDefinition::Definitions.Count(), count);
    }
}

TEST_F(MatchObjectDefinitionTest, ARepeatedKindIsReportedAndLeavesItsChainAlone) {
    const SheetRow apple{{"Prefab", "Apple"}, {"Key - Chain", "Fruit"}, {"Chain Order", "1"}, {"iLvl", "1"}};
    SheetRow again = apple;
    again["iLvl"] = "9";
    again["Chain Order"] = "2";
    Load({apple}, {again});
    EXPECT_THAT(
        TakeErrors(),
        ElementsAre("ERROR: Found two Match Object Definitions with the same Prefab Name! --> [Apple]"));
    EXPECT_EQ(MatchObjectDefinition::Find("Apple")->ItemLevel, 1);
    EXPECT_EQ(MatchObjectDefinition::Find("Apple")->ChainObj->ChainSize, 1);
}

TEST_F(MatchObjectDefinitionTest, ChainsMayHaveGapsButNeedAFirstKind) {
    const auto fruit = [](const char* name, const char* position) {
        return SheetRow{{"Prefab", name}, {"Key - Chain", "Fruit"}, {"Chain Order", position}};
    };
    Load({fruit("Early", "2"), fruit("Apple", "1"), fruit("Pear", "2"), fruit("Plum", "4"),
          fruit("Far", "19")});
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Early comes before the first of its chain [Fruit]"),
                                          HasSubstr("Far has the chain order 19")));
    EXPECT_FALSE(MatchObjectDefinition::Find("Far")->HasChain);

    const MatchObjectDefinition* plum = MatchObjectDefinition::Find("Plum");
    EXPECT_EQ(DiscoveryChain::GetChainSiblingAtIndex(plum, 2), MatchObjectDefinition::Find("Pear"));
    EXPECT_EQ(DiscoveryChain::GetChainSiblingAtIndex(plum, 3), nullptr);
    EXPECT_THAT(TakeErrors(), IsEmpty());
    EXPECT_EQ(DiscoveryChain::GetChainSiblingAtIndex(plum, 4), nullptr);
    EXPECT_EQ(DiscoveryChain::GetChainSiblingAtIndex(plum, 0), nullptr);
    EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(MatchObjectDefinitionTest, TapsRunOutOnlyWhenTheSheetSaysHowMany) {
    struct Case {
        const char* cell;
        bool infinite;
        std::size_t errors;
    };
    for (const Case& c :
         {Case{"", true, 0}, Case{"1,3", false, 0}, Case{"0", true, 0}, Case{"1-3", true, 1}}) {
        Engine::StaticState::Reset(Engine::StaticState::Lifetime::Process);
        ProvideTerms(R"({"Thing": "Thing"})");
        EXPECT_EQ(LoadOne({{"On Tap: Num Taps", c.cell}}).InfiniteTaps, c.infinite) << c.cell;
        EXPECT_EQ(TakeErrors().size(), c.errors) << c.cell;
    }
}

TEST_F(MatchObjectDefinitionTest, ATapNeedsAnEffectToCount) {
    const MatchObjectDefinition& priced = LoadOne({{"On Tap: Gem Cost", "5"}, {"Unlock Hours", "1.5"}});
    EXPECT_EQ(priced.TapBehavior, nullptr);
    EXPECT_EQ(priced.OnTapGemCost, 5);
    EXPECT_EQ(priced.TimedUnlockSeconds, 5400);
}

TEST_F(MatchObjectDefinitionTest, AMissingTemplateLeavesTheRestOfTheRow) {
    ProvideSheet("_Data_Object Definitions - Event", SheetText(k_objectColumns, {}));
    ProvideSheet(
        "_Data_Object Definitions",
        SheetText(k_objectColumns, {{{"Prefab", "Gone"}, {"Key - Name", "Thing"}, {"Strength", "3"}},
                                    {{"Prefab", "Lost"}, {"Key - Name", "Thing"}, {"Strength", "3"}}}));
    MatchObjectDefinition::LoadMatchObjectDefs();
    for (const auto& [name, definition] : MatchObjectDefinition::Definitions) {
        EXPECT_EQ(definition->Prefab(), nullptr);
        EXPECT_EQ(definition->Strength, 3);
    }
    EXPECT_EQ(TakeErrors().size(), 4u) << "the name and the definition that asked, for each of the two";
}

TEST_F(MatchObjectDefinitionTest, OneDragonHarvestsUnlessTheSheetAllowsMore) {
    EXPECT_EQ(LoadOne({{"Max Concurrent Harvesters", ""}}).MaxConcurrentHarvesters, 1);
}

TEST_F(MatchObjectDefinitionTest, DuplicatesAreLikelierUntilTheKindIsDiscovered) {
    MatchObjectDefinition& thing = LoadOne({{"Dupe Chance", "0.95"}, {"Dupe Cost", "10"}});
    EXPECT_EQ(thing.DupeChance(), 1);
    thing.m_discoveryState = DiscoveryItemStateID::Discovered;
    EXPECT_EQ(thing.DupeChance(), 0.95f);
}

TEST_F(MatchObjectDefinitionTest, TextsTellTheVisibleLevel) {
    const MatchObjectDefinition& thing = LoadOne({{"Visible Level", "3"}, {"Rarity", "Rare"}});
    EXPECT_EQ(thing.InfoPanelHeadlineText(), "Thing - Level 3");
    EXPECT_EQ(thing.GetVisibleLevelText(), "Level 3");
    EXPECT_EQ(thing.Rarity->Name(), "Rare");
    EXPECT_EQ(thing.NamePlural(), "Thing");
    EXPECT_THAT(TakeErrors(),
                ElementsAre("Trying to get plural for thing that has no plural defined: Thing"));
}

TEST_F(MatchObjectDefinitionTest, DescriptionsTellWhatTheSheetSays) {
    ProvideTerms(R"({"Thing": "Thing", "Desc": "Room for {AMOUNT}, and {MINUTES} min each."})");
    const SheetRow home = {{"Key - Desc", "Desc"}, {"Strength", "1200"}, {"Float Register 2", "5"}};
    EXPECT_EQ(LoadOne(home).DescriptionShort_Base(), "Room for 1,200, and 5 min each.");
}

TEST_F(MatchObjectDefinitionTest, ObjectsMayNameProjectilesThatAreLoadedLater) {
    const MatchObjectDefinition& tower = LoadOne({{"Projectile ID: Basic Attack", "Arrow"}});
    ProvideSheet("_Data_Projectiles",
                 SheetText({"Prefab", "Move Speed", "Reload Seconds", "Damage per Hit", "Hit Effect Prefab",
                            "SFX - Chamber", "SFX - Loop", "SFX - Shoot", "SFX - Hit", "Multishot Delay"},
                           {{{"Projectile ID", "Arrow"},
                             {"Seconds to Fire", "2"},
                             {"Seconds to Fire Deviation", "0.5"},
                             {"Bullets per Shot", "3"}}}));
    ProjectileDefinition::LoadProjectileDefinitions();
    ASSERT_TRUE(tower.Shoots());
    EXPECT_EQ(tower.ProjectileDef_BasicAttack()->SecondsToFireRange, RangeF(1.5f, 2.5f));
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("no multishot delay is defined: Arrow")));
}

TEST_F(MatchObjectDefinitionTest, DragonsStandOffTheGridWhateverTheirRowSays) {
    ProvidePrefabs({"Dragon"});
    ProvideSheet("_Data_Monster Definitions - Event", SheetText(k_objectColumns, {}));
    std::vector<std::string> columns = k_objectColumns;
    columns.insert(columns.end(), {"Harvests", "Harvest Multiplier", "Carry Speed", "Work Capacity"});
    const std::vector<SheetRow> rows{{{"Prefab", "Dragon"},
                                      {"Key - Name", "Thing"},
                                      {"Walk Speed", "1.5"},
                                      {"Type", "Builder"},
                                      {"Dragon Power", "7"},
                                      {"Off-Grid", ""}}};
    ProvideSheet("_Data_Monster Definitions", SheetText(columns, rows));
    MonsterDefinition::LoadMonsterDefs();
    TakeErrors();
    MonsterDefinition* dragon = MatchObjectDefinition::Find("Dragon")->AsMonsterDef();
    ASSERT_NE(dragon, nullptr);
    EXPECT_FALSE(dragon->RequiresCellPlacement);
    EXPECT_EQ(dragon->FastSpeed, 3);
    EXPECT_EQ(dragon->MonsterType, MonsterTypeID::Builder);
    EXPECT_EQ(dragon->BuildSpeedMultiplier, 1);
}

}  // namespace
}  // namespace Quorlan::Velmora
