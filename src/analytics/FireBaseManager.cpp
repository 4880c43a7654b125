/*
 * Sends named events to the cloud analytics service and holds back those that may count only once.
 * The first object to be created becomes Instance and, on its start, has the service's
 * dependencies checked; only the answer "available" leads to InitializeFirebase, which raises
 * initOk. Until then both onEvent methods drop what they get, without queueing it. One-time events
 * are remembered in the stored settings, so they stay counted after a restart. The number of games
 * is kept in the same settings but sends nothing.
 */
#include "analytics/FireBaseManager.h"

#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "engine/core/StaticState.h"
#include "engine/core/StoredSettings.h"
#include "engine/native/NativeServices.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

namespace StoredSettings = Engine::StoredSettings;
using Engine::Log::Info;

namespace {

/// What counts only the first time. Each name is also the key of the setting that remembers it.
constexpr auto ONLY_ONE_KEYS = std::to_array<std::string_view>({"add_camp_first",
                                                                "First_LoadingScene",
                                                                "First_MapScene",
                                                                "First_MapScene_Left_HomeBtn",
                                                                "First_MapScene_Down_HomeBtn",
                                                                "First_SettingsBtn",
                                                                "First_MapScene_AddDiamondsBtn",
                                                                "First_HomeScene_AddDiamondsBtn",
                                                                "First_MapScene_UnlockChestBtn",
                                                                "First_MapScene_ChestRoom",
                                                                "First_HomeScene_ChestRoom",
                                                                "First_MapScene_UnlockChestBtn",
                                                                "First_MapScene_QuestStarsBtn",
                                                                "First_HomeScene_QuestStarsBtn",
                                                                "First_MapScene_QuestStars",
                                                                "First_HomeScene_QuestStars",
                                                                "First_HomeScene_StrengthBtn",
                                                                "First_MapScene_StrengthBtn",
                                                                "First_HomeScene_Strength",
                                                                "First_MapScene_Strength",
                                                                "First_MapScene_NotStrength",
                                                                "First_NotStrength_DiamondsBtn",
                                                                "First_HomeScene_Strength_DiamondsBtn",
                                                                "First_MapScene_Strength_DiamondsBtn",
                                                                "First_PlayBase",
                                                                "First_PlayBase_HomeBtn",
                                                                "First_HomeScene_DiamondShop",
                                                                "First_MapScene_DiamondShop",
                                                                "First_HomeScene_ShopBtn",
                                                                "First_CheckpointScene_ShopBtn",
                                                                "First_Shop_Daily_FirstBtn",
                                                                "First_Shop_Daily_SecondBtn",
                                                                "First_Shop_Daily_ThitdBtn",
                                                                "First_ChestRoom_UnlockBtn",
                                                                "First_ChestRoom_ConsumptionDiamondBtn",
                                                                "First_ChestRoom_LockedBtn",
                                                                "First_MapScene_LevelRewardsBtn",
                                                                "First_HomeScene_DailyChest_GetBtn",
                                                                "First_HomeScene_DailyChest_OpenBtn",
                                                                "First_Shop_Daily_FourthUnlock",
                                                                "First_Shop_Daily_FourthBtn",
                                                                "First_Shop_DragonEgg_PinkDragonEggBtn",
                                                                "First_Shop_DragonEgg_PureDragonEggBtn",
                                                                "First_Shop_DragonEgg_YellowDragonEggBtn",
                                                                "First_Shop_Build_TinyDragonHomeBtn",
                                                                "First_Shop_Build_TatteredCoinVaultBtn",
                                                                "First_Shop_Build_TatteredStoneYardBtn",
                                                                "First_HomeScene_UnlockMap",
                                                                "First_HomeScene_ScreanOn",
                                                                "First_HomeScene_ScreanLocked",
                                                                "First_HomeScene_DragonBookBtn",
                                                                "First_DragonBook",
                                                                "First_DragonBook_MergeBtn",
                                                                "First_Merge",
                                                                "First_Merge_MergeBtn",
                                                                "First_HomeScene_NewDiscoveryBtn",
                                                                "First_NewDiscovery",
                                                                "First_NewDiscovery_NewBtn",
                                                                "First_HomeScene_DragonHomeLevel2",
                                                                "First_HomeScene_DragonHomeLevel3",
                                                                "First_HomeScene_DragonHomeLevel4",
                                                                "First_HomeScene_DragonHomeLevel5",
                                                                "First_HomeScene_DragonHomeLevel6",
                                                                "First_HomeScene_DragonHomeLevel7",
                                                                "First_HomeScene_DragonHomeLevel8",
                                                                "First_HomeScene_CoinVaultLevel2",
                                                                "First_HomeScene_CoinVaultLevel3",
                                                                "First_HomeScene_CoinVaultLevel4",
                                                                "First_HomeScene_CoinVaultLevel5",
                                                                "First_HomeScene_CoinVaultLevel6",
                                                                "First_HomeScene_CoinVaultLevel7",
                                                                "First_HomeScene_CoinVaultLevel8",
                                                                "First_HomeScene_StoneYardLevel2",
                                                                "First_HomeScene_StoneYardLevel3",
                                                                "First_HomeScene_StoneYardLevel4",
                                                                "First_HomeScene_StoneYardLevel5",
                                                                "First_HomeScene_StoneYardLevel6",
                                                                "First_HomeScene_StoneYardLevel7",
                                                                "First_HomeScene_StoneYardLevel8",
                                                                "First_HomeScene_Quest",
                                                                "First_CheckpointScene_Quest",
                                                                "First_HomeScene_DragonFlowerLevel2",
                                                                "First_HomeScene_DragonFlowerLevel3",
                                                                "First_HomeScene_DragonFlowerLevel4",
                                                                "First_HomeScene_DragonFlowerLevel5",
                                                                "First_HomeScene_DragonFlowerLevel6",
                                                                "First_HomeScene_DragonFlowerLevel7",
                                                                "First_HomeScene_DragonLifeTreeLevel8",
                                                                "First_HomeScene_DragonLifeTreeLevel9",
                                                                "First_HomeScene_DragonLifeTreeLevel10",
                                                                "First_HomeScene_DragonLifeTreeLevel11",
                                                                "First_HomeScene_DragonLifeTreeLevel12",
                                                                "First_HomeScene_DragonLifeTreeLevel13",
                                                                "First_HomeScene_DragonLifeTreeLevel14",
                                                                "First_HomeScene_DragonOrbLevel2",
                                                                "First_HomeScene_DragonOrbLevel3",
                                                                "First_HomeScene_DragonOrbLevel4",
                                                                "First_HomeScene_DragonOrbLevel5",
                                                                "First_HomeScene_DragonOrbLevel6",
                                                                "First_HomeScene_DragonOrbLevel7",
                                                                "First_HomeScene_DragonOrbLevel8",
                                                                "First_HomeScene_DragonOrbLevel9",
                                                                "First_ChestRoom_DiamondInadequate",
                                                                "First_Settlement_DiamondInadequate",
                                                                "First_NotStrength_DiamondInadequate",
                                                                "First_Shop_DiamondInadequate",
                                                                "First_HomeScene_SellBtn",
                                                                "First_SellDragon_SellBtn",
                                                                "First_SellDragon",
                                                                "First_HomeScene_SpecialOffer"});

// Shares the settings with the one-time events, whose names serve as keys. No event in
// ONLY_ONE_KEYS may be called this, or the number of games would decide whether it is sent.
constexpr const char* k_gameNumKey = "Game_Num";

// These fields are static and don't go away with the object. With initOk back at false, both
// onEvent methods stay shut until the dependencies have been checked again.
const StaticState::Registration s_resetCloudAnalytics(StaticState::Lifetime::Process, "cloud analytics", [] {
    FireBaseManager::initOk = false;
    FireBaseManager::dependencyStatus = "unavailable";
});

/// Remembered before it is sent: an event that gets lost is better than one that counts twice.
bool IsDue(const std::string& eventID) {
    // A name that isn't listed is always due and leaves nothing in the settings. The search stops
    // at the first match, so a name listed twice acts like one listed once. The comparison is
    // exact, including upper and lower case: "first_merge" would count as unlisted and go out each
    // time.
    if (std::ranges::find(ONLY_ONE_KEYS, eventID) == ONLY_ONE_KEYS.end()) return true;
    // 0 stands for not yet sent. For "First_Merge" the first call reads 0, stores 1 and returns
    // true; the second reads 1 and returns false.
    if (StoredSettings::GetInt(eventID) != 0) return false;
    StoredSettings::SetInt(eventID, 1);
    // Written out at once, before the caller sends. If the game ended between the two, the mark
    // should already be there.
    StoredSettings::Save();
    return true;
}

// Asks for the service anew at each call instead of keeping a pointer. It gives a reference
// without checking, so cloudAnalytics has to be set before anything here is called.
Engine::Native::CloudAnalytics& Cloud() {
    return *Engine::Native::TheServices().cloudAnalytics;
}

}  // namespace

