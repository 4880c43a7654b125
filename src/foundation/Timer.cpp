/*
 * Holds the parts of the countdown that draw lengths, clamp, and go to and from save data. The
 * time left and the original time change together in Set, which Reset also uses.
 */
#include "foundation/Timer.h"

#include <algorithm>

#include "foundation/Numbers.h"
#include "save/SaveData_Values.h"

namespace Quorlan::Velmora {

Timer::Timer(RangeF lifeRange) : Timer(lifeRange.Random()) {
    // The delegated constructor has drawn the first length; the kept range is what makes Reset
    // draw again.
    m_timeRange = lifeRange;
}

Timer::Timer(const SaveData_Timer& data) {
    InitFromSaveData(data);
}

void Timer::Set(float newLifetime) {
    m_timeLeft = newLifetime;
    m_originalTime = newLifetime;
}

void Timer::SetOriginalTime(float newLifetime) {
    m_originalTime = newLifetime;
    // Only ever shortens: with 8 seconds left, a new length of 5 leaves 5, and one of 20 leaves 8.
    m_timeLeft = std::min(m_timeLeft, newLifetime);
}

void Timer::Update(float deltaTime, bool clamp) {
    Update(deltaTime);
    if (!clamp) return;
    // Each direction is clamped only at the end it moves toward, so time added beyond the full
    // length isn't cut by a forward step.
    if (deltaTime > 0) m_timeLeft = std::max(m_timeLeft, 0.0f);
    if (deltaTime < 0) m_timeLeft = std::min(m_timeLeft, m_originalTime);
}

void Timer::Reset() {
    Set(m_timeRange ? m_timeRange->Random() : m_originalTime);
}

std::string Timer::ToString() const {
    return "Timer: " + Numbers::ToText(m_timeLeft);
}

SaveData_Timer Timer::GetSaveDataObject() const {
    SaveData_Timer data{m_timeLeft, m_originalTime, std::nullopt};
    if (m_timeRange) data.m_timeRange = m_timeRange->GetSaveDataObject();
    return data;
}

void Timer::InitFromSaveData(const SaveData_Timer& data) {
    m_timeLeft = data.m_timeLeft;
    m_originalTime = data.m_originalTime;
    if (data.m_timeRange) m_timeRange = RangeF(*data.m_timeRange);
}

}  // namespace Quorlan::Velmora
