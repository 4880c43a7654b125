/*
 * Keeps a wall-clock moment as unsigned seconds and answers how far it lies from now. The
 * questions about elapsed time, cycles and countdowns rest on GetElapsedSecondsSince, which is
 * positive for the past and negative for the future. Setting a moment goes through ResetTo, while
 * loading copies the saved number unchanged.
 */
#include "foundation/TimeStamp.h"

#include <algorithm>
#include <limits>

#include "engine/core/Time.h"
#include "foundation/Timer.h"
#include "save/QLBinaryReader.h"
#include "save/QLBinaryWriter.h"
#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

namespace {

std::int64_t Now() {
    return static_cast<std::int64_t>(Engine::Time::Utc());
}

}  // namespace

TimeStamp::TimeStamp(const SaveData_TimeStamp& data) {
    InitFromSaveData(data);
}

TimeStamp::TimeStamp(QLBinaryReader& r) {
    SaveData_TimeStamp data;
    data.Read(r);
    InitFromSaveData(data);
}

void TimeStamp::ResetTo(std::int64_t secondsFromNow) {
    // Held at 0 before the cast, since a negative sum would become a huge unsigned number, a
    // moment far in the future.
    m_timestamp = static_cast<std::uint64_t>(std::max<std::int64_t>(Now() + secondsFromNow, 0));
}

std::int32_t TimeStamp::GetElapsedSecondsSince(const TimeStamp& initialTimeStamp) {
    // A stamp that was never set is 0: more seconds ago than the result can say.
    constexpr std::int64_t k_most = std::numeric_limits<std::int32_t>::max();
    // Capped while still unsigned: a loaded value above the signed range would turn negative in
    // the cast.
    const auto then =
        static_cast<std::int64_t>(std::min<std::uint64_t>(initialTimeStamp.m_timestamp, 1ull << 62));
    // The lower limit is -k_most and not the type's minimum, so that Appointment_SecondsUntil can
    // negate the result without overflow.
    return static_cast<std::int32_t>(std::clamp(Now() - then, -k_most, k_most));
}

std::int32_t TimeStamp::Appointment_GetElapsedCycles(std::int32_t cycleLengthSeconds, bool makeTimerCurrent) {
    const std::int32_t elapsed = GetElapsedSecondsSince(*this);
    if (elapsed < 0 || cycleLengthSeconds < 1) return 0;
    // The elapsed time was taken above, so moving the stamp doesn't change the count.
    if (makeTimerCurrent) Appointment_MakeCurrent(cycleLengthSeconds);
    // With a cycle of 60 and 150 seconds elapsed this gives 150 / 60 + 1 = 3: due at 0, 60 and
    // 120.
    return elapsed / cycleLengthSeconds + 1;
}

void TimeStamp::Appointment_MakeCurrent(std::int32_t cycleLengthSeconds) {
    const std::int32_t elapsed = GetElapsedSecondsSince(*this);
    if (elapsed < 0 || cycleLengthSeconds < 1) return;
    // 150 seconds into cycles of 60, the stamp moves to 60 - 30 = 30 seconds from now, which keeps
    // the rhythm. Exactly on a cycle's end it moves a full cycle ahead.
    ResetTo(cycleLengthSeconds - elapsed % cycleLengthSeconds);
}

bool TimeStamp::HappenedWithin_Hours(std::int32_t numHours) const {
    const std::int64_t elapsed = GetElapsedSecondsSince(*this);
    // Multiplied in 64 bits, as large hour counts would overflow 32.
    return elapsed >= 0 && elapsed <= numHours * std::int64_t{k_SECONDS_IN_HOUR};
}

std::string TimeStamp::GetDisplayStringOfCountdown(bool addLeadingZeros,
                                                   int numberOfSignificantSections) const {
    return Timer::GetDisplayString(SecondsLeft(), addLeadingZeros, numberOfSignificantSections);
}

SaveData_TimeStamp TimeStamp::GetSaveDataObject() const {
    return {m_timestamp};
}

void TimeStamp::InitFromSaveData(const SaveData_TimeStamp& data) {
    m_timestamp = data.m_timestamp;
}

void TimeStamp::Write(QLBinaryWriter& w) const {
    GetSaveDataObject().Write(w);
}

}  // namespace Quorlan::Velmora
