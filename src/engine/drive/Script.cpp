#include "engine/drive/Script.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/core/Files.h"
#include "engine/core/Time.h"
#include "engine/core/Utf8.h"
#include "engine/draw/Window.h"
#include "engine/drive/SceneDump.h"
#include "engine/drive/ScriptPlaces.h"
#include "engine/drive/ScriptWords.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/widgets/InterfaceInput.h"

namespace Quorlan::Engine {

namespace {

constexpr float k_framesPerSecond = 60;
constexpr float k_dragSeconds = 0.4f;

/// How many numbers, and then how many words at least, follow a step's name.
struct Shape {
    std::size_t numbers;
    std::size_t words;
};

const std::map<std::string, Shape, std::less<>>& Shapes() {
    static const std::map<std::string, Shape, std::less<>> shapes = {
        {"wait", {1, 0}},   {"tap", {0, 1}},    {"press", {0, 1}},   {"move", {0, 1}},
        {"drag", {0, 2}},   {"click", {0, 1}},  {"key", {0, 1}},     {"type", {0, 1}},
        {"expect", {0, 3}}, {"dump", {0, 1}},   {"pause", {0, 0}},   {"screenshot", {0, 1}},
        {"quit", {0, 0}},   {"repeat", {1, 0}}, {"end", {0, 0}},     {"release", {0, 1}},
        {"later", {1, 0}},  {"resume", {0, 0}}, {"restart", {0, 0}},
    };
    return shapes;
}

std::vector<std::string> WordsOf(const std::string& text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

std::string Join(const std::vector<std::string>& words, std::size_t first) {
    std::string text;
    for (std::size_t i = first; i < words.size(); ++i) text += (i > first ? " " : "") + words[i];
    return text;
}

bool IsTouch(const std::string& name) {
    return name == "tap" || name == "drag" || name == "press" || name == "move" || name == "release";
}

/// The places of a touch; a drag may end with its seconds.
std::vector<ScriptPlaces::Words> PlacesOf(std::vector<std::string> words, float& seconds) {
    const bool isDrag = words[0] == "drag";
    const std::size_t wanted = isDrag ? 2 : 1;
    try {
        if (const auto places = ScriptPlaces::Split(words, 1); places.size() == wanted) return places;
    } catch (const ScriptPlaces::Error&) {
        if (!isDrag) throw;
    }
    if (isDrag && IsNumber(words.back(), &seconds)) {
        words.pop_back();
        if (const auto places = ScriptPlaces::Split(words, 1); places.size() == wanted) return places;
    }
    throw ScriptPlaces::Error(isDrag ? "it takes two places" : "it takes one place");
}

/// A program without a window opens one out of sight.
bool SaveScreenshot(const std::string& path) {
    if (!Window::IsOpen()) {
        const Vec2 size = Input::ScreenSize();
        if (!Window::OpenForScreenshots(static_cast<int>(size.x), static_cast<int>(size.y))) return false;
    }
    const std::optional<Image> picture = Window::Screenshot();
    return picture && picture->WritePng(path);
}

int CountFromTemplate(const SceneObject& object, const std::string& name) {
    if (!object.IsActive()) return 0;
    int count = object.TemplateName() == name ? 1 : 0;
    for (const SceneObject* child : object.Children()) count += CountFromTemplate(*child, name);
    return count;
}

}  // namespace

Script::Script(const std::string& text, std::string file, std::size_t firstStep) : m_file(std::move(file)) {
    std::istringstream lines(text);
    std::vector<Step> steps;
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        Step step{number, WordsOf(line)};
        if (step.words.empty() || step.words[0].starts_with('#')) continue;
        Check(step);
        steps.push_back(std::move(step));
    }
    Unroll(steps);
    m_next = firstStep;
}

void Script::Unroll(const std::vector<Step>& lines) {
    const Step* repeat = nullptr;
    std::ptrdiff_t first = 0;
    for (const Step& step : lines) {
        const std::string& name = step.words[0];
        if (name == "repeat") {
            if (repeat) Fail(step, "the one before it has no \"end\"");
            repeat = &step;
            first = std::ssize(m_steps);
        } else if (name == "end") {
            if (!repeat) Fail(step, "there is no \"repeat\" before it");
            const std::vector<Step> round(m_steps.begin() + first, m_steps.end());
            const int rounds = static_cast<int>(Number(repeat->words[1]));
            for (int i = 1; i < rounds; ++i) m_steps.insert(m_steps.end(), round.begin(), round.end());
            repeat = nullptr;
        } else {
            m_steps.push_back(step);
        }
    }
    if (repeat) Fail(*repeat, "it has no \"end\"");
}

void Script::Fail(const Step& step, const std::string& why) const {
    throw Error(m_file + ":" + std::to_string(step.line) + ": " + Join(step.words, 0) + ": " + why);
}

void Script::Check(const Step& step) const {
    const auto shape = Shapes().find(step.words[0]);
    if (shape == Shapes().end()) Fail(step, "there is no such step");
    const auto [numbers, words] = shape->second;
    const std::size_t given = step.words.size() - 1;
    if (given < numbers + words || (words == 0 && given > numbers)) {
        Fail(step, "it takes " + std::to_string(numbers + words) + " words, not " + std::to_string(given));
    }
    for (std::size_t i = 1; i <= numbers; ++i) {
        if (!IsNumber(step.words[i])) Fail(step, "\"" + step.words[i] + "\" is no number");
    }
    if (IsTouch(step.words[0])) {
        try {
            float seconds = 0;
            PlacesOf(step.words, seconds);
        } catch (const ScriptPlaces::Error& error) {
            Fail(step, error.what());
        }
    }
    if (step.words[0] == "expect" && step.words[1] == "exists" && !IsNumber(step.words[3])) {
        Fail(step, "\"" + step.words[3] + "\" is no number");
    }
}

void Script::Advance() {
    while (m_frames.empty() && m_next < m_steps.size()) Run(m_steps[m_next++]);
    if (m_frames.empty()) return;
    const std::function<void()> frame = std::move(m_frames.front());
    m_frames.pop_front();
    if (frame) frame();
}

void Script::UseMouse() {
    m_touch = Input::k_mouseTouch;
}

void Script::Press(Vec2 at) {
    // A mouse comes to its place before it presses.
    if (m_touch == Input::k_mouseTouch) m_frames.push_back([at] { Input::MovePointer(at); });
    m_frames.push_back([touch = m_touch, at] { Input::Press(touch, at); });
}

void Script::Touch(Vec2 from, Vec2 to, float seconds) {
    const int frames = static_cast<int>(seconds * k_framesPerSecond);
    Press(from);
    for (int i = 1; i <= frames; ++i) {
        const Vec2 point = Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames));
        m_frames.push_back([touch = m_touch, point] { Input::Move(touch, point); });
    }
    m_frames.push_back([touch = m_touch, to] { Input::Release(touch, to); });
    m_frames.push_back(nullptr);
}

