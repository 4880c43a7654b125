#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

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

    /// Not before the backend has said that the player still plays on this device: an old one must not write
    /// over the newer game.
    bool CanSave() const { return isReady() && isActive() && m_isPlayerConfirmed; }
    /// For when the backend couldn't be asked yet, or the player couldn't even be signed in. Calls back once
    /// CanSave is true, or never.
    void TryConfirmPlayer(Callback callback);
    /// One upload at a time: while one is under way, the names wait and the answer is no.
    void Save(const CloudFiles& data, bool isPartial, SuccessCallback callback);
    /// What got no answer for so long, in seconds, has failed.
    static constexpr double k_longestSilence = 60;
    /// Once a frame.
    void NoticeSilence();
    /// Now, or after the upload that is under way.
    void WhenIdle(Callback action);
    void OnApplicationPause();

    /// The player wants a copy.
    bool isActive() const;
    void SetActive(bool active);
    /// The player is signed in.
    bool isReady() const;
    /// The player wants a copy, but what was saved last didn't get there.
    bool IsOutOfReach() const { return !isSyncing && isActive() && (!CanSave() || didLastSyncFail()); }
    bool didLastSyncFail() const { return lastSync && lastSync->didFail; }

    /// Files whose newest state isn't known to have arrived.
    std::set<std::string> pendingData;
    bool isSyncing = false;
    std::optional<SyncInfo> lastSync;
    std::optional<SyncInfo> lastSuccessfullSync;

    static void Log(const std::string& message);

  private:
    void TakeOverOldBookkeeping();
    bool IsAskingForPlayer() const;
    void CheckIfPlayerIsActive(Callback callback);
    void FinishSave(const std::set<std::string>& names, bool isPartial, QLCloudHandler::Result result);
    /// Nothing happens when it has come to its end before.
    void EndUpload(QLCloudHandler::Result result);

    /// What its answer does; empty while none is under way.
    std::function<void(QLCloudHandler::Result)> m_onUploadEnd;
    std::int64_t m_uploadNumber = 0;
    /// In seconds of the running game.
    double m_uploadStart = 0;

    bool m_isPlayerConfirmed = false;
    std::optional<double> m_askedForPlayerAt;
    /// Files that changed again since the upload began.
    std::set<std::string> m_savedWhileSyncing;
    std::vector<Callback> m_waiting;
};

}  // namespace Quorlan::Velmora
