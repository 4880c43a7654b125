#include "backend/TimerService.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <set>

#include "backend/CommonModule.h"
#include "backend/GameBackend.h"
#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "foundation/QLJson.h"
#include "framework/TimeUtils.h"
#include "framework/http/SceneAttachment.h"

namespace Quorlan::Velmora {

using Framework::TimeUtils::GetCurrentDate;

namespace {

bool IsRunning(const TimerData& timer) {
    return timer.Status == EnumTimerStatus::STARTED;
}

void Expire(TimerData& timer) {
    timer.RemainingTime = 0;
    timer.Status = EnumTimerStatus::EXPIRED;
}

}  // namespace

void to_json(nlohmann::ordered_json& json, const TimerData& timer) {
    json = {{"ID", timer.ID},
            {"ActivationTime", Framework::TimeUtils::ToIso8601(timer.ActivationTime)},
            {"RemainingTime", timer.RemainingTime},
            {"Duration", timer.Duration},
            {"Status", static_cast<int>(timer.Status)},
            {"RemoteSyncFlag", timer.RemoteSyncFlag}};
}

void from_json(const nlohmann::ordered_json& json, TimerData& timer) {
    const std::string activation = json.at("ActivationTime").get<std::string>();
    const std::optional<double> date = Framework::TimeUtils::FromIso8601(activation);
    const int status = json.at("Status").get<int>();
    if (!date) throw std::runtime_error("\"" + activation + "\" is no date");
    if (status < 0 || status > 3)
        throw std::runtime_error("no timer has the status " + std::to_string(status));
    timer = {json.at("ID").get<std::string>(),       *date,
             json.at("Duration").get<double>(),      json.at("RemoteSyncFlag").get<bool>(),
             json.at("RemainingTime").get<double>(), static_cast<EnumTimerStatus>(status)};
}

double TimerData::TimeSinceUnlockStarted() const {
    return GetCurrentDate() - ActivationTime;
}

void TimerService::ReadTimers() {
    const std::string text = m_store->GetString(k_storeKey);
    if (text.empty()) return;
    Logger().Info("Persisted timer management data restored from disk.");
    const auto timers = QLJson::Deserialize<std::vector<TimerData>, nlohmann::ordered_json>(text);
    if (!timers) return;
    for (const TimerData& timer : *timers) {
        if (!m_timers.Find(timer.ID)) m_timers.Set(timer.ID, timer);
    }
}

void TimerService::StoreTimers() {
    nlohmann::ordered_json timers = nlohmann::ordered_json::array();
    for (const auto& [id, timer] : m_timers.Entries()) timers.push_back(timer);
    m_store->SetString(k_storeKey, timers.empty() ? "" : timers.dump(), true);
}

double TimerService::SecondsLeft(TimerData& timer) {
    const double now = GetCurrentDate();
    // A clock that was ahead began it: no countdown is longer than its own length.
    if (timer.ActivationTime > now) {
        timer.ActivationTime = now;
        StoreTimers();
    }
    return timer.ActivationTime + timer.Duration - now;
}

void TimerService::AddTimer(TimerData timer, bool start) {
    const std::string id = timer.ID;
    if (id.empty() || m_timers.Find(id)) return;
    m_timers.Set(id, std::move(timer));
    if (start) {
        StartTimer(id);
    } else {
        StoreTimers();
    }
}

const TimerData* TimerService::GetTimer(const std::string& id) {
    TimerData* timer = m_timers.Find(id);
    if (!timer || timer->RemoteSyncFlag) return timer;
    timer->RemainingTime = std::trunc(SecondsLeft(*timer));
    if (timer->RemainingTime <= 0) {
        if (timer->Status != EnumTimerStatus::EXPIRED) Logger().Info("timer expired");
        Expire(*timer);
    }
    return timer;
}

void TimerService::RemoveTimer(const std::string& id) {
    if (!m_timers.Find(id)) return;
    Logger().Info("Timer removed: " + id);
    m_timers.Remove(id);
    StoreTimers();
}

std::vector<std::string> TimerService::GetTimerIDList() const {
    std::vector<std::string> ids;
    for (const auto& [id, timer] : m_timers.Entries()) ids.push_back(id);
    return ids;
}

void TimerService::StartTimer(const std::string& id) {
    TimerData* timer = m_timers.Find(id);
    if (!timer) return;
    timer->ActivationTime = GetCurrentDate();
    timer->Status = EnumTimerStatus::STARTED;
    StoreTimers();
}

void TimerService::StopTimer(const std::string& id) {
    RemoveListener(id);
    RemoveTimer(id);
}

bool TimerService::AddListener(const std::string& id, TimerCallback callback) {
    TimerData* timer = m_timers.Find(id);
    if (!callback || !timer || !IsRunning(*timer)) return false;
    m_listeners.push_back({++m_lastListenerNumber, id, std::move(callback)});
    timer->RemainingTime = std::trunc(SecondsLeft(*timer));
    if (!m_ticking.IsRunning())
        m_ticking = Framework::SceneAttachment::AttachCoroutine("timer service", CountDown());
    return true;
}

void TimerService::RemoveListener(const std::string& id) {
    std::erase_if(m_listeners, [&](const Listener& listener) { return listener.timerId == id; });
}

bool TimerService::HasListener(const std::string& id) const {
    return std::any_of(m_listeners.begin(), m_listeners.end(),
                       [&](const Listener& listener) { return listener.timerId == id; });
}

Engine::Task TimerService::CountDown() {
    float sinceLastTick = 0;
    while (!m_listeners.empty()) {
        if (sinceLastTick > 1) {
            sinceLastTick -= 1;
            Tick();
        }
        sinceLastTick += Engine::Time::UnscaledDelta();
        co_await Engine::NextFrame();
    }
}

void TimerService::Tick() {
    std::set<std::string> ids;
    for (const Listener& listener : m_listeners) ids.insert(listener.timerId);
    for (const std::string& id : ids) TickTimer(id);
}

void TimerService::TickTimer(const std::string& id) {
    TimerData* timer = m_timers.Find(id);
    if (!timer) {
        RemoveListener(id);
        return;
    }
    // A timer that doesn't follow this device's clock is counted down by hand.
    const double left = timer->RemoteSyncFlag ? timer->RemainingTime - 1 : SecondsLeft(*timer);
    timer->RemainingTime = std::trunc(left);
    if (left > 0) {
        CallListeners(id);
        return;
    }
    Expire(*timer);
    StoreTimers();
    CallListeners(id);
    RemoveListener(id);
}

void TimerService::CallListeners(const std::string& id) {
    const std::vector<Listener> listeners = m_listeners;
    for (const Listener& listener : listeners) {
        const bool isStillThere =
            std::any_of(m_listeners.begin(), m_listeners.end(),
                        [&](const Listener& other) { return other.number == listener.number; });
        const TimerData* timer = m_timers.Find(id);
        if (listener.timerId != id || !isStillThere || !timer) continue;
        Engine::Guard([&id] { return "A listener to the timer \"" + id + "\""; },
                      [&] { listener.callback(id, timer->Duration, timer->RemainingTime, timer->Status); });
    }
}

void TimerService::UpdateRemoteTime() {
    CommonGBSModule* common = GameBackend::CommonModule();
    if (!common) return;
    common->GetCurrentServerUTC(
        "tSync",
        [this](const std::string& payload, std::optional<double> seconds,
               std::optional<double> milliseconds) {
            const auto text = [](std::optional<double> value) { return value ? std::to_string(*value) : ""; };
            Logger().Info("--------------------->>> UpdateRemoteTime.Success (i_callbackPayload:" + payload +
                          " - serverUTCAsS:" + text(seconds) + " - serverUTCAsMS: " + text(milliseconds) +
                          ")");
            if (seconds) TakeServerTime(*seconds);
        },
        [this](const GameBackendServiceException& error) {
            Logger().Info(std::string("--------------------->>> UpdateRemoteTime.Error ") + error.what());
            MarkRemoteTimeDirty();
        });
}

void TimerService::TakeServerTime(double seconds) {
    m_remoteLastUpdatedTime = seconds;
    m_remoteLastUpdatedLocalTime = GetCurrentDate();
    m_remoteLocalTimeDelta = seconds - std::floor(m_remoteLastUpdatedLocalTime);
    Logger().Info("--------------------->>> UpdateRemoteTime.Success (RemoteLastUpdatedTime:" +
                  std::to_string(m_remoteLastUpdatedTime) +
                  " -- RemoteLocalTimeDelta:" + std::to_string(m_remoteLocalTimeDelta) + ")");
    MarkRemoteTimeClear();
}

}  // namespace Quorlan::Velmora
