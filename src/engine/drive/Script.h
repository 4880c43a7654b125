#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

/// Plays the game from a text, one step a line:
///
///     wait 60                      frames
///     tap Dreamflower_2            also: press, move, release
///     drag Fruit_Tree_1 cell 5 4   what stands there, to there; seconds may follow
///     click PlayButton             a widget, by object name
///     key Escape
///     type Crimson
///     expect text ScoreLabel 1,234
///     expect exists Magic_Coin_1_Root 3      that many active objects made from the template
///     expect cell 5 4 Fruit_Tree_1           what stands there, or "nothing"
///     screenshot out.png
///     dump out.json
///     pause / resume / quit        what the platform would send
///     restart                      killed without warning, and started again
///     later 3600                   seconds that the clock is put forward
///     repeat 3                     what follows, up to the line "end"
///
/// A place is what stands there, the first by cell of several alike; a cell ("cell 3 4"); or pixels from the
/// bottom left ("640 360"). A line that starts with # is a remark.
class Script {
  public:
    /// What went wrong, with the file and the line.
    struct Error : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    /// Throws an Error if a line isn't understood.
    Script(const std::string& text, std::string file, std::size_t firstStep = 0);
    /// It plays with a finger, else.
    void UseMouse();

    /// To be called once before each frame; throws an Error when an expectation fails.
    void Advance();
    bool IsOver() const { return m_frames.empty() && m_next >= m_steps.size(); }
    bool AsksToQuit() const { return m_asksToQuit; }
    bool AsksToRestart() const { return m_asksToRestart; }
    std::size_t NextStep() const { return m_next; }

  private:
    struct Step {
        int line;
        std::vector<std::string> words;
    };

    void Check(const Step& step) const;
    void Unroll(const std::vector<Step>& lines);
    void Run(const Step& step);
    void RunTouch(const Step& step);
    void RunExpectation(const Step& step) const;
    void ExpectAtPlace(const Step& step) const;
    void Press(Vec2 at);
    void Touch(Vec2 from, Vec2 to, float seconds);
    [[noreturn]] void Fail(const Step& step, const std::string& why) const;

    std::string m_file;
    std::int64_t m_touch = 1;
    std::vector<Step> m_steps;
    std::size_t m_next = 0;
    /// What is still to be done, frame by frame, before the next step.
    std::deque<std::function<void()>> m_frames;
    bool m_asksToQuit = false;
    bool m_asksToRestart = false;
};

}  // namespace Quorlan::Engine
