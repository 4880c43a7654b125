#pragma once

#include <optional>
#include <string>

#include "foundation/Ranges.h"

namespace Quorlan::Velmora {

struct SaveData_Timer;

/// A countdown in seconds. It has no clock: its owner calls Update, usually with the frame's time.
class Timer {
  public:
    static constexpr float k_defaultTimerTime = 1;

    Timer() : Timer(k_defaultTimerTime) {}
    explicit Timer(float seconds) : m_timeLeft(seconds), m_originalTime(seconds) {}
    Timer(int hours, int minutes, int seconds) : Timer(GetSeconds(hours, minutes, seconds)) {}
    Timer(float min, float max) : Timer(RangeF(min, max)) {}
    /// Draws a length from the range, and a new one at each Reset.
    explicit Timer(RangeF lifeRange);
    explicit Timer(const SaveData_Timer& data);

    float OriginalTime() const { return m_originalTime; }
    float Time() const { return m_timeLeft; }
    /// Below 0 after an overrun.
    float TimeLeft() const { return m_timeLeft; }
    bool Done() const { return m_timeLeft <= 0; }
    bool Going() const { return m_timeLeft > 0; }
    /// Not clamped: an overrun timer gives more than 1, and less than 0 left.
    float PercentElapsed() const { return 1 - PercentLeft(); }
    float PercentLeft() const { return m_originalTime == 0 ? 0 : m_timeLeft / m_originalTime; }

    void Set(float newLifetime);
    /// Draws once; the range itself is not kept.
    void Set(RangeF newLifetimeRange) { Set(newLifetimeRange.Random()); }
    /// What is left is cut to the new length.
    void SetOriginalTime(float newLifetime);
    void Update(float deltaTime) { m_timeLeft -= deltaTime; }
    /// With `clamp` the step ends at 0, or at the full length when it goes backward.
    void Update(float deltaTime, bool clamp);
    void AddTime(float deltaTime) { m_timeLeft += deltaTime; }
    void ResetToPercent(float percentLeft) { m_timeLeft = m_originalTime * percentLeft; }
    void Invert() { m_timeLeft = m_originalTime - m_timeLeft; }
    void TimeTravelTo(float updatedTime) { m_timeLeft = updatedTime; }
    void Reset();

    static constexpr float GetSeconds(int hours, int minutes, int seconds) {
        return static_cast<float>(hours * 3600 + minutes * 60 + seconds);
    }

    std::string ToString() const;

    /// What is left, as the player reads it: "1h 2m 5s". Fewer parts end in a unit that is rounded up: "1h
    /// 3m", "2h". Under a minute it is the seconds alone.
    std::string GetDisplayString(int numberOfSignificantSections = 3) const;
    /// Leading zeros go before minutes and seconds below 10. Negative seconds read like positive ones.
    static std::string GetDisplayString(double totalSeconds, bool addLeadingZeros,
                                        int numberOfSignificantSections = 3);

    SaveData_Timer GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Timer& data);

  private:
    float m_timeLeft;
    float m_originalTime;
    std::optional<RangeF> m_timeRange;
};

}  // namespace Quorlan::Velmora
