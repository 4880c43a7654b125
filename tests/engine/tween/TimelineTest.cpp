#include "engine/tween/Timelines.h"
#include "engine/tween/Tweens.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace Quorlan::Engine;

namespace {

class TimelineTest : public WidgetTest {
  protected:
    TimelineTest() { ComponentType::Register<Timelines>("Timelines"); }

    /// In tenths of a second.
    static void Wait(int tenths) {
        for (int i = 0; i < tenths; ++i) {
            Step(1, 0.1f);
            Tweens::StepAll();
        }
    }
};

}  // namespace

TEST_F(TimelineTest, StepsHappenInTheirTimeAndANewTimelineEndsTheOld) {
    SceneObject& banner = Build(R"({
        "components": { "Widget": {}, "Timelines": { "timelines": {
            "Play": [ {"target": "Star", "change": "ScaleTo", "from": [0, 0], "to": [2, 2], "seconds": 0.5},
                      {"at": 1, "target": "Note", "show": true},
                      {"at": 1.5, "call": {"call": ".:Timelines.Play", "argument": "End"}} ],
            "End": [ {"change": "Fade", "from": 1, "to": 0, "seconds": 0.5, "ease": "Linear"} ] } } },
        "children": { "Star": {}, "Note": { "active": false } } })");
    Timelines& timelines = *banner.GetComponent<Timelines>();
    const SceneObject& star = *banner.FindByPath("Star");
    timelines.Play("Play");
    EXPECT_EQ(star.LocalScale().x, 0) << "it starts from there at once";
    Wait(7);
    EXPECT_EQ(star.LocalScale().x, 2);
    EXPECT_FALSE(banner.FindByPath("Note")->IsActive());
    Wait(5);
    EXPECT_TRUE(banner.FindByPath("Note")->IsActive());
    Wait(6);
    EXPECT_LT(banner.GetComponent<Widget>()->Alpha(), 1);
    EXPECT_GT(banner.GetComponent<Widget>()->Alpha(), 0);
    Wait(6);
    EXPECT_EQ(banner.GetComponent<Widget>()->Alpha(), 0);
    EXPECT_FALSE(timelines.IsPlaying());
}
