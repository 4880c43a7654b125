#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/TouchListener.h"
#include "ui/hud/Component_NGUI_GoalProgressPopup.h"

namespace Quorlan::Velmora {

class Goal;

/// The star of one goal: empty until the goal is met. A tap opens what the goal asks for.
class Component_GoalStar : public Engine::Component, public Engine::TouchListener {
  public:
    static void Describe(Engine::TypeDescriber<Component_GoalStar>& type);

    /// The slot it stands for, from 0.
    int GoalStarIndex = 0;

    void ShowState(const Goal& goal);
    /// No goal has this slot.
    void Hide();
    void MarkAsViewed();
    void ShowProgress(const Goal& goal);
    /// Full, with all that belongs to a great moment.
    void ShowCompletion(const Goal& goal);

    void OnHover(bool over) override;
    void OnClick() override;

  private:
    void Fill(bool isFull);

    Engine::Handle<Engine::SceneObject> m_empty;
    Engine::Handle<Engine::SceneObject> m_full;
    Engine::Handle<Engine::SceneObject> m_newBadge;
    Engine::Handle<Component_NGUI_GoalProgressPopup> m_popup;
};

}  // namespace Quorlan::Velmora
