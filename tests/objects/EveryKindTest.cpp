#include <functional>
#include <set>
#include <sstream>

#include "creatures/EnemyDefinition.h"
#include "creatures/Shouts.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "economy/QLDailyChestsManager.h"
#include "engine/scene/World.h"
#include "foundation/ExcelTextDatabase.h"
#include "levels/LootBundle.h"
#include "objects/Component_Constructible.h"
#include "objects/WorkableOn.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "objects/taps/Component_OnTapBehavior.h"
#include "objects/taps/CurrencyPickups.h"
#include "objects/taps/CustomCalls.h"
#include "objects/taps/TapsLeft_Visualizer.h"
#include "save/QLBinaryWriter.h"
#include "save/SaveData_DrawnObject.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

/// Puts each kind of the object sheets on a board and does with it whatever its row offers, until it is used
/// up. Each use must give as much as the row promises, nothing lost and nothing doubled, also when the game
/// is started anew before each. Whoever adds a kind writes no test for it.
class EveryKindTest : public BoardObjectTest {
  protected:
    EveryKindTest() {
        BuildMenu_ItemDefinition::Init_LoadDefinitions();
        // They come out of things.
        EnemyDefinition::LoadEnemyDefs();
        Shouts::LoadShouts();
        Engine::Templates::Create("FloatingTextManager");
        // What doesn't fit would come back to the board.
        for (const CurrencyID currency : {CurrencyID::Emblems, CurrencyID::Stone, CurrencyID::Energy}) {
            Currencies::MakeSureCapIsAtLeast(currency, 1'000'000);
        }
        // The plinth's chests aren't in its row.
        QLDailyChestsManager::ResetDailyChestTimer();
        LootTable::SetLevelLootPrefix("Home_");
        MakeBoard(8, 8, true);
        data.TomeTipID = "Tip_CampBook";
    }

    /// Of things that one use gives.
    struct Yield {
        int least = 0;
        int most = 0;

        void Add(const std::optional<RangeI>& count, int sureTimes = 1) {
            if (!count) return;
            least += count->Min * sureTimes;
            most += count->Max;
        }
    };

    static void Wait(float seconds) {
        for (float left = seconds; left > 0; left -= 0.1f) Engine::RunFrame(0.1f);
    }

    /// With what they hold. Orbs are only a wrapping.
    static int CountThings() {
        int count = 0;
        for (DrawnObject* object : Engine::World::FindAll<DrawnObject>()) {
            if (object->State() == MatchStateID::Death || !object->HasSavablePosition()) continue;
            if (!object->HasCategory(CategoryID::LootOrbs)) ++count;
            if (object->HasCustomLoot()) count += object->CustomLootBundle().Count();
        }
        return count;
    }

    static std::string Record(const DrawnObject& thing) {
        std::ostringstream bytes;
        QLBinaryWriter writer(bytes);
        thing.GetSaveDataObject().Write(writer);
        writer.Save();
        return bytes.str();
    }

    /// It comes back as it was, in all that its record holds.
    DrawnObject* Restart(DrawnObject& thing) {
        const std::string record = Record(thing);
        const auto caps = Currencies::CurrencyCaps;
        DrawnObject* reloaded = Reload(thing);
        EXPECT_EQ(Record(*reloaded), record);
        // They come from the player's own record.
        Currencies::CurrencyCaps = caps;
        Frame();
        return reloaded;
    }

    void Use(const char* what, DrawnObject& thing, Yield promised, const std::function<void()>& use) {
        const std::string name = thing.ToString();
        const int before = CountThings();
        use();
        Frame();
        const int given = CountThings() - before;
        EXPECT_TRUE(promised.least <= given && given <= promised.most)
            << name << ", " << what << ": gave " << given << " things, not " << promised.least << " to "
            << promised.most;
    }

    /// What the player has.
    std::int32_t CountWorth() const {
        std::int32_t worth = level.Points;
        for (const auto& [currency, amount] : Currencies::CurrencyAmounts) worth += amount;
        return worth;
    }

