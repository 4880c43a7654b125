#pragma once

#include "ui/events/SeasonButton.h"

namespace Quorlan::Velmora {

/// Leads to the competition, from the map as from the camp, and shows how many runs the player has left.
class CompetitionEventButton : public SeasonButton {
  public:
    static void Describe(Engine::TypeDescriber<CompetitionEventButton>& type);

    /// Shows the button in the interface that stands, if there is anything to lead to.
    static void UpdateCompetitionEventButton();
    static void UpdateIfOutdated();
    /// What a press does; without a button, too.
    static void CompetitionEventButtonClicked();

  protected:
    const EventPeriod* Period() const override;
    void Refresh() override;

  private:
    void Clicked() { CompetitionEventButtonClicked(); }

    Engine::Handle<Engine::Label> LivesLeftLabel;
};

}  // namespace Quorlan::Velmora
