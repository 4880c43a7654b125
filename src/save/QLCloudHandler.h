#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "backend/GameBackendServiceException.h"
#include "save/QLSaveMetaData.h"

namespace Quorlan::Velmora {

/// Save files by name, as Base64; none for a file that was deleted.
using CloudFiles = std::map<std::string, std::optional<std::string>>;

/// A copy in the cloud that isn't this device's own.
struct QLCloudSaveMismatch {
    enum class Action { LoadFromRemote, OverrideRemoteWithLocal, KeepLocalAndDisconnect };

    QLSaveMetaData localMetadata;
    /// None when the copy doesn't say what it stands for: its summary is sent after it, and may be missing.
    std::optional<QLSaveMetaData> remoteMetadata;
    /// As the backend answered.
    std::map<std::string, std::string> remoteData;
};

/// Talks to the backend's store: one text with all save files, one with the figures that they stand for.
namespace QLCloudHandler {

constexpr const char* SAVE_DATA_KEY = "save_data";
constexpr const char* SAVE_METADATA_KEY = "save_metadata";

enum class Result { Success, Fail_BackendException, Fail_DeactivedDevice, Fail_Serialization };
using Callback = std::function<void(Result)>;

/// A partial upload adds to what is there.
void UploadSaveData(const CloudFiles& data, bool isPartial, Callback callback);
void UploadMetaData(const QLSaveMetaData& metaData, Callback callback);

QLSaveMetaData CreateMetaData();
bool HasRemoteSaveData(const std::map<std::string, std::string>& remoteData);
std::optional<std::string> ExtractSaveDataFromRemoteData(
    const std::map<std::string, std::string>& remoteData);
QLCloudSaveMismatch CreateMismatchData(const std::map<std::string, std::string>& remoteData);

/// The backend no longer knows this player: asking again would not help.
bool ShouldDeactivatePlayer(const GameBackendServiceException& exception);

}  // namespace QLCloudHandler

}  // namespace Quorlan::Velmora
