#include <algorithm>

#include "engine/core/Log.h"
#include "framework/Cryptography.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

namespace {

void Log(const std::string& text) {
    Engine::Log::Info("[Save] " + text);
}

bool CanSave() {
    return QLSaveLoad::cloudManager && QLSaveLoad::cloudManager->CanSave();
}

CloudFiles SerializeBase64(const QLSaveLoad::Bytes& files) {
    CloudFiles texts;
    for (const auto& [name, bytes] : files) {
        texts[name] = bytes ? std::optional(Framework::Base64::Encode(*bytes)) : std::nullopt;
    }
    return texts;
}

bool IsEssential(const std::string& fileName) {
    return std::ranges::find(QLSaveLoad::essentialFiles, fileName) != QLSaveLoad::essentialFiles.end();
}

}  // namespace

void QLSaveLoad::CloudSave(Bytes files, CloudCallback callback) {
    if (!CanSave()) {
        Log("Cannot do cloud save right now.");
        return;
    }
    Log("Will try doing cloud save for " + std::to_string(files.size()) + " files.");
    Bytes pending = GetCloudPendingData(files);
    Log("There are " + std::to_string(pending.size()) + " pending data that will also be saved.");
    files.merge(pending);
    if (files.empty()) {
        Log("There is no data to be saved to cloud.");
        return;
    }
    cloudManager->Save(SerializeBase64(files), true, [callback](bool succeeded) {
        if (succeeded)
            CloudSavePending(callback);
        else if (callback)
            callback(false);
    });
}

void QLSaveLoad::CloudSavePending(CloudCallback callback) {
    if (!CanSave()) {
        Log("Cannot do cloud save pending right now.");
        return;
    }
    const Bytes pending = GetCloudPendingData({});
    if (pending.empty()) {
        Log("There is no pending data to save.");
        return;
    }
    Log("Saving " + std::to_string(pending.size()) + " pending data to cloud.");
    cloudManager->Save(SerializeBase64(pending), true, std::move(callback));
}

void QLSaveLoad::CloudSaveAll(CloudCallback callback) {
    if (!CanSave()) {
        Log("Cannot do cloud save all right now.");
        return;
    }
    Log("Saving all save data to cloud.");
    SaveSet::SaveNow(false);
    Bytes files;
    for (QLLocalSaveManager::SaveFile& file : localManager->LoadAll()) {
        // One without content would be deleted there.
        if (file.bytes) files[file.name] = std::move(file.bytes);
    }
    cloudManager->Save(SerializeBase64(files), false, std::move(callback));
}

QLSaveLoad::Bytes QLSaveLoad::GetCloudPendingData(const Bytes& except) {
    Bytes pending;
    for (const std::string& name : cloudManager->pendingData) {
        if (except.contains(name)) continue;
        std::optional<std::string> bytes = GetData(name);
        if (!bytes && HasData(name))
            Log("Failed to serialize " + name + " for cloud save. Skipping.");
        else
            pending[name] = std::move(bytes);
    }
    return pending;
}

std::optional<std::string> QLSaveLoad::GetData(const std::string& fileName) {
    if (!IsEssential(fileName)) return GetFile(fileName);
    for (const auto& [name, record] : GetEssentialSaveObjects()) {
        if (name == fileName) return Serialize(*record);
    }
    return std::nullopt;
}

bool QLSaveLoad::HasData(const std::string& fileName) {
    return IsEssential(fileName) || HasFile(fileName);
}

}  // namespace Quorlan::Velmora
