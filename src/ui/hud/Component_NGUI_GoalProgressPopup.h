#pragma once

#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class Goal;

/// Tells for a moment how far a goal of the level has come. One merge may move several: each takes the first
/// row that is free.
class Component_NGUI_GoalProgressPopup : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_GoalProgressPopup>& type);

    /// With the picture by which the player knows the goal.
    void ShowFor(const Goal& goal);
    /// Nothing once the level is won.
    void Show(const std::string& countText, bool isComplete);

    void OnEnable() override;
    void OnDisable() override;

  private:
    /// By their rows; null where one has gone.
    static inline std::vector<const Component_NGUI_GoalProgressPopup*> s_rows;

    void MoveDown(float rows);

    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_icon;
    Engine::Handle<Engine::Label> m_progressText;
    Engine::Handle<Engine::Label> m_completeText;
    Engine::Handle<Engine::Label> m_labelCount;
};

}  // namespace Quorlan::Velmora
