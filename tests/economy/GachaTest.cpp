#include <algorithm>

#include "board/Board.h"
#include "board/Cell.h"
#include "economy/Currencies.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLGachaManager.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "start/PlayersWaits.h"
#include "tests/start/WholeGameTest.h"
#include "ui/dialogs/Component_NGUI_ModalConfirmPurchase.h"
#include "ui/events/Component_NGUI_Gacha.h"
#include "ui/events/Component_NGUI_ModalLiveEvent_EventOver.h"
#include "ui/events/EventHud.h"
#include "ui/toolkit/GuiManager.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {
namespace {

using GachaLevel = QLGachaManager::GachaLevel;

class GachaTest : public WholeGameTest {
  protected:
    bool Take(GachaLevel level) {
        bool isTaken = false;
        QLGachaManager::TryPurchaseGacha(level, [&](bool success) { isTaken = success; });
        return isTaken;
    }
};

TEST_F(GachaTest, OnlyTheSmallChestIsFreeAndOnlyEveryThreeHours) {
    Start("Level_Home");
    EXPECT_FALSE(QLGachaManager::IsGachaFree()) << "no event";
    season = "lantern_festival";
    Start("Level_Home");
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

TEST_F(GachaTest, TheChestComesIntoViewAlsoWhereThatIsLocked) {
    season = "lantern_festival";
    Start("Level_Home");
    const Cell* farthest =
        *std::ranges::max_element(Board::Instance()->EmptyLivingCells, {},
                                  [](const Cell* cell) { return Engine::Distance(cell->Center(), {}); });
    CameraManager& camera = *CameraManager::Instance();
    camera.CenterAt(farthest->X(), farthest->Y());
    camera.SetZoom(1.5f);
    camera.isLocked = true;
    EXPECT_TRUE(Take(GachaLevel::Small));
    const auto* kind = MatchObjectDefinition::Find(QLGachaManager::Tier(GachaLevel::Small).PrefabName);
    EXPECT_TRUE(camera.Shows(DrawnObject::DrawnObjectLists.Item(kind).front()->DrawnCenter().XY()));
}

TEST_F(GachaTest, AClockThatWasAheadPutsTheNextFreeChestOffByThreeHoursAtMost) {
    season = "lantern_festival";
    Start("Level_Home");
    const double now = Engine::Time::Utc();
    Engine::Time::SetWallClock(now + 2 * 24 * 3600);
    ASSERT_TRUE(Take(GachaLevel::Small));
    Engine::Time::SetWallClock(now);
    PlayersWaits::Limit();
    EXPECT_FALSE(QLGachaManager::IsGachaFree());
    Engine::Time::SetWallClock(now + 3 * 3600 + 1);
    EXPECT_TRUE(QLGachaManager::IsGachaFree());
}

TEST_F(GachaTest, NobodyPaysForAChestOnceTheEventIsOver) {
    season = "lantern_festival";
    StartWithoutTips("Level_Event_Lantern_1");
    constexpr std::int32_t k_allButOneTier = 6000;
    QLEventManager::GetEventSaveDataForCurrentEvent()->m_eventProgress = k_allButOneTier;
    const std::int32_t gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    const auto isOfferedMore = InterfaceParts::IsShowing<Component_NGUI_ModalLiveEvent_EventOver>;
    InterfaceParts::Find<Component_NGUI_Gacha>()->Show();
    Run(30);
    InterfaceParts::Find<Component_NGUI_Gacha>()->OnGachaClicked(1);
    Run(30);
    Engine::Time::SetWallClock(Engine::Time::Utc() + 8 * 24 * 3600);
    Run(90);
    EXPECT_FALSE(isOfferedMore()) << "whoever taps on would take it";
    Engine::World::Find<Component_NGUI_ModalConfirmPurchase>()->ConfirmButtonPressed();
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems);
    Run(90);
    EXPECT_TRUE(isOfferedMore()) << "and so he hears that it is over";
}

TEST_F(GachaTest, AnEventWithoutChestsHasNoButtonForThem) {
    season = "lantern_festival";
    Start("Level_Event_Lantern_1");
    for (Cell* cell : std::vector(Board::Instance()->DeadCells)) cell->TryInstantHeal();
    Run(60);
    EXPECT_TRUE(EventHud::IsGachaUnlocked());
    const_cast<LiveEventRO&>(QLEventManager::GetCurrentEvent()->Record()).GachaData = {};
    EXPECT_FALSE(EventHud::IsGachaUnlocked());
}

TEST_F(GachaTest, CurrencyComesInAsFewObjectsAsCanBe) {
    const std::map<int, std::string> objects{{1, "1"}, {5, "5"}, {25, "25"}};
    EXPECT_EQ(QLGachaManager::GetCurrencyRewards(objects, 37),
              (std::vector<std::string>{"25", "5", "5", "1", "1"}));
    EXPECT_TRUE(QLGachaManager::GetCurrencyRewards(objects, -3).empty());
}

}  // namespace
}  // namespace Quorlan::Velmora
