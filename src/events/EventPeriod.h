#pragma once

namespace Quorlan::Velmora {

/// When a live event starts and ends. Moments are seconds since 1970, UTC, by the server's clock: that of the
/// device may be wrong.
struct EventPeriod {
    enum class State { Countdown, Live, Finished };

    static double Now();

    /// Negative once it has started.
    double TimeUntilStart() const { return start - Now(); }
    /// Negative once it has ended.
    double TimeUntilEnd() const { return end - Now(); }
    State CurrentState() const;

    double start = 0;
    double end = 0;
};

}  // namespace Quorlan::Velmora
