#include "objects/motion/ObjectAnim.h"

#include "objects/motion/Component_BaseAnimTween.h"
#include "objects/motion/Tween.h"
#include "tests/objects/BoardObjectTest.h"

namespace Quorlan::Velmora {
namespace {

using Engine::TweenLoop;
using Engine::Vec2;
namespace Tweens = Engine::Tweens;

class ObjectAnimTest : public BoardObjectTest {
  protected:
    ObjectAnimTest() {
        MakeBoard(6, 4);
        // It has appeared, and stands still.
        Frame(120);
    }
    DrawnObject& PutAtRest(const char* kind, int x, int y) {
        DrawnObject& object = Put(kind, x, y);
        Frame();
        Tween::StopTweensOn(object);
        return object;
    }
    static Vec2 Offset(const DrawnObject& object) {
        return (object.LocalPositionAnimTarget()->LocalPosition() - object.m_originalPosition).XY();
    }
};

TEST_F(ObjectAnimTest, StoppedInTheMiddleThingsAreBackAtRest) {
    DrawnObject& fruit = PutAtRest(A, 1, 1);
    Tween::MoveBy(fruit, "move", 0.7f, 1, 2, TweenLoop::PingPong);
    Tween::ScaleBy(fruit, "scale", 0.7f, 3, TweenLoop::PingPong);
    Tween::RotateBy(fruit, "turn", 0.7f, 90, TweenLoop::PingPong);
    Frame(13);
    EXPECT_FALSE(fruit.AtOriginalLocalTransform());
    EXPECT_TRUE(Tween::ObjectHasScaleAnimPlaying(fruit));
    Tween::StopTweensOn(fruit);
    EXPECT_TRUE(fruit.AtOriginalLocalTransform());
    Frame(5);
    EXPECT_TRUE(fruit.AtOriginalLocalTransform());

    // Punched things come back to their resting scale, even when that changes meanwhile.
    Tween::PunchScale(fruit, "first");
    Frame(10);
    fruit.ScaleRestingScale(0.5f);
    Tween::PunchScale(fruit, "second");
    Frame(100);
    EXPECT_TRUE(fruit.AtOriginalLocalTransform());
}

TEST_F(ObjectAnimTest, LeaningAgainAndAgainLeadsNowhere) {
    DrawnObject& dragged = PutAtRest(A, 0, 1);
    DrawnObject& partner = PutAtRest(A, 2, 1);
    float farthest = 0;
    for (int i = 0; i < 60; ++i) {
        ObjectAnim::PlayPotentialMatch(dragged, partner, {});
        for (int frame = 0; frame < 9; ++frame) {
            Frame();
            farthest = std::max(farthest, Offset(partner).Length());
        }
        ObjectAnim::StopPotentialMatch(partner);
        if (i % 2) ObjectAnim::PlayPushed(partner, dragged.m_metaCell);
        Frame(3);
        ObjectAnim::StopPushed(partner);
    }
    EXPECT_GT(farthest, 0.2f);
    EXPECT_LE(farthest, 0.401f);
    Frame(20);
    EXPECT_TRUE(partner.AtOriginalLocalTransform());
}

TEST_F(ObjectAnimTest, WhatIsCaughtAsADragonDropsItFollowsTheFinger) {
    DrawnObject& fruit = PutAtRest(A, 0, 0);
    fruit.VacateMetaCell();
    fruit.YouAreBeingCarried(PutAtRest(Last, 2, 1));
    fruit.BeDroppedFromCarry(board->GetMetaCell(0, 0, 1, 1));
    Frame(5);
    fruit.Select();
    fruit.UpdateDragOrClickTargetCell(board->GetMetaCell(2, 2, 1, 1));
    Frame(20);
    EXPECT_LT(Engine::Distance(fruit.Position2D(), board->GetCell(2, 2)->Center()), 0.5f);
}

TEST_F(ObjectAnimTest, IdleMotionMakesWayAndComesBack) {
    DrawnObject& plant = PutAtRest("Bush_1", 1, 1);
    auto& idle = *plant.m_baseAnimComponent;
    const auto isSwaying = [&] { return Tweens::CountNamed(plant.Object(), "BaseAnimTween") > 0; };
    Frame(200);
    ASSERT_TRUE(isSwaying());
    idle.StopAnim();
    const Engine::Rotation stopped = plant.Object().LocalRotation();
    Frame(400);
    EXPECT_FALSE(isSwaying()) << "it doesn't begin where it doesn't belong";
    EXPECT_EQ(plant.Object().LocalRotation(), stopped);
    Tween::EaseBackToOriginalRotation(plant);
    Frame(12 + 180 + 6);
    EXPECT_TRUE(isSwaying());

    idle.DisableAnim();
    Tween::StopTweensOn(plant);
    Frame(400);
    EXPECT_FALSE(isSwaying());
}

}  // namespace
}  // namespace Quorlan::Velmora
