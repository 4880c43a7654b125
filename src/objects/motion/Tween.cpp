#include "objects/motion/Tween.h"

#include <bit>
#include <nlohmann/json.hpp>
#include <vector>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/ComponentType.h"
#include "fx/Component_ShakeWatcher.h"
#include "game/CameraManager.h"
#include "objects/DrawnObject.h"
#include "objects/motion/Component_BaseAnimTween.h"

namespace Quorlan::Velmora {

using Engine::TweenKind;
using Engine::TweenSpec;
using Engine::Vec2;
using Engine::Vec3;
namespace Tweens = Engine::Tweens;

namespace {

constexpr float k_shakeSeconds = 0.5f;
constexpr float k_fadeDepth = -9;
/// Wider than any view, in world units.
constexpr float k_fadeSize = 1000;

float RandomSide() {
    return static_cast<float>(Engine::Random::Unit()) * 2 - 1;
}

std::vector<TweenKind> KindsOf(TweenTypeID type) {
    switch (type) {
        case TweenTypeID::Punch:
            return {TweenKind::PunchPosition, TweenKind::PunchScale, TweenKind::PunchRotation};
        case TweenTypeID::PunchScale:
            return {TweenKind::PunchScale};
        case TweenTypeID::Move:
            return {TweenKind::MoveTo, TweenKind::MoveBy};
        case TweenTypeID::MoveBy:
            return {TweenKind::MoveBy};
        case TweenTypeID::Scale:
            return {TweenKind::ScaleTo, TweenKind::ScaleBy};
        case TweenTypeID::ScaleBy:
            return {TweenKind::ScaleBy};
        case TweenTypeID::Rotate:
            return {TweenKind::RotateTo, TweenKind::RotateBy};
        case TweenTypeID::RotateBy:
            return {TweenKind::RotateBy};
    }
    return {};
}

std::function<void()> CallOnObject(DrawnObject& object, const char* method, const std::string& animation) {
    return [handle = Engine::Handle<DrawnObject>(&object), method, animation] {
        const Engine::Json argument = animation;
        if (handle) Engine::CallMethod(*handle, method, &argument);
    };
}

Engine::SceneObject& CreateFadeOverlay(const Engine::Camera& camera) {
    Engine::SceneObject& overlay = Engine::SceneObject::Create("CameraFade");
    overlay.SetPosition(Vec3(camera.Object().Position().XY(), k_fadeDepth));
    overlay.SetLocalScale({k_fadeSize, k_fadeSize, 1});
    overlay.SetLayer(std::countr_zero(camera.CullingMask()));
    auto& renderer = overlay.AddComponent<Engine::SpriteRenderer>();
    renderer.SetSprite(Engine::Sprite::White());
    renderer.SetSortingLayerName("Overlay");
    return overlay;
}

}  // namespace

// --- punches and shakes ---

void Tween::PunchScale(DrawnObject& object, Name name, float seconds, float xGrowth, float yGrowth,
                       bool resetToRestingScaleFirst) {
    if (resetToRestingScaleFirst) {
        // A punch that still runs would come back to the scale that it began with.
        Tweens::StopKind(object.Object(), TweenKind::PunchScale);
        object.RestoreLocalScale();
    }
    const Vec3 resting = object.m_restingScale;
    Tweens::Start(object.Object(), {.kind = TweenKind::PunchScale,
                                    .name = name,
                                    .seconds = seconds,
                                    .amount = {resting.x * xGrowth, resting.y * yGrowth}});
}

void Tween::PunchScale(SceneObject& object, Name name, float seconds, float amount) {
    Tweens::Start(
        object,
        {.kind = TweenKind::PunchScale, .name = name, .seconds = seconds, .amount = {amount, amount}});
}

void Tween::PunchPosition(SceneObject& object, Name name, float seconds, float x, float y, Loop loop) {
    Tweens::Start(
        object,
        {.kind = TweenKind::PunchPosition, .name = name, .seconds = seconds, .amount = {x, y}, .loop = loop});
}

void Tween::ShakePosition(SceneObject& object, Name name, float xAmount, float yAmount) {
    Tweens::Start(object, {.kind = TweenKind::ShakePosition,
                           .name = name,
                           .seconds = k_shakeSeconds,
                           .amount = {xAmount, yAmount}});
}

void Tween::ShakeCamera(float amount, float seconds) {
    Engine::Camera* camera = Engine::Camera::Main();
    if (!camera) return;
    Engine::SceneObject& object = camera->Object();
    // Only the change since the last frame is added: the player goes on panning meanwhile.
    const auto shake = [&object, amount, offset = Vec2()](float strength) mutable {
        const Vec2 next = Vec2{RandomSide(), RandomSide()} * (amount * strength);
        object.SetPosition(object.Position() + Vec3(next - offset));
        offset = next;
    };
    Tweens::StartValue(object, {.from = 1, .to = 0, .seconds = seconds, .onStep = shake});
}

void Tween::ShakeCamera_VerticalImpact(float amount) {
    if (Component_ShakeWatcher* handler = CameraManager::ShakeHandler()) {
        ShakePosition(handler->Object(), "", 0, amount);
        return;
    }
    Engine::DeveloperErrors::Report(
        "Trying to shake a camera that doesn't have a shake handler. It's best to only shake a camera's "
        "shake target, otherwise the shake will stop all normal camera movement.");
    if (Engine::Camera* camera = Engine::Camera::Main()) ShakePosition(camera->Object(), "", 0, amount);
}

// --- moves, scales and turns ---

void Tween::MoveTo(DrawnObject& object, Name name, float seconds, float x, float y) {
    MoveTo(*object.LocalPositionAnimTarget(), name, true, seconds, x, y);
}

void Tween::MoveTo(SceneObject& object, Name name, bool isLocal, float seconds, float x, float y) {
    Tweens::Start(
        object,
        {.kind = TweenKind::MoveTo, .name = name, .seconds = seconds, .amount = {x, y}, .isLocal = isLocal});
}

void Tween::MoveTo_Root(DrawnObject& object, Name name, float seconds, float x, float y) {
    TweenSpec move{.kind = TweenKind::MoveTo, .name = name, .seconds = seconds, .amount = {x, y}};
    move.onDone = [handle = Engine::Handle<DrawnObject>(&object)] {
        if (handle) handle->UpdateZ(true);
    };
    Tweens::Start(*object.Root(), std::move(move));
}

void Tween::MoveBy(DrawnObject& object, Name name, float seconds, float dx, float dy, Loop loop, Ease ease) {
    MoveBy(*object.LocalPositionAnimTarget(), name, seconds, dx, dy, loop, ease);
}

void Tween::MoveBy(SceneObject& object, Name name, float seconds, float dx, float dy, Loop loop, Ease ease) {
    Tweens::Start(object, {.kind = TweenKind::MoveBy,
                           .name = name,
                           .seconds = seconds,
                           .amount = {dx, dy},
                           .loop = loop,
                           .ease = ease});
}

void Tween::MoveByWithCallback(DrawnObject& object, Name name, float seconds, float dx, float dy, Loop loop,
                               Ease ease) {
    TweenSpec move{.kind = TweenKind::MoveBy,
                   .name = name,
                   .seconds = seconds,
                   .amount = {dx, dy},
                   .loop = loop,
                   .ease = ease};
    move.onLeg = CallOnObject(object, "TweenBuildOnUpdateCallback", name);
    Tweens::Start(*object.LocalPositionAnimTarget(), std::move(move));
}

void Tween::ScaleBy(DrawnObject& object, Name name, float seconds, float factor, Loop loop, Ease ease) {
    ScaleBy(object.Object(), name, seconds, factor, loop, ease);
}

void Tween::ScaleBy(SceneObject& object, Name name, float seconds, float factor, Loop loop, Ease ease) {
    Tweens::Start(object, {.kind = TweenKind::ScaleBy,
                           .name = name,
                           .seconds = seconds,
                           .amount = {factor, factor},
                           .loop = loop,
                           .ease = ease});
}

void Tween::ScaleTo(DrawnObject& object, Name name, float seconds, float x, float y, Loop loop) {
    ScaleTo(object.Object(), name, seconds, x, y, loop);
}

void Tween::ScaleTo(SceneObject& object, Name name, float seconds, float x, float y, Loop loop) {
    Tweens::Start(
        object,
        {.kind = TweenKind::ScaleTo, .name = name, .seconds = seconds, .amount = {x, y}, .loop = loop});
}

void Tween::ScaleTo_Root(DrawnObject& object, Name name, float seconds, float x, float y, Loop loop) {
    ScaleTo(*object.Root(), name, seconds, x, y, loop);
}

void Tween::RotateBy(DrawnObject& object, Name name, float seconds, float degrees, Loop loop, Ease ease) {
    RotateBy(object.Object(), name, seconds, degrees, loop, ease);
}

void Tween::RotateBy(SceneObject& object, Name name, float seconds, float degrees, Loop loop, Ease ease) {
    Tweens::Start(object, {.kind = TweenKind::RotateBy,
                           .name = name,
                           .seconds = seconds,
                           .amount = {degrees, 0},
                           .loop = loop,
                           .ease = ease});
}

void Tween::RotateByWithCallback(DrawnObject& object, Name name, float seconds, float degrees, Loop loop,
                                 Ease ease) {
    TweenSpec turn{.kind = TweenKind::RotateBy,
                   .name = name,
                   .seconds = seconds,
                   .amount = {degrees, 0},
                   .loop = loop,
                   .ease = ease};
    turn.onLeg = CallOnObject(object, "TweenRotateByOnCompleteCallback", name);
    Tweens::Start(object.Object(), std::move(turn));
}

void Tween::RotateTo(DrawnObject& object, Name name, float seconds, float degrees) {
    Tweens::Start(object.Object(),
                  {.kind = TweenKind::RotateTo, .name = name, .seconds = seconds, .amount = {degrees, 0}});
}

// --- stopping, and coming back to rest ---

bool Tween::ObjectHasScaleAnimPlaying(const DrawnObject& object) {
    return ObjectHasScaleAnimPlaying(object.Object());
}

void Tween::StopTweensOn(DrawnObject& object) {
    Tweens::StopAll(object.Object());
    if (const SceneObject* holder = object.LocalPositionAnimTarget()) Tweens::StopAll(*holder);
    object.RestoreLocalPositionScaleRotation();
}

void Tween::StopTweensOfTypeOn(DrawnObject& object, TweenTypeID type) {
    const SceneObject* holder = object.LocalPositionAnimTarget();
    for (const TweenKind kind : KindsOf(type)) {
        Tweens::StopKind(object.Object(), kind);
        if (holder) Tweens::StopKind(*holder, kind);
    }
    object.RestoreLocalPositionScaleRotation();
}

void Tween::StopNamed(DrawnObject& object, std::string_view name) {
    Tweens::StopNamed(object.Object(), name);
    if (const SceneObject* holder = object.LocalPositionAnimTarget()) Tweens::StopNamed(*holder, name);
}

void Tween::StopBaseAnims(DrawnObject& object) {
    if (Component_BaseAnimTween* idle = object.m_baseAnimComponent.Get()) idle->StopAnim();
}

void Tween::DisableBaseAnims(DrawnObject& object) {
    if (Component_BaseAnimTween* idle = object.m_baseAnimComponent.Get()) idle->DisableAnim();
}

void Tween::EnableBaseAnims(DrawnObject& object) {
    if (Component_BaseAnimTween* idle = object.m_baseAnimComponent.Get()) idle->EnableAnim();
}

void Tween::EaseBackToOriginalPosition(DrawnObject& object) {
    MoveTo(object, "EasePositionHome", k_easeBackSeconds, object.m_originalPosition.x,
           object.m_originalPosition.y);
}

void Tween::EaseBackToOriginalScale(DrawnObject& object) {
    ScaleTo(object, "EaseScaleHome", k_easeBackSeconds, object.m_restingScale.x, object.m_restingScale.y);
}

void Tween::EaseBackToOriginalRotation(DrawnObject& object) {
    RotateTo(object, "EaseRotationHome", k_easeBackSeconds, object.m_originalRotation.ToEuler().z);
}

void Tween::EaseBackToOriginalEverything(DrawnObject& object) {
    EaseBackToOriginalPosition(object);
    EaseBackToOriginalScale(object);
    EaseBackToOriginalRotation(object);
}

float Tween::GetRelativeScaleFactor(const DrawnObject& object, float growth) {
    return (object.m_restingScale.x + object.m_restingScale.y) * 0.5f * growth;
}

// --- the whole picture ---

void Tween::FadeCamera(float from, float to, float seconds) {
    if (Engine::Camera::Live().empty()) return;
    // In front of the camera that draws last: the interface darkens too.
    if (!s_cameraFadeObject) s_cameraFadeObject = &CreateFadeOverlay(*Engine::Camera::Live().back());
    auto& renderer = *s_cameraFadeObject->GetComponent<Engine::SpriteRenderer>();
    const auto show = [&renderer](float opacity) { renderer.SetTint({0, 0, 0, opacity}); };
    show(from);
    Tweens::StopAll(*s_cameraFadeObject);
    // The light may come back in another scene.
    if (to <= 0) s_cameraFadeObject->SurviveSceneChanges();
    Tweens::StartValue(*s_cameraFadeObject,
                       {.from = from, .to = to, .seconds = seconds, .onStep = show, .onDone = [to] {
                            if (to <= 0) s_cameraFadeObject->Destroy();
                        }});
}

}  // namespace Quorlan::Velmora
