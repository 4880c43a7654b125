#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextEntry.h"

namespace Quorlan::Velmora {

class ConsoleClass;
class ConsoleSuggestionWindow;

/// A word at the start of a line, and what it stands for.
struct DeveloperConsoleAlias {
    std::string aliasName;
    std::string aliasValue;
};
void ReadField(DeveloperConsoleAlias& value, const Engine::Json& json, Engine::FieldReader& reader);

/// Comes down over the game and runs what developers type: "Console.ConsoleCommands.SetCoins 500" calls a
/// method of a component of an object, "print Main Camera.CameraManager.Zoom" tells a value, and with a word
/// behind it sets it. ConsoleClass says what it can reach. It has its own camera, so it stays while the rest
/// of the interface is hidden.
class DeveloperConsole : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<DeveloperConsole>& type);
    /// What the console may change about itself.
    static void TellConsole(ConsoleClass& console);

    /// Asks it to open, or to close, as its key does.
    static inline bool ShowConsoleButtonPressed = false;
    /// Keys are its own meanwhile.
    static bool IsShowing();

    /// Older lines go when there are too many.
    void PrintToConsole(std::string text);
    const std::deque<std::string>& Output() const { return m_consoleOutput; }

    void OnCreate() override;
    void OnUpdate() override;
    void OnDisable() override;

    /// Return was pressed.
    void Event_Submitted();

  private:
    struct Suggestions {
        std::string title;
        std::vector<std::string> names;
    };

    // --- how it looks ---
    void Toggle();
    void Slide();
    void PlaceFrame();
    void ShowOutput();
    void ShowSuggestions();

    // --- what is typed ---
    void ReadKeys();
    void ReadTyping();
    void SetLine(const std::string& line);
    void StepThroughHistory(int step);
    void MoveSelection();

    // --- running a line: _Lines ---
    void RunLine(std::string line);
    void RunMember(Engine::Component& component, const std::string& member,
                   const std::vector<std::string>& words, bool printResult);
    std::string WithoutAliases(std::string line) const;
    /// None when there is no such active object, or it has no such component.
    static Engine::Component* FindComponent(const std::string& object, const std::string& component);
    /// How long the word "print " at the line's start is, if it is there.
    static std::size_t PrintPrefix(const std::string& line);

    // --- suggestions: _Suggestions ---
    void FindAllGameObjects();
    void FindSuggestions();
    void ApplyAutocompleteText();
    void SuggestObjects(const std::string& start);
    void SuggestComponents(const std::string& object, const std::string& start);
    void SuggestMembers(const std::string& object, const std::string& component, const std::string& start);
    void Suggest(const char* title, std::vector<std::string> names);
    bool IsSuggesting() const { return !m_suggestions.empty() && !m_closeAutocomplete; }
    std::size_t SelectedIn(const Suggestions& suggestions) const;

    // Of the frame that it lies in.
    float m_ySizePercent = 0.5f;
    float m_xSizePercent = 0.9f;
    /// Seconds; 0 is at once.
    float m_transitionTime = 1;
    std::string m_disallowedChars = "`";
    std::string m_toggleKeyCode = "Backquote";
    std::string m_autocompleteKeyCode = "Tab";
    bool m_copyLogOutput = true;
    /// Only suggests them; everything else still runs.
    bool m_onlyAcceptAliases = false;
    std::vector<DeveloperConsoleAlias> m_aliasList;

    Engine::Handle<Engine::Widget> m_frame;
    Engine::Handle<Engine::Widget> m_background;
    Engine::Handle<Engine::Label> m_outputLabel;
    Engine::Handle<Engine::ScrollView> m_outputView;
    Engine::Handle<Engine::TextEntry> m_entry;
    std::vector<Engine::Handle<ConsoleSuggestionWindow>> m_windows;

    bool m_showing = false;
    /// How far it has come down, from 0 to 1.
    float m_displayAmount = 0;

    std::deque<std::string> m_consoleOutput;
    bool m_outputChanged = false;
    int m_framesToFollow = 0;

    std::string m_consoleText;
    std::vector<std::string> m_previousTextEntries;
    /// Behind the last one stands the empty line.
    std::size_t m_previousEntriesIndex = 0;

    std::vector<std::string> m_gameObjectNames;
    float m_untilObjectsAreFound = 0;
    /// One list, or the methods and then the values of a component.
    std::vector<Suggestions> m_suggestions;
    std::size_t m_autocompleteIndex = 0;
    std::size_t m_autocompleteWindowIndex = 0;
    /// Until the next letter.
    bool m_closeAutocomplete = false;
    float m_untilSelectionMoves = 0;
};

}  // namespace Quorlan::Velmora
