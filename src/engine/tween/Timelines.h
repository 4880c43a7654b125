#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"

namespace Quorlan::Engine {

/// One thing that happens in a timeline. In templates
///
///     {"at": 0.2, "target": "Banner", "change": "ScaleTo", "from": [0, 0], "to": [1, 1], "seconds": 0.4,
///      "ease": "OutBack"}
///     {"at": 0.6, "target": "Stars", "show": true, "call": "..:OnBannerStands"}
struct TimelineStep {
    float at = 0;
    /// None is the timeline's own object.
    Handle<SceneObject> target;
    /// A kind of tween, or "Fade", which changes a widget's alpha by the x of its numbers.
    std::optional<TweenKind> change;
    /// What it is set to when the timeline starts; the object's present value unless given.
    std::optional<Vec2> from;
    Vec2 to;
    float seconds = 0.3f;
    Ease ease = Ease::OutQuad;
    TweenLoop loop = TweenLoop::None;
    std::optional<bool> show;
    Event call;
};
void ReadField(TimelineStep& step, const Json& json, FieldReader& reader);

struct Timeline {
    std::string name;
    std::vector<TimelineStep> steps;
};

/// Motions of several objects that belong together, by name: "Play", "End". Starting one ends the one that
/// runs.
class Timelines : public Component {
  public:
    static void Describe(TypeDescriber<Timelines>& type);

    /// On an inactive object it begins once that is active.
    void Play(const std::string& name);
    void Stop();
    bool Has(const std::string& name) const { return Find(name) != nullptr; }
    bool IsPlaying() const { return m_running.IsRunning(); }

    void OnEnable() override;
    void OnDisable() override { Stop(); }

  private:
    const Timeline* Find(const std::string& name) const;
    SceneObject& TargetOf(const TimelineStep& step) const;
    Task Run(const Timeline* timeline);
    void SetUp(const TimelineStep& step) const;
    void Begin(const TimelineStep& step) const;

    std::vector<Timeline> m_timelines;
    /// Played whenever the object becomes active.
    std::string m_first;
    std::string m_waiting;
    TaskHandle m_running;
};

void ReadField(std::vector<Timeline>& timelines, const Json& json, FieldReader& reader);

}  // namespace Quorlan::Engine
