#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Quorlan::Engine::Log {

enum class Level { Info, Warning, Error };

/// Writes one line to standard error and, once a file is set, to the log file. Any thread may call it.
void Write(Level level, std::string_view text);
inline void Info(std::string_view text) {
    Write(Level::Info, text);
}
inline void Warning(std::string_view text) {
    Write(Level::Warning, text);
}
inline void Error(std::string_view text) {
    Write(Level::Error, text);
}

/// A log file that is full is kept as "<path>.old", in place of the one before, and a new one begins.
inline constexpr long k_largestFile = 2'000'000;
/// From now on every line also goes to this file; an empty path closes it.
void SetFile(const std::string& path);
/// Quiet: information stays off standard error (the file still gets it).
void SetQuiet(bool quiet);
/// Hears every line, on the thread that writes it, and must not write any itself. None ends it.
void SetListener(std::function<void(std::string_view)> listener);

}  // namespace Quorlan::Engine::Log
