#pragma once

#include <optional>
#include <string>
#include <vector>

#include "backend/ITimerService.h"
#include "engine/scene/Task.h"
#include "foundation/VLConsts.h"
#include "framework/services/AbstractService.h"
#include "framework/storage/IPersistencyService.h"
#include "framework/storage/OrderedTable.h"

namespace Quorlan::Velmora {

class TimerService : public Framework::AbstractService, public ITimerService {
  public:
    /// Where the timers are stored.
    static constexpr const char* k_storeKey = VLConsts::PERSISTENCY_KEY__TIMER_MANAGER_DATA;

    TimerService() { DependsOn(m_store); }
    ~TimerService() override { m_ticking.Stop(); }

    double RemoteLastUpdatedTime() const override { return m_remoteLastUpdatedTime; }
    double RemoteLastUpdatedLocalTime() const override { return m_remoteLastUpdatedLocalTime; }
    double RemoteLocalTimeDelta() const override { return m_remoteLocalTimeDelta; }

    void AddTimer(TimerData timer, bool start) override;
    const TimerData* GetTimer(const std::string& id) override;
    void RemoveTimer(const std::string& id) override;
    std::vector<std::string> GetTimerIDList() const override;

    bool AddListener(const std::string& id, TimerCallback callback) override;
    void RemoveListener(const std::string& id) override;
    void RemoveAllListeners() override { m_listeners.clear(); }
    bool HasListener(const std::string& id) const override;

    void StartTimer(const std::string& id) override;
    void StopTimer(const std::string& id) override;

    void UpdateRemoteTime() override;
    bool IsRemoteTimeDirty() const override { return m_isRemoteTimeDirty; }
    void MarkRemoteTimeDirty() override { m_isRemoteTimeDirty = true; }
    void MarkRemoteTimeClear() override { m_isRemoteTimeDirty = false; }

    void Awake() override { Logger().Info("TimerService Awake"); }
    void Start() override { ReadTimers(); }
    void Destroy() override { m_ticking.Stop(); }

  private:
    struct Listener {
        int number = 0;
        std::string timerId;
        TimerCallback callback;
    };

    void ReadTimers();
    void StoreTimers();
    double SecondsLeft(TimerData& timer);
    /// One tick a second of unscaled time, for as long as anybody listens.
    Engine::Task CountDown();
    void Tick();
    void TickTimer(const std::string& id);
    /// Listeners may come and go while others are called.
    void CallListeners(const std::string& id);
    void TakeServerTime(double seconds);

    Framework::IPersistencyService* m_store = nullptr;
    Framework::OrderedTable<std::string, TimerData> m_timers;
    std::vector<Listener> m_listeners;
    int m_lastListenerNumber = 0;
    Engine::TaskHandle m_ticking;

    bool m_isRemoteTimeDirty = true;
    double m_remoteLastUpdatedTime = 0;
    double m_remoteLastUpdatedLocalTime = 0;
    double m_remoteLocalTimeDelta = 0;
};

}  // namespace Quorlan::Velmora
