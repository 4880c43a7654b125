#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "tests/objects/BoardObjectTest.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

/// What leaves a board by the player's will, and what comes in its place.
class SellingTest : public BoardObjectTest {
  protected:
    static constexpr const char* k_statue = "Healing_Statue_1";
    static constexpr const char* k_skull = "Hero_DragonSkull";

    static int Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }
    /// On the board or in an orb.
    static int CountWithOrbs(const std::string& kind) {
        int count = 0;
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->Definition->PrefabName == kind) ++count;
            if (!object->HasCategory(CategoryID::LootOrbs)) continue;
            for (const ObjectTemplate loot : object->CustomLootBundle().PrefabLoot)
                count += loot->TemplateName() == kind;
        }
        return count;
    }
};

TEST_F(SellingTest, AThingIsPaidOnceAndNothingElseGoes) {
    MakeBoard(8, 8, true);
    DrawnObject& skull = Put(k_skull, 3, 3);
    Put(A, 4, 3);
    Frame(60);
    const int before = Coins();
    const int worth = skull.SellValue();
    ASSERT_GT(worth, 0);
    for (int tap = 0; tap < 3; ++tap) skull.TrySell(true);
    Frame(240);
    EXPECT_EQ(Coins(), before + worth);
    EXPECT_EQ(CountWithOrbs(k_skull), 0);
    EXPECT_EQ(CountWithOrbs(A), 1);
}

TEST_F(SellingTest, AFullPurseLeavesThePriceOnTheBoard) {
    MakeBoard(8, 8, true);
    DrawnObject& skull = Put(k_skull, 3, 3);
    Frame(60);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, Currencies::CurrencyCaps.Item(CurrencyID::Emblems) - 1,
                                  false);
    const int worth = skull.SellValue();
    skull.TrySell(true);
    Frame(240);
    EXPECT_TRUE(Currencies::IsFull(CurrencyID::Emblems));
    ASSERT_EQ(Count("Magic_Coin_Overflow"), 1);
    EXPECT_EQ(All("Magic_Coin_Overflow").front()->Strength(), static_cast<float>(worth - 1));
}

TEST_F(SellingTest, WhoSellsAStorageIsToldWhatRoomGoesWithIt) {
    MakeBoard(8, 8, true);
    DrawnObject& treasury = Put("GoldStorage_5", 3, 3);
    Frame(60);
    const auto question = [&] {
        GuiManager::ModalDialogs.clear();
        treasury.TrySell();
        return GuiManager::ModalDialogs.empty() ? "" : GuiManager::ModalDialogs.front().m_body;
    };
    EXPECT_TRUE(question().ends_with("\n- 13,000 coin storage"));
    Currencies::Fill(CurrencyID::Emblems);
    const std::int32_t coins = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
    EXPECT_TRUE(question().ends_with("\n- 13,000 coin storage\nCoins you will lose: 13,000"));
    treasury.Event_TrySellConfirmed();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Emblems), coins - 13000);
}

TEST_F(SellingTest, AnOrbGoesOnlyWithWhatMayGoByItself) {
    MakeBoard(8, 8, true);
    const struct {
        const char* kind;
        bool mayGo;
    } cases[] = {{A, true},
                 {"Magic_Coin_2_Root", true},
                 {"Dragon_Crimson_Vault", false},
                 {"Sun_Key_1", false},
                 {"Magic_Coin_Overflow", false}};
    for (const auto& [kind, mayGo] : cases) {
        SCOPED_TRACE(kind);
        DrawnObject* orb = LootOrb::Create(PrefabDB::GetPrefab(kind));
        DrawnObject* orbInOrb = LootOrb::CreateFromInstance(*orb);
        for (DrawnObject* each : {orb, orbInOrb}) {
            EXPECT_EQ(each->IsInASellableState(false), mayGo);
            each->DestroyDrawnObject();
        }
    }
}

