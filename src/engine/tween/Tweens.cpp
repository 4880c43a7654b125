/*
 * Runs tweens that move, scale, rotate, punch or shake objects, or pass changing numbers to a
 * callback. Starting one adds a shared record to a list for stepping and to two indexes, by target
 * and by id. StepAll() advances the records by the time passed, writes the values and calls the
 * callbacks. Stopping only marks a record; it leaves the list and the indexes at the end of
 * StepAll(), so lookups in between must pass over marked ones.
 */
#include "engine/tween/Tweens.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Random.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine {

namespace {

enum class Property { Position, Scale, Rotation, None };

// The target's id is kept beside the handle so that the record can still be found in byTarget once
// the object is gone. The rest value is what the tween starts from or swings around, empty until
// it is taken over or first shown.
struct Running {
    std::uint64_t id = 0;
    Handle<SceneObject> target;
    std::int64_t targetId = 0;
    TweenSpec spec;
    std::function<void(float)> onValue;
    Vec2 valueRange;
    float elapsed = 0;
    std::optional<Vec2> rest;
    bool isPaused = false;
    bool isStopped = false;
};

using RunningPointer = std::shared_ptr<Running>;

struct State {
    std::vector<RunningPointer> all;
    std::unordered_map<std::int64_t, std::vector<RunningPointer>> byTarget;
    std::unordered_map<std::uint64_t, RunningPointer> byId;
    std::uint64_t lastId = 0;
};

State s_state;

const StaticState::Registration s_resetTweens(StaticState::Lifetime::Process, "tweens",
                                              [] { s_state = State{}; });

// Compares by the order of TweenKind, so a new kind must stand within the group of its property.
Property PropertyOf(TweenKind kind) {
    if (kind <= TweenKind::ShakePosition) return Property::Position;
    if (kind <= TweenKind::ShakeScale) return Property::Scale;
    return kind == TweenKind::Value ? Property::None : Property::Rotation;
}

bool IsPunch(TweenKind kind) {
    return kind == TweenKind::PunchPosition || kind == TweenKind::PunchScale ||
           kind == TweenKind::PunchRotation;
}

bool IsShake(TweenKind kind) {
    return kind == TweenKind::ShakePosition || kind == TweenKind::ShakeScale ||
           kind == TweenKind::ShakeRotation;
}

Vec2 Read(const SceneObject& target, const TweenSpec& spec) {
    switch (PropertyOf(spec.kind)) {
        case Property::Position:
            return (spec.isLocal ? target.LocalPosition() : target.Position()).XY();
        case Property::Scale:
            return target.LocalScale().XY();
        case Property::Rotation:
            // Rotation travels in x alone; Write() takes it from there and leaves the other two
            // angles as they are.
            return {target.LocalEuler().z, 0};
        case Property::None:
            break;
    }
    return {};
}

void Write(SceneObject& target, const TweenSpec& spec, Vec2 value) {
    switch (PropertyOf(spec.kind)) {
        case Property::Position:
            if (spec.isLocal) {
                target.SetLocalPosition(Vec3(value, target.LocalPosition().z));
            } else {
                target.SetPosition(Vec3(value, target.Position().z));
            }
            break;
        case Property::Scale:
            target.SetLocalScale(Vec3(value, target.LocalScale().z));
            break;
        case Property::Rotation:
            target.SetLocalEuler({target.LocalEuler().x, target.LocalEuler().y, value.x});
            break;
        case Property::None:
            break;
    }
}

// By-kinds build on the rest value: ScaleBy (1.5, 1) from (2, 2) ends at (3, 2), MoveBy adds. The
// others take the amount as the goal itself.
Vec2 Goal(const TweenSpec& spec, Vec2 rest) {
    switch (spec.kind) {
        case TweenKind::MoveBy:
        case TweenKind::RotateBy:
            return rest + spec.amount;
        case TweenKind::ScaleBy:
            return {rest.x * spec.amount.x, rest.y * spec.amount.y};
        default:
            return spec.amount;
    }
}

/// The value at a share of the tween's time.
Vec2 ValueAt(const TweenSpec& spec, Vec2 rest, float time) {
    if (IsPunch(spec.kind)) return rest + spec.amount * PunchAt(time);
    if (IsShake(spec.kind)) {
        // Stretches a number from 0 to 1 over -1 to 1. With amount 8, at 0.75 of the time, the
        // shake strays 2 at most.
        const auto jitter = [] { return static_cast<float>(Random::Unit()) * 2 - 1; };
        const float strength = 1 - time;
        return rest + Vec2{spec.amount.x * jitter(), spec.amount.y * jitter()} * strength;
    }
    // Exactly: others ask whether something is back in its place.
    if (time >= 1) return Goal(spec, rest);
    return Lerp(rest, Goal(spec, rest), Apply(spec.ease, time));
}

// Only punches and shakes are put back, and only if they have a rest value; other kinds stay where
// they are. Neither onLeg nor onDone is called. A tween already stopped is left alone, so its old
// rest value can't overwrite what came later.
void Stop(Running& tween, bool restore) {
    if (tween.isStopped) return;
    tween.isStopped = true;
    const bool swings = IsPunch(tween.spec.kind) || IsShake(tween.spec.kind);
    if (restore && swings && tween.rest && tween.target) Write(*tween.target, tween.spec, *tween.rest);
}

/// Ends what the new tween would fight with; a punch's rest value is what matters of it.
std::optional<Vec2> TakeOver(const SceneObject& target, const TweenSpec& spec) {
    const auto found = s_state.byTarget.find(target.InstanceId());
    if (found == s_state.byTarget.end()) return std::nullopt;
    std::optional<Vec2> rest;
    for (const RunningPointer& other : found->second) {
        if (other->isStopped || PropertyOf(other->spec.kind) != PropertyOf(spec.kind)) continue;
        const bool swings = IsPunch(other->spec.kind) || IsShake(other->spec.kind);
        const bool replaces = other->spec.kind == spec.kind && other->spec.name == spec.name;
        // Two cases count as a fight: the same kind under the same name, or two swings on one
        // property. A punch may thus run along with a move.
        if (!replaces && !(swings && (IsPunch(spec.kind) || IsShake(spec.kind)))) continue;
        // If a punch has the scale at 1.2 around a rest of 1, the new swing gets 1 and does not
        // drift. Local and world positions can't stand in for each other, hence the isLocal check.
        if (swings && other->spec.isLocal == spec.isLocal) rest = other->rest;
        Stop(*other, true);
    }
    return rest;
}

TweenHandle Add(SceneObject& target, Running tween) {
    // Counts up before use, so the first id is 1.
    tween.id = ++s_state.lastId;
    tween.target = &target;
    tween.targetId = target.InstanceId();
    const auto pointer = std::make_shared<Running>(std::move(tween));
    s_state.all.push_back(pointer);
    s_state.byTarget[pointer->targetId].push_back(pointer);
    s_state.byId[pointer->id] = pointer;
    return {pointer->id};
}

template <class... Args>
void Call(const Running& tween, const std::function<void(Args...)>& callback, Args... args) {
    // Calling an empty std::function would throw.
    if (!callback) return;
    Guard([&tween] { return "The tween \"" + tween.spec.name + "\""; }, [&] { callback(args...); });
}

// Marked as stopped before the callbacks, so that they already see the tween as over and a new one
// started there does not take over from it. A tween without a loop counts as one leg, so onLeg
// comes before onDone.
void Finish(Running& tween) {
    tween.isStopped = true;
    const std::function<void()> onLeg = tween.spec.onLeg;
    const std::function<void()> onDone = tween.spec.onDone;
    Call(tween, onLeg);
    Call(tween, onDone);
}

void Show(Running& tween, float time) {
    if (tween.spec.kind == TweenKind::Value) {
        const float value = Lerp(tween.valueRange.x, tween.valueRange.y, Apply(tween.spec.ease, time));
        Call(tween, tween.onValue, value);
        return;
    }
    // Read at the first showing, after any delay, so the tween starts from where the object is by
    // then.
    if (!tween.rest) tween.rest = Read(*tween.target, tween.spec);
    const bool swings = IsPunch(tween.spec.kind) || IsShake(tween.spec.kind);
    Write(*tween.target, tween.spec,
          swings && time >= 1 ? *tween.rest : ValueAt(tween.spec, *tween.rest, time));
}

void StepOne(Running& tween) {
    // When the target is gone the tween ends without its callbacks.
    if (!tween.target) tween.isStopped = true;
    if (tween.isStopped || tween.isPaused) return;
    tween.elapsed += Time::Delta();
    const float passed = tween.elapsed - tween.spec.delay;
    if (passed < 0) return;
    // Without a duration the tween is complete at once.
    const float legs = tween.spec.seconds > 0 ? passed / tween.spec.seconds : 1;
    if (tween.spec.loop == TweenLoop::None) {
        Show(tween, std::min(legs, 1.0f));
        // A value callback may have stopped the tween during Show(); then onDone must not follow.
        if (legs >= 1 && !tween.isStopped) Finish(tween);
        return;
    }
    // With 0.5 seconds a leg and 1.7 passed, legs is 3.4: three are done and 0.4 of the fourth.
    // Under PingPong an odd count runs backward, so the share shown is 0.6.
    const float whole = std::floor(legs);
    const float legsBefore = (passed - Time::Delta()) / std::max(tween.spec.seconds, 1e-6f);
    const bool isBackward =
        tween.spec.loop == TweenLoop::PingPong && static_cast<std::int64_t>(whole) % 2 == 1;
    Show(tween, isBackward ? 1 - (legs - whole) : legs - whole);
    // Compares finished legs before and after this step, so onLeg comes once even if a long step
    // passes several. The lower bound of 0 keeps the step that ends a delay, where legsBefore is
    // negative, from counting as a leg.
    if (!tween.isStopped && whole > std::max(0.0f, std::floor(legsBefore))) Call(tween, tween.spec.onLeg);
}

void RemoveStopped() {
    const auto isStopped = [](const RunningPointer& tween) { return tween->isStopped; };
    for (const RunningPointer& tween : s_state.all) {
        if (!tween->isStopped) continue;
        s_state.byId.erase(tween->id);
        const auto found = s_state.byTarget.find(tween->targetId);
        // An earlier stopped tween of the same target may already have cleared the entry.
        if (found == s_state.byTarget.end()) continue;
        std::erase_if(found->second, isStopped);
        if (found->second.empty()) s_state.byTarget.erase(found);
    }
    // Comes last, since the loop above walks this list.
    std::erase_if(s_state.all, isStopped);
}

template <class F>
int CountIf(const SceneObject& target, F matches) {
    const auto found = s_state.byTarget.find(target.InstanceId());
    if (found == s_state.byTarget.end()) return 0;
    return static_cast<int>(
        std::count_if(found->second.begin(), found->second.end(),
                      [&](const RunningPointer& tween) { return !tween->isStopped && matches(*tween); }));
}

template <class F>
void StopIf(const SceneObject& target, bool restore, F matches) {
    const auto found = s_state.byTarget.find(target.InstanceId());
    if (found == s_state.byTarget.end()) return;
    // Stop() marks without removing, so the vector stays intact during the loop.
    for (const RunningPointer& tween : found->second) {
        if (matches(*tween)) Stop(*tween, restore);
    }
}

// Gives none for a stopped tween even while it is still listed. The pointer is for use at once, as
// the record may be freed after the next StepAll().
Running* Find(std::uint64_t id) {
    const auto found = s_state.byId.find(id);
    return found == s_state.byId.end() || found->second->isStopped ? nullptr : found->second.get();
}

}  // namespace

