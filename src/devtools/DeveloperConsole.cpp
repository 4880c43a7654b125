/*
 * Runs the console in which developers type commands, from the log lines it shows to the line it
 * carries out. OnUpdate does the work of each frame in a fixed order: take logged lines, open or
 * close, slide, then read typing and keys, and last show output and suggestions. m_consoleText is
 * the line as last seen; comparing it with the entry is how typing is noticed. The suggestions
 * depend on that line and on m_closeAutocomplete. Log lines from other threads wait in s_logged,
 * the only state here that is guarded by a lock.
 */
#include "devtools/DeveloperConsole.h"

#include <algorithm>
#include <mutex>

#include "devtools/ConsoleClass.h"
#include "devtools/ConsoleSuggestionWindow.h"
#include "devtools/DeveloperTools.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/widgets/InterfaceRoot.h"

namespace Quorlan::Velmora {

namespace {

// Holds both for lines waiting to be taken and for lines on show.
constexpr std::size_t k_mostLines = 200;
/// While an arrow is held, the selection goes on this often.
constexpr float k_secondsBetweenMoves = 1 / 6.0f;
/// The text needs a frame to get its new size, and the view another.
constexpr int k_framesToFollow = 3;

Engine::Handle<DeveloperConsole> s_console;

/// Lines are logged on any thread, and shown on the main one.
std::mutex s_logMutex;
std::vector<std::string> s_logged;

void CopyLogOutout(std::string_view text) {
    const std::lock_guard lock(s_logMutex);
    // When nobody takes the lines for a while, the oldest make room for the newest.
    if (s_logged.size() == k_mostLines) s_logged.erase(s_logged.begin());
    s_logged.emplace_back(text);
}

std::vector<std::string> TakeLogged() {
    const std::lock_guard lock(s_logMutex);
    // The whole batch is swapped out at once, so the lock is held only briefly and the lines are
    // printed without it.
    return std::exchange(s_logged, {});
}

}  // namespace

void ReadField(DeveloperConsoleAlias& value, const Engine::Json& json, Engine::FieldReader& reader) {
    // An alias is written as a list of exactly two items, the name first.
    if (Engine::ListSize(json) != 2) throw Engine::FieldError("an alias has a name and a value");
    ReadField(value.aliasName, Engine::ListItem(json, 0), reader);
    ReadField(value.aliasValue, Engine::ListItem(json, 1), reader);
}

void DeveloperConsole::Describe(Engine::TypeDescriber<DeveloperConsole>& type) {
    type.Field("ySizePercent", &DeveloperConsole::m_ySizePercent);
    type.Field("xSizePercent", &DeveloperConsole::m_xSizePercent);
    type.Field("transitionTime", &DeveloperConsole::m_transitionTime);
    type.Field("disallowedChars", &DeveloperConsole::m_disallowedChars);
    type.Field("toggleKeyCode", &DeveloperConsole::m_toggleKeyCode);
    type.Field("autocompleteKeyCode", &DeveloperConsole::m_autocompleteKeyCode);
    type.Field("copyLogOutput", &DeveloperConsole::m_copyLogOutput);
    type.Field("onlyAcceptAliases", &DeveloperConsole::m_onlyAcceptAliases);
    type.Field("aliasList", &DeveloperConsole::m_aliasList);
    type.Required("frame", &DeveloperConsole::m_frame);
    type.Required("background", &DeveloperConsole::m_background);
    type.Required("output", &DeveloperConsole::m_outputLabel);
    type.Required("outputView", &DeveloperConsole::m_outputView);
    type.Required("entry", &DeveloperConsole::m_entry);
    type.Required("suggestions", &DeveloperConsole::m_windows);
    type.Method("Event_Submitted", &DeveloperConsole::Event_Submitted);
}

void DeveloperConsole::TellConsole(ConsoleClass& console) {
    // The console can change its own look from its own line. The sizes are used anew by PlaceFrame
    // in each frame, so a change is seen at once.
    console.Value("transitionTime", &DeveloperConsole::m_transitionTime);
    console.Value("ySizePercent", &DeveloperConsole::m_ySizePercent);
    console.Value("xSizePercent", &DeveloperConsole::m_xSizePercent);
    console.Value("onlyAcceptAliases", &DeveloperConsole::m_onlyAcceptAliases);
    console.Method("PrintToConsole", &DeveloperConsole::PrintToConsole);
}

bool DeveloperConsole::IsShowing() {
    // Tells whether it is meant to be open: true from the moment it starts to slide in, false as
    // soon as it starts to slide out.
    return s_console && s_console->m_showing;
}

void DeveloperConsole::OnCreate() {
    // Without the developer tools s_console stays unset, so IsShowing answers false and no log is
    // listened to.
    if (!DeveloperTools::AreOn) return;
    s_console = this;
    for (std::size_t window = 0; window < m_windows.size(); ++window) {
        // A click selects the name and then goes the same way as the autocomplete key. The
        // window's number is captured by value, since the loop goes on.
        m_windows[window]->onPick = [this, window](std::size_t index) {
            m_autocompleteWindowIndex = window;
            m_autocompleteIndex = index;
            ApplyAutocompleteText();
        };
    }
    if (m_copyLogOutput) Engine::Log::SetListener(CopyLogOutout);
}

void DeveloperConsole::OnDisable() {
    // Only the console that registered itself may take the listener away.
    if (s_console != this) return;
    Engine::Log::SetListener(nullptr);
    // Lines that were still waiting are dropped, so they do not turn up later.
    TakeLogged();
}

void DeveloperConsole::OnUpdate() {
    // Done even while the console is hidden, so that its output is complete when it opens.
    for (const std::string& line : TakeLogged()) PrintToConsole("Log Output: " + line);
    // The button's mark is always cleared, and if the key is released in the same frame the two
    // count as one toggle and do not cancel each other.
    if (std::exchange(ShowConsoleButtonPressed, false) || Engine::Input::WasReleased(m_toggleKeyCode))
        Toggle();
    Slide();
    // Slide may just have switched the frame off; a hidden console needs no layout and reads no
    // keys.
    if (!m_frame->Object().IsActive()) return;
    PlaceFrame();
    if (m_showing) {
        ReadTyping();
        ReadKeys();
        FindAllGameObjects();
    }
    // Also runs while sliding out, when ShowSuggestions has to hide the windows.
    ShowOutput();
    ShowSuggestions();
}

// --- how it looks ---

void DeveloperConsole::Toggle() {
    m_showing = !m_showing;
    if (m_showing) {
        // Slide only ever switches the frame off, so it has to be switched on here.
        m_frame->Object().SetActive(true);
        m_outputChanged = true;
        m_untilObjectsAreFound = 0;
    }
    m_entry->SetFocused(m_showing);
}

void DeveloperConsole::Slide() {
    // Time may stand still for the game: the console is where one sets it going again.
    const float step = m_transitionTime > 0 ? Engine::Time::UnscaledDelta() / m_transitionTime : 1;
    // With a transition of 0.5 seconds and a frame of 0.1, the step is 0.2 and it takes five
    // frames. A transition of 0 gives a step of 1, which is there at once. Toggling halfway turns
    // round from where it is.
    m_displayAmount = std::clamp(m_displayAmount + (m_showing ? step : -step), 0.0f, 1.0f);
    // The amount may still be 0 in the first frame of opening, so m_showing is asked as well.
    if (m_displayAmount == 0 && !m_showing) m_frame->Object().SetActive(false);
}

void DeveloperConsole::PlaceFrame() {
    const Engine::Vec2 frame = Engine::InterfaceRoot::SizeOn(Engine::Input::ScreenSize());
    m_frame->SetSize(frame);
    // Its camera always sees two units upward.
    m_frame->Object().SetLocalScale({2 / frame.y, 2 / frame.y, 1});
    const Engine::Vec2 size{frame.x * m_xSizePercent, frame.y * m_ySizePercent};
    // Zero is the middle of the screen. With a frame 1000 high and a size of 0.5, the background
    // is 500 high: its bottom is at 500, just above the screen, when the amount is 0, and at 0
    // when it is 1.
    const float bottom = frame.y / 2 - size.y * m_displayAmount;
    m_background->SetRectInParent({-size.x / 2, bottom, size.x, size.y});
}

void DeveloperConsole::PrintToConsole(std::string text) {
    if (m_consoleOutput.size() == k_mostLines) m_consoleOutput.pop_front();
    m_consoleOutput.push_back(std::move(text));
    m_outputChanged = true;
}

void DeveloperConsole::ShowOutput() {
    if (std::exchange(m_outputChanged, false)) {
        // Who has scrolled up is reading.
        const float below = m_outputLabel->Height() + m_outputView->ClipOffset().y -
                            m_outputView->Object().GetComponent<Engine::Widget>()->Height();
        // Measured before the new text is set, as the added lines would otherwise count as unread.
        // A text 900 high in a view of 300 with an offset of -600 leaves 0 below, so the view
        // follows; with half a page left below, it stays where the reader is.
        if (below < m_outputLabel->Style().size) m_framesToFollow = k_framesToFollow;
        std::string text;
        for (const std::string& line : m_consoleOutput) text += (text.empty() ? "" : "\n") + line;
        m_outputLabel->SetPlainText(text);
    }
    if (m_framesToFollow == 0) return;
    // Counts on even when no new line comes, until the view has caught up with the text.
    --m_framesToFollow;
    m_outputView->SetDragPosition({0, 1});
}

void DeveloperConsole::ShowSuggestions() {
    const bool areShown = m_showing && IsSuggesting();
    for (std::size_t i = 0; i < m_windows.size(); ++i) {
        const bool isShown = areShown && i < m_suggestions.size();
        m_windows[i]->Object().SetActive(isShown);
        if (!isShown) continue;
        const bool isSelected = i == m_autocompleteWindowIndex;
        // Just one window gets a selection, so only one name is marked across all of them.
        m_windows[i]->Show(m_suggestions[i].title, m_suggestions[i].names,
                           isSelected ? std::optional(SelectedIn(m_suggestions[i])) : std::nullopt);
    }
}

// --- what is typed ---

void DeveloperConsole::SetLine(const std::string& line) {
    // Kept equal to the entry, so that ReadTyping does not take a line set from here for typing
    // and start the history over.
    m_consoleText = line;
    m_entry->SetValue(line);
    if (!m_closeAutocomplete) FindSuggestions();
}

void DeveloperConsole::ReadTyping() {
    std::string typed = m_entry->Value();
    // Only the ends are trimmed; such characters within the line stay. If all are disallowed, find
    // gives npos, which is brought down to the length, and the line becomes empty.
    typed.erase(0, std::min(typed.find_first_not_of(m_disallowedChars), typed.size()));
    // When nothing is left to keep, npos + 1 wraps to 0 and everything is erased.
    typed.erase(typed.find_last_not_of(m_disallowedChars) + 1);
    if (typed != m_entry->Value()) m_entry->SetValue(typed);
    if (typed == m_consoleText) return;
    m_consoleText = typed;
    // Typing brings back suggestions that Escape or a submitted line had closed, and the history
    // starts again from its newest entry.
    m_closeAutocomplete = false;
    m_previousEntriesIndex = m_previousTextEntries.size();
    FindSuggestions();
}

void DeveloperConsole::ReadKeys() {
    if (!m_entry->IsFocused()) return;
    using Engine::Input::WasReleased;
    if (IsSuggesting()) {
        // The arrows belong to the suggestions while these are open, and to the history otherwise.
        MoveSelection();
    } else if (WasReleased("Up")) {
        StepThroughHistory(-1);
    } else if (WasReleased("Down")) {
        StepThroughHistory(1);
    }
    if (WasReleased("Escape")) m_closeAutocomplete = true;
    if (!WasReleased(m_autocompleteKeyCode)) return;
    // After a close, the first press only opens the suggestions again; the next one fills in the
    // selected name.
    if (!m_closeAutocomplete) return ApplyAutocompleteText();
    m_closeAutocomplete = false;
    FindSuggestions();
}

void DeveloperConsole::StepThroughHistory(int step) {
    const std::size_t end = m_previousTextEntries.size();
    // The index goes from 0, the oldest line, up to the size, which stands for the empty line
    // after the newest. At either end a further step does nothing.
    if (step < 0 ? m_previousEntriesIndex == 0 : m_previousEntriesIndex == end) return;
    // A step of -1 becomes the largest unsigned number, and the addition wraps round to one less:
    // 3 becomes 2.
    m_previousEntriesIndex += static_cast<std::size_t>(step);
    SetLine(m_previousEntriesIndex == end ? "" : m_previousTextEntries[m_previousEntriesIndex]);
}

void DeveloperConsole::MoveSelection() {
    using namespace Engine;
    const std::size_t windows = m_suggestions.size();
    if (Input::WasPressed("Left") && m_autocompleteWindowIndex > 0) --m_autocompleteWindowIndex;
    if (Input::WasPressed("Right") && m_autocompleteWindowIndex + 1 < windows) ++m_autocompleteWindowIndex;

    // Real time, as the game's may be standing still.
    m_untilSelectionMoves -= Time::UnscaledDelta();
    const bool isDown = Input::IsHeld("Down");
    // Neither arrow or both at once: no direction to go.
    if (isDown == Input::IsHeld("Up")) return;
    const bool isNew = Input::WasPressed(isDown ? "Down" : "Up");
    // A fresh press moves at once; a held arrow has to wait, which gives about six moves a second.
    if (!isNew && m_untilSelectionMoves > 0) return;
    m_untilSelectionMoves = k_secondsBetweenMoves;
    const Suggestions& suggestions = m_suggestions[m_autocompleteWindowIndex];
    // Starts from the same name that ShowSuggestions marks for this window, then stops at the
    // first and last name without going round.
    m_autocompleteIndex = SelectedIn(suggestions);
    if (isDown && m_autocompleteIndex + 1 < suggestions.names.size()) ++m_autocompleteIndex;
    if (!isDown && m_autocompleteIndex > 0) --m_autocompleteIndex;
}

void DeveloperConsole::Event_Submitted() {
    // Whatever the line does, one goes on typing.
    m_entry->SetFocused(true);
    // Picks up what was typed since the last update, or RunLine would get an older line.
    ReadTyping();
    // Has to come after ReadTyping, which may have opened the suggestions again, and before
    // SetLine, which would otherwise look for some for the empty line.
    m_closeAutocomplete = true;
    RunLine(m_consoleText);
    m_previousTextEntries.push_back(m_consoleText);
    // Past the newest entry, so the first step up brings back the line just run.
    m_previousEntriesIndex = m_previousTextEntries.size();
    SetLine("");
}

}  // namespace Quorlan::Velmora
