#pragma once

#include <cstdint>

#include "save/SaveData_Events.h"

namespace Quorlan::Velmora {

/// How far the player came in an event that the backend may no longer know.
struct SavedEventProgress {
    explicit SavedEventProgress(const SaveData_Event& record) {
        std::int32_t before = 0;
        for (const std::int32_t threshold : record.m_rewardProgressThresholds) {
            if (threshold > record.m_eventProgress) {
                points = record.m_eventProgress - before;
                pointsInTier = threshold - before;
                return;
            }
            ++tiersDone;
            before = threshold;
        }
    }
    bool IsAllDone() const { return pointsInTier == 0; }

    std::int32_t tiersDone = 0;
    /// In the next tier; both are 0 when all are done.
    std::int32_t points = 0;
    std::int32_t pointsInTier = 0;
};

}  // namespace Quorlan::Velmora
