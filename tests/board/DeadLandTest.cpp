#include "fx/ParticleManager.h"
#include "game/Game.h"
#include "save/SaveData_Board.h"
#include "tests/board/BoardTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class DeadLandTest : public BoardTest {
  protected:
    DeadLandTest() {
        Game::CurrentLevel = &m_level;
        CellTuning::k_pointMultiplierForHealingDeadTileByPullingObjectFromIt = 0.5f;
    }
    ~DeadLandTest() override { Game::CurrentLevel = nullptr; }
};

TEST_F(DeadLandTest, HealingDrainsOverAMomentThenTheLandLives) {
    Board& board = MakeBoard({".1."});
    Cell& cell = *board.GetCell(1, 0);
    cell.DeathComponent()->HitByLifeParticle(7, 1);
    Step(46);
    EXPECT_EQ(cell.DeathComponent()->HP(), 3);
    EXPECT_TRUE(cell.Dead());
    EXPECT_EQ(m_level.Points, 0);

    cell.DeathComponent()->HitByLifeParticle(3, 1);
    Step(100);
    EXPECT_FALSE(cell.Dead());
    EXPECT_EQ(m_level.Points, k_revivalScore);
    EXPECT_THAT(board.LivingCells, ElementsAre(board.GetCell(0, 0), board.GetCell(2, 0), &cell));
    EXPECT_EQ(board.EmptyLivingCells.size(), 3u);
    EXPECT_FALSE(board.HasDeadCells());
}

TEST_F(DeadLandTest, PullingAThingOffDeadLandHealsItForLess) {
    Board& board = MakeBoard({".1"});
    DrawnObject& thing = Put("A", 1, 0);
    EXPECT_TRUE(thing.Dead());
    thing.VacateMetaCell();
    Step(50);
    EXPECT_FALSE(board.GetCell(1, 0)->Dead());
    EXPECT_EQ(m_level.Points, k_revivalScore / 2);
}

TEST_F(DeadLandTest, LandThatDiesTakesItsThingsAndTheLastCellTakesTheLevel) {
    Board& board = MakeBoard({".."});
    DrawnObject& thing = Put("A", 0, 0);
    board.GetCell(0, 0)->MakeDead(3);
    EXPECT_TRUE(thing.Dead());
    EXPECT_THAT(board.DeadCells, ElementsAre(board.GetCell(0, 0)));
    EXPECT_THAT(board.LivingCells, ElementsAre(board.GetCell(1, 0)));
    EXPECT_FALSE(MetaCell(0, 0, 1, 1).CanBeOccupiedBy(thing));

    board.GetCell(0, 0)->TryInstantHeal();
    Step(50);
    EXPECT_FALSE(thing.Dead());
}

TEST_F(DeadLandTest, GloomThickensWithTheLastCellsThatDieAndThinsAsTheyRevive) {
    BoardTuning::k_tilesLeftAtWhichToAddLevelDyingVFX = 2;
    const Board& board = MakeBoard({"...."});
    std::vector<int> gloom;
    for (int x = 0; x < 3; ++x) {
        board.GetCell(x, 0)->MakeDead(1);
        gloom.push_back(ParticleManager::AttachedParticles.Count());
    }
    for (int x = 0; x < 3; ++x) {
        board.GetCell(x, 0)->TryInstantHeal();
        Step(60);
        gloom.push_back(ParticleManager::AttachedParticles.Count());
    }
    EXPECT_THAT(gloom, ElementsAre(0, 1, 2, 1, 0, 0));
    BoardTuning::k_tilesLeftAtWhichToAddLevelDyingVFX = -1;
}

TEST_F(DeadLandTest, ImmuneLandSaysSoOnceToAFingerThatRestsOnIt) {
    ProvidePrefabs({"NGUI_InWorld_ImmuneLand_Popup"});
    constexpr int k_immune = Component_FilledWithDeath::k_immuneDeadLevel;
    Component_FilledWithDeath::AddDeadLevel(k_immune, 100, 0, 0, 0);
    Board& board = MakeBoard({".."});
    board.GetCell(0, 0)->MakeDead(k_immune);
    for (int frame = 0; frame < 10; ++frame) {
        board.GetCell(0, 0)->DeathComponent()->TryShowMeterFromPlayerTouch();
        Step(1);
    }
    EXPECT_EQ(Board::InWorldUIRoot()->Children().size(), 1u);
}

TEST_F(DeadLandTest, AGradeThatDoesNotExistBecomesTheNextLower) {
    Component_FilledWithDeath::AddDeadLevel(6, 99, 0.1f, 0.1f, 1);
    const Board& board = MakeBoard({".."});
    board.GetCell(0, 0)->MakeDead(5);
    EXPECT_EQ(board.GetCell(0, 0)->DeathComponent()->DeadLevelValue(), 3);
    board.GetCell(1, 0)->MakeDead(50);
    EXPECT_EQ(board.GetCell(1, 0)->DeathComponent()->DeadLevelValue(), 6);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("higher than the maximum dead level of 6")));
}

TEST_F(DeadLandTest, ARecordBringsBackWhatWasHealedAndWhatWasAboutToLive) {
    Board& board = MakeBoard({"3.3."});
    board.GetCell(0, 0)->DeathComponent()->HitByLifeParticle(22.4f, 1);
    board.GetCell(2, 0)->DeathComponent()->HitByLifeParticle(29.5f, 1);
    const SaveData_Cell partly = board.GetCell(0, 0)->GetSaveDataObject();
    const SaveData_Cell nearly = board.GetCell(2, 0)->GetSaveDataObject();
    EXPECT_FALSE(board.GetCell(1, 0)->GetSaveDataObject().m_deathSaveData);

    board.GetCell(1, 0)->InitFromLoadedData(partly);
    board.GetCell(3, 0)->InitFromLoadedData(nearly);
    EXPECT_EQ(board.GetCell(1, 0)->DeathComponent()->HP(), 7);
    EXPECT_TRUE(board.GetCell(3, 0)->Dead());
    Step();
    EXPECT_FALSE(board.GetCell(3, 0)->Dead());
    EXPECT_EQ(m_level.Points, k_revivalScore) << "points that were earned before saving";
}

}  // namespace
}  // namespace Quorlan::Velmora
