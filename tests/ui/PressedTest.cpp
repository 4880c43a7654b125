#include <algorithm>
#include <string>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/Monster.h"
#include "economy/Currencies.h"
#include "engine/widgets/Label.h"
#include "foundation/PrefabDB.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/books/ScrollItem_DragonBookDragon.h"
#include "ui/hud/Component_CurrencyBar.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {
namespace {

/// Presses what a player presses, and looks at what he then sees. A kill at any moment leaves both sides of
/// an exchange as they were, or both as they are.
class PressedTest : public WholeGameTest {
  protected:
    static std::string TextOf(Engine::SceneObject& object, const char* path) {
        return object.FindByPath(path)->GetComponent<Engine::Label>()->Text();
    }
    static DrawnObject* Put(const char* kind) {
        DrawnObject* thing = DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab(kind), {});
        Run(60);
        return thing;
    }
    static int Count(const char* kind) {
        return DrawnObject::GetObjectCountOfType(*MatchObjectDefinition::Find(kind));
    }

    static std::int32_t Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }
    static Component_CurrencyBar& PurseOf(CurrencyID currency) {
        const auto bars = Engine::World::FindAll<Component_CurrencyBar>();
        return **std::ranges::find(bars, currency, &Component_CurrencyBar::Currency);
    }
    /// Of all purses the one where the thing was last seen.
    static CurrencyID WhereItFlies(const Engine::Handle<DrawnObject>& thing) {
        Engine::Vec2 last;
        while (thing && thing->Root()) {
            last = thing->Position2D();
            Run(1);
        }
        const auto bars = Engine::World::FindAll<Component_CurrencyBar>();
        return (*std::ranges::min_element(bars, {},
                                          [last](const Component_CurrencyBar* bar) {
                                              return Engine::Distance(
                                                  GuiManager::GetWorldPositionOfGUI(bar->Icon()).XY(), last);
                                          }))
            ->Currency();
    }
};

TEST_F(PressedTest, ADragonInTheBookIsSeenWithAllThatIsItsOwn) {
    StartWithoutTips("Level_Home");
    const MatchObjectDefinition& kind = *MatchObjectDefinition::Find("Dragon_Crimson_3_Root");
    auto& dragon = dynamic_cast<Monster&>(*kind.CreateInstance());
    kind.CreateInstance();
    Run(60);
    dragon.FirstName = "Wilhelmina";
    Do("click Dragon Book Button\nwait 60");
    auto* card = Engine::World::Find<ScrollItem_DragonBookDragon>();
    ASSERT_TRUE(card);
    auto* icon = card->Object().GetComponentBelow<Component_NGUI_DrawnObjectIcon>();
    EXPECT_EQ(icon->PrefabNameOfDrawnObject(), kind.PrefabName);
    EXPECT_TRUE(icon->DrawnObj() && icon->DrawnObj()->IsActive());
    EXPECT_EQ(TextOf(card->Object(), "Name/Label"), "Wilhelmina");
    EXPECT_EQ(TextOf(card->Object(), "Power/Number"), std::to_string(dragon.MonsterDef().DragonPower));

    const Engine::Handle<Engine::SceneObject> book =
        &card->Object().GetComponentAbove<Menu_DragonBook>()->Object();
    Do("click NGUI_DragonBook_ScrollItem\nwait 60\nexpect text Title Wilhelmina\nclick Button\nwait 60");
    EXPECT_TRUE(book->IsActive());
}

TEST_F(PressedTest, NoDialogTakesOutOfThePlayersHandWhatHeHolds) {
    StartWithoutTips(k_levelID);
    Do("press cell 3 3\nmove cell 2 3\nwait 30");
    GuiManager::ShowModal_1Button("Hello", "A message");
    Do("wait 30\nexpect exists ModalDialogGeneric1Button 0");
    Do("release cell 2 3\nwait 30\nexpect exists ModalDialogGeneric1Button 1");
}