bool TweenHandle::IsRunning() const {
    return Find(id) != nullptr;
}

void TweenHandle::Pause() {
    // StepOne() adds no time while paused, so the tween later goes on from the same point, delay
    // included.
    if (Running* tween = Find(id)) tween->isPaused = true;
}

void TweenHandle::Resume() {
    if (Running* tween = Find(id)) tween->isPaused = false;
}

// Does not restore: even a punch stays where its last step put it, and onDone is not called.
void TweenHandle::Stop() {
    if (Running* tween = Find(id)) tween->isStopped = true;
}

void TweenHandle::SetOnDone(std::function<void()> onDone) {
    if (Running* tween = Find(id)) tween->spec.onDone = std::move(onDone);
}

namespace Tweens {

TweenHandle Start(SceneObject& target, TweenSpec spec) {
    Running tween;
    // Must come before the spec is moved away and before Add(), or the new tween would find itself
    // and be stopped.
    tween.rest = TakeOver(target, spec);
    tween.spec = std::move(spec);
    return Add(target, std::move(tween));
}

// Does not call TakeOver(), so value tweens of the same name run side by side.
TweenHandle StartValue(SceneObject& owner, ValueSpec spec) {
    Running tween;
    // Filled by position, so the order must match the members of TweenSpec. The range goes into
    // valueRange instead of the amount.
    tween.spec = {TweenKind::Value,
                  std::move(spec.name),
                  spec.seconds,
                  {},
                  spec.delay,
                  spec.loop,
                  spec.ease,
                  true,
                  {},
                  std::move(spec.onDone)};
    tween.onValue = std::move(spec.onStep);
    tween.valueRange = {spec.from, spec.to};
    return Add(owner, std::move(tween));
}

void StopAll(const SceneObject& target, bool restore) {
    StopIf(target, restore, [](const Running&) { return true; });
}

void StopNamed(const SceneObject& target, std::string_view name, bool restore) {
    StopIf(target, restore, [name](const Running& tween) { return tween.spec.name == name; });
}

void StopKind(const SceneObject& target, TweenKind kind, bool restore) {
    StopIf(target, restore, [kind](const Running& tween) { return tween.spec.kind == kind; });
}

// Leaves out those stopped but not yet removed; paused ones count.
int Count() {
    return static_cast<int>(std::ranges::count(s_state.all, false, &Running::isStopped));
}

int CountOn(const SceneObject& target) {
    return CountIf(target, [](const Running&) { return true; });
}

int CountNamed(const SceneObject& target, std::string_view name) {
    return CountIf(target, [name](const Running& tween) { return tween.spec.name == name; });
}

bool IsScaling(const SceneObject& target) {
    return CountIf(target,
                   [](const Running& tween) { return PropertyOf(tween.spec.kind) == Property::Scale; }) > 0;
}

// During a punch or shake the object's scale is off its true value, so the rest value is given
// instead. A swing still in its delay has none unless it took one over, and then the present scale
// is right.
Vec2 RestingScale(const SceneObject& target) {
    const auto found = s_state.byTarget.find(target.InstanceId());
    if (found != s_state.byTarget.end()) {
        for (const RunningPointer& tween : found->second) {
            const TweenKind kind = tween->spec.kind;
            const bool swings = kind == TweenKind::PunchScale || kind == TweenKind::ShakeScale;
            if (swings && !tween->isStopped && tween->rest) return *tween->rest;
        }
    }
    return target.LocalScale().XY();
}

void StepAll() {
    // Callbacks may start and stop others; those started now are stepped from the next frame on.
    const std::size_t count = s_state.all.size();
    for (std::size_t i = 0; i < count; ++i) {
        // A copy of the pointer, because a callback that starts a tween may reallocate the list.
        // Removal waits until after the loop so that the indexes stay valid.
        const RunningPointer tween = s_state.all[i];
        StepOne(*tween);
    }
    RemoveStopped();
}

}  // namespace Tweens

// A stopped tween counts as finished too, while a paused one keeps the waiter waiting.
Until Finished(TweenHandle tween) {
    return Until([tween] { return !tween.IsRunning(); });
}

}  // namespace Quorlan::Engine
