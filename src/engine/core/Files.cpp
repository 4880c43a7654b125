#include "engine/core/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <system_error>
#include <utility>

#include "engine/core/Log.h"

namespace Quorlan::Engine::Files {

namespace {

std::string& Folder() {
    static std::string folder;
    return folder;
}

std::string DefaultDataFolder() {
    if (const char* xdg = std::getenv("XDG_DATA_HOME"); xdg && *xdg) return std::string(xdg) + "/velmora";
    if (const char* home = std::getenv("HOME"); home && *home)
        return std::string(home) + "/.local/share/velmora";
    return "velmora-data";
}

bool WriteAndSync(const std::string& path, std::string_view content) {
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return false;
    bool good = true;
    while (good && !content.empty()) {
        const ssize_t written = ::write(file, content.data(), content.size());
        good = written > 0;
        if (good) content.remove_prefix(static_cast<std::size_t>(written));
    }
    good = good && ::fsync(file) == 0;
    return ::close(file) == 0 && good;
}

}  // namespace

const std::string& DataFolder() {
    if (Folder().empty()) SetDataFolder(DefaultDataFolder());
    return Folder();
}

void SetDataFolder(const std::string& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) Log::Error("cannot create the data folder \"" + folder + "\": " + error.message());
    Folder() = folder;
}

bool LockDataFolder() {
    static std::string s_locked;
    static int s_file = -1;
    if (s_locked == DataFolder()) return true;
    // Left open: the system takes the lock back with the process.
    if (s_file >= 0) ::close(s_file);
    s_file = ::open((DataFolder() + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
    if (s_file >= 0 && ::flock(s_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return false;
    s_locked = DataFolder();
    return true;
}

std::optional<std::string> Read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file || std::filesystem::is_directory(path)) return std::nullopt;
    std::string text;
    std::array<char, 1 << 16> part;
    while (file.read(part.data(), part.size()) || file.gcount() > 0)
        text.append(part.data(), static_cast<std::size_t>(file.gcount()));
    // Half of a file would pass for the whole.
    if (file.bad()) return std::nullopt;
    return text;
}

bool WriteAtomically(const std::string& path, std::string_view content) {
    const std::string beside = path + ".new";
    std::error_code error;
    if (WriteAndSync(beside, content)) {
        std::filesystem::rename(beside, path, error);
        if (!error) return true;
    }
    Log::Error("cannot write \"" + path + "\"");
    std::filesystem::remove(beside, error);
    return false;
}

bool SyncFolder(const std::string& folder) {
    const int file = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return false;
    const bool good = ::fsync(file) == 0;
    ::close(file);
    return good;
}

}  // namespace Quorlan::Engine::Files
