#include "save/QLFileHandler.h"

#include <algorithm>
#include <filesystem>
#include <system_error>

#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace fs = std::filesystem;

namespace Quorlan::Velmora::QLFileHandler {

namespace {

bool Succeeded(const std::error_code& error, const std::string& action) {
    if (error) Engine::Log::Error("Cannot " + action + ": " + error.message());
    return !error;
}

}  // namespace

bool Write(const std::string& path, std::string_view bytes) {
    return Engine::Files::WriteAtomically(path, bytes);
}

bool WriteForGood(const std::string& path, std::string_view bytes) {
    return Write(path, bytes) && Engine::Files::SyncFolder(fs::path(path).parent_path().string());
}

std::optional<std::string> Read(const std::string& path) {
    std::optional<std::string> bytes = Engine::Files::Read(path);
    if (!bytes) Engine::Log::Error("Cannot read " + path);
    return bytes;
}

bool Delete(const std::string& path) {
    std::error_code error;
    fs::remove(path, error);
    return Succeeded(error, "delete " + path);
}

bool DeleteFolder(const std::string& folder, bool recursive) {
    std::error_code error;
    if (recursive)
        fs::remove_all(folder, error);
    else
        fs::remove(folder, error);
    return Succeeded(error, "delete the folder " + folder);
}

bool Move(const std::string& from, const std::string& to) {
    std::error_code error;
    if (fs::exists(to, error)) error = std::make_error_code(std::errc::file_exists);
    if (!error) fs::rename(from, to, error);
    return Succeeded(error, "move " + from + " to " + to);
}

bool Copy(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::copy_file(from, to, fs::copy_options::overwrite_existing, error);
    return Succeeded(error, "copy " + from + " to " + to);
}

bool Exists(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}
bool ExistsFolder(const std::string& folder) {
    std::error_code error;
    return fs::is_directory(folder, error);
}
bool CreateFolder(const std::string& folder) {
    std::error_code error;
    fs::create_directories(folder, error);
    return Succeeded(error, "create the folder " + folder);
}

std::vector<std::string> GetAllFiles(const std::string& folder) {
    std::vector<std::string> files;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        if (Exists(entry->path())) files.push_back(entry->path());
    }
    if (!Succeeded(error, "list the folder " + folder)) return {};
    std::sort(files.begin(), files.end());
    return files;
}

}  // namespace Quorlan::Velmora::QLFileHandler
