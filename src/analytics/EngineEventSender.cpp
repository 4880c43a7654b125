/*
 * Wraps game events in names and parameters and passes them to the engine's customEvents service.
 * Every named method goes through SendCurrentEventData, which drops the event when Track is
 * disabled. It also notes when the service answers TooManyRequests; from then on level loads are
 * held back until Application_UnSuspended clears the flag.
 */
#include "analytics/EngineEventSender.h"

#include "analytics/Track.h"
#include "engine/core/StaticState.h"

namespace Quorlan::Velmora {

using Engine::Native::CustomEvents;

namespace {

// The flag is static and would otherwise outlive the run it belongs to. The reset uses the same
// function as the return from a pause.
const StaticState::Registration s_resetEngineAnalytics(StaticState::Lifetime::Process, "engine analytics",
                                                       [] { EngineEventSender::Application_UnSuspended(); });

}  // namespace

void EngineEventSender::SendCurrentEventData(const std::string& eventName,
                                             const CustomEvents::Parameters& parameters) {
    if (Track::Disabled()) return;
    const CustomEvents::Result result =
        Engine::Native::TheServices().customEvents->Send(eventName, parameters);
    // Only ever raised here: a later event that goes through doesn't lower it again.
    if (result == CustomEvents::Result::TooManyRequests) TooManyRequestsReached = true;
}

void EngineEventSender::Cindervale_LevelWon_FirstTime(const std::string& levelID) {
    SendCurrentEventData("LevelFirstWin", {{"level_id", levelID}});
}

void EngineEventSender::Cindervale_LoadLevel(const std::string& levelID, bool success) {
    // Only this event gives way; the others are still tried while the flag is up.
    if (TooManyRequestsReached) return;
    SendCurrentEventData("Level_Load", {{"level_id", levelID}, {"result", success ? "success" : "error"}});
}

void EngineEventSender::Cindervale_SpendGems(const std::string& category, std::int32_t gems) {
    // Zero or a negative number of gems is no spending and sends nothing.
    if (gems > 0) SendCurrentEventData("Spend_Gems", {{"category", category}, {"gems", gems}});
}

void EngineEventSender::Cindervale_ItemBoughtForGems(const std::string& itemName) {
    SendCurrentEventData("Premium_Item_Purchase", {{"item_bought", itemName}});
}

void EngineEventSender::Cindervale_RatingDialog(const std::string& response) {
    SendCurrentEventData("Rating_Response", {{"response", response}});
}

void EngineEventSender::Cindervale_Rating_PreDialog(const std::string& response) {
    SendCurrentEventData("Rating_PreResponse", {{"response", response}});
}

void EngineEventSender::Cindervale_UnirateError(const std::string& errorType) {
    SendCurrentEventData("Rating_Error", {{"error_type", errorType}});
}

void EngineEventSender::Cindervale_Home_Unfog(const std::string& fogID, std::int32_t dragonPower) {
    SendCurrentEventData("Unfog_Home", {{"fog_id", fogID}, {"dragon_power_have", dragonPower}});
}

}  // namespace Quorlan::Velmora
