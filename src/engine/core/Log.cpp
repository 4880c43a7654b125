#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>

namespace Quorlan::Engine::Log {

namespace {

std::mutex s_mutex;
std::FILE* s_file = nullptr;
bool s_quiet = false;

const char* Prefix(Level level) {
    if (level == Level::Error) return "error: ";
    if (level == Level::Warning) return "warning: ";
    return "";
}

void WriteTo(std::FILE* file, Level level, std::string_view text) {
    std::fprintf(file, "%s%.*s\n", Prefix(level), static_cast<int>(text.size()), text.data());
    std::fflush(file);
}

}  // namespace

void Write(Level level, std::string_view text) {
    const std::lock_guard lock(s_mutex);
    if (!s_quiet || level != Level::Info) WriteTo(stderr, level, text);
    if (s_file) WriteTo(s_file, level, text);
}

void SetFile(const std::string& path) {
    const std::lock_guard lock(s_mutex);
    if (s_file) std::fclose(s_file);
    s_file = path.empty() ? nullptr : std::fopen(path.c_str(), "a");
}

void SetQuiet(bool quiet) {
    const std::lock_guard lock(s_mutex);
    s_quiet = quiet;
}

}  // namespace Quorlan::Engine::Log
