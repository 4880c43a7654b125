#include "backend/ITimerService.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "foundation/PrefabDB.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/taps/ProgressionDupe.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/shops/Modal_ProgressionDupeOffer.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

constexpr const char* k_item = "Dreamflower_4";
constexpr const char* k_case = "ProgressionDupe_Case_1x1";
constexpr const char* k_boughtCase = "ProgressionDupe_Case_Purchased_1x1";

/// A camp in which a merge has just brought an offer.
class ProgressionDupeTest : public WholeGameTest {
  protected:
    static DrawnObject::List All(const char* kind) {
        const auto* all = DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(kind));
        return all ? *all : DrawnObject::List();
    }
    static std::size_t Count(const char* kind) { return All(kind).size(); }
    static void Offer() {
        Start("Level_Home");
        MatchObjectDefinition::Find(k_item)->m_dupeChance = 1;
        DrawnObject* output = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(k_item), {});
        Run(60);
        ProgressionDupe::CreateCase(*output);
        Run(120);
        ASSERT_EQ(Count(k_case), 1u);
        SaveSet::SaveNow();
    }
};

TEST_F(ProgressionDupeTest, TheCopyIsPaidOnceAndComesOutOfTheGlass) {
    Offer();
    Currencies::Credit(CurrencyID::Premium, 1000);
    const std::int32_t before = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    const std::size_t items = Count(k_item);
    All(k_case).front()->TriggerTapBehavior();
    auto* offer = InterfaceParts::Find<Modal_ProgressionDupeOffer>();
    ASSERT_TRUE(offer && offer->Object().IsActive());
    offer->OnPurchase();
    offer->OnPurchase();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium),
              before - MatchObjectDefinition::Find(k_item)->DupeCostGems);
    Start();
    EXPECT_EQ(Count(k_case), 0u);
    ASSERT_EQ(Count(k_boughtCase), 1u) << "it was saved with its price";
    All(k_boughtCase).front()->TriggerTapBehavior();
    Run(180);
    EXPECT_EQ(Count(k_boughtCase), 0u);
    EXPECT_EQ(Count(k_item), items + 1);
}

TEST_F(ProgressionDupeTest, AnHourLaterItIsGoneWhereverThePlayerWas) {
    Offer();
    Engine::Time::SetWallClock(Engine::Time::Utc() + 59 * 60);
    Start();
    EXPECT_EQ(Count(k_case), 1u);
    Engine::Time::SetWallClock(Engine::Time::Utc() + 61);
    Run(120);
    EXPECT_EQ(Count(k_case), 0u);
    Start();
    EXPECT_EQ(Count(k_case), 0u);
}

}  // namespace
}  // namespace Quorlan::Velmora
