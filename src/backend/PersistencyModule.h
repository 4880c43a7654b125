#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "backend/GameBackendModule.h"

namespace Quorlan::Velmora {

using RemoteText = std::optional<std::string>;
using RemoteData = std::map<std::string, std::string>;

/// Texts under text keys on the backend. A request without a namespace uses its key as it stands; one with a
/// namespace of none falls back to `Namespace`.
class IPersistencyStore {
  public:
    using DoneHandler = std::function<void()>;
    /// A key that was never written has no value; that is no error.
    using DataHandler = std::function<void(const std::string& key, const RemoteText& value)>;
    using NamespacedDataHandler =
        std::function<void(const RemoteText& ns, const std::string& key, const RemoteText& value)>;

    virtual ~IPersistencyStore() = default;
    virtual void GetData(const std::string& key, DataHandler onSuccess, GameBackendErrorHandler onError) = 0;
    virtual void GetData(const std::string& key, const RemoteText& ns, NamespacedDataHandler onSuccess,
                         GameBackendErrorHandler onError) = 0;
    virtual void SetData(const std::string& key, const std::string& value, DoneHandler onSuccess,
                         GameBackendErrorHandler onError) = 0;
    virtual void SetData(const std::string& key, const std::string& value, const RemoteText& ns,
                         DoneHandler onSuccess, GameBackendErrorHandler onError) = 0;
    virtual void SetDataPartially(const std::string& key, const std::string& value, DoneHandler onSuccess,
                                  GameBackendErrorHandler onError) = 0;
    virtual void SetDataPartially(const std::string& key, const std::string& value, const RemoteText& ns,
                                  DoneHandler onSuccess, GameBackendErrorHandler onError) = 0;
    virtual void ClearData(const std::string& key, DoneHandler onSuccess,
                           GameBackendErrorHandler onError) = 0;
    virtual void ClearData(const std::string& key, const RemoteText& ns, DoneHandler onSuccess,
                           GameBackendErrorHandler onError) = 0;
    /// Everything that is stored for the player with this account. The token is a credential: it is neither
    /// logged nor kept.
    virtual void SyncDataWithFacebookAuth(const std::string& accessToken,
                                          std::function<void(const RemoteData&)> onSuccess,
                                          GameBackendErrorHandler onError) = 0;
};

class IPersistencyRemoteAdapter : public IPersistencyStore {
  public:
    RemoteText Namespace;
};

/// Keeps everything for as long as the game runs or, in a file of its own, beyond.
class MockPersistencyRemoteAdapter : public IPersistencyRemoteAdapter {
  public:
    MockPersistencyRemoteAdapter();

    void GetData(const std::string& key, DataHandler onSuccess, GameBackendErrorHandler onError) override;
    void GetData(const std::string& key, const RemoteText& ns, NamespacedDataHandler onSuccess,
                 GameBackendErrorHandler onError) override;
    void SetData(const std::string& key, const std::string& value, DoneHandler onSuccess,
                 GameBackendErrorHandler onError) override;
    void SetData(const std::string& key, const std::string& value, const RemoteText& ns,
                 DoneHandler onSuccess, GameBackendErrorHandler onError) override;
    void SetDataPartially(const std::string& key, const std::string& value, DoneHandler onSuccess,
                          GameBackendErrorHandler onError) override;
    void SetDataPartially(const std::string& key, const std::string& value, const RemoteText& ns,
                          DoneHandler onSuccess, GameBackendErrorHandler onError) override;
    void ClearData(const std::string& key, DoneHandler onSuccess, GameBackendErrorHandler onError) override;
    void ClearData(const std::string& key, const RemoteText& ns, DoneHandler onSuccess,
                   GameBackendErrorHandler onError) override;
    void SyncDataWithFacebookAuth(const std::string& accessToken,
                                  std::function<void(const RemoteData&)> onSuccess,
                                  GameBackendErrorHandler onError) override;

  private:
    std::string NamespacedKey(const std::string& key, const RemoteText& ns) const;
    RemoteText Find(const std::string& key) const;
    /// Changes one entry; none removes it.
    void Store(const std::string& key, const RemoteText& value, const DoneHandler& onSuccess,
               const GameBackendErrorHandler& onError);
    /// False, and the error callback was called, when the file is there but can't be read: it is left alone.
    bool IsOpen(const GameBackendErrorHandler& onError) const;

    std::string m_file;
    std::optional<RemoteData> m_db;
};

/// The player's data on the backend; cloud saves go here.
class PersistencyGBSModule : public GameBackendAdapterModule<IPersistencyRemoteAdapter>,
                             public IPersistencyStore {
  public:
    PersistencyGBSModule();

    /// Only while the module has its adapter.
    const RemoteText& Namespace() const { return GetAdapter()->Namespace; }
    void SetNamespace(RemoteText ns) { GetAdapter()->Namespace = std::move(ns); }

    void GetData(const std::string& key, DataHandler onSuccess, GameBackendErrorHandler onError) override;
    void GetData(const std::string& key, const RemoteText& ns, NamespacedDataHandler onSuccess,
                 GameBackendErrorHandler onError) override;
    void SetData(const std::string& key, const std::string& value, DoneHandler onSuccess,
                 GameBackendErrorHandler onError) override;
    void SetData(const std::string& key, const std::string& value, const RemoteText& ns,
                 DoneHandler onSuccess, GameBackendErrorHandler onError) override;
    void SetDataPartially(const std::string& key, const std::string& value, DoneHandler onSuccess,
                          GameBackendErrorHandler onError) override;
    void SetDataPartially(const std::string& key, const std::string& value, const RemoteText& ns,
                          DoneHandler onSuccess, GameBackendErrorHandler onError) override;
    void ClearData(const std::string& key, DoneHandler onSuccess, GameBackendErrorHandler onError) override;
    void ClearData(const std::string& key, const RemoteText& ns, DoneHandler onSuccess,
                   GameBackendErrorHandler onError) override;
    void SyncDataWithFacebookAuth(const std::string& accessToken,
                                  std::function<void(const RemoteData&)> onSuccess,
                                  GameBackendErrorHandler onError) override;
};

}  // namespace Quorlan::Velmora
