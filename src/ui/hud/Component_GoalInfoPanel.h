#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

class Goal;

/// What a star goal asks for, how far the player is, and what it gives. It stands open beside the board while
/// one plays.
class Component_GoalInfoPanel : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_GoalInfoPanel>& type);

    void Fill(int slot, const Goal& goal);

  private:
    void FillReward(const Goal& goal);

    Engine::Handle<Engine::Label> m_title;
    Engine::Handle<Engine::Label> m_text;
    Engine::Handle<Engine::Label> m_helpText;
    Engine::Handle<Engine::Label> m_objectiveCount;
    Engine::Handle<Engine::SceneObject> m_completeStamp;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_icon;
    Engine::Handle<Engine::SceneObject> m_reward;
    Engine::Handle<Engine::Label> m_rewardName;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_rewardIcon;
    Engine::Handle<Engine::SceneObject> m_skip;
    Engine::Handle<Engine::Label> m_skipCost;
    Engine::Handle<Engine::SceneObject> m_next;
};

}  // namespace Quorlan::Velmora
