/*
 * Keeps save files in one folder and gets them back after an interrupted write. Save and Delete
 * first refuse bad names and place what still waits in `m_set`, then leave the disk work to
 * SaveFileOnly and DeleteFileOnly. Load asks in the opposite direction: first `m_set`, then the
 * file itself, then the temp beside it. That order has to match the order of writing, as a crash
 * may leave the file, its temp or both.
 */
#include "save/QLLocalSaveManager.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "engine/core/Log.h"
#include "save/QLFileHandler.h"
#include "save/QLFileUtilities.h"
#include "save/QLSaveDirectory.h"

namespace Quorlan::Velmora {

namespace {

void LogLocal(const std::string& text) {
    Engine::Log::Info("[Local Save] " + text);
}
void LogLocalError(const std::string& text) {
    Engine::Log::Error("[Local Save] " + text);
}

}  // namespace

bool QLLocalSaveManager::IsRefused(const std::string& name) {
    // Both separators are refused on all platforms. The letter is taken as unsigned because
    // std::iscntrl is undefined for negative values, which bytes of UTF-8 text can be where char
    // is signed.
    const bool isRefused = name.empty() || std::ranges::any_of(name, [](unsigned char letter) {
                               return letter == '/' || letter == '\\' || std::iscntrl(letter);
                           });
    if (isRefused) LogLocalError("\"" + name + "\" is no name for a save file.");
    return isRefused;
}

std::string QLLocalSaveManager::GetSavePath() const {
    return saveDirectory.empty() ? QLSaveDirectory::root() : QLSaveDirectory::GetFullPath(saveDirectory);
}
std::string QLLocalSaveManager::GetFilePath(const std::string& name) const {
    return QLSaveDirectory::CombinePaths(GetSavePath(), QLFileUtilities::AddExtension(name, EXTENSION));
}
std::string QLLocalSaveManager::GetTempPath(const std::string& name) const {
    // The suffix goes before the extension: "level1" becomes "level1_TEMP.txt". So LoadAll and
    // DeleteAll, which go by extension, find temps too.
    return GetFilePath(name + SUFFIX_TEMP);
}

void QLLocalSaveManager::CreateSaveFolder() const {
    if (QLFileHandler::ExistsFolder(GetSavePath())) return;
    LogLocal("Creating save folder.");
    QLFileHandler::CreateFolder(GetSavePath());
}

bool QLLocalSaveManager::Save(const std::string& bytes, const std::string& name) {
    if (IsRefused(name)) return false;
    // What waits is older than these bytes. Placed later, an entry of the same name would
    // overwrite them.
    PlaceAllFiles();
    CreateSaveFolder();
    return SaveFileOnly(bytes, name);
}

bool QLLocalSaveManager::SaveFileOnly(const std::string& bytes, const std::string& name) {
    // A temp without its file counts as well: after a crash between deleting and moving, it is the
    // one copy left. When neither exists there is nothing to protect, so the bytes go straight to
    // their place.
    const bool isThere = QLFileHandler::Exists(GetFilePath(name)) || QLFileHandler::Exists(GetTempPath(name));
    if (!isThere) {
        LogLocal("There is no save file or temp. Saving directly.");
        return QLFileHandler::Write(GetFilePath(name), bytes);
    }
    // The write replaces an older file beside in one go: it may be the only good one.
    if (!QLFileHandler::Write(GetTempPath(name), bytes)) {
        LogLocalError("Save operation failed for " + name + ".");
        return false;
    }
    // The temp is complete before the old file goes. A crash between these two steps leaves just
    // the temp, which Load then picks up.
    if (!QLFileHandler::Delete(GetFilePath(name)) ||
        !QLFileHandler::Move(GetTempPath(name), GetFilePath(name))) {
        LogLocalError("Move operation failed for " + name + ".");
        return false;
    }
    return true;
}

std::optional<std::string> QLLocalSaveManager::Load(const std::string& name) {
    if (IsRefused(name)) return std::nullopt;
    // What waits is newer than the disk. An entry without bytes is a pending deletion and gives
    // nothing, even while the old file still exists.
    if (const auto waiting = m_set.find(name); waiting != m_set.end()) return waiting->second;
    if (QLFileHandler::Exists(GetFilePath(name))) {
        if (std::optional<std::string> bytes = QLFileHandler::Read(GetFilePath(name))) return bytes;
    }
    if (!QLFileHandler::Exists(GetTempPath(name))) return std::nullopt;
    // Here the file exists but couldn't be read. It makes room for the temp and is kept as a
    // backup. Placing the set inside SetAside can't touch this name, since the lookup above found
    // it isn't waiting.
    if (QLFileHandler::Exists(GetFilePath(name))) SetAside(name);
    // Read before the move, so the caller gets the bytes even when the move fails.
    std::optional<std::string> bytes = QLFileHandler::Read(GetTempPath(name));
    if (QLFileHandler::Move(GetTempPath(name), GetFilePath(name))) {
        LogLocal("Moved " + name + " temp as primary save.");
    } else {
        LogLocal("Moving operation failed while loading for " + name + ".");
    }
    return bytes;
}

std::vector<QLLocalSaveManager::SaveFile> QLLocalSaveManager::LoadAll() {
    PlaceAllFiles();
    // A set, because "level1.txt" and "level1_TEMP.txt" are one save and must be listed once.
    std::set<std::string> names;
    if (QLFileHandler::ExistsFolder(GetSavePath())) {
        for (const std::string& path : QLFileHandler::GetAllFiles(GetSavePath())) {
            if (!QLFileUtilities::HasExtension(path, EXTENSION)) continue;
            if (QLFileUtilities::HasSuffix(path, SUFFIX_BACKUP)) continue;
            std::string name = QLFileUtilities::GetFilename(path);
            // "level1_TEMP" has 11 characters and the suffix 5, so the first 6 remain: "level1".
            if (name.ends_with(SUFFIX_TEMP)) name.resize(name.size() - std::string(SUFFIX_TEMP).size());
            names.insert(std::move(name));
        }
    }
    // Something is left here when PlaceAllFiles got stuck. The list then follows the set rather
    // than the disk: pending files are added, pending deletions taken out.
    for (const auto& [name, bytes] : m_set) {
        if (bytes)
            names.insert(name);
        else
            names.erase(name);
    }
    LogLocal("Loading all " + std::to_string(names.size()) + " save files.");

    std::vector<SaveFile> files;
    // Load may rename files, so it runs after the folder has been listed. A save that can't be
    // read stays in the result without bytes.
    for (const std::string& name : names) files.push_back({name, Load(name)});
    return files;
}

bool QLLocalSaveManager::Has(const std::string& name) const {
    if (const auto waiting = m_set.find(name); waiting != m_set.end()) return waiting->second.has_value();
    return QLFileHandler::Exists(GetFilePath(name)) || QLFileHandler::Exists(GetTempPath(name));
}

void QLLocalSaveManager::Delete(const std::string& name) {
    if (IsRefused(name)) return;
    // A waiting write of this name would otherwise bring the file back after its deletion.
    PlaceAllFiles();
    DeleteFileOnly(name);
}

bool QLLocalSaveManager::DeleteFileOnly(const std::string& name) {
    LogLocal("Deleting " + name);
    const bool isDeleted = QLFileHandler::Delete(GetFilePath(name));
    // The temp's deletion stands first so that it runs even if the other failed. A temp left
    // behind would come back as the save on the next Load.
    return QLFileHandler::Delete(GetTempPath(name)) && isDeleted;
}

void QLLocalSaveManager::DeleteAll() {
    LogLocal("Deleting all saves.");
    // Waiting entries are dropped, not placed, as their files would be deleted right away. Backups
    // of single saves go too, since they end in ".txt".
    m_set.clear();
    if (!QLFileHandler::ExistsFolder(GetSavePath())) return;
    // First, or the next start would bring its files back.
    QLFileHandler::Delete(GetSetPath());
    for (const std::string& path : QLFileHandler::GetAllFiles(GetSavePath())) {
        if (QLFileUtilities::HasExtension(path, EXTENSION)) QLFileHandler::Delete(path);
    }
}

bool QLLocalSaveManager::DeleteFolder(bool recursive) {
    // The root also contains the folders of the other saves.
    if (saveDirectory.empty()) return false;
    LogLocal("Deleting save folder: " + GetSavePath());
    return QLFileHandler::DeleteFolder(GetSavePath(), recursive);
}

bool QLLocalSaveManager::SetAside(const std::string& name) {
    // Load may have given bytes that are still waiting. Placing them first makes the file that is
    // moved away the one the caller found broken.
    PlaceAllFiles();
    return SetFileAside(GetFilePath(name), GetFilePath(name + SUFFIX_BACKUP));
}

// One backup is kept per file: an older one is deleted to free the name. When false comes back,
// the file may still be in its old place.
bool QLLocalSaveManager::SetFileAside(const std::string& path, const std::string& backup) {
    // A copy would need the right to read it.
    if (!QLFileHandler::Delete(backup) || !QLFileHandler::Move(path, backup)) return false;
    LogLocalError("The broken file is kept as " + backup);
    return true;
}

}  // namespace Quorlan::Velmora