void FireBaseManager::Describe(Engine::TypeDescriber<FireBaseManager>& type) {
    // Ready before the game shows its first screen, which is an event already.
    type.Order(-2000);
}

// Keeps to one manager. Scenes may bring another along; whichever is created first stays and lives
// on across scene changes, and a later one removes itself.
void FireBaseManager::OnCreate() {
    Info("FireBaseManager:FireBaseManager awake");
    if (Instance) {
        Object().Destroy();
        // Without this return the double would put itself in Instance although it is about to go,
        // and would also be kept across scenes.
        return;
    }
    Instance = this;
    Object().SurviveSceneChanges();
}

void FireBaseManager::OnStart() {
    // Checked again because a double may still get its start after asking to be destroyed. Only
    // the one in Instance may set the service up, so that it happens once.
    if (Instance.Get() == this) init();
}

void FireBaseManager::init() {
    Info("FireBaseManager:FireBaseManager init");
    // The function captures nothing and touches only static members, so it doesn't matter whether
    // this object still exists when the answer comes. Events that arrive before the answer are
    // dropped, and those that count once aren't marked as sent.
    Cloud().CheckDependencies([](const std::string& status) {
        // Kept whatever the answer is, so that the reason can still be read after a failure.
        dependencyStatus = status;
        if (status == "available") {
            InitializeFirebase();
        } else {
            // initOk isn't raised here, so events go on being dropped; the game itself carries on
            // without analytics. Nothing here asks a second time.
            Engine::Log::Error("Cloud analytics can't be used: " + status);
        }
    });
}

