/*
 * Reads named timelines from JSON and plays one at a time on a component's object and its targets.
 * Play() stops what runs, puts the starting values in place and starts a task that waits for each
 * step's time and begins it. The changes themselves run as tweens under one shared name, by which
 * Stop() finds them again. A name asked for while the component is not live waits for OnEnable().
 */
#include "engine/tween/Timelines.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/DeveloperErrors.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Engine {

namespace {

// Stop() ends tweens by target and this name, so each tween a step starts must carry it.
constexpr const char* k_tweenName = "timeline";

/// In the order of TweenKind; the last changes a value, which here is a widget's alpha.
constexpr const char* k_changeNames[] = {
    "MoveTo",     "MoveBy",   "PunchPosition", "ShakePosition", "ScaleTo",       "ScaleBy", "PunchScale",
    "ShakeScale", "RotateTo", "RotateBy",      "PunchRotation", "ShakeRotation", "Fade"};

Widget* FadedWidget(const SceneObject& target) {
    Widget* widget = target.GetComponent<Widget>();
    if (!widget) DeveloperErrors::Report("\"" + target.Name() + "\" has no widget that could fade.");
    return widget;
}

void Fade(SceneObject& target, const TimelineStep& step) {
    Widget* widget = FadedWidget(target);
    if (!widget) return;
    Tweens::ValueSpec spec;
    spec.name = k_tweenName;
    // Starts from the alpha at the moment the step begins; a given "from" was already applied by
    // SetUp().
    spec.from = widget->Alpha();
    spec.to = step.to.x;
    spec.seconds = step.seconds;
    spec.ease = step.ease;
    spec.loop = step.loop;
    // Holds a handle instead of the raw pointer, so a step after the widget is gone does nothing.
    spec.onStep = [widget = Handle<Widget>(widget)](float alpha) {
        if (widget) widget->SetAlpha(alpha);
    };
    Tweens::StartValue(target, std::move(spec));
}

}  // namespace

void ReadField(TimelineStep& step, const Json& json, FieldReader& reader) {
    if (!json.is_object()) throw FieldError("a step is a map, not " + json.dump());
    const auto read = [&](const char* key, auto& value) {
        if (const Json* item = MapItem(json, key)) ReadField(value, *item, reader);
    };
    // A lone number fills only x, which is all that fades and rotations use: "to": 0.5 is enough
    // for a fade.
    const auto readNumbers = [&](const char* key, Vec2& value) {
        const Json* item = MapItem(json, key);
        if (item && item->is_number()) {
            ReadField(value.x, *item, reader);
        } else if (item) {
            ReadField(value, *item, reader);
        }
    };
    // Checks the keys before reading any, so a misspelt one throws while the step is still
    // untouched.
    for (const auto& [key, value] : json.items()) {
        static const std::vector<std::string> known = {"at",      "target", "change", "from", "to",
                                                       "seconds", "ease",   "loop",   "show", "call"};
        if (std::ranges::find(known, key) == known.end()) throw FieldError("a step has no \"" + key + "\"");
    }
    read("at", step.at);
    read("target", step.target);
    if (const Json* change = MapItem(json, "change")) {
        step.change = static_cast<TweenKind>(ReadName(*change, k_changeNames, std::size(k_changeNames)));
    }
    // Created only when the key is there, because SetUp() tells a given start from none by whether
    // this holds a value.
    if (json.contains("from")) readNumbers("from", step.from.emplace());
    readNumbers("to", step.to);
    read("seconds", step.seconds);
    read("ease", step.ease);
    read("loop", step.loop);
    if (json.contains("show")) read("show", step.show.emplace());
    read("call", step.call);
}

void ReadField(std::vector<Timeline>& timelines, const Json& json, FieldReader& reader) {
    if (!json.is_object()) throw FieldError("timelines are a map, not " + json.dump());
    timelines.clear();
    for (const auto& [name, steps] : json.items()) {
        Timeline& timeline = timelines.emplace_back();
        timeline.name = name;
        ReadField(timeline.steps, steps, reader);
        // Run() only waits forward, so steps must be in order of time. The stable sort keeps steps
        // with the same time in the order they were written.
        std::ranges::stable_sort(timeline.steps, {}, &TimelineStep::at);
    }
}

