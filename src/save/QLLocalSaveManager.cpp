#include "save/QLLocalSaveManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "save/QLFileHandler.h"
#include "save/QLFileUtilities.h"
#include "save/QLSaveDirectory.h"

namespace Quorlan::Velmora {

namespace {

void Log(const std::string& text) {
    Engine::Log::Info("[Local Save] " + text);
}
void LogError(const std::string& text) {
    Engine::Log::Error("[Local Save] " + text);
}

bool IsRefused(const std::string& name) {
    const bool leadsElsewhere = name.empty() || name.find_first_of(std::string_view("/\\\0", 3)) != name.npos;
    if (leadsElsewhere) LogError("\"" + name + "\" is no name for a save file.");
    return leadsElsewhere;
}

}  // namespace

std::string QLLocalSaveManager::GetSavePath() const {
    return saveDirectory.empty() ? QLSaveDirectory::root() : QLSaveDirectory::GetFullPath(saveDirectory);
}
std::string QLLocalSaveManager::GetFilePath(const std::string& name) const {
    return QLSaveDirectory::CombinePaths(GetSavePath(), QLFileUtilities::AddExtension(name, EXTENSION));
}
std::string QLLocalSaveManager::GetTempPath(const std::string& name) const {
    return GetFilePath(name + SUFFIX_TEMP);
}

bool QLLocalSaveManager::Save(const std::string& bytes, const std::string& name) {
    if (IsRefused(name)) return false;
    if (!QLFileHandler::ExistsFolder(GetSavePath())) {
        Log("Creating save folder.");
        QLFileHandler::CreateFolder(GetSavePath());
    }
    if (!Has(name)) {
        Log("There is no save file or temp. Saving directly.");
        return QLFileHandler::Write(GetFilePath(name), bytes);
    }
    // The write replaces an older file beside in one go: it may be the only good one.
    if (!QLFileHandler::Write(GetTempPath(name), bytes)) {
        LogError("Save operation failed for " + name + ".");
        return false;
    }
    if (!QLFileHandler::Delete(GetFilePath(name)) ||
        !QLFileHandler::Move(GetTempPath(name), GetFilePath(name))) {
        LogError("Move operation failed for " + name + ".");
        return false;
    }
    return true;
}

std::optional<std::string> QLLocalSaveManager::Load(const std::string& name) {
    if (IsRefused(name)) return std::nullopt;
    if (QLFileHandler::Exists(GetFilePath(name))) {
        if (std::optional<std::string> bytes = QLFileHandler::Read(GetFilePath(name))) return bytes;
    }
    if (!QLFileHandler::Exists(GetTempPath(name))) return std::nullopt;
    std::optional<std::string> bytes = QLFileHandler::Read(GetTempPath(name));
    if (QLFileHandler::Move(GetTempPath(name), GetFilePath(name))) {
        Log("Moved " + name + " temp as primary save.");
    } else {
        Log("Moving operation failed while loading for " + name + ".");
    }
    return bytes;
}

std::vector<QLLocalSaveManager::SaveFile> QLLocalSaveManager::LoadAll() const {
    std::vector<std::string> paths;
    if (QLFileHandler::ExistsFolder(GetSavePath())) paths = QLFileHandler::GetAllFiles(GetSavePath());
    std::erase_if(paths, [this](const std::string& path) {
        if (!QLFileUtilities::HasExtension(path, EXTENSION)) return true;
        if (QLFileUtilities::HasSuffix(path, SUFFIX_BACKUP)) return true;
        if (!QLFileUtilities::HasSuffix(path, SUFFIX_TEMP)) return false;
        const std::string name = QLFileUtilities::GetFilename(path);
        return QLFileHandler::Exists(
            GetFilePath(name.substr(0, name.size() - std::string(SUFFIX_TEMP).size())));
    });
    Log("Loading all " + std::to_string(paths.size()) + " save files.");

    std::vector<SaveFile> files;
    for (const std::string& path : paths) {
        std::string name = QLFileUtilities::GetFilename(path);
        if (name.ends_with(SUFFIX_TEMP)) name.resize(name.size() - std::string(SUFFIX_TEMP).size());
        files.push_back({std::move(name), QLFileHandler::Read(path)});
    }
    return files;
}

bool QLLocalSaveManager::Has(const std::string& name) const {
    return QLFileHandler::Exists(GetFilePath(name)) || QLFileHandler::Exists(GetTempPath(name));
}

void QLLocalSaveManager::Delete(const std::string& name) {
    if (IsRefused(name)) return;
    Log("Deleting " + name);
    QLFileHandler::Delete(GetFilePath(name));
    QLFileHandler::Delete(GetTempPath(name));
}

void QLLocalSaveManager::DeleteAll() {
    Log("Deleting all saves.");
    if (!QLFileHandler::ExistsFolder(GetSavePath())) return;
    for (const std::string& path : QLFileHandler::GetAllFiles(GetSavePath())) {
        if (QLFileUtilities::HasExtension(path, EXTENSION)) QLFileHandler::Delete(path);
    }
}

bool QLLocalSaveManager::DeleteFolder(bool recursive) {
    if (saveDirectory.empty()) return false;
    Log("Deleting save folder: " + GetSavePath());
    return QLFileHandler::DeleteFolder(GetSavePath(), recursive);
}

bool QLLocalSaveManager::SetAside(const std::string& name) {
    const std::string backup = GetFilePath(name + SUFFIX_BACKUP);
    if (!QLFileHandler::Copy(GetFilePath(name), backup) || !QLFileHandler::Delete(GetFilePath(name)))
        return false;
    LogError("The broken file is kept as " + backup);
    return true;
}

}  // namespace Quorlan::Velmora