TEST_F(PressedTest, AShovelIsUsedUpByWhatItTakesAway) {
    constexpr const char* k_puzzle = "Level_Event_ScorePuzzle_1";
    constexpr CurrencyID k_shovel = CurrencyID::Booster_Shovel;
    season = "ancient_games";
    const auto cell = []() -> const Cell& { return *Board::Instance()->GetCell(2, 2); };
    const auto isThingThere = [cell] { return cell().Occupied(); };
    for (const char* waited : {"0", "1", "30"}) {
        StartWithoutTips(k_puzzle);
        Currencies::SetCurrencyAmount(k_shovel, 2, true);
        if (!isThingThere()) MatchObjectDefinition::Find("Laurel_1")->CreateInMetaCell(MetaCell(cell()));
        Run(60);
        SaveSet::SaveNow();
        Do("click Shovel\nwait 10");
        Engine::SceneObject& button = *Engine::World::FindObject("Shovel");
        EXPECT_TRUE(button.FindByPath("Selected")->IsActive());
        Do("tap cell 2 2\nwait 1");
        EXPECT_FALSE(isThingThere());
        EXPECT_FALSE(button.FindByPath("Selected")->IsActive());
        EXPECT_EQ(TextOf(button, "Quantity"), "1");
        Do(std::string("wait ") + waited);
        StartWithoutTips(k_puzzle);
        EXPECT_EQ(Currencies::GetCurrencyAmount(k_shovel), isThingThere() ? 2 : 1)
            << "killed after " << waited;
    }
}

TEST_F(PressedTest, ASaleIsPaidAndItsCoinsFlyToTheirPurse) {
    constexpr const char* k_idol = "Idol_Kattryx";
    constexpr const char* k_rest = "Magic_Coin_Overflow";
    Load(k_levelID);
    LevelData& won = Game::CurrentLevel->Data();
    won.TimesWon = 1;
    QLSaveLoad::SaveLevelStats(won.GetSaveDataObject(), won.LevelID);
    SaveSet::SaveNow();
    for (const char* waited : {"0", "1", "30"}) {
        StartWithoutTips("Level_Home");
        if (Count(k_idol) == 0) Put(k_idol);
        SaveSet::SaveNow();
        const std::int32_t before = Coins();
        const std::int32_t price = MatchObjectDefinition::Find(k_idol)->SellValue();
        Do(std::string("tap ") + k_idol + "\nwait 10\nclick Sell\nwait 1");
        EXPECT_EQ(Coins(), before) << "who taps quickly meant the thing, not the button that came up there";
        Do("wait 60\nclick Sell\nwait 1");
        EXPECT_EQ(Coins(), before + price);
        Do(std::string("wait ") + waited);
        StartWithoutTips("Level_Home");
        EXPECT_EQ(Coins(), Count(k_idol) == 1 ? before : before + price) << "killed after " << waited;
    }

    // What a full purse can't hold waits on the board.
    Currencies::Fill(CurrencyID::Emblems);
    Put(k_idol);
    Do(std::string("tap ") + k_idol + "\nwait 60\nclick Sell\nwait 60");
    ASSERT_EQ(Count(k_rest), 1);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 0, false);
    Run(200);
    const Engine::Handle<DrawnObject> coins =
        (*DrawnObject::DrawnObjectLists.Find(MatchObjectDefinition::Find(k_rest))).front();
    const auto worth = static_cast<std::int32_t>(coins->Strength());
    Do(std::string("tap ") + k_rest + "\nwait 2");
    EXPECT_EQ(WhereItFlies(coins), CurrencyID::Emblems);
    Run(200);
    EXPECT_EQ(Coins(), worth);
    EXPECT_EQ(TextOf(PurseOf(CurrencyID::Emblems).Object(), "Amount"), std::to_string(worth));
}

}  // namespace
}  // namespace Quorlan::Velmora
