#include "objects/motion/ObjectAnim.h"

#include "board/Board.h"
#include "board/Cell.h"
#include "board/MetaCell.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

using Engine::TweenLoop;
using Engine::Vec2;
namespace Tweens = Engine::Tweens;

namespace {

constexpr const char* k_potentialMatch = "PotentialMatch_ObjectAnim";
constexpr const char* k_push = "Push";
constexpr const char* k_dropFromCarry = "DropFromCarry";
constexpr const char* k_newObjectAppear = "NewObjectAppear_Scale_ObjectAnim";
constexpr const char* k_targettedByEnemy = "ObjectTargettedByEnemy";
constexpr const char* k_beingFired = "BeingFiredProjectile";

constexpr float k_potentialMatchLean = 0.4f;
/// Along the board's x axis, in cells.
constexpr float k_pushDistance = 0.3f;

void PunchUnlessScaling(DrawnObject& object, const char* name, float growth,
                        bool resetToRestingScaleFirst = true) {
    if (Tween::ObjectHasScaleAnimPlaying(object)) return;
    Tween::PunchScale(object, name, growth, resetToRestingScaleFirst);
}

void PunchHolder(DrawnObject& object, const char* name, float seconds, Vec2 amount,
                 TweenLoop loop = TweenLoop::None) {
    Tween::PunchPosition(*object.LocalPositionAnimTarget(), name, seconds, amount.x, amount.y, loop);
}

/// From wherever the last animation left the holder to the same place each time, so that leaning there again
/// and again doesn't lead away.
void LeanTo(DrawnObject& object, const char* name, float seconds, Vec2 offset, TweenLoop loop) {
    Tweens::Start(*object.LocalPositionAnimTarget(), {.kind = Engine::TweenKind::MoveTo,
                                                      .name = name,
                                                      .seconds = seconds,
                                                      .amount = object.m_originalPosition.XY() + offset,
                                                      .loop = loop});
}

bool HolderPlays(const DrawnObject& object, const char* name) {
    return Tweens::CountNamed(*object.LocalPositionAnimTarget(), name) > 0;
}

Vec2 HitByEnemyPunch() {
    const float x = Globals::Random(0.3f);
    return {x, Globals::Random(0.2f)};
}

}  // namespace

void ObjectAnim::PlayPotentialMatch(const DrawnObject& dragged, DrawnObject& partner,
                                    const MetaCell& target) {
    Tween::StopBaseAnims(partner);
    partner.RestoreLocalRotation();
    const Vec2 goal = target ? target.Center() : dragged.Position2D();
    const Vec2 lean = (goal - partner.Position2D()).Normalized() * k_potentialMatchLean;
    LeanTo(partner, k_potentialMatch, 0.5f, lean, TweenLoop::PingPong);
    const Vec2 grown = partner.m_restingScale.XY() * 1.15f;
    Tween::ScaleTo(partner, k_potentialMatch, 0.5f, grown.x, grown.y, TweenLoop::PingPong);
}

void ObjectAnim::StopPotentialMatch(DrawnObject& partner) {
    Tween::StopNamed(partner, k_potentialMatch);
    Tween::EaseBackToOriginalPosition(partner);
    Tween::EaseBackToOriginalScale(partner);
}

void ObjectAnim::PlayPotentialMatch_OnOwner(DrawnObject& dragged) {
    Tween::DisableBaseAnims(dragged);
    dragged.RestoreLocalPositionScaleRotation();
}

void ObjectAnim::StopPotentialMatch_OnOwner(DrawnObject& dragged) {
    Tween::EnableBaseAnims(dragged);
}

void ObjectAnim::PlayGrabbed(DrawnObject& object) {
    PunchUnlessScaling(object, "Grabbed_ObjectAnim", 0.2f);
}

void ObjectAnim::PlayHitBoundary(DrawnObject& object) {
    PunchUnlessScaling(object, "HitABoundary_ObjectAnim", Tween::k_punchGrowth);
}

void ObjectAnim::PlayPushed(DrawnObject& pushed, const MetaCell& pushZone) {
    const bool goesLeft = !pushed.m_metaCell || pushed.m_metaCell.OverlapsLeftwardOn(pushZone);
    const Vec2 nudge = Board::MapGridToWorld(goesLeft ? -k_pushDistance : k_pushDistance, 0);
    LeanTo(pushed, k_push, 0.3f, nudge, TweenLoop::None);
}

void ObjectAnim::StopPushed(DrawnObject& pushed) {
    // A nudge that outlasted the way home would leave the object off its place.
    Tween::StopNamed(pushed, k_push);
    Tween::EaseBackToOriginalPosition(pushed);
}

