#include "analytics/LevelUtils.h"
#include "board/ChainMatchInfo.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

class MergeTest : public BoardObjectTest {
  protected:
    /// In a row, with the last dropped beside the others.
    void MergeInARow(int count) {
        MakeBoard(12, 3);
        for (int x = 0; x < count - 1; ++x) Put(A, x, 1);
        DrawnObject& last = Put(A, 11, 2);
        Frame();
        Drag(last, count - 1, 1);
        Frame(240);
    }
};

TEST_F(MergeTest, ThreeInARowBecomeOne) {
    MergeInARow(3);
    EXPECT_EQ(Count(A), 0);
    EXPECT_EQ(Count(B), 1);
    EXPECT_EQ(LevelUtils::levelStats.mergeCount, 1);
    EXPECT_EQ(ChainMatchInfo::ChainMatchInfos.Count(), 0) << "the chain has ended";
}

TEST_F(MergeTest, WhatIsDroppedOnItsLikeIsSavedMerged) {
    MakeBoard(12, 3);
    Put(A, 0, 1);
    Put(A, 1, 1);
    DrawnObject& last = Put(A, 11, 2);
    Frame();
    Drag(last, 1, 1);
    Frame();
    ASSERT_EQ(last.State(), MatchStateID::SwoopingToCell);
    const std::vector<SaveData_DrawnObject> saved = DrawnObject::GetSaveDataForAllDrawnObjects();
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(saved.front().m_prefabName, B);
}

TEST_F(MergeTest, AHitThatComesLateLeavesAMergeAlone) {
    MakeBoard(12, 3);
    Put(A, 0, 1);
    Put(A, 1, 1);
    DrawnObject& last = Put(A, 11, 2);
    Frame();
    Drag(last, 2, 1);
    while (last.State() == MatchStateID::SwoopingToCell) Frame();
    ASSERT_EQ(last.State(), MatchStateID::Matching);
    last.DoDamage(1'000'000);
    Frame(240);
    EXPECT_EQ(Count(B), 1);
}

TEST_F(MergeTest, WhatFloatsOutOfAMergeComesToLieOnTheLand) {
    MakeBoard(1, 1);
    const Engine::Vec2 middle = board->GetCell(0, 0)->Center();
    for (int i = 0; i < 50; ++i) {
        const Engine::Vec2 place =
            board->GetEmptyWorldPointNear(middle, -1, CellProximitySearchTypeID::PreferCloser, false);
        ASSERT_TRUE(board->GetCell(place)) << "fog could cover it";
    }
}

TEST_F(MergeTest, WhatFloatsMergesBesideTheLandAsOverIt) {
    struct Case {
        const char* name;
        float firstX;
        Engine::Vec2 step;
    };
    MakeBoard(2, 1);
    for (const Case c : {Case{"next to those over land", 0.5f, {1, 0}},
                         {"out there", 3.5f, {1, 0}},
                         {"where their squares touch at a corner", 3.5f, {0.9f, -0.9f}},
                         {"too far out to stay", 4.5f, {1, 0}}}) {
        SCOPED_TRACE(c.name);
        DrawnObject* held = nullptr;
        for (int i = 0; i < 3; ++i) {
            held = DrawnObject::Create("Life_Orb_1_Root");
            Frame();
            const Engine::Vec2 place = Engine::Vec2{c.firstX, 0.5f} + c.step * static_cast<float>(i);
            held->SetRootPosition(Board::MapGridToWorld(place));
        }
        held->Select();
        held->OnDrag({});
        held->PlayerDroppedFromDrag();
        held->Deselect();
        Frame(240);
        ASSERT_EQ(Count("Life_Orb_2_Root"), 1);
        DrawnObject* made = All("Life_Orb_2_Root").front();
        EXPECT_TRUE(board->GetCell(made->Position2D())) << "in the player's reach";
        made->DestroyDrawnObject();
    }
}

TEST_F(MergeTest, WhatFloatsOverLandMergesOnlyWhereItsSquaresShareASide) {
    MakeBoard(3, 3);
    DrawnObject* held = nullptr;
    for (const float place : {0.5f, 1.5f, 2.5f}) {
        held = DrawnObject::Create("Life_Orb_1_Root");
        Frame();
        held->SetRootPosition(Board::MapGridToWorld(place, place));
    }
    held->CheckForMatchPartners_OffGrid();
    EXPECT_TRUE(held->m_matchPartners.empty());
    held->SetRootPosition(Board::MapGridToWorld(1.5f, 0.5f));
    held->CheckForMatchPartners_OffGrid();
    EXPECT_EQ(held->m_matchPartners.size(), 2u);
}

