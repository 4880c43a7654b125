#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "framework/storage/Crypter.h"

namespace Quorlan::Framework::QLAnalytics::SDK {

/// A change of one waiting event, which its number names.
struct BufferTask {
    /// TIDY is for no event: it takes those that are gone out of the file.
    enum class Type { ADD, REPLACE, REMOVE, TIDY };

    Type type = Type::ADD;
    std::uint64_t number = 0;
    /// The event as one line; of a removed one nothing.
    std::string json;
};

/// The events that wait for the server, on disk: each an enciphered line, in their order. A program that is
/// killed at any moment finds them again.
class BufferFile {
  public:
    BufferFile(std::string path, std::string_view key, std::string vector)
        : m_path(std::move(path)), m_crypter(key, std::move(vector)) {}

    /// What an earlier run left, numbered from 1. A line that can't be read is skipped, with a word in the
    /// log.
    std::vector<std::pair<std::uint64_t, std::string>> Load();
    /// New lines are only appended; the file is written anew when others leave or change.
    void Apply(const std::vector<BufferTask>& tasks);

  private:
    struct Line {
        std::uint64_t number = 0;
        std::string cipher;
    };

    void WriteAnew();
    void Append(const std::string& lines);

    std::string m_path;
    Crypter m_crypter;
    std::deque<Line> m_lines;
    /// Lines of the file whose event is gone.
    std::size_t m_outdated = 0;
    bool m_mustWriteAnew = false;
};

}  // namespace Quorlan::Framework::QLAnalytics::SDK
