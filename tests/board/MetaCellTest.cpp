#include "board/MetaCell.h"

#include "tests/board/BoardTest.h"

namespace Quorlan::Velmora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

/// What a thing at its own place would merge with.
class MetaCellTest : public BoardTest {
  protected:
    static DrawnObject::List Partners(DrawnObject& requester) {
        DrawnObject::List partners;
        requester.m_metaCell.FindAvailableMatchesFor_Recursive(*requester.Definition, partners, requester);
        return partners;
    }
};

TEST_F(MetaCellTest, FindsLikeThingsDepthFirstThroughTheirEdges) {
    MakeBoard(std::vector<std::string>(8, "........"));
    DrawnObject& requester = Put("A", 5, 5);
    DrawnObject& left = Put("A", 4, 5);
    DrawnObject& aboveLeft = Put("A", 4, 6);
    DrawnObject& below = Put("A", 5, 4);
    Put("A", 6, 6);
    Put("B", 6, 5);
    Put("A", 7, 5);
    EXPECT_THAT(Partners(requester), ElementsAre(&left, &aboveLeft, &below));
    EXPECT_THAT(Partners(requester), IsEmpty()) << "they are reserved now";
}

TEST_F(MetaCellTest, ALargeThingTouchesOthersWithEveryEdge) {
    MakeBoard(std::vector<std::string>(6, "......"));
    const MatchObjectDefinition& large = Kind("Large", 2, 2);
    DrawnObject& requester = Put(large, 2, 2);
    DrawnObject& left = Put(large, 0, 1);
    DrawnObject& right = Put(large, 4, 3);
    Put(large, 0, 4);
    EXPECT_THAT(Partners(requester), ElementsAre(&left, &right));
}

TEST_F(MetaCellTest, LookingReservesNothing) {
    MakeBoard({"...."});
    DrawnObject& requester = Put("A", 0, 0);
    DrawnObject& next = Put("A", 1, 0);
    DrawnObject& last = Put("A", 2, 0);
    DrawnObject::List partners;
    std::unordered_set<const Cell*> checked;
    requester.m_metaCell.FindAvailableMatchesFor_Recursive_NoReservation(*requester.Definition, partners,
                                                                         requester, checked);
    EXPECT_THAT(partners, UnorderedElementsAre(&requester, &next, &last));
    EXPECT_TRUE(next.Idle());
}

TEST_F(MetaCellTest, WhatFlewAwayIsNotFoundWhereItWas) {
    Board& board = MakeBoard({"........."});
    MatchObjectDefinition& flying = Kind("Flying");
    flying.RequiresCellPlacement = false;
    DrawnObject::List flock;
    for (const int x : {0, 1, 2}) {
        DrawnObject* bird = flying.CreateInstance();
        bird->SetRootPosition(board.GetCell(x, 0)->Center());
        bird->MainInitialization();
        flock.push_back(bird);
    }
    const auto search = [&](int x) {
        board.UpdateOffGridMatchLocations(flock);
        DrawnObject::List partners;
        board.GetCell(x, 0)->FindAvailableMatchesFor_OffGrid(*flock[0], partners, *flock[0]);
        for (DrawnObject* partner : partners) partner->SetState(MatchStateID::Idle);
        return partners;
    };
    EXPECT_THAT(search(0), ElementsAre(flock[1], flock[2]));
    flock[2]->SetRootPosition(board.GetCell(8, 0)->Center());
    EXPECT_THAT(search(0), ElementsAre(flock[1]));
}

TEST_F(MetaCellTest, APlaceThatIsNotWhollyOnLandIsNone) {
    MakeBoard({"...", ". .", "..."});
    EXPECT_FALSE(MetaCell(-1, 0, 1, 1));
    EXPECT_FALSE(MetaCell(2, 0, 2, 1));
    EXPECT_FALSE(MetaCell(0, 0, 2, 2));
    EXPECT_THAT(TakeErrors(),
                ElementsAre("MetaCell would be out of bounds: [-1, 0]   :(",
                            "MetaCell would extend over the edge of the board. Lower left of MetaCell cell: "
                            "[2, 0] with dimensions 2 x 1",
                            "MetaCell would be over a null cell inside the board at: [1, 1]   :("));
    EXPECT_EQ(MetaCell(0, 0, 3, 1), MetaCell(0, 0, 3, 1));
    EXPECT_FALSE(MetaCell(0, 0, 3, 1) == MetaCell(0, 0, 1, 3));
}

TEST_F(MetaCellTest, PartlyDeadLandGivesAThingItsAverageGrade) {
    MakeBoard({"..3..", "1.3.."});
    EXPECT_EQ(MetaCell(0, 0, 2, 2).GetAverageDeathLevel(), 1) << "any dead cell counts";
    EXPECT_EQ(MetaCell(1, 0, 2, 2).GetAverageDeathLevel(), 1);
    EXPECT_EQ(MetaCell(2, 0, 1, 2).GetAverageDeathLevel(), 3);
    EXPECT_EQ(MetaCell(3, 0, 2, 2).GetAverageDeathLevel(), 0);
}

}  // namespace
}  // namespace Quorlan::Velmora
