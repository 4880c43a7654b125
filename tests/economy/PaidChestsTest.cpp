#include <gmock/gmock.h>

#include "board/Cell.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "economy/Purchase.h"
#include "foundation/Globals.h"
#include "levels/LootOrb.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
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

    static void OpenOrbs() {
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            if (object->HasCategory(CategoryID::LootOrbs)) object->Tapped();
        }
        Run(120);
    }
    static void ComeBackAndOpenOrbs() {
        SaveSet::SaveNow();
        VisitCamp();
        OpenOrbs();
    }
    static DrawnObject::List All(CategoryID category) {
        DrawnObject::List all = DrawnObject::GetAllDrawnObjects();
        std::erase_if(all, [category](const DrawnObject* object) { return !object->HasCategory(category); });
        return all;
    }
    using CampTest::All;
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

TEST_F(PaidChestsTest, SomeSleepOnTheCampsFarLand) {
    VisitCamp();
    const auto& fogs = Board::Instance()->m_fogMap->FogAreas;
    for (Component_FogArea* fog : fogs.Values()) fog->DEBUG_UnfogInstantly();
    for (int second = 0; second < 60 && fogs.Count() > 0; ++second) Run(60);
    const DrawnObject::List chests = All(CategoryID::EggChests);
    EXPECT_EQ(chests.size(), 3u);
    for (const Engine::Handle<DrawnObject> chest : chests) {
        SCOPED_TRACE(chest->Definition->PrefabName);
        const std::int32_t price = chest->Definition->TapBehavior->OnTapGemCost;
        Currencies::SetCurrencyAmount(CurrencyID::Premium, price, true);
        EXPECT_TRUE(chest->Dead());
        chest->m_metaCell.Anchor().TryInstantHeal();
        Run(60);
        EXPECT_FALSE(chest->Dead());

        chest->Tapped();
        Do("wait 30\nclick Close\nwait 30");
        EXPECT_EQ(Gems(), price);
        ASSERT_TRUE(chest);
        chest->Tapped();
        Do("wait 30\nclick Confirm\nwait 30");
        EXPECT_EQ(Gems(), 0);
        EXPECT_TRUE(chest->Root()->FindByPath(PrefabDB::kPrefabName_TapArrow)) << "one more tap opens it";
        const std::size_t eggs = All(CategoryID::Eggs).size();
        chest->Tapped();
        Run(60);
        EXPECT_FALSE(chest);
        OpenOrbs();
        EXPECT_GE(All(CategoryID::Eggs).size(), eggs + 2);
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
