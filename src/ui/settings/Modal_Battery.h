#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"
#include "ui/toolkit/ToggleButton.h"

namespace Quorlan::Velmora {

/// The choice between a smooth picture and a battery that lasts.
class Modal_Battery : public Engine::Component {
  public:
    static constexpr const char* FillHigh = "||||||||||||";
    static constexpr const char* FillLow = "||||||";

    static inline bool IsHighPerformance = true;

    static void Describe(Engine::TypeDescriber<Modal_Battery>& type);

    static void SetApplicationFrameRate();
    /// As it is saved.
    static float GetPerformanceAsFloat() { return IsHighPerformance ? 1 : 0; }
    static void InitPerformanceWithFloat(float performance) { IsHighPerformance = performance >= 0.5f; }

    void Event_PerformanceToggled();
    void Event_OkayPressed();
    void Event_XPressed();

    void OnEnable() override { ShowChosen(); }

  private:
    void ShowChosen();
    void SetLabelFills();

    Engine::Handle<Engine::Label> Battery_Label;
    Engine::Handle<Engine::Label> FPS_Label;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    /// On is high performance.
    Engine::Handle<ToggleButton> m_performanceToggle;
};

}  // namespace Quorlan::Velmora
