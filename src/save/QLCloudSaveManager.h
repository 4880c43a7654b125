#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>

#include "save/QLCloudHandler.h"

namespace Quorlan::Velmora {

/// Keeps a copy of the saves on the backend while the player wants one. Every file that is saved is sent;
/// what could not be sent waits, also over restarts.
class QLCloudSaveManager {
  public:
    using Callback = std::function<void()>;
    using SuccessCallback = std::function<void(bool succeeded)>;

    struct SyncInfo {
        /// UTC, in seconds since 1970.
        double time = 0;
        bool didFail = false;
    };
    enum class Result { Success, Fail_NotAuthenticated, Fail_Mismatch, Fail_Backend };
    using ActivationCallback = std::function<void(Result, std::optional<QLCloudSaveMismatch>)>;

    /// Signs the player in, and hears whether the backend still knows them.
    void Initialize(Callback callback);
    /// With the token of the player's social network account. A copy that is there already is a mismatch,
    /// which the player resolves.
    void Activate(const std::string& accessToken, ActivationCallback callback);
    void Deactivate();
    void ResolveMismatch(const QLCloudSaveMismatch& mismatch, QLCloudSaveMismatch::Action chosenOption,
                         SuccessCallback callback);

    bool CanSave() const { return isReady() && isActive(); }
    /// One upload at a time: what comes meanwhile waits, without a call back.
    void Save(const CloudFiles& data, bool isPartial, SuccessCallback callback);
    void OnApplicationPause();

    /// The player wants a copy.
    bool isActive() const;
    void SetActive(bool active);
    /// The player is signed in.
    bool isReady() const;
    bool didLastSyncFail() const { return lastSync && lastSync->didFail; }

    /// Files whose newest state isn't known to have arrived.
    std::set<std::string> pendingData;
    bool isSyncing = false;
    std::optional<SyncInfo> lastSync;
    std::optional<SyncInfo> lastSuccessfullSync;

    static void Log(const std::string& message);

  private:
    void TakeOverOldBookkeeping();
    void CheckIfPlayerIsActive(Callback callback);
    void FinishSave(const CloudFiles& data, QLCloudHandler::Result result, const SuccessCallback& callback);

    /// Files that changed again since the upload began.
    std::set<std::string> m_savedWhileSyncing;
};

}  // namespace Quorlan::Velmora
