#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/TouchListener.h"

namespace Quorlan::Engine {

/// A check box: a click turns it.
class Toggle : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<Toggle>& type);

    Event onChange;

    bool IsOn() const { return m_isOn; }
    void SetOn(bool on);
    /// A click turns it on only; whoever owns it turns it off.
    void StayOn() { m_staysOn = true; }

    void OnCreate() override;
    void OnClick() override { SetOn(!m_isOn || m_staysOn); }
    bool IsHeard() const override { return true; }
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    void ShowState();

    bool m_isOn = false;
    bool m_staysOn = false;
    /// Shown only while it is on, and only while it is off.
    Handle<SceneObject> m_onMark;
    Handle<SceneObject> m_offMark;
};

}  // namespace Quorlan::Engine
