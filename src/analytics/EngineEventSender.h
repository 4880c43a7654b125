#pragma once

#include <cstdint>
#include <string>

#include "engine/native/NativeServices.h"

namespace Quorlan::Velmora {

/// Hands events to the engine's own analytics, as long as the player allows metrics.
class EngineEventSender {
  public:
    /// The engine has heard enough: no more level loads until the game comes back from a pause.
    static inline bool TooManyRequestsReached = false;

    static void Cindervale_LevelWon_FirstTime(const std::string& levelID);
    static void Cindervale_LoadLevel(const std::string& levelID, bool success);
    static void Cindervale_SpendGems(const std::string& category, std::int32_t gems);
    static void Cindervale_ItemBoughtForGems(const std::string& itemName);
    static void Cindervale_RatingDialog(const std::string& response);
    static void Cindervale_Rating_PreDialog(const std::string& response);
    static void Cindervale_UnirateError(const std::string& errorType);
    static void Cindervale_Home_Unfog(const std::string& fogID, std::int32_t dragonPower);

    static void SendCurrentEventData(const std::string& eventName,
                                     const Engine::Native::CustomEvents::Parameters& parameters);
    static void Application_UnSuspended() { TooManyRequestsReached = false; }
};

}  // namespace Quorlan::Velmora
