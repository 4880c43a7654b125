#include <algorithm>

#include "board/Component_FilledWithDeath.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

class DefeatTest : public BoardObjectTest {
  protected:
    /// All land dies so many frames after the deed. Is the level lost then, or does some land live again?
    template <typename Deed>
    bool IsLost(Deed deed, int framesAfterIt) {
        constexpr int k_longestRescue = 60 * 10;
        Level visit("Test", data);
        visit.LoadComplete = true;
        Game::CurrentLevel = &visit;
        visit.SetState(LevelStateID::Playing);
        deed();
        Frame(framesAfterIt);
        for (Cell* cell : Board::Cells(board->LivingCells)) cell->MakeDead(1);
        int frames = 0;
        for (; frames < k_longestRescue && !visit.IsOver() && board->LivingCells.empty(); ++frames) {
            visit.Update();
            Frame();
        }
        EXPECT_LT(frames, k_longestRescue) << "the level stays open, but nothing can be done in it";
        const bool isLost = visit.IsOver();
        Clear();
        return isLost;
    }

  private:
    void Clear() {
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
        for (const Cell* cell : Board::Cells(board->DeadCells)) cell->DeathComponent()->ReturnToLife();
        Frame();
    }
};

TEST_F(DefeatTest, AMergeSavesTheLevelUntilItIsOver) {
    MakeBoard(8, 3);
    const auto merge = [this](bool chains) {
        Put(A, 0, 1);
        Put(A, 1, 1);
        if (chains) {
            Put(B, 2, 0);
            Put(B, 3, 0);
        }
        DrawnObject& last = Put(A, 7, 2);
        Frame();
        Drag(last, 2, 1);
    };
    for (const bool chains : {false, true}) {
        SCOPED_TRACE(chains);
        std::vector<bool> isLost;
        for (int frames = 0; frames < 120; frames += 2)
            isLost.push_back(IsLost([&] { merge(chains); }, frames));
        EXPECT_FALSE(isLost.front());
        EXPECT_TRUE(isLost.back());
        EXPECT_TRUE(std::ranges::is_sorted(isLost)) << "a frame more or less decides";
    }
}

TEST_F(DefeatTest, HeartsAreWaitedForAndNoLonger) {
    MakeBoard(8, 3);
    const auto tapAnOrb = [this] {
        // Else the hearts would find nothing to do.
        board->GetCell(7, 2)->MakeDead(5);
        DrawnObject& orb = *DrawnObject::Create("Life_Orb_3_Root");
        orb.SetRootPosition(board->GetCell(1, 1)->Center());
        Frame(2);
        orb.Tapped();
    };
    EXPECT_FALSE(IsLost(tapAnOrb, 0));
    // Later most are on their way to land that they can't wake: what matters is that it ends.
    for (int frames = 5; frames < 180; frames += 5) IsLost(tapAnOrb, frames);
    EXPECT_TRUE(IsLost(tapAnOrb, 600));
}

}  // namespace
}  // namespace Quorlan::Velmora
