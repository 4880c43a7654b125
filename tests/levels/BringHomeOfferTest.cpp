#include "levels/BringHomeOffer.h"

#include <gmock/gmock.h>

#include "foundation/Globals.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "tests/foundation/GameTest.h"

namespace Quorlan::Velmora {
namespace {

/// A level with one of each reward. What has a chance of 1 happens, and all else doesn't.
class BringHomeOfferTest : public GameTest {
  protected:
    BringHomeOfferTest() {
        for (MatchObjectDefinition* kind : {&egg, &coin, &nest, &first, &second, &dragon, &tree, &gift}) {
            kind->TakeHomeCost = 20;
        }
        egg.PrefabName = "egg";
        coin.PrefabName = "coin";
        nest.PrefabName = "nest";
        first.PrefabName = "first";
        second.PrefabName = "second";
        tree.PrefabName = "tree";
        dragon.PrefabName = "dragon";
        dragon.Type = MatchObjectDefinitionTypeID::Monster;
        gift.PrefabName = "gift";
        gift.ForceIntoTakeHomeList = true;
        gift.TakeHomeCost = 0;

        level.MaxFreeLoot = -1;
        level.FreeRewardEgg = &egg;
        level.FreeCoin1 = &coin;
        level.FreeCoin_CountRange = RangeI(2, 4);
        level.EliteReward_Nest = &nest;
        level.FreeReward_Chance1 = &first;
        level.FreeReward_Chance2 = &second;
        LevelData::k_countRangePerNormalFreeItem = RangeI(1, 3);
        LevelData::k_chanceOfFreeEggChest = 0;
        SetChances(1, 0);
    }

    static void SetChances(float freeEgg, float eliteNest) {
        Globals::k_rareEggChance = 0;
        Globals::k_pickAndChoose_BasicEggIsFreeChance_VictoryChest = freeEgg;
        Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree = 0;
        Globals::k_pickAndChoose_ExaltedNestChance = 0;
        Globals::k_pickAndChoose_EliteNestChance = eliteNest;
    }

    /// As "egg free, coin x4 free, tree"; of a range always the upper end comes.
    std::string Offer(std::int32_t allowed,
                      const std::vector<const MatchObjectDefinition*>& board = {}) const {
        std::vector<BringHomeReward> candidates;
        for (const MatchObjectDefinition* kind : board) candidates.push_back({.kind = kind});
        const BringHomeChance chance{.happens = [](float probability) { return probability >= 1; },
                                     .between = [](std::int32_t, std::int32_t most) { return most; },
                                     .lot = [](const DrawnObject*) { return std::uint64_t{0}; }};
        std::string text;
        for (const BringHomeReward& reward :
             PickBringHomeOffer(level, std::move(candidates), {.allowed = allowed}, chance)) {
            text += (text.empty() ? "" : ", ") + reward.kind->PrefabName;
            if (reward.count > 1) text += " x" + std::to_string(reward.count);
            if (reward.isFree) text += " free";
        }
        return text;
    }

    LevelData level;
    MatchObjectDefinition egg, coin, nest, first, second, dragon, tree, gift;
};

TEST_F(BringHomeOfferTest, MoreStarsAllowMore) {
    EXPECT_EQ(Offer(2), "egg free, coin x4 free");
    EXPECT_EQ(Offer(4), "egg free, coin x4 free, first x3 free");
    EXPECT_EQ(Offer(5), "egg free, coin x4 free, first x3 free, second x3 free");
    SetChances(0, 1);
    EXPECT_EQ(Offer(5), "coin x4 free, first x3 free, second x3 free, nest");
}

TEST_F(BringHomeOfferTest, FreeThingsHaveALimitOfTheirOwn) {
    level.MaxFreeLoot = 1;
    EXPECT_EQ(Offer(9), "egg free");
    level.MaxFreeLoot = 0;
    EXPECT_EQ(Offer(9), "");
    Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree = 1;
    EXPECT_EQ(Offer(9), "egg");
}

TEST_F(BringHomeOfferTest, WhatIsFreeStandsBeforeWhatCostsGemsUnlessTheLevelForcesIt) {
    SetChances(0, 1);
    Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree = 1;
    gift.TakeHomeCost = 5;
    EXPECT_EQ(Offer(9, {&tree, &gift}), "gift, coin x4 free, first x3 free, second x3 free, egg, nest, tree");
}

TEST_F(BringHomeOfferTest, TheBoardFillsWhatRoomIsLeft) {
    level.MaxFreeLoot = 1;
    EXPECT_EQ(Offer(3, {&dragon, &tree}), "egg free, dragon, tree");
    // Of the dragons that find no room, one may come all the same.
    EXPECT_EQ(Offer(2, {&tree, &dragon, &dragon}), "egg free, dragon, tree");
    level.CreationLootDisabled = true;
    EXPECT_EQ(Offer(9, {&dragon, &tree, &gift}), "egg free, gift free");
    gift.TakeHomeCost = 5;
    EXPECT_EQ(Offer(1, {&gift}), "egg free, gift");
}

}  // namespace
}  // namespace Quorlan::Velmora
