#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"

namespace Quorlan::Velmora {

enum class TimeDownEndStateID : std::int32_t { KillMeter, ShowExpired };
inline const char* const (&EnumNames(TimeDownEndStateID))[2] {
    static constexpr const char* k_names[] = {"KillMeter", "ShowExpired"};
    return k_names;
}

/// A bar that empties with the time that is left.
class ProgressMeter_TimeDown : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<ProgressMeter_TimeDown>& type);

    Engine::Label* Header() const { return m_label_header.Get(); }

    // Whoever owns the time writes these each frame.
    float m_duration = 0;
    float m_secondsLeft = 0;

    void OnUpdate() override;

  private:
    void Expire();

    Engine::Handle<Engine::SceneObject> m_sprite_clock;
    Engine::Handle<Engine::SceneObject> m_sprite_skull;
    Engine::Handle<Engine::Label> m_label_header;
    Engine::Handle<Engine::Label> m_label_timer;
    Engine::Handle<Engine::Slider> m_meter;
    TimeDownEndStateID m_endState = TimeDownEndStateID::ShowExpired;
    bool m_expired = false;
};

}  // namespace Quorlan::Velmora
