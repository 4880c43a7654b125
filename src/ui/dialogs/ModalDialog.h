#pragma once

#include <functional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class MatchObjectDefinition;

/// What all standard dialogs share: a header, perhaps a dark backdrop and a board object shown large, and an
/// end that removes them.
class ModalDialog : public Engine::Component {
  public:
    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDump(nlohmann::ordered_json& out) const override;

  protected:
    using Callback = std::function<void()>;

    template <class T>
    static void DescribeDialog(Engine::TypeDescriber<T>& type) {
        type.Required("m_uiTransitioner", &ModalDialog::m_uiTransitioner);
        type.Required("m_header", &ModalDialog::m_header);
        type.Required("m_screenBackdrop", &ModalDialog::m_screenBackdrop);
        type.Field("m_spinningRays", &ModalDialog::m_spinningRays);
        type.Field("m_drawnFocalObject", &ModalDialog::m_drawnFocalObject);
        type.Field("m_closeWithExternalTap", &ModalDialog::m_closeWithExternalTap);
    }

    /// A dialog of this type from the template; null, with a report, if there is no sound one.
    template <class T>
    static T* Create(const char* templateName, const std::string& header) {
        Engine::SceneObject* root = CreateRoot(templateName, header);
        if (!root) return nullptr;
        if (T* dialog = root->GetComponent<T>()) return dialog;
        ReportMissingComponent(*root, Engine::TypeName(typeid(T)), header);
        return nullptr;
    }

    /// Without a definition the place for it is hidden.
    void ShowFocalObject(const MatchObjectDefinition* definition, bool showRays);
    void ShowBackdrop();
    void Hide() { m_uiTransitioner->Hide(); }
    /// It was answered and fades: a second tap must not answer again.
    bool IsClosing() const { return !m_uiTransitioner->IsShowing(); }
    /// The back button or a tap beside the dialog closes it.
    virtual void ClosedFromOutside() = 0;
    /// The dialog is gone from the screen.
    virtual void Closed() {}

    Engine::Handle<Component_NGUI_UITransition> m_uiTransitioner;
    Engine::Handle<Engine::Label> m_header;
    Engine::Handle<Engine::Widget> m_screenBackdrop;
    Engine::Handle<Engine::SceneObject> m_spinningRays;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnFocalObject;
    bool m_obscureScreen = false;
    bool m_closeWithExternalTap = true;

  private:
    /// A tap beside the dialog closes it, and presses nothing else.
    void CoverWhatLiesBehind(bool cover);
    static Engine::SceneObject* CreateRoot(const char* templateName, const std::string& header);
    static void ReportMissingComponent(Engine::SceneObject& root, const std::string& component,
                                       const std::string& header);
};

}  // namespace Quorlan::Velmora