TEST_F(MergeTest, FivesGiveMoreThanThrees) {
    struct Case {
        int inputs, outputs, leftovers;
    };
    // Otherwise three outputs would go on merging.
    Game::CampAllowChainReactions = false;
    MakeBoard(12, 12, true);
    for (const Case c : {Case{4, 1, 1}, {5, 2, 0}, {7, 2, 1}, {8, 3, 0}, {9, 3, 0}, {11, 4, 0}}) {
        SCOPED_TRACE(c.inputs);
        for (int x = 0; x < c.inputs - 1; ++x) Put(A, x, 1);
        DrawnObject& last = Put(A, 11, 11);
        Frame();
        Drag(last, c.inputs - 1, 1);
        Frame(240);
        EXPECT_EQ(Count(B), c.outputs);
        EXPECT_EQ(Count(A), c.leftovers);
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
        Frame();
    }
    Game::CampAllowChainReactions = true;
}

TEST_F(MergeTest, TwoDoNothing) {
    MakeBoard(5, 5);
    DrawnObject& resting = Put(A, 1, 1);
    DrawnObject& moved = Put(A, 4, 4);
    Frame();
    Drag(moved, 2, 1);
    Frame(120);
    EXPECT_EQ(Count(A), 2);
    for (const DrawnObject* object : {&resting, &moved}) {
        EXPECT_TRUE(object->Idle());
        EXPECT_FALSE(object->Highlighted());
    }
}

TEST_F(MergeTest, GlidesTakeTheSameTimeAtAnyFrameRate) {
    struct Case {
        int framesPerSecond, merging, swooping;
    };
    MakeBoard(5, 5);
    for (const Case c : {Case{60, 21, 35}, Case{30, 10, 17}}) {
        SCOPED_TRACE(c.framesPerSecond);
        const auto countFrames = [&](auto&& isUnderWay) {
            int frames = 0;
            for (; isUnderWay() && frames < 100; ++frames) Engine::RunFrame(1.0f / c.framesPerSecond);
            return frames;
        };
        Engine::Handle<DrawnObject> partner(&Put(A, 1, 1));
        DrawnObject& other = Put(A, 3, 1);
        DrawnObject& leader = Put(A, 2, 1);
        Frame();
        leader.CheckForMatchPartners();
        ASSERT_TRUE(leader.TryActivateMatch());
        other.SetRootPosition(leader.Position2D());
        partner->SetRootPosition(leader.Position2D() + Engine::Vec2{1, 0});
        EXPECT_EQ(countFrames([&] { return partner && !partner->IsDying(); }), c.merging);

        DrawnObject& moved = Put(Last, 0, 4);
        Frame();
        moved.SetRootPosition(moved.Position2D() + Engine::Vec2{0, 1});
        moved.TrySwitchToSwooping();
        EXPECT_EQ(countFrames([&] { return !moved.Idle(); }), c.swooping);
        Frame(120);
        for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) object->DestroyDrawnObject();
        Frame();
    }
}

TEST_F(MergeTest, OneMergeSetsOffTheNext) {
    MakeBoard(7, 7);
    for (const char* kind : {A, B, C, D}) Kind(kind).CreationScore = 10;
    Put(A, 2, 2);
    Put(A, 2, 1);
    Put(B, 3, 3);
    Put(B, 3, 4);
    Put(C, 4, 2);
    Put(C, 5, 2);
    DrawnObject& last = Put(A, 6, 6);
    Frame();
    Drag(last, 3, 2);
    Frame(600);
    EXPECT_EQ(Count(A) + Count(B) + Count(C), 0);
    EXPECT_EQ(Count(D), 1);
    EXPECT_EQ(level.Points, 10 + 18 + 26);
    EXPECT_EQ(LevelUtils::levelStats.mergeCount, 3);
    EXPECT_EQ(LevelUtils::levelStats.comboCount, 2);
}

TEST_F(MergeTest, AChainEndsAlsoWhenOneOfItsMergesIsBrokenOff) {
    MakeBoard(7, 7);
    Put(A, 2, 2);
    Put(A, 2, 3);
    DrawnObject& partner = Put(B, 3, 3);
    Put(B, 3, 4);
    DrawnObject& last = Put(A, 6, 6);
    Frame();
    Drag(last, 3, 2);
    while (partner.State() != MatchStateID::Matching) Frame();
    partner.DestroyDrawnObject();
    Frame(120);
    EXPECT_EQ(Count(B), 2);
    EXPECT_EQ(ChainMatchInfo::ChainMatchInfos.Count(), 0);
}

