#include "framework/analytics/BufferFile.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/core/Files.h"
#include "framework/analytics/Event.h"
#include "framework/logging/QLLogger.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

namespace {

/// A long file isn't written anew for each event that leaves it: after an hour without a server that would be
/// thousands of times. A kill then sends a few events twice, at most this part of them.
constexpr std::size_t k_linesPerOutdatedOne = 32;

LogWriter BufferLogger() {
    return QLLogger::GetLogWriter(typeid(BufferFile));
}

}  // namespace

std::vector<std::pair<std::uint64_t, std::string>> BufferFile::Load() {
    std::vector<std::pair<std::uint64_t, std::string>> events;
    std::istringstream file(Engine::Files::Read(m_path).value_or(""));
    for (std::string line; std::getline(file, line);) {
        try {
            std::string json = m_crypter.decrypt(line);
            Event::FromJson(json);
            m_lines.push_back({m_lines.size() + 1, std::move(line)});
            events.emplace_back(m_lines.size(), std::move(json));
        } catch (const std::exception& error) {
            BufferLogger().Critical(std::string("Failed to load from buffer: ") + error.what());
            // The line may lack its end, and would spoil the next one.
            m_mustWriteAnew = true;
        }
    }
    return events;
}

void BufferFile::Apply(const std::vector<BufferTask>& tasks) {
    std::string added;
    for (const BufferTask& task : tasks) {
        if (task.type == BufferTask::Type::ADD) {
            m_lines.push_back({task.number, m_crypter.encrypt(task.json)});
            added += m_lines.back().cipher + "\n";
            continue;
        }
        if (task.type == BufferTask::Type::TIDY) {
            m_mustWriteAnew |= m_outdated > 0;
            continue;
        }
        const auto line = std::ranges::lower_bound(m_lines, task.number, {}, &Line::number);
        if (line == m_lines.end() || line->number != task.number) continue;
        if (task.type == BufferTask::Type::REMOVE) {
            m_lines.erase(line);
            ++m_outdated;
        } else {
            line->cipher = m_crypter.encrypt(task.json);
            m_mustWriteAnew = true;
        }
    }
    if (m_mustWriteAnew || m_outdated * k_linesPerOutdatedOne > m_lines.size()) {
        WriteAnew();
    } else if (!added.empty()) {
        Append(added);
    }
}

void BufferFile::WriteAnew() {
    std::string text;
    for (const Line& line : m_lines) text += line.cipher + "\n";
    m_mustWriteAnew = !Engine::Files::WriteAtomically(m_path, text);
    if (!m_mustWriteAnew) m_outdated = 0;
}

void BufferFile::Append(const std::string& lines) {
    std::ofstream file(m_path, std::ios::binary | std::ios::app);
    file << lines << std::flush;
    if (file) return;
    BufferLogger().Critical("cannot write \"" + m_path + "\"");
    m_mustWriteAnew = true;
}

}  // namespace Quorlan::Framework::QLAnalytics::SDK
