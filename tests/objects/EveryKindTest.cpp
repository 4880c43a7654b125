#include <functional>
#include <set>

#include "economy/Currencies.h"
#include "engine/scene/World.h"
#include "foundation/BuildMenu_ItemDefinition.h"
#include "foundation/OnTapBehaviorDefinition.h"
#include "levels/LootBundle.h"
#include "objects/Component_Constructible.h"
#include "objects/SpawnBehaviorDefinition.h"
#include "objects/WorkableOn.h"
#include "save/SaveData_DrawnObject.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

/// Kinds that need a part of the game that is still to come: it strikes them out here.
const std::set<std::string, std::less<>> k_waiting{};

/// Puts each kind of the object sheets on a board and does with it whatever its row offers, until it is used
/// up. Each use must give as much as the row promises, nothing lost and nothing doubled, also when the game
/// is started anew before each. Whoever adds a kind writes no test for it.
class EveryKindTest : public BoardObjectTest {
  protected:
    EveryKindTest() {
        BuildMenu_ItemDefinition::Init_LoadDefinitions();
        for (const CurrencyID purse : {CurrencyID::Emblems, CurrencyID::Stone}) {
            Currencies::MakeSureCapIsAtLeast(purse, 1'000'000);
        }
        LootTable::SetLevelLootPrefix("Home_");
        MakeBoard(12, 12, true);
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
            Use("tap", thing, OfATap(thing), [&] { thing.TriggerTapBehavior(); });
            return !kind.InfiniteTaps;
        }
        return false;
    }

    void UseUp(const MatchObjectDefinition& kind, bool restarts) {
        Engine::Handle<DrawnObject> thing =
            DrawnObject::CreateInFreeCell(kind.Prefab(), {.searchCenter = board->Bounds().center.XY()});
        ASSERT_TRUE(thing);
        Wait(0.5f);
        for (bool goesOn = true; goesOn && thing && thing->Idle();) {
            if (restarts) thing = Reload(*thing);
            goesOn = UseOnce(*thing);
            Engine::RunFrame(0.1f);
        }
        // It may die now, or grow old.
        Wait(kind.LifetimeRange ? kind.LifetimeRange->Max + 1 : 2);
    }

    void ClearBoard() {
        for (DrawnObject* object : Engine::World::FindAll<DrawnObject>()) object->DestroyDrawnObject();
        Engine::RunFrame(0.1f);
    }
};

TEST_F(EveryKindTest, GivesWhatItsRowPromises) {
    for (const bool restarts : {false, true}) {
        for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
            if (k_waiting.contains(name) || kind->Type != MatchObjectDefinitionTypeID::Base) continue;
            SCOPED_TRACE(name + (restarts ? ", with a new start before each use" : ""));
            UseUp(*kind, restarts);
            ExpectSoundBoard();
            ClearBoard();
            for (const std::string& error : TakeErrors()) ADD_FAILURE() << error;
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
