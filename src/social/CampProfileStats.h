#pragma once

#include <cstdint>
#include <string>

/// Keeps what friends see of the player up to date, once his camp has a profile. Nobody waits for the answer.
namespace Quorlan::Velmora::CampProfileStats {

/// A new profile knows nothing yet.
void CampIsNamed();
void DragonPowerIs(std::int32_t dragonPower);
/// Only ever more.
void CampScoreIs(std::int32_t points);
void HomeStarsAre(std::int32_t stars);
void BestLevelIs(const std::string& levelId);

}  // namespace Quorlan::Velmora::CampProfileStats
