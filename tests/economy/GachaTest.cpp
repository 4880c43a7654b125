#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "events/QLGachaManager.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_Events.h"
#include "tests/game/WholeGameTest.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

using GachaLevel = QLGachaManager::GachaLevel;

class GachaTest : public WholeGameTest {
  protected:
    /// An event of a day, whose chests hold 37 of its currency and three flowers.
    void StartEvent() {
        const LiveEventGachaTierRO tier{
            "Event_Space_Chest_1", 5, 37, 37, 1, 1, {{"Dreamflower_1", 0, 9}, {"Dreamflower_2", 10, 3}}};
        QLGachaManager::CurrentEvent =
            GachaEvent{"Test",
                       "LiveEventToolTip",
                       Engine::Time::Utc() + 24 * 3600,
                       {{1, "Event_Token_1_Root"}, {5, "Event_Token_2_Root"}, {25, "Event_Token_3_Root"}},
                       {{{"small", tier}, {"medium", tier}, {"large", tier}}},
                       &record};
    }
    bool Take(GachaLevel level) {
        bool isTaken = false;
        QLGachaManager::TryPurchaseGacha(level, [&](bool success) { isTaken = success; });
        return isTaken;
    }

    SaveData_Event record;
};

TEST_F(GachaTest, OnlyTheSmallChestIsFreeAndOnlyEveryThreeHours) {
    Start("Level_Home");
    EXPECT_FALSE(QLGachaManager::IsGachaFree()) << "no event";
    StartEvent();
    Currencies::Credit(CurrencyID::Premium, 100);
    const std::int32_t before = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    EXPECT_FALSE(Take(GachaLevel::Medium)) << "the player is asked first";
    EXPECT_EQ(GuiManager::ModalDialogs.size(), 1u);
    EXPECT_TRUE(Take(GachaLevel::Small));
    EXPECT_FALSE(QLGachaManager::IsGachaFree());
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), before);
    Engine::Time::SetWallClock(Engine::Time::Utc() + 3 * 3600 + 1);
    EXPECT_TRUE(QLGachaManager::IsGachaFree());
}

TEST_F(GachaTest, CurrencyComesInAsFewObjectsAsCanBe) {
    const std::map<int, std::string> objects{{1, "1"}, {5, "5"}, {25, "25"}};
    EXPECT_EQ(QLGachaManager::GetCurrencyRewards(objects, 37),
              (std::vector<std::string>{"25", "5", "5", "1", "1"}));
    EXPECT_TRUE(QLGachaManager::GetCurrencyRewards(objects, -3).empty());
}

}  // namespace
}  // namespace Quorlan::Velmora
