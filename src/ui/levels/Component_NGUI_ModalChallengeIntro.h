#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/Timer.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class LevelData;

/// What a challenge asks for, and how much time there is.
class Component_NGUI_ModalChallengeIntro : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalChallengeIntro>& type);

    /// Shows it.
    void Init(const LevelData& level, float timeLimit);
    /// The countdown begins, or the tip that comes before it; whoever has read that tip calls this again.
    void StartLevel();

  private:
    Engine::Handle<Component_NGUI_DrawnObjectIcon> ItemTarget;
    Engine::Handle<Engine::Label> ItemTargetCount;
    Engine::Handle<Engine::Label> TimeLimit;
    Engine::Handle<Engine::SceneObject> ModalCountdown;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

/// Three, two, one: then the clock runs.
class Component_NGUI_ModalChallengeCountdown : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalChallengeCountdown>& type) {
        type.Required("CountdownText", &Component_NGUI_ModalChallengeCountdown::CountdownText);
    }

    void OnEnable() override;
    void OnUpdate() override;

  private:
    void ShowCount();

    Engine::Handle<Engine::Label> CountdownText;
    Timer m_timer{1};
    int m_count = 0;
};

}  // namespace Quorlan::Velmora