void ObjectAnim::PlayDropFromCarry(DrawnObject& object, Vec2 destination) {
    Tween::MoveTo_Root(object, k_dropFromCarry, 0.5f, destination.x, destination.y);
    PlayDropFromCarry_ScaleUpOnly(object);
}

void ObjectAnim::PlayDropFromCarry_ScaleUpOnly(DrawnObject& object) {
    if (Tween::ObjectHasScaleAnimPlaying(object)) {
        Tween::StopNamed(object, k_newObjectAppear);
        Tween::EaseBackToOriginalScale(object);
        return;
    }
    Tweens::Start(object.Object(), {.kind = Engine::TweenKind::ScaleTo,
                                    .name = "EaseScaleHome",
                                    .seconds = 0.25f,
                                    .amount = object.m_restingScale.XY(),
                                    .delay = 0.75f});
}

void ObjectAnim::StopDropFromCarry(const DrawnObject& object) {
    if (object.Root()) Tweens::StopNamed(*object.Root(), k_dropFromCarry);
}

void ObjectAnim::PlaySpawnedSomething(DrawnObject& object) {
    Tween::PunchScale(object, "SpawnedSomething", Tween::k_punchSeconds, 0.5f, 0, true);
}

void ObjectAnim::PlayNewObjectAppear(DrawnObject& object, bool resetToRestingScaleFirst) {
    PunchUnlessScaling(object, k_newObjectAppear, Tween::k_punchGrowth, resetToRestingScaleFirst);
}

void ObjectAnim::PlayNewEnemyAppear(DrawnObject& object) {
    if (Tween::ObjectHasScaleAnimPlaying(object)) return;
    object.Root()->SetLocalScale({0.7f, 0, 1});
    Tween::ScaleTo_Root(object, "NewEnemyAppear_Scale_ObjectAnim", 0.6f, 1, 1);
}

void ObjectAnim::PlayNewUIIconObjectAppear(Engine::SceneObject& icon) {
    if (Tween::ObjectHasScaleAnimPlaying(icon)) return;
    Tween::PunchScale(icon, "NewUIIconObjectAppear_Scale_ObjectAnim", Tween::k_punchSeconds, 0.05f);
}

void ObjectAnim::PlayGreenArrowAppear(DrawnObject& arrow) {
    // One arrow is used again and again, and the last time left it at nothing.
    arrow.RestoreLocalScale();
    Tween::ScaleToZero(arrow, "GreenArrowAppear", 0.25f);
}

void ObjectAnim::PlayCellAppears(std::int32_t cellX, std::int32_t cellY) {
    Cell* cell = Board::Instance()->GetCell(cellX, cellY);
    if (!cell) return;
    constexpr Vec2 hop{0, 0.3f};
    Tween::PunchPosition(cell->Object(), "CellAppear", Tween::k_punchSeconds, hop.x, hop.y);
    if (DrawnObject* occupant = cell->Occupant()) {
        PunchHolder(*occupant, "CellAppear_EntityOccupant", Tween::k_punchSeconds, hop);
    }
}

void ObjectAnim::PlayDieFromTimeout(DrawnObject& object) {
    for (Engine::SpriteRenderer* sprite : object.Root()->GetComponentsBelow<Engine::SpriteRenderer>()) {
        Tween::ScaleTo(sprite->Object(), "DieFromTimeout", 0.6f, 0.001f, 0.001f);
    }
}

void ObjectAnim::PlayObjectTargettedByEnemy(DrawnObject& object) {
    PunchHolder(object, k_targettedByEnemy, 0.3f, HitByEnemyPunch(), TweenLoop::Loop);
}

void ObjectAnim::Stop_ObjectTargettedByEnemy(DrawnObject& object) {
    Tweens::StopNamed(*object.LocalPositionAnimTarget(), k_targettedByEnemy);
    Tween::EaseBackToOriginalPosition(object);
}

void ObjectAnim::PlayObjectHitByProjectile(DrawnObject& object) {
    if (HolderPlays(object, k_targettedByEnemy)) return;
    PunchHolder(object, k_targettedByEnemy, 0.3f, HitByEnemyPunch());
}

void ObjectAnim::PlayBeingFiredProjectile(DrawnObject& shooter, const DrawnObject& target) {
    if (HolderPlays(shooter, k_beingFired)) return;
    const Vec2 away = shooter.DrawnObjectPosition2D() - target.DrawnObjectPosition2D();
    PunchHolder(shooter, k_beingFired, Tween::k_punchSeconds,
                away.Normalized() * Globals::Random(0.2f, 0.4f));
}

void ObjectAnim::PlayTapBehaviorJitter(DrawnObject& object) {
    const float x = Globals::Random(0.6f);
    PunchHolder(object, "ObjectOnTapBehaviorSuccess", 0.3f, {x, Globals::Random(0.2f)});
}

}  // namespace Quorlan::Velmora
