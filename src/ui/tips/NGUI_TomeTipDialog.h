#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class TomeTip;

/// Shows a tip, a page at a time.
class NGUI_TomeTipDialog : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<NGUI_TomeTipDialog>& type);
    /// The window may be turned or resized while one reads.
    void OnUpdate() override;

    void Show(TomeTip& tip);
    /// Unread.
    void Hide();
    bool IsShowing() const { return m_transitioner->IsShowing(); }

    // --- buttons ---
    void Tapped();
    void PreviousTapped();
    /// The back button skips what is left.
    void Skipped();

  private:
    /// Shows the present page.
    void SetData();
    void ShowSpeaker();
    void ShowFocalObject();
    /// At the screen's edge where it covers the fewest of the things that the page is about.
    void KeepClearOfThings();
    void Finish();

    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnSpeaker;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_drawnFocalObject;
    Engine::Handle<Engine::Label> m_label_focusObject;
    // Pages with a picture leave it room.
    Engine::Handle<Engine::Label> m_label_textWide;
    Engine::Handle<Engine::Label> m_label_textNarrow;
    Engine::Handle<Engine::Label> m_label_header;
    Engine::Handle<Engine::Label> m_label_pageCount;
    Engine::Handle<Engine::SceneObject> m_obj_nextArrow;
    Engine::Handle<Engine::SceneObject> m_obj_doneCheckmark;
    Engine::Handle<Engine::SceneObject> m_obj_prevArrow;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    /// From the screen's lower edge to the book's middle, and from the upper one.
    float m_lowPlace = 0;
    float m_highPlace = 0;
    /// For which its place was found.
    Engine::Vec2 m_screen;
    /// Tips live as long as the program.
    TomeTip* m_currentTomeTip = nullptr;
};

}  // namespace Quorlan::Velmora
