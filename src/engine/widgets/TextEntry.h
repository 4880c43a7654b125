#pragma once

#include <optional>
#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchListener.h"

namespace Quorlan::Engine {

/// A line of text that the player writes. The label should show one line and stand in a clipping panel: a
/// text that is longer moves, so that one always sees where one writes.
class TextEntry : public Component, public TouchListener {
  public:
    static void Describe(TypeDescriber<TextEntry>& type);

    Event onChange;
    /// Return was pressed.
    Event onSubmit;

    const std::string& Value() const { return m_value; }
    /// Cut to the limit.
    void SetValue(const std::string& value);
    /// Shown while there is no value.
    void SetDefaultText(const std::string& text);

    bool IsFocused() const { return m_focused; }
    void SetFocused(bool focused);
    /// Whether any entry listens to the keyboard.
    static bool IsAnyFocused();

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override { SetFocused(false); }
    void OnPress(Vec2 point) override;
    void OnDump(nlohmann::ordered_json& out) const override;

  private:
    void Propose(bool isProposal);
    void Insert(const std::string& text);
    void Erase(std::size_t from, std::size_t to);
    void ReadKeys();
    void TellKeyboard() const;
    void ShowText();
    void KeepCaretInView();
    void ShowCaret();
    /// Before a proposal, as before the default text: what is written begins there.
    std::size_t ShownCaret() const { return m_isProposal ? 0 : m_caret; }

    Handle<Label> m_label;
    /// A thin widget below the label's object that blinks where letters go.
    Handle<Widget> m_caretMark;
    std::string m_value;
    std::string m_defaultText;
    Color m_defaultTextColor{0.6f, 0.55f, 0.5f, 1};
    /// The label's own, from before it first showed the default text.
    std::optional<Color> m_textColor;
    /// Where the label stands while its text begins at its start.
    float m_labelStart = 0;
    /// From when it appears, as the only one of a dialog should; with a mouse, whatever else is clicked.
    bool m_listensAtOnce = false;
    /// Nobody has changed the value that such an entry came with: the first letter takes its place.
    bool m_isProposal = false;
    /// Since it was proposed; less than 0 for never.
    double m_firstPress = -1;
    /// In letters; 0 is without limit.
    int m_limit = 0;
    bool m_isCreated = false;
    bool m_focused = false;
    /// A byte of the value.
    std::size_t m_caret = 0;
    double m_blinkStart = 0;
};

}  // namespace Quorlan::Engine
