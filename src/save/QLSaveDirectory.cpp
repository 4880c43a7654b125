/*
 * Keeps track of which folder holds the saves, by two keys in the persistent store, and builds the
 * paths. The current folder is stored as a bare name below root(), with an empty name for the root
 * itself, while Change stores the previous one as a full path. Readers of the previous folder
 * therefore go through previousName, which turns the path back into a name that can be compared
 * with current().
 */
#include "save/QLSaveDirectory.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <system_error>

#include "backend/QLServices.h"
#include "engine/core/Files.h"
#include "foundation/Ticks.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora::QLSaveDirectory {

namespace {

const std::string k_folderPrefix = "save_";

// Shortens "/old/saves/save_5" to "save_5". Empty values and bare names are left alone, so running
// it again changes nothing.
void KeepNameOnly(const char* key) {
    const std::string stored = QLServices::GetDB().GetString(key);
    if (stored.empty() || !IsFullPath(stored)) return;
    QLServices::GetDB().SetString(key, ExtractSaveDirectoryNameFromFullPath(stored), true);
}

}  // namespace

std::string root() {
    return CombinePaths(Engine::Files::DataFolder(), "saves");
}

std::string current() {
    return QLServices::GetDB().GetString(SAVE_CURRENT_FOLDER_KEY);
}

std::optional<std::string> previous() {
    std::string folder = QLServices::GetDB().GetString(SAVE_PREVIOUS_FOLDER_KEY);
    if (folder.empty()) return std::nullopt;
    return folder;
}

std::optional<std::string> previousName() {
    const std::optional<std::string> folder = previous();
    if (!folder) return std::nullopt;
    const std::string name = ExtractSaveDirectoryNameFromFullPath(*folder);
    // Without the prefix the folder was the root: "/data/saves/" yields "saves", which becomes the
    // empty name.
    return name.starts_with(k_folderPrefix) ? name : "";
}

void Change(const std::string& newFolder) {
    Framework::IPersistencyService& store = QLServices::GetDB();
    // Has to come first, because current() reads the key that the next step overwrites.
    store.SetString(SAVE_PREVIOUS_FOLDER_KEY, GetFullPath(current()));
    store.SetString(SAVE_CURRENT_FOLDER_KEY,
                    IsFullPath(newFolder) ? ExtractSaveDirectoryNameFromFullPath(newFolder) : newFolder);
    store.PersistData();
}

void DeletePrevious() {
    QLServices::GetDB().Remove(SAVE_PREVIOUS_FOLDER_KEY);
    QLServices::GetDB().PersistData();
}

void TakeUp(const std::string& folderName) {
    QLServices::GetDB().SetString(SAVE_CURRENT_FOLDER_KEY, folderName, true);
}

std::vector<std::string> GetAllNames() {
    std::vector<std::string> names;
    std::error_code error;
    // With the error code, a root that is missing or can't be read ends the loop instead of
    // throwing, and the list stays empty.
    for (std::filesystem::directory_iterator entry(root(), error), end; !error && entry != end;
         entry.increment(error)) {
        const std::string name = entry->path().filename().string();
        if (name.starts_with(k_folderPrefix) && entry->is_directory(error)) names.push_back(name);
    }
    // Their numbers are moments, all of one length.
    std::ranges::sort(names, std::greater());
    return names;
}

std::string GetNewName() {
    // The prefix is what GetAllNames and previousName recognise a save folder by, and the number
    // is what the sorting relies on.
    return k_folderPrefix + std::to_string(Ticks::FileTimeNow());
}

void FixPersistedSaveDirectoryFullPaths() {
    KeepNameOnly(SAVE_CURRENT_FOLDER_KEY);
    KeepNameOnly(SAVE_PREVIOUS_FOLDER_KEY);
}

bool IsFullPath(const std::string& path) {
    return std::filesystem::path(path).is_absolute();
}

std::string ExtractSaveDirectoryNameFromFullPath(const std::string& fullPath) {
    const auto path = std::filesystem::path(fullPath).lexically_normal();
    // A path that ends in a separator has no file name of its own: for "/data/saves/" the parent
    // is "/data/saves", whose last part is "saves".
    return (path.has_filename() ? path : path.parent_path()).filename().string();
}

std::string GetFullPath(const std::string& folderName) {
    return CombinePaths(root(), folderName);
}

std::string CombinePaths(const std::string& a, const std::string& b) {
    // If `b` is absolute it replaces `a`, so GetFullPath returns a full path as it is. An empty
    // `b` merely adds a separator at the end.
    return (std::filesystem::path(a) / b).string();
}

}  // namespace Quorlan::Velmora::QLSaveDirectory
