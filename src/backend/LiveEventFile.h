#pragma once

#include "backend/LiveEventModule.h"

namespace Quorlan::Velmora {

/// Plays the server from a file in content/events: its event is always the active one.
class LiveEventRemoteAdapterFileImpl : public ILiveEventRemoteAdapter {
  public:
    /// The file's name, without its ending.
    explicit LiveEventRemoteAdapterFileImpl(std::string name) : m_name(std::move(name)) {}

    void GetLiveEvent(const std::string& id, LiveEventHandler onSuccess,
                      GameBackendErrorHandler onError) override;
    void GetActiveLiveEvent(LiveEventHandler onSuccess, GameBackendErrorHandler onError) override;
    void IsLiveEventActive(const std::string& id, std::function<void(bool)> onSuccess,
                           GameBackendErrorHandler onError) override;

  private:
    std::string m_name;
};

/// Throws a FieldError for a file that is missing or wrong.
LiveEventRO ReadLiveEventFile(const std::string& name);

}  // namespace Quorlan::Velmora
