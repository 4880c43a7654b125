/*
 * Sends saved files to the cloud as Base64 text under their file names. CloudSave joins the
 * caller's files with those named in cloudManager->pendingData, and after a successful upload goes
 * on to CloudSavePending, which makes one more upload at most. CloudSaveAll waits until the
 * manager is idle and then sends the whole folder instead. Pending bytes come from the local
 * manager, not from the live game. A path that can't begin an upload answers the callback with
 * false itself, and one with nothing to send answers true.
 */
#include "engine/core/Log.h"
#include "framework/Cryptography.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLSaveLoad.h"

namespace Quorlan::Velmora {

namespace {

void LogUpload(const std::string& text) {
    Engine::Log::Info("[Save] " + text);
}

bool CanSave() {
    return QLSaveLoad::cloudManager && QLSaveLoad::cloudManager->CanSave();
}

// A file without bytes keeps its place as an empty optional, so that the name of a deleted file
// still reaches the manager. The bytes "abc" become "YWJj".
CloudFiles SerializeBase64(const QLSaveLoad::Bytes& files) {
    CloudFiles texts;
    for (const auto& [name, bytes] : files) {
        texts[name] = bytes ? std::optional(Framework::Base64::Encode(*bytes)) : std::nullopt;
    }
    return texts;
}

void Answer(const QLSaveLoad::CloudCallback& callback, bool succeeded) {
    if (callback) callback(succeeded);
}

}  // namespace

void QLSaveLoad::CloudSave(Bytes files, CloudCallback callback) {
    if (!CanSave()) {
        LogUpload("Cannot do cloud save right now.");
        Answer(callback, false);
        // The caller has its answer already, so the later CloudSaveAll carries no callback: with
        // it, the caller would be answered twice.
        if (cloudManager) cloudManager->TryConfirmPlayer([] { CloudSaveAll(); });
        return;
    }
    LogUpload("Will try doing cloud save for " + std::to_string(files.size()) + " files.");
    // Names that the caller gave are left out, so its bytes win over those in the folder. With
    // files A and B given, and B and C pending, this holds C, and the merge makes A, B and C.
    Bytes pending = GetCloudPendingData(files);
    LogUpload("There are " + std::to_string(pending.size()) + " pending data that will also be saved.");
    files.merge(pending);
    if (files.empty()) {
        LogUpload("There is no data to be saved to cloud.");
        Answer(callback, true);
        return;
    }
    // On success the pending round answers in place of this one, so that the callback is called
    // once. If that round fails, the caller hears false although its own files went up.
    cloudManager->Save(SerializeBase64(files), true, [callback](bool succeeded) {
        if (succeeded)
            CloudSavePending(callback);
        else
            Answer(callback, false);
    });
}

void QLSaveLoad::CloudSavePending(CloudCallback callback) {
    if (!CanSave()) {
        LogUpload("Cannot do cloud save pending right now.");
        Answer(callback, false);
        return;
    }
    const Bytes pending = GetCloudPendingData({});
    if (pending.empty()) {
        LogUpload("There is no pending data to save.");
        Answer(callback, true);
        return;
    }
    LogUpload("Saving " + std::to_string(pending.size()) + " pending data to cloud.");
    cloudManager->Save(SerializeBase64(pending), true, std::move(callback));
}

void QLSaveLoad::CloudSaveAll(CloudCallback callback) {
    if (!cloudManager) return Answer(callback, false);
    cloudManager->WhenIdle([callback] { CloudSaveAllNow(callback); });
}

// Runs after the wait, so CanSave is asked and the folder read as things stand then, not as they
// stood when CloudSaveAll was called.
void QLSaveLoad::CloudSaveAllNow(const CloudCallback& callback) {
    if (!CanSave()) {
        LogUpload("Cannot do cloud save all right now.");
        Answer(callback, false);
        return;
    }
    LogUpload("Saving all save data to cloud.");
    Bytes files;
    for (QLLocalSaveManager::SaveFile& file : Local().LoadAll()) {
        if (!file.bytes) {
            LogUpload("Can't read " + file.name +
                      ". The copy in the cloud would lose it, and stays as it is.");
            Answer(callback, false);
            return;
        }
        files[file.name] = std::move(file.bytes);
    }
    cloudManager->Save(SerializeBase64(files), false, [callback](bool succeeded) {
        // Answered before the pending round, which runs without a callback: its failure can't
        // change the answer for the full set.
        Answer(callback, succeeded);
        if (succeeded) CloudSavePending();
    });
}

// Needs a cloudManager: both callers ask CanSave first, which is false without one.
QLSaveLoad::Bytes QLSaveLoad::GetCloudPendingData(const Bytes& except) {
    Bytes pending;
    for (const std::string& name : cloudManager->pendingData) {
        if (except.contains(name)) continue;
        // As it was saved last, not as the game has it now: the copy is of one moment, too.
        std::optional<std::string> bytes = Local().Load(name);
        // Missing bytes have two meanings. A file that is there but can't be read is skipped,
        // while one that is gone goes in as an empty optional, which stands for a deletion.
        // Without the check, an unreadable file would be sent as deleted.
        if (!bytes && Local().Has(name))
            LogUpload("Failed to read " + name + " for cloud save. Skipping.");
        else
            pending[name] = std::move(bytes);
    }
    return pending;
}

}  // namespace Quorlan::Velmora
