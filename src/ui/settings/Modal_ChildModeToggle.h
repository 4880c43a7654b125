#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextEntry.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Switches child mode for whoever can read: four digits are written in words, to be typed as digits.
class Modal_ChildModeToggle : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Modal_ChildModeToggle>& type);

    void TryEnterValidCode();
    void ClosePressed() { m_transitioner->Hide(); }

    void OnEnable() override;

  private:
    void GenerateNewCode();
    void ValidCodeEntered();
    void InvalidCodeEntered();
    static void EnableChildMode();
    static void DisableChildMode();

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
    Engine::Handle<Engine::Label> m_headerLabel;
    Engine::Handle<Engine::Label> m_bodyLabel;
    Engine::Handle<Engine::Label> m_codeLabel;
    Engine::Handle<Engine::TextEntry> m_input;
    /// Before the first code there is none that anybody could type.
    std::string m_code = "--";
};

}  // namespace Quorlan::Velmora