void FireBaseManager::InitializeFirebase() {
    Cloud().SwitchCollectionOn();
    Cloud().SetSignUpMethod("Google");
    // Last on purpose: this opens both onEvent methods, and by then collection must be on and the
    // sign-up method set. Raised earlier, it could let an event through to a service that isn't
    // collecting yet.
    initOk = true;
}

void FireBaseManager::onEventByEventID(const std::string& eventID) {
    // Logged before any check. A "get" line without a "send" line after it means that the event
    // was held back, either because the service isn't ready or because it has already counted.
    Info("FireBaseManager:onEventByEventID get:" + eventID);
    // The order matters, since IsDue doesn't only ask but also marks the event as sent. With
    // initOk first, an event that comes too early isn't marked and can still go out the next time
    // it happens. The other way round, its only chance would be used up for nothing.
    if (!initOk || !IsDue(eventID)) return;
    Info("FireBaseManager:onEventByEventID send:" + eventID);
    Cloud().Log(eventID, "", "");
}

// Like onEventByEventID, but with one parameter and its value. Both methods share the same marks,
// so a one-time event sent through one of them is no longer due in the other.
void FireBaseManager::onEventByEventIDByLabel(const std::string& eventID, const std::string& parameter,
                                              const std::string& value) {
    // Whether it is due depends on the name alone. If "First_Merge" comes with the value 1 and
    // later with 2, only the first is sent. Nothing is logged for an event held back here, unlike
    // in onEventByEventID.
    if (!initOk || !IsDue(eventID)) return;
    Info("FireBaseManager:onEventByEventIDByLabel:" + eventID + ":" + parameter + ":value:" + value);
    // Reached only after IsDue has stored its mark. The result isn't looked at, so a one-time
    // event that fails here isn't tried again.
    Cloud().Log(eventID, parameter, value);
}

// Reads the setting each time instead of keeping a copy, so it agrees with what the overload below
// last stored.
std::int32_t FireBaseManager::GameNum() {
    return StoredSettings::GetInt(k_gameNumKey);
}

// Replaces the number and doesn't add to it: to count one more game, a caller passes GameNum() +
// 1. With 4 stored, that makes 5. No range is checked, so a negative number would be stored as it
// is.
void FireBaseManager::GameNum(std::int32_t number) {
    StoredSettings::SetInt(k_gameNumKey, number);
    Info("GameNum:" + std::to_string(number));
}

}  // namespace Quorlan::Velmora
