#pragma once

#include <optional>
#include <string>
#include <vector>

/// Which folder holds the saves. A downloaded save goes into a new folder, which then becomes the current
/// one; on a fresh installation the name is empty and the files lie in the root itself.
namespace Quorlan::Velmora::QLSaveDirectory {

constexpr const char* SAVE_CURRENT_FOLDER_KEY = "ql_save_folder_path";
constexpr const char* SAVE_PREVIOUS_FOLDER_KEY = "ql_save_previous_folder_path";

/// A folder that holds nothing but saves.
std::string root();
std::string current();
std::optional<std::string> previous();
/// As `current` would name it, which is empty for the root itself.
std::optional<std::string> previousName();

/// Takes a name or a full path, of which the last name counts.
void Change(const std::string& newFolder);
void DeletePrevious();
/// Makes it the current one where none was known.
void TakeUp(const std::string& folderName);
/// Below the root, the newest first.
std::vector<std::string> GetAllNames();
/// "save_133800000000000000"
std::string GetNewName();
/// Early versions stored full paths, which differ after the game has moved.
void FixPersistedSaveDirectoryFullPaths();

bool IsFullPath(const std::string& path);
std::string ExtractSaveDirectoryNameFromFullPath(const std::string& fullPath);
std::string GetFullPath(const std::string& folderName);
std::string CombinePaths(const std::string& a, const std::string& b);

}  // namespace Quorlan::Velmora::QLSaveDirectory
