#include "engine/drive/Frame.h"

#include "engine/core/Time.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/scene/TaskRunner.h"
#include "engine/scene/World.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InterfaceInput.h"
#include "engine/widgets/WidgetTree.h"

namespace Quorlan::Engine {

void RunFrame(float seconds) {
    Time::Advance(seconds);
    Input::BeginFrame();
    InterfaceInput::Update();
    World::RunStarts();
    World::RunUpdates();
    TaskRunner::StepAll();
    Tweens::StepAll();
    World::RunLateUpdates();
    WidgetTree::Layout();
    if (Window::ShowsFrames() && !World::IsSceneNew()) Window::DrawFrame();
    World::FinishFrame();
}

}  // namespace Quorlan::Engine