    static void PutDown(DrawnObject* harvest) {
        if (!harvest) return;
        harvest->SetRootPosition(Board::Instance()->Bounds().center.XY());
        Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*harvest, true);
    }

    static Yield OfATap(DrawnObject& thing) {
        const OnTapBehaviorDefinition& tap = *thing.Definition->TapBehavior;
        Yield yield;
        // What it holds only changes its place.
        if (tap.CreateOnTap && !thing.HasCustomLoot()) yield.Add(tap.CreationCount_Range);
        if (!tap.CreateOnTap) return yield;
        if (tap.BonusLoot) yield.Add(tap.BonusLootCount_Range);
        if (tap.BonusLoot_2) yield.Add(tap.BonusLoot_2_CountRange, 0);
        if (tap.BonusLootList) {
            for (const ItemAmountPair& item : tap.BonusLootList->Items)
                yield.Add(RangeI(item.Count, item.Count));
        }
        return yield;
    }

    /// One use; false when there is nothing left that it offers.
    bool UseOnce(DrawnObject& thing) {
        const MatchObjectDefinition& kind = *thing.Definition;
        if (kind.HarvestIsExhaustible() && thing.m_harvestChargesLeft > 0) {
            Use("harvest", thing, {1, 1}, [&] { PutDown(thing.Harvest()); });
            return true;
        }
        if (kind.BreaksInto) {
            Yield pieces;
            pieces.Add(kind.BreakIntoCountRange);
            Use("breaking", thing, pieces, [&] { thing.DoDamage(thing.HP); });
            return false;
        }
        if (thing.Constructible) {
            thing.Constructible->Init(BuildMenu_ItemDefinition::MenuItemDefinitions.front());
            Use("building", thing, {}, [&] { thing.Constructible->AddProgress(1'000'000); });
            return false;
        }
        if (thing.WorkableComponent) {
            thing.WorkableComponent->AddWorkProgress(1'000'000);
            return false;
        }
        if (kind.TapBehavior && thing.HasTapsAvailable()) {
            thing.m_onTapCostPaid = true;
            const std::int32_t worth = CountWorth() + static_cast<std::int32_t>(thing.Strength());
            const bool isMoney = thing.Object().GetComponent<CurrencyPickup>() != nullptr;
            Use("tap", thing, OfATap(thing), [&] { thing.TriggerTapBehavior(); });
            if (kind.TapBehavior->RechargesTaps) {
                const auto* shown = thing.Object().GetComponentBelow<TapsLeft_Visualizer>();
                EXPECT_TRUE(shown && shown->GetNumActiveIcons() == thing.m_tapsLeft)
                    << "looks the same while it rests";
            }
            if (isMoney) {
                Wait(3);
                EXPECT_EQ(CountWorth(), worth);
            }
            return !kind.InfiniteTaps;
        }
        return false;
    }

    /// Whether it goes for good once it is used up.
    static bool HasAnEnd(const MatchObjectDefinition& kind) {
        const bool isTappedAway = kind.TapBehavior && kind.TapBehavior->DieOnTap && !kind.InfiniteTaps;
        return kind.HarvestIsExhaustible() || kind.BreaksInto || kind.LifetimeRange || isTappedAway;
    }

    /// Offers run on the wall clock, and need the whole game: they have tests of their own.
    static bool IsOffer(const MatchObjectDefinition& kind) {
        static constexpr const char* k_hooks[] = {
            "Created_GoldChest_SetCustomLootContents", "Created_GoldVault_SetCustomLootContents",
            "Created_ProgressionDupe_Case", "Created_ProgressionDupe_Case_Purchased",
            "Created_TimeBundleChest"};
        return kind.Event_CreatedFunction && std::ranges::any_of(k_hooks, [&](const char* hook) {
                   return kind.Event_CreatedFunction == CustomCalls::FindHook(hook);
               });
    }

    enum class Way { Plain, StartingAnew, OnAFullBoard };

    void FillBoard() {
        while (!board->EmptyCells.empty()) {
            const Cell& cell = *board->EmptyCells.front();
            m_filling.emplace_back(&Put(Last, cell.XIndex(), cell.YIndex()));
        }
        Frame();
    }
    void MakeRoom() {
        for (const Engine::Handle<DrawnObject>& object : m_filling) object->DestroyDrawnObject();
        m_filling.clear();
    }

    void UseUp(const MatchObjectDefinition& kind, Way way) {
        Engine::Handle<DrawnObject> thing =
            DrawnObject::CreateInFreeCell(kind.Prefab(), {.searchCenter = board->Bounds().center.XY()});
        ASSERT_TRUE(thing);
        Wait(0.5f);
        if (way == Way::OnAFullBoard) FillBoard();
        for (bool goesOn = true; goesOn && thing && thing->Idle();) {
            if (way == Way::StartingAnew) thing = Restart(*thing);
            goesOn = UseOnce(*thing);
            MakeRoom();
            Frame();
        }
        // Now it dies, or still has to grow old. Something may take its place.
        const int before = CountThings();
        Wait(kind.LifetimeRange ? kind.LifetimeRange->Max + 1 : 2);
        EXPECT_FALSE(HasAnEnd(kind) && thing) << "is still there";
        if (kind.DeathLootTable) {
            EXPECT_EQ(CountThings(), before);
        }
    }

    void ClearBoard() {
        m_filling.clear();
        for (DrawnObject* object : Engine::World::FindAll<DrawnObject>()) object->DestroyDrawnObject();
        Engine::RunFrame(0.1f);
    }

  private:
    std::vector<Engine::Handle<DrawnObject>> m_filling;
};

TEST_F(EveryKindTest, GivesWhatItsRowPromises) {
    for (const auto& [way, remark] :
         {std::pair(Way::Plain, ""), std::pair(Way::StartingAnew, ", with a new start before each use"),
          std::pair(Way::OnAFullBoard, ", without room")}) {
        for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
            if (kind->Type != MatchObjectDefinitionTypeID::Base || IsOffer(*kind)) continue;
            SCOPED_TRACE(name + remark);
            UseUp(*kind, way);
            ExpectSoundBoard();
            ClearBoard();
            for (const std::string& error : TakeErrors()) ADD_FAILURE() << error;
        }
    }
}

TEST_F(EveryKindTest, NamesNoFunctionThatNobodyKnows) {
    std::set<std::string> unknown;
    const auto check = [&](const ExcelRow& row, const char* column, auto find) {
        const std::string name = row.HasValue(column) ? row[column].String() : "";
        if (!name.empty() && !find(name)) unknown.insert(name);
    };
    for (const char* sheet : {"_Data_Object Definitions", "_Data_Monster Definitions"}) {
        for (const ExcelRow& row : ExcelTextDatabase({sheet}).Rows) {
            check(row, "On Tap: Custom Script", Component_OnTapBehavior::FindCustomCall);
            check(row, "On Created: Custom Function", CustomCalls::FindHook);
            check(row, "Adjacent Tile Restored Callback", CustomCalls::FindHook);
            check(row, "On Destroyed: Custom Function", CustomCalls::FindDestroyedHook);
        }
    }
    EXPECT_EQ(unknown, std::set<std::string>());
}

}  // namespace
}  // namespace Quorlan::Velmora
