#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "save/QLCloudSaveManager.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

enum class CloudConnectResultID : std::int32_t { Success, Fail, UserCanceled };

/// Connects the game with its copy in the cloud, and tells how that fares.
class Modal_CloudSaveSettings : public Engine::Component {
  public:
    static constexpr std::int32_t k_firstTimeConnectGemBonus = 25;

    static void Describe(Engine::TypeDescriber<Modal_CloudSaveSettings>& type);

    void Show();
    void OnUpdate() override;

    void Event_ButtonPress_Okay() { m_transitioner->Hide(); }
    void Event_ButtonPress_CloseX() { m_transitioner->Hide(); }
    void Event_ButtonPress_ConnectFacebook();
    void Event_ButtonPress_DisconnectFacebook();

    static void Event_ConnectFacebook_HandleResult(CloudConnectResultID result);
    /// Once an installation.
    static void Event_TryGiveFirstTimeGems();

    /// "Last saved: 3 minutes ago"
    std::string GetLastSaveString() const;

  private:
    static void HandleActivation(QLCloudSaveManager::Result result,
                                 const std::optional<QLCloudSaveMismatch>& mismatch);
    static void OnFacebookLogin();
    static void Event_ConnectFacebook_Success();
    static void Event_ConnectFacebook_Fail();
    static void Event_GenericConnection_Fail();
    void UpdateLastSaveString();

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::SceneObject> Container_NotConnected;
    Engine::Handle<Engine::SceneObject> Container_Connected_Facebook;
    Engine::Handle<Engine::SceneObject> Container_FirstTimeGemBonus;
    Engine::Handle<Engine::SceneObject> Sync_Spinner;
    Engine::Handle<Engine::SceneObject> Container_SyncFailed_Icon;
    Engine::Handle<Engine::SceneObject> Container_SyncFailed_Label;
    Engine::Handle<Engine::Label> Label_FirstTimeGemBounsAmount;
    Engine::Handle<Engine::Label> Label_LastSave;
};

}  // namespace Quorlan::Velmora
