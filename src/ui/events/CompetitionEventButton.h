#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Velmora {

class QLCompetitionDefinition;

/// Leads to the competition, from the map as from the camp, and tells how long it still goes on.
class CompetitionEventButton : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<CompetitionEventButton>& type);

    /// Shows the button in the interface that stands, if there is anything to lead to.
    static void UpdateCompetitionEventButton();
    /// Once the backend is back after it was away.
    static void UpdateIfOffline();
    /// What a press does; without a button, too.
    static void CompetitionEventButtonClicked();

    void OnUpdate() override;

  private:
    void Clicked() { CompetitionEventButtonClicked(); }
    void SetOffline(bool isOffline);
    void UpdateTime(const QLCompetitionDefinition* competition);

    Engine::Handle<Engine::Label> Label;
    /// While it goes on.
    Engine::Handle<Engine::SceneObject> Rays;
    Engine::Handle<Engine::SpriteWidget> TimerBackground;
    Engine::Handle<Engine::Label> LivesLeftLabel;
    /// There is a competition, but no connection to it.
    bool isOffline = true;
};

}  // namespace Quorlan::Velmora
