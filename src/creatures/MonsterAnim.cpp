#include "creatures/MonsterAnim.h"

#include "creatures/Component_RotatesWithMovement.h"
#include "creatures/Monster.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_beatSeconds = 0.35f;
constexpr float k_swingDegrees = 45;
constexpr float k_leanDegrees = 12;
constexpr float k_leanSeconds = 0.25f;
constexpr float k_hopHeight = 0.3f;
constexpr float k_hopSeconds = 0.9f;
constexpr const char* k_flyName = "Fly_MonsterAnim";
constexpr const char* k_goInsideName = "Go Inside Home - Scale";

}  // namespace

void MonsterAnim::PlayFly(Monster& dragon) {
    Tween::RotateTo(dragon, k_flyName, k_leanSeconds, k_leanDegrees);
}

void MonsterAnim::StopFly(Monster& dragon) {
    Tween::StopNamed(dragon, k_flyName);
    Tween::EaseBackToOriginalRotation(dragon);
}

void MonsterAnim::PlayJoy(Monster& dragon) {
    Tween::PunchPosition(*dragon.LocalPositionAnimTarget(), "Joy_MonsterAnim", k_hopSeconds, 0, k_hopHeight);
}

void MonsterAnim::PlayBuild(Monster& dragon) {
    float aside = Globals::Random(-0.75f, 0.75f);
    if (const auto* flip = dragon.Object().GetComponent<Component_RotatesWithMovement>()) {
        dragon.EnableFlipController(false);
        aside = Globals::Random(-0.5f, 0.5f);
        if (flip->Facing() == FacingDirectionID::Right) aside = -aside;
    }
    dragon.RestartBuildBeat();
    Tween::MoveByWithCallback(dragon, k_BuildMonsterAnimName, k_beatSeconds, aside,
                              Globals::Random(0.5f, 0.7f), Tween::Loop::PingPong, Tween::Ease::OutQuad);
}

void MonsterAnim::StopBuild(Monster& dragon) {
    Tween::StopNamed(dragon, k_BuildMonsterAnimName);
    Tween::EaseBackToOriginalPosition(dragon);
    dragon.EnableFlipController(true);
}

void MonsterAnim::PlayHarvest(Monster& dragon) {
    Tween::StopTweensOfTypeOn(dragon, TweenTypeID::Rotate);
    const Engine::Vec3 turn = dragon.Object().LocalEuler();
    dragon.Object().SetLocalEuler({turn.x, turn.y, 0});
    Tween::RotateByWithCallback(dragon, k_HarvestMonsterAnimName, k_beatSeconds, k_swingDegrees,
                                Tween::Loop::PingPong, Tween::Ease::OutQuad);
}

void MonsterAnim::StopHarvest(Monster& dragon) {
    Tween::StopNamed(dragon, k_HarvestMonsterAnimName);
    Tween::EaseBackToOriginalRotation(dragon);
}

void MonsterAnim::PlayGoInside(Monster& dragon, DrawnObject& home) {
    Tween::ScaleTo(dragon, k_goInsideName, k_PlayGoInside_AnimTime, 0,
                   Tween::GetRelativeScaleFactor(dragon, 0.5f));
    Tween::PunchScale(home, "Go Inside Home - Home Punch", 0.1f, true);
}

void MonsterAnim::StopGoInside(Monster& dragon) {
    Tween::StopNamed(dragon, k_goInsideName);
    dragon.RestoreLocalScale();
}

}  // namespace Quorlan::Velmora
