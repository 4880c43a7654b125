#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextEntry.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// After a run, until it was answered once: under which name the leaderboard shows the player.
class Component_NGUI_ModalCompetitionSetName : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalCompetitionSetName>& type);

    void Show();
    /// The name stays; the run is complete all the same.
    void ClosePopup();
    void SubmitName();

  private:
    void Finish();

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> Header;
    Engine::Handle<Engine::TextEntry> Input;
};

}  // namespace Quorlan::Velmora
