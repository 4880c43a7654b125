#include "framework/analytics/Buffer.h"

#include <algorithm>

#include "engine/core/Files.h"
#include "framework/Cryptography.h"
#include "framework/analytics/Event.h"
#include "framework/analytics/HTTPAdapter.h"
#include "framework/analytics/QuorlanAnalyticsConfig.h"
#include "framework/threading/ThreadUtils.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

namespace {

bool IsNamed(const std::string& typeName) {
    return typeName == EventFactory::getEventTypeName(EventType::EVENT);
}

}  // namespace

AbstractBuffer::AbstractBuffer(const std::string& fileName, QuorlanAnalyticsConfig& config,
                               SceneAdapter& adapter)
    : m_file(Engine::Files::DataFolder() + "/" + fileName, config.StorageKey, FromHex(config.StorageVector)),
      m_config(&config),
      m_adapter(&adapter),
      logger(QLLogger::GetLogWriter(typeid(IBuffer))) {
    logger.Info("Buffer created...");
    for (auto& [number, json] : m_file.Load()) {
        m_buffer.push_back({number, IsNamed(Event::FromJson(json).e), std::move(json)});
        m_lastNumber = number;
    }
}

void AbstractBuffer::Send(const Event& event) {
    m_buffer.push_back({++m_lastNumber, IsNamed(event.e), event.ToJson()});
    Store({BufferTask::Type::ADD, m_lastNumber, m_buffer.back().json});
    if (m_buffer.size() > k_mostEvents) DropOldest();
    KickQueue();
}

void AbstractBuffer::KickQueue() {
    m_hasNews = true;
    SendFirstInQueue();
}

void AbstractBuffer::DestroyBuffer() {
    m_isDestroyed = true;
    // What the server has must not come again with the next start.
    Store({BufferTask::Type::TIDY, 0, ""});
    Persist();
}

void AbstractBuffer::SendFirstInQueue() {
    if (m_isDestroyed || m_isInProgress || m_buffer.empty()) return;
    m_isInProgress = true;
    m_hasNews = false;
    HTTPAdapter::SendEvent(
        *m_adapter, *m_config, m_buffer.front().json, [this] { OnSuccess(); }, [this] { OnFailure(); });
}

void AbstractBuffer::OnSuccess() {
    m_config->SetSDKOnline();
    m_isInProgress = false;
    Store({BufferTask::Type::REMOVE, m_buffer.front().number, ""});
    m_buffer.pop_front();
    SendFirstInQueue();
}

void AbstractBuffer::OnFailure() {
    m_config->SetSDKOffline();
    m_isInProgress = false;
    MarkFirstAsOffline();
    if (m_hasNews) SendFirstInQueue();
}

void AbstractBuffer::MarkFirstAsOffline() {
    Waiting& first = m_buffer.front();
    Event event = Event::FromJson(first.json);
    EventUtils::AddOnlineStatusToPayload(event, m_config->isSDKOnline);
    std::string json = event.ToJson();
    if (json == first.json) return;
    first.json = std::move(json);
    Store({BufferTask::Type::REPLACE, first.number, first.json});
}

void AbstractBuffer::DropOldest() {
    const auto oldest = std::find_if(m_buffer.begin() + (m_isInProgress ? 1 : 0), m_buffer.end(),
                                     [](const Waiting& event) { return event.isNamed; });
    if (oldest == m_buffer.end()) return;
    if (!m_drops) {
        logger.Warning("More than " + std::to_string(k_mostEvents) +
                       " events wait for the server. From now on the oldest named ones are dropped.");
    }
    m_drops = true;
    Store({BufferTask::Type::REMOVE, oldest->number, ""});
    m_buffer.erase(oldest);
}

// --- with a thread ---

BufferAsync::BufferAsync(const std::string& fileName, QuorlanAnalyticsConfig& config, SceneAdapter& adapter)
    : AbstractBuffer(fileName, config, adapter), m_worker(ThreadUtils::runOnThread([this] { Work(); })) {}

BufferAsync::~BufferAsync() {
    {
        const std::lock_guard lock(m_lock);
        m_ends = true;
    }
    m_hasTasks.notify_one();
    m_worker.join();
}

void BufferAsync::Store(BufferTask task) {
    {
        const std::lock_guard lock(m_lock);
        m_tasks.push_back(std::move(task));
    }
    m_hasTasks.notify_one();
}

void BufferAsync::Persist() {
    std::unique_lock lock(m_lock);
    m_isIdle.wait(lock, [this] { return m_tasks.empty() && !m_isWriting; });
}

void BufferAsync::Work() {
    std::unique_lock lock(m_lock);
    for (;;) {
        m_hasTasks.wait(lock, [this] { return !m_tasks.empty() || m_ends; });
        if (m_tasks.empty()) return;
        const std::vector<BufferTask> tasks = std::exchange(m_tasks, {});
        m_isWriting = true;
        lock.unlock();
        m_file.Apply(tasks);
        lock.lock();
        m_isWriting = false;
        if (m_tasks.empty()) m_isIdle.notify_all();
    }
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
