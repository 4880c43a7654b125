#include "save/QLCloudSaveManager.h"

#include <nlohmann/json.hpp>
#include <utility>

#include "backend/AuthenticationModule.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendService.h"
#include "backend/PersistencyModule.h"
#include "backend/QLServices.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "foundation/Ticks.h"
#include "foundation/VLConsts.h"
#include "framework/storage/IPersistencyService.h"
#include "save/QLLocalSaveManager.h"
#include "save/QLPersistance.h"
#include "save/QLSaveLoad.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_isActiveKey = "is_cloud_sync_enabled";
constexpr const char* k_pendingKey = "pending_data";
constexpr const char* k_oldLastSyncKey = "last_sync_time";

template <typename Names>
std::string Joined(const Names& names) {
    std::string text;
    for (const std::string& name : names) text += (text.empty() ? "" : ", ") + name;
    return text;
}

std::set<std::string> NamesOf(const CloudFiles& data) {
    std::set<std::string> names;
    for (const auto& [name, content] : data) names.insert(name);
    return names;
}

}  // namespace

void QLCloudSaveManager::Log(const std::string& message) {
    Engine::Log::Info("[CloudSave] " + message);
}

bool QLCloudSaveManager::isActive() const {
    return QLServices::GetDB().GetBool(k_isActiveKey);
}
void QLCloudSaveManager::SetActive(bool active) {
    QLServices::GetDB().SetBool(k_isActiveKey, active, true);
    // Who switches it on has just heard from the backend.
    m_isPlayerConfirmed = active;
}
bool QLCloudSaveManager::isReady() const {
    return QLServices::GetGameBackendService().IsAuthenticated();
}

// --- start ---

void QLCloudSaveManager::TakeOverOldBookkeeping() {
    Framework::IPersistencyService& store = QLServices::GetDB();
    if (!store.HasKey(k_oldLastSyncKey)) return;
    Log("Migrating from previous sync time bookkeeping to the new one.");
    lastSuccessfullSync = SyncInfo{Ticks::FileTimeToUtc(store.GetLong(k_oldLastSyncKey)), false};
    store.Remove(k_oldLastSyncKey);
}

void QLCloudSaveManager::Initialize(Callback callback) {
    TakeOverOldBookkeeping();
    // Without a game here, the copy is all there is. The player finds it when he connects again.
    if (isActive() && !QLSaveLoad::Local().Has(QLSaveLoad::PLAYER)) Deactivate();
    if (QLPersistance::Has(k_pendingKey)) {
        if (auto names = QLPersistance::GetObject<std::set<std::string>>(k_pendingKey)) {
            pendingData = std::move(*names);
            Log("There are " + std::to_string(pendingData.size()) + " pending data: (" + Joined(pendingData) +
                ")");
        }
    }
    AuthenticationGBSModule* authentication = GameBackend::AuthenticationModule();
    if (!authentication) {
        Log("Enabling cloud save failed! GameBackend Authentication module is not ready!");
        return;
    }
    authentication->Authenticate(
        [this, callback] {
            Log("Backend successfully authenticated");
            if (isActive())
                CheckIfPlayerIsActive(callback);
            else
                callback();
        },
        [callback](const GameBackendServiceException& error) {
            Log("Error while authenticating to backend: " + std::string(error.what()));
            callback();
        });
}

bool QLCloudSaveManager::IsAskingForPlayer() const {
    return m_askedForPlayerAt && Engine::Time::UnscaledNow() - *m_askedForPlayerAt < k_longestSilence;
}

void QLCloudSaveManager::TryConfirmPlayer(Callback callback) {
    AuthenticationGBSModule* authentication = GameBackend::AuthenticationModule();
    if (!authentication || !isActive() || m_isPlayerConfirmed || IsAskingForPlayer()) return;
    const auto ask = [this, callback] {
        CheckIfPlayerIsActive([this, callback] {
            if (CanSave()) callback();
        });
    };
    if (isReady()) return ask();
    m_askedForPlayerAt = Engine::Time::UnscaledNow();
    authentication->Authenticate(ask, [this](const GameBackendServiceException& error) {
        m_askedForPlayerAt.reset();
        Log("Error while authenticating to backend: " + std::string(error.what()));
    });
}

void QLCloudSaveManager::CheckIfPlayerIsActive(Callback callback) {
    Log("Cloud sync is active, will check if player is active");
    m_askedForPlayerAt = Engine::Time::UnscaledNow();
    GameBackend::AuthenticationModule()->IsPlayerActive(
        [this, callback](bool isPlayerActive, const std::string& reason) {
            m_askedForPlayerAt.reset();
            m_isPlayerConfirmed = isPlayerActive;
            if (isPlayerActive) {
                Log("Player is still active");
            } else {
                Log("Player is not active with reason: " + reason);
                Deactivate();
            }
            callback();
        },
        [this, callback](const GameBackendServiceException& error) {
            m_askedForPlayerAt.reset();
            if (QLCloudHandler::ShouldDeactivatePlayer(error)) {
                Log("Fatal error while checking if player is active. Deactivating device: " +
                    std::string(error.what()));
                Deactivate();
            } else {
                Log("Device mapping won't be tried");
                Log("Error while checking if player is active: " + std::string(error.what()));
            }
            callback();
        });
}

// --- the player's choice ---

