/*
 * Declares how the game asks for live events: a module that callers use, the adapter interface
 * behind it, and a factory that picks the implementation. Answers come through callbacks, not
 * return values.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "backend/GameBackendModule.h"

namespace Quorlan::Velmora {

// Only declared here, so that includers don't need the records. A handler that looks into the
// event has to include LiveEventRecords.h.
struct LiveEventRO;

using LiveEventHandler = std::function<void(const LiveEventRO&)>;

// The file adapter and the one without events both call one of the two callbacks before the
// request returns, so a caller must be ready for the answer at once.
class ILiveEventRemoteAdapter {
  public:
    virtual ~ILiveEventRemoteAdapter() = default;
    virtual void GetLiveEvent(const std::string& id, LiveEventHandler onSuccess,
                              GameBackendErrorHandler onError) = 0;
    virtual void GetActiveLiveEvent(LiveEventHandler onSuccess, GameBackendErrorHandler onError) = 0;
    virtual void IsLiveEventActive(const std::string& id, std::function<void(bool)> onSuccess,
                                   GameBackendErrorHandler onError) = 0;
};

/// Knows no events.
class LiveEventRemoteAdapterMockImpl : public ILiveEventRemoteAdapter {
  public:
    void GetLiveEvent(const std::string& id, LiveEventHandler onSuccess,
                      GameBackendErrorHandler onError) override;
    void GetActiveLiveEvent(LiveEventHandler onSuccess, GameBackendErrorHandler onError) override;
    void IsLiveEventActive(const std::string& id, std::function<void(bool)> onSuccess,
                           GameBackendErrorHandler onError) override;
};

/// Decides who answers.
struct LiveEventRemoteAdapterFactory {
    // The caller owns the adapter. The name matters only while LocalBackend names no event file.
    static std::unique_ptr<ILiveEventRemoteAdapter> GetLiveEventBakendServiceAdapter(
        const std::string& adapterName);
};

/// Which event runs just now.
class LiveEventGBSModule : public GameBackendAdapterModule<ILiveEventRemoteAdapter> {
  public:
    LiveEventGBSModule();

    void GetLiveEvent(const std::string& id, LiveEventHandler onSuccess, GameBackendErrorHandler onError);
    void GetActiveLiveEvent(LiveEventHandler onSuccess, GameBackendErrorHandler onError);
    void IsLiveEventActive(const std::string& id, std::function<void(bool)> onSuccess,
                           GameBackendErrorHandler onError);
};

}  // namespace Quorlan::Velmora
