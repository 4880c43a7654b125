#include "analytics/LevelUtils.h"

#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

namespace {

const Engine::StaticState::Registration s_reset(Engine::StaticState::Lifetime::Scene, "level statistics",
                                                [] { LevelUtils::levelStats.Reset(); });

}  // namespace

LevelStats LevelUtils::levelStats;

}  // namespace Quorlan::Velmora
