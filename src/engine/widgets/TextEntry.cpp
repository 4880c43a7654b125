#include "engine/widgets/TextEntry.h"

#include <cmath>
#include <nlohmann/json.hpp>
#include <utility>

#include "engine/core/Time.h"
#include "engine/core/Utf8.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/text/Font.h"
#include "engine/widgets/InterfaceInput.h"

namespace Quorlan::Engine {

namespace {

constexpr double k_blinkSeconds = 1;

int s_focusedCount = 0;

bool IsLetterStart(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) != 0x80;
}

std::size_t Next(const std::string& text, std::size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && !IsLetterStart(text[at])) ++at;
    return at;
}

std::size_t Previous(const std::string& text, std::size_t at) {
    if (at > 0) --at;
    while (at > 0 && !IsLetterStart(text[at])) --at;
    return at;
}

int CountLetters(const std::string& text) {
    return static_cast<int>(std::count_if(text.begin(), text.end(), IsLetterStart));
}

/// What would only stand as boxes, in a name everywhere it is shown, isn't taken.
std::string WithoutUnknownLetters(const std::string& text, const Font& font) {
    std::u32string letters = Utf8::Decode(text);
    std::erase_if(letters, [&font](char32_t letter) { return !font.Has(letter); });
    return Utf8::Encode(letters);
}

/// The byte whose caret is nearest to a point of the label.
std::size_t ByteNear(const Label& label, Vec2 point) {
    const Vec2 offset = label.ToLocal(point) - label.TextTopLeft();
    std::size_t nearest = 0;
    float distance = std::abs(label.Layout().CaretAt(0).x - offset.x);
    for (std::size_t byte = 0; byte < label.Text().size();) {
        byte = Next(label.Text(), byte);
        const float next = std::abs(label.Layout().CaretAt(byte).x - offset.x);
        if (next >= distance) break;
        distance = next;
        nearest = byte;
    }
    return nearest;
}

}  // namespace

void TextEntry::Describe(TypeDescriber<TextEntry>& type) {
    type.Required("label", &TextEntry::m_label);
    type.Field("caret", &TextEntry::m_caretMark);
    type.Field("value", &TextEntry::m_value);
    type.Field("defaultText", &TextEntry::m_defaultText);
    type.Field("defaultTextColor", &TextEntry::m_defaultTextColor);
    type.Field("listensAtOnce", &TextEntry::m_listensAtOnce);
    type.Field("limit", &TextEntry::m_limit);
    type.Field("onChange", &TextEntry::onChange);
    type.Field("onSubmit", &TextEntry::onSubmit);
}

bool TextEntry::IsAnyFocused() {
    return s_focusedCount > 0;
}

void TextEntry::OnCreate() {
    if (Widget* widget = Object().GetComponent<Widget>()) widget->MakeControl();
    if (m_label) m_labelStart = m_label->Object().LocalPosition().x;
    m_caret = m_value.size();
    m_isCreated = true;
    ShowText();
    ShowCaret();
}

void TextEntry::OnEnable() {
    if (!m_listensAtOnce) return;
    SetFocused(true);
    Propose(true);
}

void TextEntry::SetValue(const std::string& value) {
    const std::string cut = m_limit > 0 ? Utf8::Truncated(value, static_cast<std::size_t>(m_limit)) : value;
    m_caret = cut.size();
    if (cut == m_value) return;
    m_value = cut;
    Propose(m_listensAtOnce);
    onChange.Fire();
}

void TextEntry::Propose(bool isProposal) {
    m_isProposal = isProposal;
    m_firstPress = -1;
    ShowText();
}

void TextEntry::SetDefaultText(const std::string& text) {
    m_defaultText = text;
    ShowText();
}

void TextEntry::SetFocused(bool focused) {
    if (focused == m_focused) return;
    m_focused = focused;
    s_focusedCount += focused ? 1 : -1;
    m_blinkStart = Time::UnscaledNow();
    TellKeyboard();
    ShowCaret();
}

/// A telephone shows its keys, and moves the picture if they would cover the entry.
void TextEntry::TellKeyboard() const {
    const Widget* widget = Object().GetComponent<Widget>();
    const Camera* camera = Camera::ForLayer(Object().Layer());
    if (!m_focused || !widget || !camera) {
        if (!IsAnyFocused()) Input::HideKeyboard();
        return;
    }
    const Vec2 low = camera->WorldToScreen(widget->WorldPoint({0, 0})).XY();
    const Vec2 high = camera->WorldToScreen(widget->WorldPoint({1, 1})).XY();
    Input::ShowKeyboard({low.x, low.y, high.x - low.x, high.y - low.y});
}

