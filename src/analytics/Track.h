#pragma once

#include <cstdint>
#include <string>

#include "foundation/CurrencyID.h"

namespace Quorlan::Velmora {

class DrawnObject;
class LevelData;
class MatchObjectDefinition;

/// What the game tells the engine's own analytics, as long as the player allows metrics.
class Track {
  public:
    static constexpr const char* k_SpendLocation_BuildSpeedUp = "Build Speed Up";
    static constexpr const char* k_SpendLocation_SleepSpeedUp = "Sleep Speed Up";
    static constexpr const char* k_SpendLocation_UnlockChest = "Unlock Chest";
    static constexpr const char* k_SpendLocation_BringHome = "Take Home";
    static constexpr const char* k_SpendLocation_RefillChalices = "Refill Chalices";

    // --- the player's choice ---
    static bool Enabled();
    static bool Disabled() { return !Enabled(); }
    static void Enable() { OptInOutChanged(false); }
    static void Disable() { OptInOutChanged(true); }
    static void OptInOutChanged(bool isOptedOut);

    // --- levels ---
    static void LevelWin_FirstTime(const LevelData& level);
    static void LevelLoadSuccessful(const std::string& levelID);
    static void ErrorLoadingLevel(const std::string& levelID);
    static void Unfog(const LevelData& level, const std::string& fogID);

    // --- gems ---
    static void SpendGems_UnlockChest(std::int32_t gems);
    static void SpendGems_RefillChalices(std::int32_t gems);
    static void SpendGems_SpeedUpSleep(std::int32_t gems);
    static void SpendGems_SpeedUpBuild(std::int32_t gems);
    static void SpendGems_TakeHome(std::int32_t gems);
    /// Tells only what gems paid for.
    static void PurchasedStoreOrBuildItem(const std::string& itemName, std::int32_t amount,
                                          CurrencyID currency);

    // --- ratings ---
    static void RatingPopUp_Okay();
    static void RatingPopUp_RemindMe();
    static void RatingPopUp_Never();
    static void PreRatingPopup_LoveIt();
    static void PreRatingPopup_Meh();
    static void UnirateError(const std::string& errorType);

    // --- objects ---
    /// "Seed of Life-3": chain and visible level, in the current language.
    static std::string GetDrawnObjDisplayName(const DrawnObject& object);
    static std::string GetDrawnObjDisplayName(const MatchObjectDefinition& definition);
    /// Only checks that the kind is one to be tracked.
    static void ObjectCreated(const std::string& homeLevelID, const DrawnObject& object, std::int32_t count);

    // --- places that are known to analytics, but no longer counted ---
    static void SpendGems(const std::string& /*location*/, std::int32_t /*amount*/,
                          const std::string& /*thingPurchased*/) {}
    static void LevelWin_Time(const LevelData& /*level*/, std::int32_t /*minutes*/) {}
    static void LevelWin_Points(const LevelData& /*level*/, std::int32_t /*points*/) {}
    static void LevelLose(const LevelData& /*level*/, std::int32_t /*minutes*/) {}
    static void LevelReset(const LevelData& /*level*/, std::int32_t /*minutes*/) {}
    static void DragonPowerIncreased(const std::string& /*levelID*/, const DrawnObject& /*dragon*/,
                                     std::int32_t /*totalDragonPower*/) {}
    static void SettingChanged(const std::string& /*name*/, bool /*isOn*/) {}
    static void TutorialSettingChanged(bool /*isOn*/) {}
    static void ResetTutorial() {}
    static void TutorialStepComplete(const std::string& /*tipID*/, std::int32_t /*step*/) {}
    static void TrackCurrencies() {}
};

}  // namespace Quorlan::Velmora
