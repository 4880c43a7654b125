#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "framework/analytics/BufferFile.h"
#include "framework/logging/QLLogger.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

struct Event;
class QuorlanAnalyticsConfig;
class SceneAdapter;

/// Keeps events until the server has them.
class IBuffer {
  public:
    virtual ~IBuffer() = default;
    virtual void Send(const Event& event) = 0;
    /// When the call returns, the file holds all events.
    virtual void Persist() = 0;
    /// Sends what waits.
    virtual void KickQueue() = 0;
    /// At the end of the program: events that still come are only kept.
    virtual void DestroyBuffer() = 0;
};

/// Sends one event after the other, in their order. One that doesn't arrive stays the first and is tried
/// again when the next event comes, or with the next start. Main thread only.
class AbstractBuffer : public IBuffer {
  public:
    /// So many may wait. Then named events go, the oldest first; installs, logins and revenue stay.
    static constexpr std::size_t k_mostEvents = 10'000;

    void Send(const Event& event) override;
    void KickQueue() override;
    void DestroyBuffer() override;

  protected:
    /// The configuration learns whether the server can be reached.
    AbstractBuffer(const std::string& fileName, QuorlanAnalyticsConfig& config, SceneAdapter& adapter);
    /// Brings a change into the file, now or soon.
    virtual void Store(BufferTask task) = 0;

    BufferFile m_file;

  private:
    struct Waiting {
        std::uint64_t number = 0;
        bool isNamed = false;
        std::string json;
    };

    void SendFirstInQueue();
    void OnSuccess();
    void OnFailure();
    void MarkFirstAsOffline();
    void DropOldest();

    std::deque<Waiting> m_buffer;
    std::uint64_t m_lastNumber = 0;
    /// A request for the first event is on its way.
    bool m_isInProgress = false;
    /// Events came meanwhile.
    bool m_hasNews = false;
    /// So many wait that some were dropped; the log was told.
    bool m_drops = false;
    bool m_isDestroyed = false;
    QuorlanAnalyticsConfig* m_config;
    SceneAdapter* m_adapter;
    LogWriter logger;
};

/// Writes its file at once.
class BufferSync : public AbstractBuffer {
  public:
    BufferSync(const std::string& fileName, QuorlanAnalyticsConfig& config, SceneAdapter& adapter)
        : AbstractBuffer(fileName, config, adapter) {}

    void Persist() override {}

  private:
    void Store(BufferTask task) override { m_file.Apply({std::move(task)}); }
};

/// Writes its file on a thread of its own, which sleeps while there is nothing to write.
class BufferAsync : public AbstractBuffer {
  public:
    BufferAsync(const std::string& fileName, QuorlanAnalyticsConfig& config, SceneAdapter& adapter);
    ~BufferAsync() override;

    void Persist() override;

  private:
    void Store(BufferTask task) override;
    void Work();

    std::mutex m_lock;
    std::condition_variable m_hasTasks;
    std::condition_variable m_isIdle;
    std::vector<BufferTask> m_tasks;
    bool m_isWriting = false;
    bool m_ends = false;
    std::thread m_worker;
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
