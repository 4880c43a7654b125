#include "engine/core/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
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

std::optional<std::string> Read(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file || std::filesystem::is_directory(path)) return std::nullopt;
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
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
