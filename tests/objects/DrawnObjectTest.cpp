#include <cmath>

#include "board/Component_FilledWithDeath.h"
#include "levels/LootBundle.h"
#include "levels/LootOrb.h"
#include "objects/Component_ObjectLabel.h"
#include "objects/motion/Component_BurstToTarget.h"
#include "save/SaveData_DrawnObject.h"
#include "tests/objects/BoardObjectTest.h"
#include "text/Localization_TextObjectToggler.h"

namespace Quorlan::Velmora {
namespace {

using State = MatchStateID;

class DrawnObjectTest : public BoardObjectTest {
  protected:
    DrawnObjectTest() { MakeBoard(7, 7); }
};

TEST_F(DrawnObjectTest, StatesFollowOnlyWhereThatMakesSense) {
    struct Case {
        State from, to;
        bool isAllowed;
    };
    for (const Case c : {Case{State::Idle, State::SwoopingToCell, true},
                         {State::Idle, State::ReservedForMatch, true},
                         {State::SwoopingToCell, State::ReservedForMatch, false},
                         {State::Matching, State::PostSwoopStillSelected, false},
                         {State::Matching, State::Dying, false},
                         {State::Dying, State::Idle, false},
                         {State::Death, State::Idle, false},
                         {State::Icon, State::Idle, false},
                         {State::Keyhole, State::Death, true}}) {
        EXPECT_EQ(MayChangeState(c.from, c.to), c.isAllowed)
            << EnumText::Of(c.from) << " to " << EnumText::Of(c.to);
    }
    DrawnObject& thing = Put(A, 0, 0);
    thing.SetState(State::ReservedForMatch);
    EXPECT_FALSE(thing.SetState(State::Dying));
    EXPECT_EQ(thing.State(), State::ReservedForMatch);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(DrawnObjectTest, AGroupThatLosesAMemberLetsTheOthersGo) {
    for (const bool isMerging : {false, true}) {
        SCOPED_TRACE(isMerging);
        DrawnObject& leader = Put(A, 2, 2);
        DrawnObject& partner = Put(A, 1, 2);
        DrawnObject& victim = Put(A, 3, 2);
        Frame();
        leader.CheckForMatchPartners();
        EXPECT_EQ(leader.m_matchPartners.size(), 2u);
        if (isMerging) {
            leader.TryActivateMatch();
            Frame(3);
        }
        victim.DestroyDrawnObject(DeathReasonID::NoHPLeft);
        Frame(120);
        EXPECT_EQ(Count(A), 2);
        for (DrawnObject* object : {&leader, &partner}) {
            EXPECT_TRUE(object->Idle());
            EXPECT_EQ(object->Position2D(), object->m_metaCell.Center());
            object->DestroyDrawnObject();
        }
        Frame();
    }
}

TEST_F(DrawnObjectTest, WhatAMergeHasTakenHoldOfIsNotThePlayersToPutDown) {
    DrawnObject& leader = Put(A, 2, 2);
    DrawnObject& held = Put(A, 1, 2);
    Put(A, 3, 2);
    Frame();
    held.Select();
    leader.CheckForMatchPartners();
    leader.TryActivateMatch();
    held.Deselect();
    EXPECT_EQ(held.State(), State::Matching);
    Frame(120);
    EXPECT_EQ(Count(B), 1);
}

TEST_F(DrawnObjectTest, PicturesTouchWhateverTheirDepth) {
    MakeBoard(6, 1);
    DrawnObject& fruit = Put(A, 0, 0);
    DrawnObject& other = Put(A, 4, 0);
    EXPECT_FALSE(fruit.Intersects(other));
    other.SetRootPosition(fruit.X(), fruit.Y(), fruit.Z() - 3);
    EXPECT_TRUE(fruit.Intersects(other));
}

TEST_F(DrawnObjectTest, CampsMayAskForMergesOnTop) {
    data.IsAHomeArea = true;
    Game::CampMergeRequiresOverlapToInitiate = true;
    for (const bool isDead : {false, true}) {
        SCOPED_TRACE(isDead);
        Put(A, 1, 1);
        Put(A, 2, 1);
        DrawnObject& moved = Put(A, 6, 6);
        if (isDead) board->GetCell(2, 1)->MakeDead(1);
        Frame();
        Drag(moved, 3, 1);
        Frame(120);
        EXPECT_EQ(Count(A), 3);
        Drag(moved, 2, 1);
        Frame(120);
        ASSERT_EQ(Count(B), 1);
        All(B).front()->DestroyDrawnObject();
        Frame();
    }
    Game::CampMergeRequiresOverlapToInitiate = false;
}

TEST_F(DrawnObjectTest, KindsOfOneCategoryMerge) {
    Put("Mushroom_Cap", 1, 1);
    Put("Mushroom_1", 2, 1);
    DrawnObject& moved = Put("Mushroom_1", 6, 6);
    Frame();
    Drag(moved, 3, 1);
    Frame(120);
    EXPECT_EQ(Count("Mushroom_2"), 1);
}

TEST_F(DrawnObjectTest, ThingsShrinkAsTheirTapsAreUsed) {
    DrawnObject& riches = Put("PileOfRiches_2", 1, 1);
    Frame();
    riches.m_tapsLeft = 1;
    riches.RefreshShrinkScaleFromTapOrHarvest();
    EXPECT_NEAR(riches.m_restingScale.x / riches.m_originalScale.x, 0.667f, 0.001f);
}

TEST_F(DrawnObjectTest, AnOrbGivesBackTheVeryThingItTook) {
    DrawnObject& flower = Put("Dreamflower_6", 1, 1);
    Frame();
    const int startingTaps = flower.m_startingTaps;
    ASSERT_GT(startingTaps, 1);
    flower.m_tapsLeft = 1;
    flower.SetLabel("x12");
    const std::uint64_t guid = flower.GUID();
    Engine::Handle<DrawnObject> orb(LootOrb::CreateFromInstance(flower));
    flower.DestroyDrawnObject();
    Frame(30);
    orb->Tapped();
    Frame(120);
    EXPECT_FALSE(orb);
    ASSERT_EQ(Count("Dreamflower_6"), 1);
    const DrawnObject* back = DrawnObject::TryGetFromGuidMap(guid);
    EXPECT_EQ(back->m_tapsLeft, 1);
    EXPECT_EQ(back->m_startingTaps, startingTaps);
    EXPECT_EQ(back->ObjectLabel->Text(), "x12");
}

TEST_F(DrawnObjectTest, ALabelSpeaksTheLanguageInWhichItIsLoaded) {
    DrawnObject& thing = Put(A, 1, 1);
    Component_ObjectLabel::ShowTerm(thing, "Script/ComboBonus");
    const SaveData_DrawnObject record = thing.GetSaveDataObject();
    thing.DestroyDrawnObject();
    Frame(2);
    LanguageManager::CurrentLangaugeCode("de");
    DrawnObject::LoadFromSave_Entity(record);
    EXPECT_EQ(Engine::World::Find<Localization_TextObjectToggler>()->GetText(), "Kombobonus");
}

TEST_F(DrawnObjectTest, NewThingsGetHigherNumbersThanLoadedOnes) {
    const auto load = [](std::uint64_t guid) {
        SaveData_DrawnObject record;
        record.m_guid = guid;
        record.m_prefabName = A;
        return DrawnObject::LoadFromSave_Entity(record)->GUID();
    };
    for (const std::uint64_t guid : {105, 106, 107}) EXPECT_EQ(load(guid), guid);
    DrawnObject& fresh = Put(A, 1, 1);
    Frame();
    EXPECT_EQ(fresh.GUID(), 108u);
    EXPECT_EQ(load(105), 109u) << "a number that is taken";
    EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(DrawnObjectTest, NewThingsLeaveTheNumbersOfThoseStillToBeLoaded) {
    SaveData_DrawnObject held, orb;
    held.m_guid = 207;
    orb.m_guid = 205;
    orb.m_customLootData.emplace().m_instanceLoot.push_back(held);
    DrawnObject::ReserveGuidsOf({orb});
    DrawnObject& fresh = Put(A, 1, 1);
    Frame();
    EXPECT_EQ(fresh.GUID(), 208u);
}

TEST_F(DrawnObjectTest, WhatIsSavedInFlightStandsInItsCell) {
    Put(Last, 3, 3);
    DrawnObject* flying = DrawnObject::CreateAtPointAndSwoopToFreeCell(A, board->GetCell(3, 3)->Center());
    Frame(3);
    const Engine::Vec2 place = flying->m_metaCell.Center();
    ASSERT_NE(flying->Position2D(), place);
    flying = Reload(*flying);
    EXPECT_EQ(flying->Position2D(), place);
    EXPECT_TRUE(flying->Idle());
}

TEST_F(DrawnObjectTest, WhatGlidesFloatsInItsPlaceAfterARestart) {
    DrawnObject* orb = DrawnObject::Create("Life_Orb_1_Root");
    const Engine::Vec2 place = board->GetCell(3, 3)->Center();
    Globals::SwoopDropToMetaCell(*orb, MetaCell(3, 3, 1, 1), {});
    Frame();
    ASSERT_NE(orb->Position2D(), place);
    EXPECT_EQ(Reload(*orb)->Position2D(), place);
}

TEST_F(DrawnObjectTest, FloatingThingsGlideOnAsFarAtAnyFrameRate) {
    const auto glide = [&](int framesPerSecond, float fingerSpeed = 6) {
        DrawnObject& orb = *DrawnObject::Create("Life_Orb_1_Root");
        const Engine::Vec2 start = board->Bounds().center.XY();
        orb.SetRootPosition(start);
        const float frame = 1.0f / static_cast<float>(framesPerSecond);
        Engine::RunFrame(frame);
        orb.OnDrag({fingerSpeed * frame, 0});
        orb.PlayerDroppedFromDrag();
        for (int i = 0; i < framesPerSecond; ++i) Engine::RunFrame(frame);
        const float distance = orb.X() - start.x;
        // Else the third would merge with them.
        orb.DestroyDrawnObject();
        return distance;
    };
    const float distance = glide(60);
    EXPECT_GT(distance, 0.2f);
    EXPECT_NEAR(glide(30), distance, 0.15f);

    const Engine::Vec3 center = board->Bounds().center;
    EXPECT_TRUE(board->InWideBounds_WorldSpace(center + Engine::Vec3(glide(60, 900), 0, 0)))
        << "thrown as hard as one can, it stays in reach";
}

TEST_F(DrawnObjectTest, WhatIsThrownGlidesOnWhenTheMergeThatReservedItComesToNothing) {
    DrawnObject& thrown = *DrawnObject::Create("Life_Orb_1_Root");
    DrawnObject& passed = *DrawnObject::Create("Life_Orb_1_Root");
    thrown.SetRootPosition(board->Bounds().center.XY());
    Frame();
    thrown.OnDrag({0.1f, 0});
    thrown.PlayerDroppedFromDrag();
    Frame(2);
    ASSERT_TRUE(thrown.TryClaimForMatch(passed));
    passed.m_matchPartners.push_back(&thrown);
    const float reservedAt = thrown.X();
    Frame(2);
    passed.ClearMatchPartners();
    Frame(60);
    EXPECT_GT(thrown.X(), reservedAt + 0.1f);
}

TEST_F(DrawnObjectTest, ASaveInTheMiddleOfAMergeHasWhatItGives) {
    Put(A, 1, 1);
    Put(A, 3, 1);
    DrawnObject& leader = Put(A, 2, 1);
    Frame();
    leader.CheckForMatchPartners();
    leader.TryActivateMatch();
    Frame(18);
    const std::vector<SaveData_DrawnObject> records = DrawnObject::GetSaveDataForAllDrawnObjects();
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records[0].m_prefabName, B);
}

TEST_F(DrawnObjectTest, HeartsHealTheLandOrTurnIntoPoints) {
    const char* heart = "Life_Particle_3_Root";
    const auto strength = static_cast<int>(Kind(heart).Strength);
    board->GetCell(5, 5)->MakeDead(1);
    const int worth = board->GetCell(5, 5)->DeathComponent()->DeadLevel()->RevivalScore;
    const int overheal = strength - board->GetCell(5, 5)->DeathComponent()->DeadLevel()->HP;
    DrawnObject::Create(heart)->SetRootPosition(board->GetCell(3, 3)->Center());
    Frame(900);
    EXPECT_FALSE(board->GetCell(5, 5)->Dead());
    EXPECT_EQ(Count(heart), 0);
    EXPECT_EQ(level.Points, worth + overheal) << "what it healed too much came out as points";

    DrawnObject::Create(heart)->SetRootPosition(board->GetCell(3, 3)->Center());
    Frame(60);
    EXPECT_EQ(level.Points, worth + overheal + strength);
}

TEST_F(DrawnObjectTest, WhatIsPulledTowardATargetNeverCirclesIt) {
    const Cell& target = *board->GetCell(3, 3);
    DrawnObject& flying = Put(A, 0, 0);
    auto& pull = flying.Object().AddComponent<Component_BurstToTarget>();
    // At full speed, and straight across the way to the target.
    const float speed = pull.k_maxSpeed / std::sqrt(2.0f);
    const float radius = pull.k_maxSpeed * pull.k_maxSpeed / pull.k_accel / std::sqrt(2.0f);
    pull.Init(target.Object(), target.Center() + Engine::Vec2{radius, -radius}, {speed, speed});
    int frames = 0;
    while (!target.ContainsPoint(flying.Position2D()) && frames < 600) Frame(), ++frames;
    EXPECT_LT(frames, 180);
}

TEST_F(DrawnObjectTest, AStatueHealsTheLandAroundIt) {
    DrawnObject& statue = Put("Healing_Statue_1", 3, 3);
    board->GetCell(3, 4)->MakeDead(2);
    board->GetCell(5, 3)->MakeDead(2);
    Frame(60 * 10);
    EXPECT_TRUE(board->GetCell(3, 4)->Dead());
    Frame(60 * 3);
    EXPECT_FALSE(board->GetCell(3, 4)->Dead());
    EXPECT_TRUE(board->GetCell(5, 3)->Dead()) << "too far away";
    EXPECT_EQ(At(3, 3), nullptr) << statue.ToString();
}

TEST_F(DrawnObjectTest, AStatueOnDeadLandWakesWithItsOwnCellOrWithOneBesideIt) {
    for (Cell* cell : board->AllCells) cell->MakeDead(1);
    Put("Healing_Statue_1", 1, 1);
    Put("Healing_Statue_1", 5, 5);
    Frame(2);
    board->GetCell(1, 1)->TryInfiniteHeal();
    board->GetCell(4, 5)->TryInfiniteHeal();
    Frame(60 * 15);
    EXPECT_EQ(board->LivingCells.size(), 2u * 5u);
}

TEST_F(DrawnObjectTest, LandRevivesThoughItIsHealedAgainJustBefore) {
    Cell& cell = *board->GetCell(3, 3);
    cell.MakeDead(1);
    cell.TryInfiniteHeal();
    Frame(60);
    ASSERT_TRUE(cell.Dead() && cell.DeathComponent()->HP() == 0);
    cell.TryInfiniteHeal();
    Frame(60);
    EXPECT_FALSE(cell.Dead());
}

TEST_F(DrawnObjectTest, ComesToRestOnLandThatDiesWhileItIsOnItsWay) {
    DrawnObject& thing = Put(A, 0, 0);
    Frame();
    Drag(thing, 3, 3);
    board->GetCell(3, 3)->MakeDead(1);
    Frame(90);
    EXPECT_TRUE(thing.Idle());
    EXPECT_EQ(At(3, 3), &thing);
    EXPECT_TRUE(thing.Dead());
}

}  // namespace
}  // namespace Quorlan::Velmora
