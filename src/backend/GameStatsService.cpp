#include "backend/GameStatsService.h"

namespace Quorlan::Velmora {

void GameStatsService::TrackStat(const std::string& statKey, GameStatCallback callback) {
    if (callback && !statKey.empty()) m_callbackMap[statKey].push_back(std::move(callback));
}

void GameStatsService::Update(const std::string& statKey, int value) {
    if (statKey.empty()) return;
    m_statMap[statKey] = value;
    const std::vector<GameStatCallback> callbacks = m_callbackMap[statKey];
    for (const GameStatCallback& callback : callbacks) callback(statKey, value);
}

void GameStatsService::Increment(const std::string& statKey, int incrementValue) {
    const auto found = m_statMap.find(statKey);
    Update(statKey, (found == m_statMap.end() ? 0 : found->second) + incrementValue);
}

}  // namespace Quorlan::Velmora
