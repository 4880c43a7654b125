#include <gmock/gmock.h>

#include "economy/Purchase.h"
#include "foundation/Globals.h"
#include "levels/LootOrb.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "social/QLUserModel.h"
#include "tests/events/CampTest.h"
#include "ui/friends/ReceivedGift.h"

namespace Quorlan::Velmora {
namespace {

/// In the camp, an egg chest may cost gems at its first tap.
class PaidChestsTest : public CampTest {
  protected:
    static constexpr const char* k_chest = "Dragon_Crimson_Chest";

    static void ComeBackAndOpenOrbs() {
        SaveSet::SaveNow();
        VisitCamp();
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCategory(CategoryID::LootOrbs)) object->Tapped();
        }
        Run(120);
    }
    static std::vector<bool> AskForGems(const char* kind) {
        std::vector<bool> answers;
        for (const DrawnObject* chest : All(kind)) answers.push_back(chest->OnTapRequiresPayment());
        return answers;
    }
};

TEST_F(PaidChestsTest, WhatWasBoughtWonOrGivenOpensAtItsFirstTap) {
    VisitCamp();
    MakeRoom();
    Currencies::Credit(CurrencyID::Premium, 40);
    const Purchase purchase{CurrencyID::Premium, 40, {}, MatchObjectDefinition::Find(k_chest)};
    DrawnObject* bought = nullptr;
    EXPECT_EQ(purchase.MakeOnBoard({}, bought), PurchaseResult::Bought);
    // As on a full board.
    DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(k_chest), {.forceLootOrb = true});
    ReceivedGift::Grant({.GiftId = k_chest});
    SaveLoad::AddItemToSavedBringHomeRewards(k_chest);
    Put("Gold_Chest_1", 1);
    All("Gold_Chest_1").front()->Tapped();
    ComeBackAndOpenOrbs();
    EXPECT_THAT(AskForGems(k_chest), testing::ElementsAre(false, false, false, false));
    EXPECT_THAT(AskForGems("Dragon_Grass_Chest"), testing::ElementsAre(false));
}

TEST_F(PaidChestsTest, WhatWasFoundAsksForGems) {
    VisitCamp();
    MakeRoom();
    DrawnObject::CreateAtPointAndSwoopToFreeCell(k_chest, {});
    Globals::SwoopDropToFreeMetaCell(*LootOrb::Create(PrefabDB::GetPrefab(k_chest)));
    ComeBackAndOpenOrbs();
    EXPECT_THAT(AskForGems(k_chest), testing::ElementsAre(true, true));
}

}  // namespace
}  // namespace Quorlan::Velmora