void Script::Run(const Step& step) {
    const std::vector<std::string>& words = step.words;
    const std::string& name = words[0];
    if (name == "wait") m_frames.resize(static_cast<std::size_t>(std::max(0.0f, Number(words[1]))));
    if (IsTouch(name)) RunTouch(step);
    if (name == "click") {
        const std::string target = Join(words, 1);
        const InterfaceInput::TapPlace place = InterfaceInput::FindTapPlace(target);
        if (!place.problem.empty()) Fail(step, place.problem);
        Touch(place.position, place.position, 0);
    }
    if (name == "key") {
        m_frames.push_back([key = words[1]] { Input::PressKey(key); });
        m_frames.push_back([key = words[1]] { Input::ReleaseKey(key); });
        m_frames.push_back(nullptr);
    }
    if (name == "type") {
        // People type one letter after the other.
        for (const char32_t letter : Utf8::Decode(Join(words, 1)))
            m_frames.push_back([typed = Utf8::Encode({&letter, 1})] { Input::Type(typed); });
    }
    if (name == "expect") RunExpectation(step);
    if (name == "screenshot" && !SaveScreenshot(words[1])) Fail(step, "the picture cannot be written");
    if (name == "dump" && !Files::WriteAtomically(words[1], DumpScene().dump(1)))
        Fail(step, "it cannot be written");
    if (name == "pause") World::Pause(true);
    if (name == "resume") World::Pause(false);
    if (name == "quit") m_asksToQuit = true;
    if (name == "restart") {
        m_asksToRestart = true;
        m_frames.push_back(nullptr);
    }
    if (name == "later") Time::SetWallClock(Time::Utc() + Number(words[1]));
}

void Script::RunTouch(const Step& step) {
    const std::string& name = step.words[0];
    float seconds = k_dragSeconds;
    std::vector<ScriptPlace> places;
    try {
        places = ScriptPlaces::Find(PlacesOf(step.words, seconds));
    } catch (const ScriptPlaces::Error& error) {
        Fail(step, error.what());
    }
    const Vec2 at = places[0].touch;
    if (name == "tap") Touch(at, at, 0);
    if (name == "drag") Touch(at, at + places[1].stand - places[0].stand, seconds);
    if (name == "press") Press(at);
    if (name == "move") m_frames.push_back([touch = m_touch, at] { Input::Move(touch, at); });
    if (name == "release") m_frames.push_back([touch = m_touch, at] { Input::Release(touch, at); });
}

void Script::ExpectAtPlace(const Step& step) const {
    const std::vector<std::string>& words = step.words;
    try {
        const std::vector<std::string> place(words.begin() + 1, words.end() - 1);
        const std::string occupant = ScriptPlaces::Find(ScriptPlaces::Split(place, 0)).at(0).occupant;
        const std::string found = occupant.empty() ? "nothing" : occupant;
        if (found != words.back()) Fail(step, "there is " + found);
    } catch (const ScriptPlaces::Error& error) {
        Fail(step, error.what());
    }
}

void Script::RunExpectation(const Step& step) const {
    const std::vector<std::string>& words = step.words;
    if (words[1] == "text") {
        const SceneObject* object = World::FindObject(words[2]);
        if (!object) Fail(step, "there is no active object of this name");
        // A step has one line; the text may have more.
        const std::string text = Join(WordsOf(ToldText(*object, "text")), 0);
        if (text != Join(words, 3)) Fail(step, "it reads \"" + text + "\"");
        return;
    }
    if (words[1] == "cell") return ExpectAtPlace(step);
    if (words[1] != "exists") Fail(step, "one can expect \"text\", \"cell\" or \"exists\"");
    int count = 0;
    for (const SceneObject* root : World::Roots()) count += CountFromTemplate(*root, words[2]);
    if (static_cast<float>(count) != Number(words[3])) Fail(step, "there are " + std::to_string(count));
}

}  // namespace Quorlan::Engine
