#include "economy/Currencies.h"
#include "economy/CurrencyStorage_FixUp.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "objects/Component_ObjectLabel.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "save/SaveData_DrawnObject.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

class StorageAndCoinsTest : public BoardObjectTest {
  protected:
    static constexpr const char* k_storage = "GoldStorage_1";

    StorageAndCoinsTest() {
        MakeBoard(6, 6, true);
        Globals::CurrencyBaseStorageAmounts.Item(CurrencyID::Emblems, 50);
        Currencies::CurrencyCaps.Item(CurrencyID::Emblems, 100);
    }
    static int Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }
    static int Cap() { return Currencies::CurrencyCaps.Item(CurrencyID::Emblems); }
    static void Hold(int coins) { Currencies::SetCurrencyAmount(CurrencyID::Emblems, coins, false); }
    DrawnObject& BuildStorage(int x, int y) {
        Kind(k_storage).Strength = 2.9f;
        DrawnObject& storage = Put(k_storage, x, y);
        Frame();
        return storage;
    }
};

TEST_F(StorageAndCoinsTest, WhatDoesntFitComesBackToTheBoard) {
    Hold(95);
    Kind("Magic_Coin_2_Root").Strength = 10;
    DrawnObject& coin = Put("Magic_Coin_2_Root", 1, 1);
    Frame();
    coin.Tapped();
    coin.Tapped();
    EXPECT_EQ(Coins(), 100) << "and the second tap is too late";
    Frame(120);
    EXPECT_EQ(Count("Magic_Coin_2_Root"), 0);
    ASSERT_EQ(Count("Magic_Coin_Overflow"), 1);
    DrawnObject& rest = *All("Magic_Coin_Overflow").front();
    EXPECT_EQ(rest.ObjectLabel->Text(), "x5");

    rest.Tapped();
    Frame(120);
    EXPECT_EQ(Count("Magic_Coin_Overflow"), 1) << "a full purse leaves it where it is";
    Hold(0);
    rest.Tapped();
    EXPECT_EQ(Coins(), 5);
}

TEST_F(StorageAndCoinsTest, OnAFullBoardTheRestWaitsInAnOrb) {
    Hold(95);
    PutAnywhere(Last, 34);
    Globals::HandleCurrencyRemainderCreation({}, PrefabDB::GetPrefab("Magic_Coin_Overflow"), 7);
    Frame(60);
    const DrawnObject::List orbs = DrawnObject::CategoryObjects.Item(CategoryID::LootOrbs);
    ASSERT_EQ(orbs.size(), 1u);
    for (DrawnObject* object : All(Last)) object->DestroyDrawnObject();
    orbs.front()->Tapped();
    Frame(60);
    ASSERT_EQ(Count("Magic_Coin_Overflow"), 1);
    EXPECT_EQ(All("Magic_Coin_Overflow").front()->Strength(), 7);
}

TEST_F(StorageAndCoinsTest, AStorageRaisesTheCapAndOnlyItsLossCutsThePurse) {
    struct Case {
        const char* what;
        DeathReasonID reason;
        int coinsAfter;
    };
    for (const Case& end :
         {Case{"merged", DeathReasonID::SlaveMatched, 102}, Case{"into an orb", DeathReasonID::None, 102},
          Case{"sold", DeathReasonID::Sold, 100}, Case{"broken", DeathReasonID::NoHPLeft, 100}}) {
        SCOPED_TRACE(end.what);
        DrawnObject& storage = BuildStorage(2, 2);
        EXPECT_EQ(Cap(), 102);
        Currencies::Fill(CurrencyID::Emblems);
        storage.DestroyDrawnObject(end.reason);
        EXPECT_EQ(Cap(), 100);
        EXPECT_EQ(Coins(), end.coinsAfter);
        Frame();
    }
}

TEST_F(StorageAndCoinsTest, ASoldStorageTakesItsRoomAlongAtOnceAndOnlyOnce) {
    Globals::CurrencyBaseStorageAmounts.Item(CurrencyID::Emblems, 100);
    DrawnObject& storage = BuildStorage(2, 2);
    Hold(102);
    storage.TrySell(true, /* ignoreSellable */ true);
    CurrencyStorage_FixUp::CheckStorage();
    EXPECT_EQ(Cap(), 100);
    EXPECT_EQ(Coins(), 100);
    ASSERT_EQ(Count(k_storage), 1) << "it still shrinks";
    Currencies::MakeSureCapIsAtLeast(CurrencyID::Emblems, 110);
    Frame(60);
    ASSERT_EQ(Count(k_storage), 0);
    EXPECT_EQ(Cap(), 110);
}

TEST_F(StorageAndCoinsTest, AStorageOutOfAnOrbCountsAgainAndALoadedOneOnlyOnce) {
    DrawnObject& storage = BuildStorage(2, 2);
    DrawnObject* orb = LootOrb::CreateFromInstance(storage);
    storage.DestroyDrawnObject();
    Frame(30);
    EXPECT_EQ(Cap(), 100);
    orb->Tapped();
    Frame(60);
    ASSERT_EQ(Count(k_storage), 1);
    EXPECT_EQ(Cap(), 102);

    DrawnObject::Create_SaveData(Kind(k_storage));
    EXPECT_EQ(Cap(), 102) << "a record in the making stands nowhere";
    DrawnObject& again = *All(k_storage).front();
    const SaveData_DrawnObject record = again.GetSaveDataObject();
    again.DestroyDrawnObject();
    DrawnObject::LoadFromSave_Entity(record);
    EXPECT_EQ(Cap(), 100) << "the saved cap holds it already";
}

}  // namespace
}  // namespace Quorlan::Velmora
