#pragma once

#include <cstdint>
#include <functional>

namespace Quorlan::Velmora {

/// What events tell of parts of the game that analytics doesn't know. Each of them puts its function in when
/// it starts; until then the answer is 0.
struct AnalyticsSources {
    using Number = std::function<std::int32_t()>;

    /// What all dragons together could do when rested, and what they still can.
    static inline Number TotalWorkCapacity;
    static inline Number RemainingWorkCapacity;
    static inline Number TotalDragonPower;

    static std::int32_t Ask(const Number& source) { return source ? source() : 0; }
};

}  // namespace Quorlan::Velmora
