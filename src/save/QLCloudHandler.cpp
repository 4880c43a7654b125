#include "save/QLCloudHandler.h"

#include <nlohmann/json.hpp>

#include "backend/GameBackend.h"
#include "backend/PersistencyModule.h"
#include "engine/core/JsonText.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "foundation/QLJson.h"
#include "framework/TimeUtils.h"
#include "framework/app/QLApp.h"
#include "save/QLCloudSaveManager.h"

namespace Quorlan::Velmora::QLCloudHandler {

namespace {

void LogCloudError(const std::string& text) {
    Engine::Log::Error("[CloudSave] " + text);
}

void SendSaveData(PersistencyGBSModule& store, const std::string& text, bool isPartial, Callback callback) {
    const auto onSuccess = [callback] {
        QLCloudSaveManager::Log("Save data is uploaded.");
        UploadMetaData(CreateMetaData(), callback);
    };
    const auto onError = [callback](const GameBackendServiceException& error) {
        const bool isFatal = ShouldDeactivatePlayer(error);
        LogCloudError(
            (isFatal ? "Fatal error. Deactivating device: " : "Exception while setting data to backend: ") +
            std::string(error.what()));
        callback(isFatal ? Result::Fail_DeactivedDevice : Result::Fail_BackendException);
    };
    if (isPartial)
        store.SetDataPartially(SAVE_DATA_KEY, text, onSuccess, onError);
    else
        store.SetData(SAVE_DATA_KEY, text, onSuccess, onError);
}

}  // namespace

void UploadSaveData(const CloudFiles& data, bool isPartial, Callback callback) {
    QLCloudSaveManager::Log("Uploading save data");
    nlohmann::json json = nlohmann::json::object();
    for (const auto& [name, content] : data)
        json[name] = content ? nlohmann::json(*content) : nlohmann::json();
    const std::optional<std::string> text = QLJson::Serialize(json);
    if (!text) {
        QLCloudSaveManager::Log("Save data couldn't be serialized");
        callback(Result::Fail_Serialization);
        return;
    }
    PersistencyGBSModule* store = GameBackend::PersistencyModule();
    if (!store) {
        LogCloudError("The backend has no store for saves.");
        callback(Result::Fail_BackendException);
        return;
    }
    if (isPartial) QLCloudSaveManager::Log("Doing a partial save.");
    SendSaveData(*store, *text, isPartial, std::move(callback));
}

void UploadMetaData(const QLSaveMetaData& metaData, Callback callback) {
    QLCloudSaveManager::Log("Uploading meta data");
    const std::optional<std::string> text = QLJson::Serialize(metaData);
    if (!text) {
        QLCloudSaveManager::Log("Cloudn't serialize meta data");
        callback(Result::Fail_Serialization);
        return;
    }
    GameBackend::PersistencyModule()->SetData(
        SAVE_METADATA_KEY, *text,
        [callback] {
            QLCloudSaveManager::Log("meta data is uploaded");
            callback(Result::Success);
        },
        [callback](const GameBackendServiceException& error) {
            LogCloudError("Exception while getting metadata from backend: " + std::string(error.what()));
            callback(Result::Fail_BackendException);
        });
}

bool HasRemoteSaveData(const std::map<std::string, std::string>& remoteData) {
    return remoteData.contains(SAVE_DATA_KEY);
}

std::optional<std::string> ExtractSaveDataFromRemoteData(
    const std::map<std::string, std::string>& remoteData) {
    const auto found = remoteData.find(SAVE_DATA_KEY);
    if (found == remoteData.end()) return std::nullopt;
    return found->second;
}

QLCloudSaveMismatch CreateMismatchData(const std::map<std::string, std::string>& remoteData) {
    QLCloudSaveMismatch mismatch{CreateMetaData(), std::nullopt, remoteData};
    if (const auto found = remoteData.find(SAVE_METADATA_KEY); found != remoteData.end())
        mismatch.remoteMetadata = QLJson::Deserialize<QLSaveMetaData>(found->second);
    return mismatch;
}

bool ShouldDeactivatePlayer(const GameBackendServiceException& exception) {
    const nlohmann::json answer = Engine::TryReadJson<nlohmann::json>(exception.rawAsJSON);
    const auto type = nlohmann::json::json_pointer("/result/type");
    if (!answer.contains(type) || !answer[type].is_string()) return false;
    const std::string fault = answer[type];
    return fault == "ERROR_GAME_DATA_NOT_FOUND" || fault == "ERROR_INVALID_PLAYER_ID" ||
           fault == "ERROR_PLAYER_NOT_FOUND";
}

}  // namespace Quorlan::Velmora::QLCloudHandler
