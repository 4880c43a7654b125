#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextEntry.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The player types a promotion code: one try an opening.
class Modal_CRMCodeRedeemPopup : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_CRMCodeRedeemPopup>& type);

    void Show();
    void OnClick_OKButton();
    void OnClick_CloseButton() { m_transitioner->Hide(); }

  private:
    void ShowStatus(const std::string& text);

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::TextEntry> CodeInputField;
    Engine::Handle<Engine::Label> StatusLabel;
    Engine::Handle<Engine::Button> OKButton;
    Engine::Handle<Engine::Button> CloseButton;
    /// An answer that comes late must not get into the next one.
    int m_opening = 0;
};

}  // namespace Quorlan::Velmora