void QLCloudSaveManager::Activate(const std::string& accessToken, ActivationCallback callback) {
    PersistencyGBSModule* store = GameBackend::PersistencyModule();
    if (!isReady() || !store) {
        Log("Is not authenticated with backend");
        if (callback) callback(Result::Fail_NotAuthenticated, std::nullopt);
        return;
    }
    store->SyncDataWithFacebookAuth(
        accessToken,
        [this, callback](const RemoteData& remoteData) {
            Log("Activation with the backend succeeded");
            if (!QLCloudHandler::HasRemoteSaveData(remoteData)) {
                Log("No mismatch");
                SetActive(true);
                SaveSet::SaveNow(false);
                QLSaveLoad::CloudSaveAll();
                if (callback) callback(Result::Success, std::nullopt);
                return;
            }
            Log("Mismatch!");
            if (callback) callback(Result::Fail_Mismatch, QLCloudHandler::CreateMismatchData(remoteData));
        },
        [this, callback](const GameBackendServiceException& error) {
            Log("Device mapping won't be tried");
            Log("Error while activating with backend: " + std::string(error.what()));
            SetActive(false);
            if (callback) callback(Result::Fail_Backend, std::nullopt);
        });
}

void QLCloudSaveManager::ResolveMismatch(const QLCloudSaveMismatch& mismatch,
                                         QLCloudSaveMismatch::Action chosenOption, SuccessCallback callback) {
    const auto answer = [callback](bool succeeded) {
        if (callback) callback(succeeded);
    };
    switch (chosenOption) {
        case QLCloudSaveMismatch::Action::LoadFromRemote: {
            const auto files = QLCloudHandler::ExtractSaveDataFromRemoteData(mismatch.remoteData);
            const bool isReplaced = files && QLSaveLoad::ReplaceSave(*files);
            if (files) SetActive(isReplaced);
            if (isReplaced) pendingData.clear();
            // What the old game still sends would stay among the files of this one.
            if (isReplaced && isSyncing) QLSaveLoad::CloudSaveAll();
            answer(isReplaced);
            break;
        }
        case QLCloudSaveMismatch::Action::OverrideRemoteWithLocal:
            SetActive(true);
            SaveSet::SaveNow(false);
            QLSaveLoad::CloudSaveAll([this, answer](bool succeeded) {
                // The copy is still the other game: files of this one must not get among them.
                if (!succeeded) SetActive(false);
                answer(succeeded);
            });
            break;
        case QLCloudSaveMismatch::Action::KeepLocalAndDisconnect:
            SetActive(false);
            answer(true);
            break;
    }
}

// --- uploads ---

void QLCloudSaveManager::Save(const CloudFiles& data, bool isPartial, SuccessCallback callback) {
    const auto answer = [callback](bool succeeded) {
        if (callback) callback(succeeded);
    };
    if (!CanSave()) return answer(false);
    const std::set<std::string> names = NamesOf(data);
    pendingData.insert(names.begin(), names.end());
    if (isSyncing) {
        m_savedWhileSyncing.insert(names.begin(), names.end());
        Log("Is already saving. Will skip.");
        return answer(false);
    }
    isSyncing = true;
    m_savedWhileSyncing.clear();
    if (!lastSync) lastSync = SyncInfo{Engine::Time::Utc(), false};
    lastSync->didFail = false;
    Log("Saving: " + Joined(names));
    m_uploadStart = Engine::Time::UnscaledNow();
    m_onUploadEnd = [this, names, isPartial, answer](QLCloudHandler::Result result) {
        FinishSave(names, isPartial, result);
        answer(result == QLCloudHandler::Result::Success);
        for (Callback& action : std::exchange(m_waiting, {})) WhenIdle(std::move(action));
    };
    const std::int64_t number = ++m_uploadNumber;
    QLCloudHandler::UploadSaveData(data, isPartial, [this, names, number](QLCloudHandler::Result result) {
        if (number == m_uploadNumber && m_onUploadEnd) return EndUpload(result);
        // It may have come after a newer one, and written over it.
        Log("An upload that had been given up was answered: " + Joined(names));
        pendingData.insert(names.begin(), names.end());
        m_savedWhileSyncing.insert(names.begin(), names.end());
    });
}

void QLCloudSaveManager::EndUpload(QLCloudHandler::Result result) {
    if (m_onUploadEnd) std::exchange(m_onUploadEnd, nullptr)(result);
}

void QLCloudSaveManager::NoticeSilence() {
    if (!isSyncing || Engine::Time::UnscaledNow() - m_uploadStart < k_longestSilence) return;
    Log("The upload got no answer.");
    EndUpload(QLCloudHandler::Result::Fail_BackendException);
}

void QLCloudSaveManager::FinishSave(const std::set<std::string>& names, bool isPartial,
                                    QLCloudHandler::Result result) {
    isSyncing = false;
    const bool succeeded = result == QLCloudHandler::Result::Success;
    if (succeeded) {
        // A whole copy also lacks what had to be deleted there.
        std::erase_if(pendingData, [&](const std::string& name) {
            return (!isPartial || names.contains(name)) && !m_savedWhileSyncing.contains(name);
        });
        lastSuccessfullSync = SyncInfo{Engine::Time::Utc(), false};
    }
    lastSync->didFail = !succeeded;
    if (result == QLCloudHandler::Result::Fail_DeactivedDevice) Deactivate();
}

void QLCloudSaveManager::WhenIdle(Callback action) {
    if (isSyncing)
        m_waiting.push_back(std::move(action));
    else
        action();
}

void QLCloudSaveManager::OnApplicationPause() {
    QLPersistance::SetObject(k_pendingKey, pendingData);
    if (isActive() && isSyncing && lastSync) lastSync->didFail = true;
}

}  // namespace Quorlan::Velmora