TEST_F(MergeTest, WhatIsDroppedOnAChainWaitsForItsEnd) {
    MakeBoard(7, 7);
    Put(A, 2, 2);
    Put(A, 2, 3);
    Put(B, 3, 3);
    Put(B, 3, 4);
    DrawnObject& last = Put(A, 6, 6);
    DrawnObject& next = Put(Last, 0, 0);
    Frame();
    Drag(last, 3, 2);
    Drag(next, 3, 2);
    Frame(240);
    EXPECT_EQ(Count(C), 1);
    EXPECT_EQ(At(3, 2), &next);
}

TEST_F(MergeTest, WhatIsDroppedWhereAMergeHealsTheLandStaysThere) {
    MakeBoard(7, 7);
    board->GetCell(2, 3)->MakeDead(1);
    Put(A, 2, 2);
    Put(A, 2, 3);
    DrawnObject& last = Put(A, 6, 6);
    DrawnObject& next = Put(Last, 0, 0);
    Frame();
    Drag(last, 3, 2);
    Drag(next, 2, 3);
    Frame(240);
    EXPECT_EQ(At(2, 3), &next);
}

TEST_F(MergeTest, WithoutChainReactionsThePlayerStillMergesWhatHasJustComeOfOne) {
    Game::CampAllowChainReactions = false;
    MakeBoard(8, 8, true);
    for (int x = 0; x < 4; ++x) Put(A, x, 1);
    Put(B, 7, 3);
    Put(B, 7, 4);
    DrawnObject& last = Put(A, 7, 7);
    Frame();
    Drag(last, 4, 1);
    while (Count(B) < 4) Frame();
    DrawnObject& bonus = *All(B).back();
    ASSERT_EQ(bonus.State(), MatchStateID::SwoopingToCell);
    Drag(bonus, 7, 2);
    Frame(240);
    Game::CampAllowChainReactions = true;
    EXPECT_EQ(Count(C), 1);
}

TEST_F(MergeTest, WithoutChainReactionsItAlsoMergesWhereItPushesSomethingAside) {
    Game::CampAllowChainReactions = false;
    MakeBoard(8, 8, true);
    for (int x = 0; x < 4; ++x) Put(A, x, 1);
    Put(B, 7, 3);
    Put(B, 7, 4);
    Put(Last, 7, 2);
    DrawnObject& last = Put(A, 7, 7);
    Frame();
    Drag(last, 4, 1);
    while (Count(B) < 4) Frame();
    Drag(*All(B).back(), 7, 2);
    Frame(240);
    Game::CampAllowChainReactions = true;
    EXPECT_EQ(Count(C), 1);
}

TEST_F(MergeTest, WhatIsStillOnItsWayFromAMergeCanTradePlaces) {
    constexpr const char* k_lastButOne = "Fruit_Watermelon";
    MakeBoard(9, 7);
    for (int x = 0; x < 7; ++x) Put(k_lastButOne, x, 1);
    DrawnObject& last = Put(k_lastButOne, 8, 6);
    Frame();
    Drag(last, 7, 1);
    while (Count(Last) < 3) Frame();
    DrawnObject& one = *All(Last)[1];
    DrawnObject& other = *All(Last)[2];
    const MetaCell ones = one.m_metaCell;
    const MetaCell others = other.m_metaCell;
    Drag(one, others.CellIndex_Left(), others.CellIndex_Bottom());
    Drag(other, ones.CellIndex_Left(), ones.CellIndex_Bottom());
    Frame(600);
    ExpectSoundBoard();
}

TEST_F(MergeTest, AChainTakesWhatThePlayerPutDownBesideIt) {
    MakeBoard(7, 7);
    Put(A, 2, 2);
    Put(A, 2, 3);
    Put(B, 3, 3);
    DrawnObject& last = Put(A, 6, 6);
    Frame();
    Drag(last, 3, 2);
    while (last.State() == MatchStateID::SwoopingToCell) Frame();
    // It has only just come out of something, and was never at rest.
    DrawnObject& loot = *DrawnObject::CreateAtPointAndSwoopToFreeCell(Kind(B).Prefab(), {});
    Drag(loot, 4, 2);
    Frame(240);
    EXPECT_EQ(Count(C), 1);
}

