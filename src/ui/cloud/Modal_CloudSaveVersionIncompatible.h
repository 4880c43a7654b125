#pragma once

#include "framework/app/QLApp.h"
#include "ui/cloud/CloudSaveComparison.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// A newer app saved the game in the cloud: until this one is updated, the player goes on with his own.
class Modal_CloudSaveVersionIncompatible : public CloudSaveComparison {
  public:
    static void Describe(Engine::TypeDescriber<Modal_CloudSaveVersionIncompatible>& type) {
        using Self = Modal_CloudSaveVersionIncompatible;
        DescribeLabels(type);
        type.Required("m_transitioner", &Self::m_transitioner);
        type.Required("m_label_remoteAppVersion", &Self::m_label_remoteAppVersion);
        type.Required("m_label_localAppVersion", &Self::m_label_localAppVersion);
        type.Method("Event_ButtonPress_CloseX", &Self::Event_ButtonPress_CloseX);
        type.Method("Event_ButtonPress_KeepLocalSave", &Self::Event_ButtonPress_KeepLocalSave);
    }

    void Show(const QLCloudSaveMismatch& mismatch) {
        mismatchData = mismatch;
        ShowFigures();
        m_label_remoteAppVersion->SetText(RemoteAppVersion());
        m_label_localAppVersion->SetText(Framework::QLApp::AppVersion());
        m_transitioner->Show();
    }
    void Event_ButtonPress_CloseX() {
        m_transitioner->Hide();
        mismatchData.reset();
    }
    void Event_ButtonPress_KeepLocalSave() {
        m_transitioner->Hide();
        KeepLocalSave();
    }

  private:
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> m_label_remoteAppVersion;
    Engine::Handle<Engine::Label> m_label_localAppVersion;
};

}  // namespace Quorlan::Velmora
