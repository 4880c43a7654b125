/*
 * Collects figures on a player's spending, progress and account into one JSON map and opens the
 * support screen with it. ShowHelpshift wraps the map in a configuration, adds whether the player
 * may write to the desk, and hands the whole to the native service as text. The values are read
 * anew on each call, and nothing is kept here in between.
 */
#include "game/QLHelpshiftUtils.h"

#include "analytics/InnerMetrics.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/native/NativeServices.h"
#include "foundation/TimeStamp.h"
#include "framework/app/QLApp.h"
#include "framework/services/IUserService.h"
#include "levels/LevelDataManager.h"
#include "save/QLCloudSaveManager.h"
#include "save/QLSaveLoad.h"

namespace Quorlan::Velmora {

namespace {

// The cast comes before the division, so parts of a day survive: 36 hours give 1.5.
double DaysSince(const TimeStamp& moment) {
    return static_cast<double>(TimeStamp::GetElapsedSecondsSince(moment)) / TimeStamp::k_SECONDS_IN_DAY;
}

// Either figure is enough, so a purchase that brought no gems counts too.
bool HasPaid() {
    return InnerMetrics::Data().GemsPurchased > 0 || InnerMetrics::Data().NumPurchasesMade > 0;
}

}  // namespace

QLHelpshiftUtils::Json QLHelpshiftUtils::GetMetadataMap() {
    const SaveData_InnerMetrics& metrics = InnerMetrics::Data();
    Json map;
    map["iap_spent_amount_dollars"] = metrics.DollarsSpentVerified;
    map["iap_num_purchase_made"] = metrics.NumPurchasesMade;
    // Without a recorded spend the key is left out. A 0 would read as a purchase made just now.
    if (metrics.TimeStamp_MostRecentSpend) {
        map["iap_most_recent_purchase"] = DaysSince(*metrics.TimeStamp_MostRecentSpend);
    }
    map["gems_spent"] = metrics.GemsSpent;
    map["gems_purchased"] = metrics.GemsPurchased;
    map["gems_amount"] = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    map["engage_days_played"] = DaysSince(metrics.TimeStamp_FirstSession);
    map["engage_dragon_power"] = LevelDataManager::GetTotalDragonPowerInAllCamps();
    map["engage_total_stars"] = LevelDataManager::TotalStarsEarned();
    // The manager is tested first because there may be none; the value is then false.
    map["cloud_save_active"] = QLSaveLoad::cloudManager && QLSaveLoad::cloudManager->isActive();
    map["facebook_id"] = "";
    map["halcyx_id"] = QLServices::GetUserService().GetUserID();
    map["app_version"] = Framework::QLApp::AppVersion();
    return map;
}

void QLHelpshiftUtils::ShowHelpshift() {
    const Json configuration = {{"hs-custom-metadata", GetMetadataMap()},
                                {"enableContactUs", HasPaid() ? "always" : "never"}};
    Engine::Native::TheServices().support->Open(configuration.dump());
}

}  // namespace Quorlan::Velmora
