#pragma once

#include <cmath>
#include <cstdint>

#include "engine/core/Vectors.h"
#include "framework/TimeUtils.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

/// Small helpers of the analytics SDK. All its times are whole seconds since 1970 UTC.
struct Util {
    static std::int64_t GetTime() { return TimeUtils::GetTime(); }
    static std::int64_t GetTimestampFromDateTime(double date) { return TimeUtils::ToEpochSeconds(date); }

    /// The middle of a place in a grid that grows to the right and down from its upper left corner.
    static Engine::Vec3 GetPositionForGridIndex(int x, int y, float left, float top, float cubesize,
                                                float spacing) {
        const float step = cubesize + spacing;
        return {left + step * static_cast<float>(x) + cubesize / 2,
                top - step * static_cast<float>(y) - cubesize / 2, 0};
    }
    /// The first and the last of `range` whole numbers around a centre.
    static int GetMinForRange(int range, float center) {
        return static_cast<int>(std::ceil(center - static_cast<float>(range - 1) / 2));
    }
    static int GetMaxForRange(int range, float center) {
        return static_cast<int>(std::ceil(center + static_cast<float>(range - 1) / 2));
    }
    static constexpr std::uint32_t SwapEndianness(std::uint32_t value) {
        return value >> 24 | (value >> 8 & 0xff00) | (value << 8 & 0xff0000) | value << 24;
    }
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