void Timelines::Describe(TypeDescriber<Timelines>& type) {
    type.Required("timelines", &Timelines::m_timelines);
    type.Field("first", &Timelines::m_first);
    type.Method("Play", &Timelines::Play);
    type.Method("Stop", &Timelines::Stop);
}

const Timeline* Timelines::Find(const std::string& name) const {
    const auto found = std::ranges::find(m_timelines, name, &Timeline::name);
    return found == m_timelines.end() ? nullptr : &*found;
}

SceneObject& Timelines::TargetOf(const TimelineStep& step) const {
    return step.target ? *step.target : Object();
}

void Timelines::Play(const std::string& name) {
    const Timeline* timeline = Find(name);
    if (!timeline) {
        DeveloperErrors::Report("\"" + Object().Name() + "\" has no timeline \"" + name + "\".");
        return;
    }
    if (!IsLive()) {
        // Only the latest name is kept; a second call before the object is live replaces the
        // first.
        m_waiting = name;
        return;
    }
    Stop();
    // Of several changes of one thing, the first says where it starts.
    for (auto step = timeline->steps.rbegin(); step != timeline->steps.rend(); ++step) SetUp(*step);
    m_running = StartTask("timeline " + name, Run(timeline));
}

// The task ends first so that it begins no more steps. Then the targets of all timelines are
// searched, not just those of the one that ran. Restoring brings punches and shakes back to rest,
// while moves, scalings, rotations and fades stay where they have got to.
void Timelines::Stop() {
    m_running.Stop();
    for (const Timeline& timeline : m_timelines) {
        for (const TimelineStep& step : timeline.steps) {
            Tweens::StopNamed(TargetOf(step), k_tweenName, /* restore */ true);
        }
    }
}

void Timelines::OnEnable() {
    // A waiting name goes before m_first and is cleared as it is taken, so the next time m_first
    // plays again.
    const std::string name = m_waiting.empty() ? m_first : std::exchange(m_waiting, "");
    if (!name.empty()) Play(name);
}

Task Timelines::Run(const Timeline* timeline) {
    float now = 0;
    for (const TimelineStep& step : timeline->steps) {
        if (step.at > now) co_await Seconds(step.at - now);
        now = step.at;
        Begin(step);
    }
}

void Timelines::SetUp(const TimelineStep& step) const {
    // A start without a change has nothing to apply to, and a change without a start goes from the
    // present value.
    if (!step.from || !step.change) return;
    SceneObject& target = TargetOf(step);
    const Vec2 from = *step.from;
    switch (*step.change) {
        case TweenKind::MoveTo:
        case TweenKind::MoveBy:
            target.SetLocalPosition(Vec3(from, target.LocalPosition().z));
            break;
        case TweenKind::ScaleTo:
        case TweenKind::ScaleBy:
            target.SetLocalScale(Vec3(from, target.LocalScale().z));
            break;
        case TweenKind::RotateTo:
        case TweenKind::RotateBy:
            target.SetLocalEuler({0, 0, from.x});
            break;
        case TweenKind::Value:
            if (Widget* widget = FadedWidget(target)) widget->SetAlpha(from.x);
            break;
        default:
            break;  // punches and shakes start from rest
    }
}

void Timelines::Begin(const TimelineStep& step) const {
    SceneObject& target = TargetOf(step);
    if (step.show) target.SetActive(*step.show);
    if (step.change == TweenKind::Value) {
        Fade(target, step);
    } else if (step.change) {
        Tweens::Start(target, {.kind = *step.change,
                               .name = k_tweenName,
                               .seconds = step.seconds,
                               .amount = step.to,
                               .loop = step.loop,
                               .ease = step.ease});
    }
    // Fires as the step begins, right after its tween is started, not when the change is complete.
    step.call.Fire();
}

}  // namespace Quorlan::Engine
