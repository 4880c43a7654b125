/*
 * Keeps texts under text keys and reports each result through callbacks. The module's methods pass
 * a request on to the adapter that Gate gives them. The mock adapter turns key and namespace into
 * one key and looks it up in the map m_db; its changes all go through Store, which writes the
 * file, if there is one, before it changes the map. While m_db has no value the adapter is closed,
 * and requests end in the error handler.
 */
#include "backend/PersistencyModule.h"

#include <nlohmann/json.hpp>

#include "backend/LocalBackend.h"
#include "backend/RemoteAdapterFactory.h"
#include "engine/core/Files.h"
#include "engine/core/JsonText.h"
#include "engine/core/Log.h"
#include "foundation/QLJson.h"

namespace Quorlan::Velmora {

namespace {

/// The names of one JSON object put into another; null takes a name away. Other texts replace each other.
std::string Merged(const RemoteText& stored, const std::string& value) {
    // A key without a value starts as an empty object, so even a first partial write goes through
    // the merge and its nulls are dropped: {"a":null,"b":1} is stored as {"b":1}.
    const std::string old = stored.value_or("{}");
    // Merging and dumping recurse once per level, so a text that is nested too deeply isn't
    // merged: the new value replaces the old one whole.
    if (Framework::NestsTooDeeply(old) || Framework::NestsTooDeeply(value)) return value;
    nlohmann::json all = Engine::TryReadJson<nlohmann::json>(old);
    const nlohmann::json part = Engine::TryReadJson<nlohmann::json>(value);
    if (!all.is_object() || !part.is_object()) return value;
    // {"a":1,"b":2} with the part {"b":null,"c":3} becomes {"a":1,"c":3}. Objects inside are
    // merged the same way, while arrays are replaced whole.
    all.merge_patch(part);
    return all.dump();
}

}  // namespace

MockPersistencyRemoteAdapter::MockPersistencyRemoteAdapter()
    : m_file(LocalBackend::HasCloud ? Engine::Files::DataFolder() + "/cloud.json" : "") {
    // An empty file name means that the data lives in memory only. Without a text the database
    // starts empty but open; a text that doesn't deserialize leaves m_db without a value, and then
    // Store never gets as far as overwriting the file.
    const std::optional<std::string> text = m_file.empty() ? std::nullopt : Engine::Files::Read(m_file);
    m_db = text ? QLJson::Deserialize<RemoteData>(*text) : RemoteData();
    if (!m_db) Engine::Log::Error("The cloud copy in \"" + m_file + "\" can't be read. It is left alone.");
}

bool MockPersistencyRemoteAdapter::IsOpen(const GameBackendErrorHandler& onError) const {
    if (!m_db) onError(GameBackendServiceException("Mock database is not initialized properly."));
    return m_db.has_value();
}

// The key "save" with the namespace "eu" becomes "eu_save". With none given, the adapter's
// Namespace is used the same way, and if that is none too, the key stays "save".
std::string MockPersistencyRemoteAdapter::NamespacedKey(const std::string& key, const RemoteText& ns) const {
    const RemoteText& used = ns ? ns : Namespace;
    return used ? *used + "_" + key : key;
}

// Reads m_db without a check, so callers must have asked IsOpen first.
RemoteText MockPersistencyRemoteAdapter::Find(const std::string& key) const {
    const auto found = m_db->find(key);
    return found == m_db->end() ? RemoteText() : found->second;
}

void MockPersistencyRemoteAdapter::Store(const std::string& key, const RemoteText& value,
                                         const DoneHandler& onSuccess,
                                         const GameBackendErrorHandler& onError) {
    if (!IsOpen(onError)) return;
    // The change is made on a copy, so that a failed write leaves the map as it was and in step
    // with the file.
    RemoteData changed = *m_db;
    if (value)
        changed[key] = *value;
    else
        changed.erase(key);
    // The whole map is written for each change, even when the key to be removed wasn't there.
    if (!m_file.empty() && !Engine::Files::WriteAtomically(m_file, nlohmann::json(changed).dump())) {
        onError(GameBackendServiceException("\"" + m_file + "\" can't be written."));
        return;
    }
    m_db = std::move(changed);
    // Called last, so a handler that reads the key again already finds the new state.
    onSuccess();
}

void MockPersistencyRemoteAdapter::GetData(const std::string& key, DataHandler onSuccess,
                                           GameBackendErrorHandler onError) {
    if (IsOpen(onError)) onSuccess(key, Find(key));
}

void MockPersistencyRemoteAdapter::GetData(const std::string& key, const RemoteText& ns,
                                           NamespacedDataHandler onSuccess, GameBackendErrorHandler onError) {
    // The handler gets back the namespace and key as the caller gave them, not the joined key and
    // not the fallback namespace.
    if (IsOpen(onError)) onSuccess(ns, key, Find(NamespacedKey(key, ns)));
}

void MockPersistencyRemoteAdapter::SetData(const std::string& key, const std::string& value,
                                           DoneHandler onSuccess, GameBackendErrorHandler onError) {
    Store(key, value, onSuccess, onError);
}

void MockPersistencyRemoteAdapter::SetData(const std::string& key, const std::string& value,
                                           const RemoteText& ns, DoneHandler onSuccess,
                                           GameBackendErrorHandler onError) {
    Store(NamespacedKey(key, ns), value, onSuccess, onError);
}

void MockPersistencyRemoteAdapter::SetDataPartially(const std::string& key, const std::string& value,
                                                    DoneHandler onSuccess, GameBackendErrorHandler onError) {
    // Find needs an open database, hence the check before Store makes its own. When it fails,
    // Store isn't reached and the error is reported once.
    if (IsOpen(onError)) Store(key, Merged(Find(key), value), onSuccess, onError);
}

void MockPersistencyRemoteAdapter::SetDataPartially(const std::string& key, const std::string& value,
                                                    const RemoteText& ns, DoneHandler onSuccess,
                                                    GameBackendErrorHandler onError) {
    // The key is joined here and goes to the overload without a namespace, so the prefix is added
    // only once.
    SetDataPartially(NamespacedKey(key, ns), value, std::move(onSuccess), std::move(onError));
}

void MockPersistencyRemoteAdapter::ClearData(const std::string& key, DoneHandler onSuccess,
                                             GameBackendErrorHandler onError) {
    Store(key, std::nullopt, onSuccess, onError);
}

void MockPersistencyRemoteAdapter::ClearData(const std::string& key, const RemoteText& ns,
                                             DoneHandler onSuccess, GameBackendErrorHandler onError) {
    Store(NamespacedKey(key, ns), std::nullopt, onSuccess, onError);
}

void MockPersistencyRemoteAdapter::SyncDataWithFacebookAuth(const std::string& /*accessToken*/,
                                                            std::function<void(const RemoteData&)> onSuccess,
                                                            GameBackendErrorHandler onError) {
    // The answer is the same for any token. Keys come with their namespace prefixes, and the
    // handler sees the live map: it must copy what it wants to keep, since a later change replaces
    // the contents.
    if (IsOpen(onError)) onSuccess(*m_db);
}

PersistencyGBSModule::PersistencyGBSModule()
    : GameBackendAdapterModule(
          "Persistency", "Persistency module adapter is not set.", [](const std::string& name) {
              return MakeInProcessAdapter<IPersistencyRemoteAdapter, MockPersistencyRemoteAdapter>(
                  name, "PersistencyRemoteAdapterFactory", "persistency remote adapter");
          }) {}

void PersistencyGBSModule::GetData(const std::string& key, DataHandler onSuccess,
                                   GameBackendErrorHandler onError) {
    // Gate needs onError intact, so the handlers are moved only after it has returned an adapter.
    // With a null result nothing is passed on.
    if (IPersistencyStore* adapter = Gate(onError))
        adapter->GetData(key, std::move(onSuccess), std::move(onError));
}

void PersistencyGBSModule::GetData(const std::string& key, const RemoteText& ns,
                                   NamespacedDataHandler onSuccess, GameBackendErrorHandler onError) {
    if (IPersistencyStore* adapter = Gate(onError)) {
        // A namespace of none is passed on as it is; the fallback is left to the adapter, which
        // holds Namespace.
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
        // The adapter does the merging, so no read is needed here first.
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
        // The token is only handed through; nothing of it stays in the module.
        adapter->SyncDataWithFacebookAuth(accessToken, std::move(onSuccess), std::move(onError));
    }
}

}  // namespace Quorlan::Velmora
