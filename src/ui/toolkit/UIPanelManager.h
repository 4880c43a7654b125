#pragma once

#include "engine/widgets/Panel.h"
#include "foundation/Singleton.h"

namespace Quorlan::Velmora {

/// The panels that the interface's parts stand on.
class UIPanelManager : public Singleton<UIPanelManager> {
  public:
    static void Describe(Engine::TypeDescriber<UIPanelManager>& type) {
        type.Required("HUDPanel", &UIPanelManager::HUDPanel);
        type.Required("ModalPanel", &UIPanelManager::ModalPanel);
        type.Required("ObjectInfoBarPanel", &UIPanelManager::ObjectInfoBarPanel);
        type.Required("TomeTipPanel", &UIPanelManager::TomeTipPanel);
        type.Required("ShopPanel", &UIPanelManager::ShopPanel);
        type.Required("PremiumPanel", &UIPanelManager::PremiumPanel);
    }

    Engine::Handle<Engine::Panel> HUDPanel;
    /// Dialogs are created here.
    Engine::Handle<Engine::Panel> ModalPanel;
    Engine::Handle<Engine::Panel> ObjectInfoBarPanel;
    Engine::Handle<Engine::Panel> TomeTipPanel;
    Engine::Handle<Engine::Panel> ShopPanel;
    Engine::Handle<Engine::Panel> PremiumPanel;
};

}  // namespace Quorlan::Velmora
