#pragma once

#include <functional>
#include <string>
#include <vector>

#include "framework/services/IService.h"

namespace Quorlan::Velmora {

enum class EnumTimerStatus { STOPPED, STARTED, PAUSED, EXPIRED };

/// A named countdown of the wall clock. Times are in seconds.
struct TimerData {
    double TimeSinceUnlockStarted() const;
    /// What has passed, not what remains: 0 at the start, 1 at the end, more after it.
    double GetRemainingTimePercentage() const { return TimeSinceUnlockStarted() / Duration; }

    std::string ID;
    /// Since 1970, UTC.
    double ActivationTime = 0;
    double Duration = 0;
    /// The remaining time doesn't follow the clock of this device.
    bool RemoteSyncFlag = false;
    double RemainingTime = 0;
    EnumTimerStatus Status = EnumTimerStatus::STOPPED;
};

using TimerCallback = std::function<void(const std::string& timerId, double duration, double remainingTime,
                                         EnumTimerStatus status)>;

/// Countdowns that outlive the process, and the difference between this device's clock and the server's.
class ITimerService : public Framework::IService {
  public:
    /// The server's time at its last answer, in seconds since 1970.
    virtual double RemoteLastUpdatedTime() const = 0;
    /// This device's time at that answer.
    virtual double RemoteLastUpdatedLocalTime() const = 0;
    /// To be added to this device's time to get the server's.
    virtual double RemoteLocalTimeDelta() const = 0;

    /// A timer that is there already stays as it is.
    virtual void AddTimer(TimerData timer, bool start) = 0;
    /// With its remaining time brought up to date; none for an unknown id. Valid until the timer is removed.
    virtual const TimerData* GetTimer(const std::string& id) = 0;
    virtual void RemoveTimer(const std::string& id) = 0;
    virtual std::vector<std::string> GetTimerIDList() const = 0;

    /// The callback is called once a second until the timer has expired, the last time with EXPIRED. False
    /// when the timer isn't running.
    virtual bool AddListener(const std::string& id, TimerCallback callback) = 0;
    virtual void RemoveListener(const std::string& id) = 0;
    virtual void RemoveAllListeners() = 0;
    virtual bool HasListener(const std::string& id) const = 0;

    virtual void StartTimer(const std::string& id) = 0;
    /// Removes the timer and its listeners.
    virtual void StopTimer(const std::string& id) = 0;

    virtual void UpdateRemoteTime() = 0;
    /// True until the server has answered, and again after a failure.
    virtual bool IsRemoteTimeDirty() const = 0;
    virtual void MarkRemoteTimeDirty() = 0;
    virtual void MarkRemoteTimeClear() = 0;
};

}  // namespace Quorlan::Velmora
