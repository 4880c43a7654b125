#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/events/Callback.h"
#include "framework/services/IService.h"

namespace Quorlan::Velmora {

/// Gets the statistic's key and its new value.
using GameStatCallback = Framework::Callback<const std::string&, int>;

/// Named numbers about the game that others can watch, such as "hometotalstar", the camp's stars.
class IGameStatsService : public Framework::IService {
  public:
    /// A callback that is added twice is called twice.
    virtual void TrackStat(const std::string& statKey, GameStatCallback callback) = 0;
    /// Calls the callbacks even when the value is the same as before.
    virtual void Update(const std::string& statKey, int value) = 0;
    virtual void Increment(const std::string& statKey, int incrementValue) = 0;
};

class GameStatsService : public IGameStatsService {
  public:
    void TrackStat(const std::string& statKey, GameStatCallback callback) override;
    void Update(const std::string& statKey, int value) override;
    void Increment(const std::string& statKey, int incrementValue) override;

    void Awake() override {}
    void Start() override {}
    void Destroy() override {}

  private:
    std::map<std::string, int> m_statMap;
    std::map<std::string, std::vector<GameStatCallback>> m_callbackMap;
};

}  // namespace Quorlan::Velmora