void TextEntry::OnPress(Vec2 point) {
    SetFocused(true);
    // The first click, or a double click, only says that one wants to write; a later one says where.
    constexpr double k_doubleClick = 0.5;
    if (m_isProposal && m_firstPress < 0) m_firstPress = Time::UnscaledNow();
    if (m_isProposal && Time::UnscaledNow() - m_firstPress < k_doubleClick) return;
    Propose(false);
    // The label may show the default text, which is no value.
    if (m_label) m_caret = std::min(ByteNear(*m_label, point), m_value.size());
}

void TextEntry::OnUpdate() {
    if (!m_focused) return;
    const bool staysFocused = m_listensAtOnce && Input::PointerIsMouse();
    if (!staysFocused && InterfaceInput::PressedOutside(Object())) {
        SetFocused(false);
        return;
    }
    if (m_label) Insert(WithoutUnknownLetters(Input::TypedText(), Font::Find(m_label->Style().font)));
    ReadKeys();
    ShowCaret();
}

void TextEntry::ReadKeys() {
    for (const char* key : {"Left", "Right", "Home", "End"}) {
        if (Input::WasTyped(key)) Propose(false);
    }
    if (Input::WasTyped("Backspace")) Erase(m_isProposal ? 0 : Previous(m_value, m_caret), m_caret);
    if (Input::WasTyped("Delete")) Erase(m_isProposal ? 0 : m_caret, Next(m_value, m_caret));
    if (Input::WasTyped("Left")) m_caret = Previous(m_value, m_caret);
    if (Input::WasTyped("Right")) m_caret = Next(m_value, m_caret);
    if (Input::WasPressed("Home")) m_caret = 0;
    if (Input::WasPressed("End")) m_caret = m_value.size();
    if (!Input::WasPressed("Return")) return;
    SetFocused(false);
    onSubmit.Fire();
}

void TextEntry::Insert(const std::string& text) {
    if (text.empty()) return;
    if (std::exchange(m_isProposal, false)) Erase(0, m_value.size());
    const int room = std::max(0, m_limit - CountLetters(m_value));
    const std::string added = m_limit > 0 ? Utf8::Truncated(text, static_cast<std::size_t>(room)) : text;
    if (added.empty()) return;
    m_value.insert(m_caret, added);
    m_caret += added.size();
    m_blinkStart = Time::UnscaledNow();
    ShowText();
    onChange.Fire();
}

void TextEntry::Erase(std::size_t from, std::size_t to) {
    if (from == to) return;
    m_value.erase(from, to - from);
    m_caret = from;
    m_isProposal = false;
    ShowText();
    onChange.Fire();
}

void TextEntry::ShowText() {
    // Before that, the label still has the look that is read from it.
    if (!m_label || !m_isCreated) return;
    const bool showsDefault = m_value.empty();
    m_label->SetPlainText(showsDefault ? m_defaultText : m_value);
    if (!m_textColor) m_textColor = m_label->GetColor();
    m_label->SetColor(showsDefault || m_isProposal ? m_defaultTextColor : *m_textColor);
}

void TextEntry::KeepCaretInView() {
    const float room = m_label->Width();
    const float length = m_label->TextSize().x;
    // The caret stands behind the last letter, and needs a little room itself.
    constexpr float k_caretRoom = 8;
    SceneObject& object = m_label->Object();
    float shift = m_labelStart - object.LocalPosition().x;
    if (!m_focused || length <= room - k_caretRoom) {
        shift = 0;
    } else {
        const float caret = m_label->Layout().CaretAt(ShownCaret()).x;
        shift = std::clamp(shift, caret - room + k_caretRoom, caret);
        shift = std::clamp(shift, 0.0f, length - room + k_caretRoom);
    }
    object.SetLocalPosition({m_labelStart - shift, object.LocalPosition().y, object.LocalPosition().z});
}

void TextEntry::ShowCaret() {
    if (!m_label) return;
    KeepCaretInView();
    if (!m_caretMark) return;
    const double phase = std::fmod(Time::UnscaledNow() - m_blinkStart, k_blinkSeconds);
    m_caretMark->Object().SetActive(m_focused && phase < k_blinkSeconds / 2);
    const Vec2 place = m_label->TextTopLeft() + m_label->Layout().CaretAt(ShownCaret());
    m_caretMark->Object().SetPosition(m_label->Object().ToWorld().Point(Vec3(place)));
}

void TextEntry::OnDump(nlohmann::ordered_json& out) const {
    out["value"] = m_value;
}

}  // namespace Quorlan::Engine
