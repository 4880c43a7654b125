#pragma once

#include "ui/cloud/CloudSaveComparison.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The cloud has a game already: the player loads it, or keeps the one on this device.
class Modal_CloudSaveFound : public CloudSaveComparison {
  public:
    static void Describe(Engine::TypeDescriber<Modal_CloudSaveFound>& type);

    void Show(const QLCloudSaveMismatch& mismatch);
    void Event_ButtonPress_CloseX();
    /// Asks twice: the game on this device will be gone.
    void Event_ButtonPress_RetrieveCloudSave();
    void Event_ButtonPress_KeepLocalSave();
    void Event_ButtonPress_CheckForUpdates();

    /// An empty version stands for the running one.
    static bool IsLocalVersionEqualOrGreaterThanRemoteVersion(const std::string& remoteVersion);

  private:
    void Event_RetrieveCloudSave_Confirmed_Step1();
    void Event_RetrieveCloudSave_Confirmed_Step2();
    static void Event_RetrieveCloudSaveFailed();
    void ShowCloudSaveSection(bool isSaveCompatible, const std::string& remoteVersion);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::SceneObject> m_subheader_normal;
    Engine::Handle<Engine::Label> m_subheader_incompatible;
    Engine::Handle<Engine::SceneObject> m_cloudSaveArea_normal;
    Engine::Handle<Engine::SceneObject> m_cloudSaveArea_incompatible;
};

}  // namespace Quorlan::Velmora