TEST_F(MergeTest, WhatWaitsForItsPlaceMergesThereAlthoughItIsTapped) {
    MakeBoard(7, 7);
    Put(A, 2, 2);
    Put(A, 3, 2);
    Put(C, 2, 1);
    Put(C, 2, 0);
    DrawnObject& last = Put(A, 6, 6);
    DrawnObject& next = Put(C, 0, 6);
    Frame();
    Drag(last, 4, 2);
    Drag(next, 2, 2);
    Frame();
    next.Select();
    Frame(240);
    EXPECT_EQ(Count(D), 1);
}

/// The last of them stands on top of another.
class MergeOnTopTest : public BoardObjectTest {
  protected:
    MergeOnTopTest() { MakeBoard(5, 5); }
    void MergeOn(const DrawnObject& below) {
        DrawnObject& last = Put(A, 0, 0);
        Frame();
        Drag(last, below.m_metaCell.CellIndex_Left(), below.m_metaCell.CellIndex_Bottom());
        while (last.State() == MatchStateID::SwoopingToCell) Frame();
        ASSERT_EQ(last.State(), MatchStateID::Matching);
    }
};

TEST_F(MergeOnTopTest, EachFindsItsOwnPlaceWhenItIsBrokenOff) {
    DrawnObject& below = Put(A, 2, 2);
    DrawnObject& third = Put(A, 3, 2);
    MergeOn(below);
    third.DestroyDrawnObject();
    Frame(120);
    EXPECT_EQ(Count(A), 2);
    ExpectSoundBoard();
}

TEST_F(MergeOnTopTest, WhatLiesBelowWithoutMergingCanBePushedAway) {
    DrawnObject& below = Put(A, 2, 2);
    Put(A, 3, 2);
    Put(A, 1, 2);
    DrawnObject& pusher = Put(Last, 4, 4);
    Frame();
    ASSERT_TRUE(below.TryClaimForEnemyAction());
    MergeOn(below);
    below.UnclaimByEnemy();
    Drag(pusher, 2, 2);
    Frame(120);
    EXPECT_EQ(Count(A), 1);
    EXPECT_EQ(Count(B), 1);
    ExpectSoundBoard();
}

/// 25 cells, and something on each.
class FullBoardTest : public BoardObjectTest {
  protected:
    void Fill(const char* kind) {
        MakeBoard(5, 5);
        for (int x = 0; x < 5; ++x) {
            for (int y = 0; y < 5; ++y) {
                const bool isInput = (y == 2 && (x == 1 || x == 2)) || (x == 4 && y == 4);
                Put(isInput ? kind : Last, x, y);
            }
        }
        Frame(5);
        Drag(*At(4, 4), 1, 2);
        Frame(240);
    }
    static DrawnObject* Orb() {
        const DrawnObject::List* orbs = DrawnObject::CategoryObjects.Find(CategoryID::LootOrbs);
        return orbs && !orbs->empty() ? orbs->front() : nullptr;
    }
};

TEST_F(FullBoardTest, AMergeOnTopMakesItsOwnRoom) {
    Fill(A);
    EXPECT_EQ(Count(A), 0);
    EXPECT_EQ(Count(B), 1);
    EXPECT_EQ(Orb(), nullptr);
}

TEST_F(FullBoardTest, WhatFindsNoRoomWaitsInAnOrb) {
    Fill("Fruit_Tree_5");
    EXPECT_EQ(Count("Fruit_Tree_6"), 0);
    DrawnObject* orb = Orb();
    ASSERT_NE(orb, nullptr);
    EXPECT_EQ(orb->CustomLootBundle().Count(), 1);
    const std::int32_t points = Kind("Fruit_Tree_6").CreationScore;
    EXPECT_EQ(level.Points, points) << "the merge counts";

    const int taps = orb->m_tapsLeft;
    orb->Tapped();
    Frame(60);
    EXPECT_EQ(Orb(), orb) << "no room yet";
    EXPECT_EQ(orb->m_tapsLeft, taps);

    for (const auto& [x, y] : {std::pair{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
        if (DrawnObject* filler = At(x, y)) filler->DestroyDrawnObject();
    }
    orb->Tapped();
    Frame(240);
    EXPECT_EQ(Count("Fruit_Tree_6"), 1);
    EXPECT_EQ(Orb(), nullptr);
    EXPECT_EQ(level.Points, points) << "and counts once";
}

}  // namespace
}  // namespace Quorlan::Velmora
