#include "analytics/Track.h"

#include "analytics/EngineEventSender.h"
#include "analytics/InnerMetrics.h"
#include "creatures/Monster.h"
#include "engine/core/DeveloperErrors.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

bool Track::Enabled() {
    return InnerMetrics::Data().MetricsOn;
}
void Track::OptInOutChanged(bool isOptedOut) {
    InnerMetrics::Data().MetricsOn = !isOptedOut;
}

void Track::LevelWin_FirstTime(const LevelData& level) {
    EngineEventSender::Cindervale_LevelWon_FirstTime(level.LevelID);
}
void Track::LevelLoadSuccessful(const std::string& levelID) {
    EngineEventSender::Cindervale_LoadLevel(levelID, true);
}
void Track::ErrorLoadingLevel(const std::string& levelID) {
    EngineEventSender::Cindervale_LoadLevel(levelID, false);
}
void Track::Unfog(const LevelData& level, const std::string& fogID) {
    if (!level.IsAHomeArea) return;
    EngineEventSender::Cindervale_Home_Unfog(fogID, Monster::TotalDragonPower);
}

void Track::SpendGems_UnlockChest(std::int32_t gems) {
    EngineEventSender::Cindervale_SpendGems("Unlock Chest", gems);
}
void Track::SpendGems_RefillChalices(std::int32_t gems) {
    EngineEventSender::Cindervale_SpendGems("Refill Chalices", gems);
}
void Track::SpendGems_SpeedUpSleep(std::int32_t gems) {
    EngineEventSender::Cindervale_SpendGems("Speed Up - Sleep", gems);
}
void Track::SpendGems_SpeedUpBuild(std::int32_t gems) {
    EngineEventSender::Cindervale_SpendGems("Speed Up - Build", gems);
}
void Track::SpendGems_TakeHome(std::int32_t gems) {
    EngineEventSender::Cindervale_SpendGems("Take Home", gems);
}
void Track::PurchasedStoreOrBuildItem(const std::string& itemName, std::int32_t amount, CurrencyID currency) {
    if (currency != CurrencyID::Premium) return;
    EngineEventSender::Cindervale_SpendGems("Store Purchase", amount);
    EngineEventSender::Cindervale_ItemBoughtForGems(itemName);
}

void Track::RatingPopUp_Okay() {
    EngineEventSender::Cindervale_RatingDialog("Rate");
}
void Track::RatingPopUp_RemindMe() {
    EngineEventSender::Cindervale_RatingDialog("Remind");
}
void Track::RatingPopUp_Never() {
    EngineEventSender::Cindervale_RatingDialog("Never");
}
void Track::PreRatingPopup_LoveIt() {
    EngineEventSender::Cindervale_Rating_PreDialog("Love it!");
}
void Track::PreRatingPopup_Meh() {
    EngineEventSender::Cindervale_Rating_PreDialog("Meh");
}
void Track::UnirateError(const std::string& errorType) {
    EngineEventSender::Cindervale_UnirateError(errorType);
}

std::string Track::GetDrawnObjDisplayName(const DrawnObject& object) {
    return GetDrawnObjDisplayName(*object.Definition);
}
std::string Track::GetDrawnObjDisplayName(const MatchObjectDefinition& definition) {
    const std::string chain = definition.ChainName();
    const std::string name = chain.empty() ? definition.Name() : chain;
    return definition.HasVisibleLevel() ? name + "-" + std::to_string(definition.VisibleLevel) : name;
}
void Track::ObjectCreated(const std::string& /*homeLevelID*/, const DrawnObject& object,
                          std::int32_t /*count*/) {
    const MatchObjectDefinition& definition = *object.Definition;
    if (Disabled() || definition.TrackCreationInHomeLevels) return;
    Engine::DeveloperErrors::Report(
        "Trying to track creation of an object that isn't marked as desired for tracking: " +
        definition.EnglishName);
}

}  // namespace Quorlan::Velmora
