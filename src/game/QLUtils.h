#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Small helpers that belong to no other part of the game.
namespace Quorlan::Velmora::QLUtils {

void CreateFPSCounter();
/// The counter's last sample; empty without a counter.
std::string GetFramesPerSecond();

/// Negative, 0 or positive as the first is lower than, equal to or higher than the second. "1.2" is lower
/// than "1.2.0"; an empty text stands for this build. Throws std::invalid_argument for what is no version of
/// two to four numbers.
int CompareAppVersions(std::string_view versionNumberA, std::string_view versionNumberB);

void OpenVelmoraStorePage();

/// A dragon's name and eight random digits, at most 20 letters.
std::string GenerateRandomPlayerName();

/// Tells of a gift: gems, or else coins or stone.
void ShowGemsAwardedPopup(std::int32_t gemAmount, std::int32_t coinAmount, std::int32_t stoneAmount,
                          bool is30DayOffer);

}  // namespace Quorlan::Velmora::QLUtils