TEST_F(SellingTest, AnOrbThatGaveAPartShowsAndIsWorthTheRest) {
    MakeBoard(4, 4, true);
    PutAnywhere(Last, 13);
    LootBundle loot;
    for (const char* kind : {A, k_skull}) loot.AddLoot(PrefabDB::GetPrefab(kind));
    DrawnObject* orb = LootOrb::Create(loot);
    const DrawnObject* orbOfTheRest = LootOrb::Create(PrefabDB::GetPrefab(k_skull));
    Frame(20);
    orb->Select();
    Frame(3);
    orb->Tapped();
    Frame(90);
    ASSERT_EQ(Count(A), 1) << "there is no room for more";
    EXPECT_EQ(orb->SellValue(), Kind(k_skull).SellValue());
    const auto sizeOfTreasure = [](const DrawnObject* of) {
        return of->Object().FindByPath("Treasure")->LocalScale().x;
    };
    EXPECT_NEAR(sizeOfTreasure(orb), sizeOfTreasure(orbOfTheRest), 0.001f);
}

TEST_F(SellingTest, TheLastDragonHouseStaysWhereverItIs) {
    constexpr const char* k_house = "MonsterHouse_1";
    MakeBoard(8, 8, true);
    for (const int x : {0, 4}) Put(k_house, x, 2);
    Frame(60);
    for (DrawnObject* house : All(k_house)) house->TrySell(true);
    EXPECT_EQ(GuiManager::ModalDialogs.size(), 1u) << "the other one was going already";
    Frame(60);
    ASSERT_EQ(Count(k_house), 1);

    DrawnObject& house = *All(k_house).front();
    DrawnObject* orb = LootOrb::CreateFromInstance(house);
    house.DestroyDrawnObject();
    orb->TrySell(true);
    EXPECT_FALSE(orb->IsDying());
    Put(k_house, 4, 2);
    Frame();
    orb->TrySell();
    EXPECT_FALSE(orb->IsDying()) << "a house is never sold unasked";
    EXPECT_EQ(GuiManager::ModalDialogs.size(), 3u);
    orb->TrySell(true);
    EXPECT_TRUE(orb->IsDying());
}

TEST_F(SellingTest, WhatEndsAChainOrComesOnlyOnceIsNeverSoldUnasked) {
    MakeBoard(8, 8, true);
    for (const char* kind : {"Fruit_Tree_6", "Dreamflower_6", "Stone_Brick_5", "Mushroom_5", "Bush_3",
                             "Green_Tree_4", "Lighthouse_4", k_skull}) {
        DrawnObject& thing = Put(kind, 3, 3);
        Frame(60);
        thing.TrySell();
        EXPECT_FALSE(thing.IsDying()) << kind;
        thing.DestroyDrawnObject();
    }
}

TEST_F(SellingTest, WhatIsReplacedIsNeverLostHoweverFullTheBoard) {
    MakeBoard(4, 4, true);
    DrawnObject& small = Put(A, 1, 1);
    for (int x = 0; x < 4; ++x) {
        for (int y = 0; y < 4; ++y) {
            if (x != 1 || y != 1) Put(Last, x, y);
        }
    }
    Frame(60);
    // It covers four cells, and there is only the one.
    small.DestroyAndReplaceWith(Kind("Fruit_Tree_6"));
    Frame(120);
    EXPECT_EQ(CountWithOrbs(A) + CountWithOrbs("Fruit_Tree_6"), 1);
    EXPECT_EQ(CountWithOrbs(Last), 15);
}

TEST_F(SellingTest, ALongChainIsCelebratedWithLifeForDeadLand) {
    const struct {
        int depth;
        const char* life;
        int least;
        int most;
    } cases[] = {{1, "Life_Particle_1_Root", 0, 0},
                 {2, "Life_Particle_1_Root", 2, 5},
                 {3, "Life_Particle_1_Root", 6, 9},
                 {4, "Life_Particle_2_Root", 1, 1},
                 {9, "Life_Particle_2_Root", 2, 3}};
    MakeBoard(6, 6);
    const auto lifeAfterMerge = [this](int depth, const char* life) {
        DrawnObject& output = Put(B, 3, 3);
        output.WasTheMasterMatchOutput = true;
        output.ChainReactionDepth = depth;
        Frame(2);
        const int count = CountWithOrbs(life);
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
        Frame();
        return count;
    };
    EXPECT_EQ(lifeAfterMerge(3, "Life_Particle_1_Root"), 0) << "there is nothing to heal";
    board->GetCell(0, 0)->AddDeadeningProgress(1, 1);
    for (const auto& [depth, life, least, most] : cases) {
        const int count = lifeAfterMerge(depth, life);
        EXPECT_TRUE(least <= count && count <= most) << count << " at depth " << depth;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
