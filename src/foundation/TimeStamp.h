#pragma once

#include <cstdint>
#include <string>

namespace Quorlan::Velmora {

class QLBinaryReader;
class QLBinaryWriter;
struct SaveData_TimeStamp;

/// A moment of the wall clock, in whole seconds since 1970 UTC: an appointment to count down to, or the start
/// of cycles that repeat.
class TimeStamp {
  public:
    static constexpr std::uint64_t k_SECONDS_IN_HOUR = 3600;
    static constexpr std::uint64_t k_SECONDS_IN_DAY = 24 * k_SECONDS_IN_HOUR;
    static constexpr std::uint64_t k_SECONDS_IN_WEEK = 7 * k_SECONDS_IN_DAY;

    static TimeStamp Current() { return TimeStamp(); }

    TimeStamp() { SetToNow(); }
    /// Negative seconds lie in the past.
    explicit TimeStamp(std::int64_t secondsFromNow) { ResetTo(secondsFromNow); }
    explicit TimeStamp(const SaveData_TimeStamp& data);
    explicit TimeStamp(QLBinaryReader& r);

    explicit operator std::uint64_t() const { return m_timestamp; }
    bool operator==(const TimeStamp&) const = default;

    void SetToNow() { ResetTo(0); }
    void ResetTo(std::int64_t secondsFromNow);
    static std::int32_t GetElapsedSecondsSince(const TimeStamp& initialTimeStamp);

    /// Positive while the stamp lies ahead.
    std::int32_t Appointment_SecondsUntil() const { return -GetElapsedSecondsSince(*this); }
    std::int32_t SecondsLeft() const { return Appointment_SecondsUntil(); }
    bool Going() const { return SecondsLeft() > 0; }
    bool Done() const { return SecondsLeft() < 1; }

    /// How often the appointment came due: once at the stamp, and once with each full cycle after it. With
    /// `makeTimerCurrent` the stamp then moves to the next time. A cycle shorter than a second never comes
    /// due.
    std::int32_t Appointment_GetElapsedCycles(std::int32_t cycleLengthSeconds, bool makeTimerCurrent);
    /// Moves a past stamp to the first end of a cycle that lies ahead.
    void Appointment_MakeCurrent(std::int32_t cycleLengthSeconds);

    /// False for a stamp that lies ahead.
    bool HappenedWithin_Hours(std::int32_t numHours) const;
    bool HappenedWithin_Days(std::int32_t numDays) const { return HappenedWithin_Hours(numDays * 24); }

    /// As Timer::GetDisplayString writes it; for a past stamp the time since then.
    std::string GetDisplayStringOfCountdown(bool addLeadingZeros, int numberOfSignificantSections) const;

    SaveData_TimeStamp GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_TimeStamp& data);
    void Write(QLBinaryWriter& w) const;

  private:
    std::uint64_t m_timestamp = 0;
};

}  // namespace Quorlan::Velmora
