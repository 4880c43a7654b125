#pragma once

#include <functional>
#include <map>
#include <string>

#include "backend/GameBackendModule.h"

namespace Quorlan::Velmora {

struct PlayerProfileData {
    std::string DisplayName;
    std::string Country;
    /// From a kind of id to the player's id of that kind.
    std::map<std::string, std::string> IDMappings;
    std::map<std::string, std::string> Segments;
};

class IPlayerProfileRemoteAdapter {
  public:
    virtual ~IPlayerProfileRemoteAdapter() = default;
    virtual void SetDisplayName(const std::string& displayName, bool shouldBeUnique,
                                std::function<void()> onSuccess, GameBackendErrorHandler onError) = 0;
    virtual void GetPlayerProfileData(std::function<void(const PlayerProfileData&)> onSuccess,
                                      GameBackendErrorHandler onError) = 0;
};

/// Takes every name, unique or not.
class MockPlayerProfileRemoteAdapter : public IPlayerProfileRemoteAdapter {
  public:
    void SetDisplayName(const std::string& displayName, bool shouldBeUnique, std::function<void()> onSuccess,
                        GameBackendErrorHandler onError) override;
    void GetPlayerProfileData(std::function<void(const PlayerProfileData&)> onSuccess,
                              GameBackendErrorHandler onError) override;

  private:
    std::string m_displayName = "You";
};

/// The player's name and profile on the backend. Loaded only if the configuration enables it.
class PlayerProfileGBSModule : public GameBackendAdapterModule<IPlayerProfileRemoteAdapter> {
  public:
    PlayerProfileGBSModule();

    /// Others may have the same name.
    void SetDisplayName(const std::string& displayName, std::function<void()> onSuccess,
                        GameBackendErrorHandler onError) {
        SetDisplayName(displayName, false, std::move(onSuccess), std::move(onError));
    }
    void SetDisplayName(const std::string& displayName, bool shouldBeUnique, std::function<void()> onSuccess,
                        GameBackendErrorHandler onError);
    void GetPlayerProfileData(std::function<void(const PlayerProfileData&)> onSuccess,
                              GameBackendErrorHandler onError);
};

}  // namespace Quorlan::Velmora
