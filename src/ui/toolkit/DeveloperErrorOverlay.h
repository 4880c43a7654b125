#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// Shows the developer's messages one by one, in front of everything.
class DeveloperErrorOverlay : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<DeveloperErrorOverlay>& type);

    /// From now on each message also tells who called, in developers' builds.
    static void NoteCallers();
    /// Brings it up, with the first message, or takes it away.
    static void Refresh(bool isNeeded);

    void OkayPressed();
    void DisableErrorsPressed();

  private:
    void ShowFirstMessage();

    Engine::Handle<Engine::Widget> m_frame;
    Engine::Handle<Engine::Label> m_text;
};

}  // namespace Quorlan::Velmora
