/*
 * Finds content files through an index held in memory. SetRoot walks the folders directly below
 * the root and files what lies in them, at any depth, under the folder's name; files in the root
 * itself are left out. FindPath, ReadText and Names read that index, so before SetRoot they find
 * nothing.
 */
#include "engine/resources/Resources.h"

#include <filesystem>
#include <map>

#include "engine/core/DeveloperErrors.h"
#include "engine/core/Files.h"

namespace Quorlan::Engine::Resources {

namespace {

/// Each file stands under its name with and without the ending.
struct FolderIndex {
    // std::less<> lets a string_view be looked up without building a string.
    std::map<std::string, std::string, std::less<>> byFileName;
    std::map<std::string, std::string, std::less<>> byName;
};

std::map<std::string, FolderIndex, std::less<>>& Index() {
    static std::map<std::string, FolderIndex, std::less<>> index;
    return index;
}

void IndexFolder(const std::filesystem::path& folder) {
    FolderIndex& names = Index()[folder.filename().string()];
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        // generic_string below writes this with forward slashes on every platform, so names are
        // the same everywhere.
        const std::filesystem::path name = std::filesystem::relative(entry.path(), folder);
        names.byFileName.emplace(name.generic_string(), entry.path().string());
        // Drops the last ending from a copy: "a.b.txt" becomes "a.b". Of files that then share a
        // name, emplace keeps the first one met.
        names.byName.emplace(std::filesystem::path(name).replace_extension().generic_string(),
                             entry.path().string());
    }
}

}  // namespace

void SetRoot(const std::string& folder) {
    // Cleared before reading, so an unreadable folder leaves an empty index and not the old one.
    Index().clear();
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
        if (entry.is_directory()) IndexFolder(entry.path());
    }
    if (error)
        DeveloperErrors::Report("The content folder \"" + folder + "\" cannot be read: " + error.message());
}

std::optional<std::string> FindPath(std::string_view folder, std::string_view name) {
    const auto names = Index().find(folder);
    if (names == Index().end()) return std::nullopt;
    // Names without an ending go first: "a.b" finds "a.b.txt" before a file called just "a.b".
    for (const auto* files : {&names->second.byName, &names->second.byFileName}) {
        const auto found = files->find(name);
        if (found != files->end()) return found->second;
    }
    return std::nullopt;
}

std::optional<std::string> ReadText(std::string_view folder, std::string_view name) {
    const std::optional<std::string> path = FindPath(folder, name);
    return path ? Files::Read(*path) : std::nullopt;
}

std::vector<std::string> Names(std::string_view folder) {
    std::vector<std::string> result;
    const auto names = Index().find(folder);
    if (names == Index().end()) return result;
    // The map yields the names in order, and files that differ only in their ending appear once.
    for (const auto& [name, path] : names->second.byName) result.push_back(name);
    return result;
}

}  // namespace Quorlan::Engine::Resources
