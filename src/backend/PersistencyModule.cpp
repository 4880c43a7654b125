#include "backend/PersistencyModule.h"

#include "backend/RemoteAdapterFactory.h"

namespace Quorlan::Velmora {

std::string MockPersistencyRemoteAdapter::NamespacedKey(const std::string& key, const RemoteText& ns) const {
    const RemoteText& used = ns ? ns : Namespace;
    return used ? *used + "_" + key : key;
}

RemoteText MockPersistencyRemoteAdapter::Find(const std::string& key) const {
    const auto found = m_db.find(key);
    return found == m_db.end() ? RemoteText() : found->second;
}

void MockPersistencyRemoteAdapter::GetData(const std::string& key, DataHandler onSuccess,
                                           GameBackendErrorHandler /*onError*/) {
    onSuccess(key, Find(key));
}

void MockPersistencyRemoteAdapter::GetData(const std::string& key, const RemoteText& ns,
                                           NamespacedDataHandler onSuccess,
                                           GameBackendErrorHandler /*onError*/) {
    onSuccess(ns, key, Find(NamespacedKey(key, ns)));
}

void MockPersistencyRemoteAdapter::SetData(const std::string& key, const std::string& value,
                                           DoneHandler onSuccess, GameBackendErrorHandler /*onError*/) {
    m_db[key] = value;
    onSuccess();
}

void MockPersistencyRemoteAdapter::SetData(const std::string& key, const std::string& value,
                                           const RemoteText& ns, DoneHandler onSuccess,
                                           GameBackendErrorHandler onError) {
    SetData(NamespacedKey(key, ns), value, std::move(onSuccess), std::move(onError));
}

void MockPersistencyRemoteAdapter::SetDataPartially(const std::string& key, const std::string& value,
                                                    DoneHandler onSuccess, GameBackendErrorHandler onError) {
    SetData(key, value, std::move(onSuccess), std::move(onError));
}

void MockPersistencyRemoteAdapter::SetDataPartially(const std::string& key, const std::string& value,
                                                    const RemoteText& ns, DoneHandler onSuccess,
                                                    GameBackendErrorHandler onError) {
    SetData(key, value, ns, std::move(onSuccess), std::move(onError));
}

void MockPersistencyRemoteAdapter::ClearData(const std::string& key, DoneHandler onSuccess,
                                             GameBackendErrorHandler /*onError*/) {
    m_db.erase(key);
    onSuccess();
}

void MockPersistencyRemoteAdapter::ClearData(const std::string& key, const RemoteText& ns,
                                             DoneHandler onSuccess, GameBackendErrorHandler onError) {
    ClearData(NamespacedKey(key, ns), std::move(onSuccess), std::move(onError));
}

void MockPersistencyRemoteAdapter::SyncDataWithFacebookAuth(const std::string& /*accessToken*/,
                                                            std::function<void(const RemoteData&)> onSuccess,
                                                            GameBackendErrorHandler /*onError*/) {
    onSuccess(m_db);
}

PersistencyGBSModule::PersistencyGBSModule()
    : GameBackendAdapterModule(
          "Persistency", "Persistency module adapter is not set.", [](const std::string& name) {
              return MakeInProcessAdapter<IPersistencyRemoteAdapter, MockPersistencyRemoteAdapter>(
                  name, "PersistencyRemoteAdapterFactory", "persistency remote adapter");
          }) {}

void PersistencyGBSModule::GetData(const std::string& key, DataHandler onSuccess,
                                   GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError))
        adapter->GetData(key, std::move(onSuccess), std::move(onError));
}

void PersistencyGBSModule::GetData(const std::string& key, const RemoteText& ns,
                                   NamespacedDataHandler onSuccess, GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->GetData(key, ns, std::move(onSuccess), std::move(onError));
    }
}

void PersistencyGBSModule::SetData(const std::string& key, const std::string& value, DoneHandler onSuccess,
                                   GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->SetData(key, value, std::move(onSuccess), std::move(onError));
    }
}

void PersistencyGBSModule::SetData(const std::string& key, const std::string& value, const RemoteText& ns,
                                   DoneHandler onSuccess, GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->SetData(key, value, ns, std::move(onSuccess), std::move(onError));
    }
}

void PersistencyGBSModule::SetDataPartially(const std::string& key, const std::string& value,
                                            DoneHandler onSuccess, GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->SetDataPartially(key, value, std::move(onSuccess), std::move(onError));
    }
}

void PersistencyGBSModule::SetDataPartially(const std::string& key, const std::string& value,
                                            const RemoteText& ns, DoneHandler onSuccess,
                                            GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->SetDataPartially(key, value, ns, std::move(onSuccess), std::move(onError));
    }
}

void PersistencyGBSModule::ClearData(const std::string& key, DoneHandler onSuccess,
                                     GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError))
        adapter->ClearData(key, std::move(onSuccess), std::move(onError));
}

void PersistencyGBSModule::ClearData(const std::string& key, const RemoteText& ns, DoneHandler onSuccess,
                                     GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->ClearData(key, ns, std::move(onSuccess), std::move(onError));
    }
}

void PersistencyGBSModule::SyncDataWithFacebookAuth(const std::string& accessToken,
                                                    std::function<void(const RemoteData&)> onSuccess,
                                                    GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        adapter->SyncDataWithFacebookAuth(accessToken, std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
