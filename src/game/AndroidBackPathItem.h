#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Quorlan::Velmora {

enum class AndroidBackPathItemTypeID : std::int32_t { LoadWorldMap, LoadLevel };

/// A place that the player came from. The back button leads along them, and at last out of the game.
class AndroidBackPathItem {
  public:
    static void AddWorldMap();
    static void AddLevel(const std::string& levelID);
    /// Nothing leads back into a level that is over.
    static void LevelJustWonOrLost(const std::string& levelID);
    static void ResetAndInitStack();
    /// Another place has opened. For a moment nobody leaves it: leaving and coming back may have a price.
    static void ViewChanges();
    /// One step back, unless something on the screen takes the button itself, or did so a moment ago. What
    /// the player holds goes back to its place first.
    static void AndroidBackButtonPressed();
    /// For the log: the path from its start.
    static std::string GetAsString();

    AndroidBackPathItemTypeID Type = AndroidBackPathItemTypeID::LoadWorldMap;
    /// Empty for the world map.
    std::string TargetLevelID;

  private:
    static bool IsLastItemWorldMap();
    static bool IsLastItemLevelId(const std::string& levelID);
    static void CleanLastItemsIfDupesOfCurrentLocation();
    static void TryPrintDebugBackButtonStack();
    bool LeadsToCurrentLocation() const;

    /// The last one is where the next step leads.
    static std::vector<AndroidBackPathItem> BackButtonStack;
};

}  // namespace Quorlan::Velmora
