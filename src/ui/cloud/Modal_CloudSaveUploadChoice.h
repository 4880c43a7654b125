#pragma once

#include <optional>

#include "engine/scene/ComponentType.h"
#include "save/QLCloudHandler.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The player keeps the game on this device. Should it also replace the one in the cloud?
class Modal_CloudSaveUploadChoice : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_CloudSaveUploadChoice>& type);

    void Show(const QLCloudSaveMismatch& mismatch);
    void Event_ButtonPress_CloseX() { m_transitioner->Hide(); }
    void Event_ButtonPress_KeepLocal();
    void Event_ButtonPress_Upload();

  private:
    void Event_InitiateUploadNow();
    /// Forgets it: each choice is made once.
    QLCloudSaveMismatch TakeMismatch();

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    std::optional<QLCloudSaveMismatch> mismatchData;
};

}  // namespace Quorlan::Velmora
