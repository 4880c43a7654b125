#include "board/Board.h"
#include "foundation/Globals.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "tests/ui/InterfaceTest.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/Component_ProgressMeter.h"
#include "ui/onboard/ProgressMeter_TimeDown.h"

using namespace Quorlan;
using namespace Quorlan::Velmora;
using Engine::Vec3;

namespace {

class ProgressMeterTest : public InterfaceTest {
  protected:
    ProgressMeterTest() {
        Engine::SceneObject& board = Engine::SceneObject::Create("Board");
        board.AddComponent<Board>();
        Engine::SceneObject::Create("In-world interface", &board).AddComponent<Engine::Panel>();
        owner = &Engine::SceneObject::Create("Owner");
        owner->SetPosition({1, 2, 3});
    }

    Component_ProgressMeter& Attach(const char* bar) {
        auto& meter = owner->AddComponent<Component_ProgressMeter>();
        meter.Init(
            *owner, bar, 0.5f, [this](Engine::Slider& slider, Engine::Label*) { slider.SetValue(progress); },
            false);
        return meter;
    }

    Engine::SceneObject* owner = nullptr;
    float progress = 0.25f;
};

}  // namespace

TEST_F(ProgressMeterTest, TheBarFollowsItsOwnerInTheSameFrame) {
    Component_ProgressMeter& meter = Attach("NGUI_InWorld_ProgressMeter_Harvest");
    EXPECT_EQ(meter.ProgressBarSlider()->Value(), 0.25f) << "filled before it is drawn";
    EXPECT_EQ(meter.ProgressBar()->Position(), Vec3(1, 2.8f, 2));
    progress = 0.5f;
    owner->SetPosition({4, 2, 3});
    Frame(2);
    EXPECT_EQ(meter.ProgressBarSlider()->Value(), 0.5f);
    EXPECT_EQ(meter.ProgressBar()->Position(), Vec3(4, 2.8f, 2));
    meter.ProgressBar()->Destroy();
    Frame(2);
    EXPECT_FALSE(owner->GetComponent<Component_ProgressMeter>()) << "no meter without its bar";
}

TEST_F(ProgressMeterTest, SpeedUpsNeedACamp) {
    int pressed = 0;
    Attach("NGUI_InWorld_ProgressMeter_Build").TryInitSpeedUpButton([] {});
    EXPECT_FALSE(Find("Speed Up"));
    owner->GetComponent<Component_ProgressMeter>()->DetachProgressBar();
    Frame();
    QLSaveLoad::SaveLevelData(SaveData_Level(), Globals::k_homeLevelID);
    Attach("NGUI_InWorld_ProgressMeter_Build").TryInitSpeedUpButton([&pressed] { ++pressed; });
    Find("Speed Up")->GetComponent<Engine::Button>()->onClick.Fire();
    EXPECT_EQ(pressed, 1);
}

TEST_F(ProgressMeterTest, ACountdownEndsOnce) {
    Component_ProgressMeter& meter = Attach("NGUI_InWorld_TimedownMeter");
    auto* countdown = meter.ProgressBar()->GetComponent<ProgressMeter_TimeDown>();
    meter.OnUpdateProgressRequest.clear();
    countdown->m_duration = 200;
    countdown->m_secondsLeft = 65;
    Frame(2);
    EXPECT_EQ(TextOf("NGUI_InWorld_TimedownMeter", "Time"), "1m 5s");
    EXPECT_FLOAT_EQ(meter.ProgressBarSlider()->Value(), 65 / 200.0f);
    countdown->m_secondsLeft = 0;
    Frame();
    countdown->m_secondsLeft = 30;
    Frame();
    EXPECT_EQ(TextOf("NGUI_InWorld_TimedownMeter", "Time"), ScriptLocalization::Script::ContentsPerished());
    EXPECT_EQ(meter.ProgressBarSlider()->Value(), 0);
    EXPECT_TRUE(Find("Skull"));
}
