#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace Quorlan::Engine::Log {

namespace {

std::mutex s_mutex;
std::FILE* s_file = nullptr;
std::string s_path;
bool s_quiet = false;
std::function<void(std::string_view)> s_listener;

const char* Prefix(Level level) {
    if (level == Level::Error) return "error: ";
    if (level == Level::Warning) return "warning: ";
    return "";
}

void WriteTo(std::FILE* file, Level level, std::string_view text) {
    std::fprintf(file, "%s%.*s\n", Prefix(level), static_cast<int>(text.size()), text.data());
    std::fflush(file);
}

void Open() {
    s_file = s_path.empty() ? nullptr : std::fopen(s_path.c_str(), "a");
}

void Close() {
    if (s_file) std::fclose(s_file);
    s_file = nullptr;
}

void BeginAnewWhenFull() {
    // Before the first line, a file that was opened to append may tell 0 for its end.
    std::fseek(s_file, 0, SEEK_END);
    if (std::ftell(s_file) < k_largestFile) return;
    Close();
    std::rename(s_path.c_str(), (s_path + ".old").c_str());
    Open();
}

}  // namespace

void Write(Level level, std::string_view text) {
    const std::lock_guard lock(s_mutex);
    if (!s_quiet || level != Level::Info) WriteTo(stderr, level, text);
    if (s_file) BeginAnewWhenFull();
    if (s_file) WriteTo(s_file, level, text);
    if (s_listener) s_listener(text);
}

void SetFile(const std::string& path) {
    const std::lock_guard lock(s_mutex);
    Close();
    s_path = path;
    Open();
}

void SetQuiet(bool quiet) {
    const std::lock_guard lock(s_mutex);
    s_quiet = quiet;
}

void SetListener(std::function<void(std::string_view)> listener) {
    const std::lock_guard lock(s_mutex);
    s_listener = std::move(listener);
}

}  // namespace Quorlan::Engine::Log
