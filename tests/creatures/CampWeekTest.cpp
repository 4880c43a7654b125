#include <map>
#include <string>

#include "board/Board.h"
#include "board/Cell.h"
#include "creatures/Monster.h"
#include "engine/core/Time.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "save/SaveSet.h"
#include "tests/start/WholeGameTest.h"

namespace Quorlan::Velmora {
namespace {

/// Somebody who taps and drags whatever comes under his finger, in a camp where dragons work.
class CampWeekTest : public WholeGameTest {
  protected:
    static void TapOrDragSomething() {
        const Engine::Handle<DrawnObject> object(Globals::RandomElement(DrawnObject::GetAllDrawnObjects()));
        if (!object || !object->IsInASelectableState()) return;
        object->Select();
        if (object->m_metaCell && object->IsInADraggableState() && Globals::CoinFlip()) {
            const Cell& target = *Globals::RandomElement(Board::Instance()->AllCells);
            object->UpdateDragOrClickTargetCell(
                Board::Instance()->GetMetaCell_CenteredOn(target.Center(), *object));
            Run(Globals::RandomInt(0, 20));
            if (object) object->PlayerDroppedFromDrag();
        } else {
            object->Tapped();
        }
        if (object) object->Deselect();
    }
    /// Everything that has a place, and every dragon with what it carries, by number.
    static std::map<std::uint64_t, std::string> TakeStock() {
        std::map<std::uint64_t, std::string> stock;
        for (const DrawnObject* object : DrawnObject::GetAllDrawnObjects()) {
            const bool isInItsCell = object->m_metaCell && !object->m_metaCell.IsOverlapObject(*object);
            if (object->ShouldSave() && isInItsCell) {
                stock[object->GUID()] = object->Object().Name() + " " + object->m_metaCell.ToString();
            }
        }
        for (const Monster* dragon : Monster::Monsters) {
            const DrawnObject* carried = dragon->CarriedObject();
            stock[dragon->GUID()] =
                dragon->FirstName + " with " + (carried ? carried->ToString() : "nothing");
        }
        return stock;
    }
};

TEST_F(CampWeekTest, EachMorningAllIsWhereItWasWhenTheGameWasKilled) {
    Start("Level_Home");
    Game::TutorialOn = false;
    for (int i = 0; i < 6; ++i) {
        DrawnObject::CreateInFreeCell(PrefabDB::GetPrefab("Dragon_Crimson_1_Root"), {});
    }
    for (int day = 1; day <= 7; ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        for (int deed = 0; deed < 40; ++deed) {
            SkipTip();
            TapOrDragSomething();
            Run(Globals::RandomInt(1, 60));
        }
        ASSERT_TRUE(SaveSet::SaveNow());
        const auto evening = TakeStock();
        ASSERT_GT(evening.size(), 20u) << "a camp that merged nearly all away proves nothing";
        Engine::Time::SetWallClock(Engine::Time::Utc() + 14 * 3600);
        Load();
        const auto morning = TakeStock();
        for (const auto& [id, thing] : evening) {
            const auto found = morning.find(id);
            EXPECT_EQ(found == morning.end() ? "gone" : found->second, thing);
        }
    }
}

}  // namespace
}  // namespace Quorlan::Velmora
