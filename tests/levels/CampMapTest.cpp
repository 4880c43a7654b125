#include <map>

#include "board/Board.h"
#include "board/FogMap.h"
#include "economy/PremiumLand.h"
#include "foundation/Globals.h"
#include "foundation/LoadedXmlData.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "levels/MapData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

/// What the camp's sheets and texts say of its map.
class CampMapTest : public WholeGameTest {
  protected:
    void SetUp() override { Start(Globals::k_homeLevelID); }

    static const LevelData& Camp() { return *LevelDataManager::GetLevelData(Globals::k_homeLevelID); }
    /// With all its golden land.
    static MapData Map() {
        return MapData(LoadedXmlData("Levels/Level_Home"),
                       {"Levels/Level_Home - Add PL2", "Levels/Level_Home - Add PL3",
                        "Levels/Level_Home - Add PL4", "Levels/Level_Home - Add PL5"});
    }
    static bool IsGolden(const Goal& fog) { return fog.GoalType != GoalTypeID::DragonPower; }
};

TEST_F(CampMapTest, NoGoalAsksForMoreLandThanThereIs) {
    const MapData map = Map();
    int land = 0;
    int asleep = 0;
    map.Ground.Enumerate([&](QLIndex cell, const TiledTile* ground) {
        const TiledTile* fog = map.Fog.Get(cell);
        // Not everybody takes the golden land.
        if (!ground || (fog && IsGolden(*Camp().FogGoals.Item(fog->FogGroup)))) return;
        ++land;
        if (map.Death.Get(cell)) ++asleep;
    });
    int toWake = 0;
    for (const Goal* goal : Camp().AllStarGoals()) {
        if (goal->GoalType == GoalTypeID::HealLandCell) toWake += goal->TimesToComplete;
        if (goal->GoalType != GoalTypeID::HaveHealedLand) continue;
        EXPECT_LE(goal->TimesToComplete, land) << goal->LocalID;
    }
    EXPECT_LE(toWake, asleep);
}

TEST_F(CampMapTest, GoldenLandHoldsTheGemsThatItPromises) {
    const MapData map = Map();
    std::map<FogGroupID, int> gems;
    map.Entities.Enumerate([&](QLIndex cell, const TiledTile* thing) {
        const TiledTile* fog = map.Fog.Get(cell);
        if (!thing || !thing->Prefab || !fog) return;
        const MatchObjectDefinition& kind = *MatchObjectDefinition::Find(thing->Prefab->TemplateName());
        if (kind.PrefabName.starts_with("Premium_")) gems[fog->FogGroup] += static_cast<int>(kind.Strength);
    });
    using enum FogGroupID;
    const std::map<FogGroupID, const char*> lands = {{P, "premium_land"},
                                                     {N3, "premium_land_2"},
                                                     {O3, "premium_land_3"},
                                                     {P3, "premium_land_4"},
                                                     {Q3, "premium_land_5"}};
    for (const auto& [fog, id] : lands) EXPECT_EQ(gems[fog], PremiumLand::Find(id)->gems) << id;
}

TEST_F(CampMapTest, LandThatWasBoughtGoesOnComingToLightForWhoLeftMeanwhile) {
    const auto isFogged = [] { return Board::Instance()->m_fogMap->GetPremiumFogArea() != nullptr; };
    StartWithoutTips(Globals::k_homeLevelID);
    PremiumLand::Find("premium_land")->Grant();
    Run(60);
    Game::Instance->Request_LoadWorldMap();
    Run(200);
    Game::Instance->Request_LoadHome(false);
    Run(200);
    ASSERT_TRUE(isFogged());
    Run(1300);
    EXPECT_FALSE(isFogged());
}

}  // namespace
}  // namespace Quorlan::Velmora
