/*
 * Plays through the life of a won chest: it takes a slot, unlocks with time or opens for gems, and
 * ends up on the camp's board, in another object's loot or among the stored rewards. The tests act
 * through the static chest manager and read a slot's state after each step. Visiting the camp
 * again after a change of the clock or a purchase shows what has become of the chest.
 */
#include "economy/Purchase.h"
#include "events/VictoryChestManager.h"
#include "levels/LevelDataManager.h"
#include "levels/LootBundle.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "tests/events/CampTest.h"
#include "ui/levels/Component_NGUI_BringHomeMenu.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using Chests = VictoryChestManager;
using enum VictoryChestState;

class VictoryChestTest : public CampTest {
  protected:
    static constexpr const char* k_oneHour = "Victory_Chest_T1";

    static VictoryChestState State(std::size_t slot) { return Chests::chestsInventory[slot].GetState(); }
    // Winning takes two calls, adding and then keeping. The test about a killed game goes through
    // the menu instead, to stop between the offer and the player's answer.
    static void Win(const char* chest) {
        Chests::AddNewChestToInventory(chest);
        Chests::KeepNewChest();
    }
};

TEST_F(VictoryChestTest, OneChestOpensAtATimeAlsoWhileTheGameIsClosed) {
    VisitCamp();
    MakeRoom();
    Win(k_oneHour);
    Win(k_oneHour);
    Chests::StartUnlocking(0);
    // Slot 0 is already unlocking, so this request has to leave slot 1 locked.
    Chests::StartUnlocking(1);
    EXPECT_EQ(State(0), Unlocking);
    EXPECT_EQ(State(1), Locked);
    Chests::CollectChest(0);
    EXPECT_EQ(State(0), Unlocking) << "it isn't ready";
    SetHour(0, 13);
    // Goes 60 seconds beyond the hour just set, so that the unlocking time has certainly run out.
    Engine::Time::SetWallClock(Engine::Time::Utc() + 60);
    VisitCamp();
    EXPECT_EQ(State(0), Ready);
    // A chest that is ready no longer blocks the next one, even before it is collected.
    Chests::StartUnlocking(1);
    EXPECT_EQ(State(1), Unlocking);
    Chests::CollectChest(0);
    // The second call finds the slot already emptied; the count of one chest below shows that it
    // hands out nothing more.
    Chests::CollectChest(0);
    VisitCamp();
    EXPECT_EQ(State(0), Empty);
    ASSERT_EQ(All(k_oneHour).size(), 1u);
    EXPECT_FALSE(All(k_oneHour).front()->OnTapRequiresPayment());
}

TEST_F(VictoryChestTest, GemsOpenAChestAtOnceAndOnAFullBoardItWaitsInAnOrb) {
    VisitCamp();
    Win(k_oneHour);
    const std::int32_t price = MatchObjectDefinition::Find(k_oneHour)->OnTapGemCost;
    // One gem short of the price: the purchase must fail and leave the chest locked.
    Currencies::SetCurrencyAmount(CurrencyID::Premium, price - 1, true);
    EXPECT_EQ(Chests::OpenNow(0), PurchaseResult::NotAffordable);
    EXPECT_EQ(State(0), Locked);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, price, true);
    // Adds one fruit at a time until the board has no room left for this chest, which forces the
    // other way of delivery.
    while (!Board::Instance()->BoardTooFullFor(*MatchObjectDefinition::Find(k_oneHour)))
        Put("Fruit_DragonFruit", 1);
    EXPECT_EQ(Chests::OpenNow(0), PurchaseResult::Bought);
    VisitCamp();
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(State(0), Empty);
    std::int32_t paidChests = 0;
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
        if (!object->HasCustomLoot()) continue;
        // The condition takes in both comparisons before the ?: applies, so a record counts 1 only
        // if it is this chest and its tap is already paid.
        for (const SaveData_DrawnObject& record : object->CustomLootBundle().InstanceLoot)
            paidChests += record.m_prefabName == k_oneHour && record.m_onTapCostPaid ? 1 : 0;
    }
    EXPECT_EQ(paidChests, 1);
}

TEST_F(VictoryChestTest, OnTheMapAChestGoesToTheRewardsThatWaitInTheCamp) {
    VisitCamp();
    Win(k_oneHour);
    SaveSet::SaveNow();
    Game::Instance->Request_LoadWorldMap();
    while (Game::GameState != GameStateID::WorldMap) Run(1);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 1000, true);
    EXPECT_EQ(Chests::OpenNow(0), PurchaseResult::Bought);
    const auto rewards = QLSaveLoad::LoadBringHomeData();
    // The first half guards the second: without stored rewards the size isn't read.
    ASSERT_TRUE(rewards && rewards->m_drawnObjectsData.size() == 1);
    EXPECT_TRUE(rewards->m_drawnObjectsData.front().m_onTapCostPaid);
}

TEST_F(VictoryChestTest, AWinGivesOneChestHoweverOftenTheGameIsKilled) {
    // Starts the level afresh and offers the chest in the menu. The chest must fill exactly one
    // slot as soon as it is offered, also when an earlier offer was saved.
    const auto offerChest = [] {
        Start(k_levelID);
        auto* menu = InterfaceParts::Find<Component_NGUI_BringHomeMenu>();
        menu->Object().SetActive(true);
        menu->AddMenuItem({.kind = MatchObjectDefinition::Find(k_oneHour)});
        EXPECT_EQ(Chests::NumberOfOccupiedSlots(), 1);
        return menu;
    };
    offerChest();
    // Saves while the chest is offered but not yet accepted; the next start stands for a game that
    // was killed at this point.
    SaveSet::SaveNow();
    offerChest()->DoneWithBringHomeMenuClicked();
    Start(k_levelID);
    EXPECT_EQ(Chests::NumberOfOccupiedSlots(), 1);
    EXPECT_EQ(State(0), Locked);
}

TEST_F(VictoryChestTest, HealedLandBringsBetterChests) {
    VisitCamp();
    // A reference into the level's own data, so that each value set in the loop is what the
    // manager reads.
    std::int32_t& healed = LevelDataManager::GetLevelData(k_camp)->HomeStats.m_healedLand;
    // Each limit is tried from both sides: 199 is still tier 0 and 200 is tier 1, 374 is still
    // tier 1 and 375 is tier 2.
    for (const auto& [land, tier] : {std::pair{0, 0u}, {199, 0u}, {200, 1u}, {374, 1u}, {375, 2u}}) {
        healed = land;
        EXPECT_EQ(Chests::GetCurrentTierIndex(), tier) << land;
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
