#include "creatures/Monster.h"
#include "creatures/QLDragonSleepingController.h"
#include "economy/Currencies.h"
#include "economy/PermaCostIncManager.h"
#include "economy/QLDailyChestsManager.h"
#include "economy/ShopSaveManager.h"
#include "events/DailyPass.h"
#include "events/DailyQuestManager.h"
#include "events/QLAlarmClockManager.h"
#include "events/QLEventManager.h"
#include "events/VictoryChestManager.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/QLChallengeLevelController.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_PlayerData.h"

/// The player's record taken from the live game, and given back to it.
namespace Quorlan::Velmora {

namespace {

void SetCap(CurrencyID currency, std::int32_t cap) {
    Currencies::CurrencyCaps.Item(currency, cap);
}
/// What was saved above a cap stays above it.
void SetAmount(CurrencyID currency, std::int32_t amount) {
    Currencies::SetCurrencyAmount(currency, amount, true);
}

SaveData_TimeStamp Record(const std::optional<TimeStamp>& time) {
    return time ? time->GetSaveDataObject() : SaveData_TimeStamp{};
}

void ApplyCurrencies(const SaveData_PlayerData& data) {
    SetCap(CurrencyID::Emblems, data.m_cap_emblems);
    SetCap(CurrencyID::Stone, data.m_cap_stone);
    SetCap(CurrencyID::Premium, data.m_cap_premium);
    // How many chalices and lives fit is no building of the player's, but what the sheets or a test say
    // today.
    const bool knowsLives = data.m_cap_life != 0;
    SetAmount(CurrencyID::Life, knowsLives ? data.m_life : Currencies::CurrencyCaps.Item(CurrencyID::Life));

    SetAmount(CurrencyID::Emblems, data.m_emblems);
    SetAmount(CurrencyID::Stone, data.m_stone);
    SetAmount(CurrencyID::Premium, data.m_premium);
    SetAmount(CurrencyID::Energy, data.m_energy);
    SetAmount(CurrencyID::Booster_Shovel, data.m_boosterShovelQuantity);
    SetAmount(CurrencyID::Booster_Bomb, data.m_boosterBombQuantity);
    SetAmount(CurrencyID::Booster_Swapper, data.m_boosterSwapperQuantity);

    Monster::s_earnedAdditionalConcurrentHarvesters = data.m_earnedAdditionalConcurrentHarvesters;
    Currencies::s_nextEnergyTime = TimeStamp(data.m_saveDataNextEnergyTimestamp);
    Currencies::s_nextLifeTime = data.m_saveDataNextLifeTimestamp
                                     ? TimeStamp(*data.m_saveDataNextLifeTimestamp)
                                     : TimeStamp(Currencies::k_lifeEveryNSeconds);
}

void ApplyShopsAndChests(const SaveData_PlayerData& data) {
    PermaCostIncManager::InitFromSaveData(data.m_permaCostIncs);
    ShopSaveManager::InitFromSaveData(data.m_shopSaveData);
    DailyPass::AfterLoad();
    QLAlarmClockManager::OnLoad(data);
    QLEventManager::OnLoad(data);
    QLDailyChestsManager::OnLoad(data);
    VictoryChestManager::OnLoad(data);
    QLChallengeLevelController::OnLoad(data);
    DailyQuestManager::InitFromSaveData(data.m_dailyQuestData.value_or(DailyQuest()));
}

/// These three hold Ticks, where other time stamps hold seconds.
SaveData_TimeStamp FriendsRecord(std::int64_t ticks) {
    return {static_cast<std::uint64_t>(ticks)};
}
std::int64_t FriendsTime(const std::optional<SaveData_TimeStamp>& record) {
    return record ? static_cast<std::int64_t>(record->m_timestamp) : 0;
}

void KeepFriends(SaveData_PlayerData& data) {
    const QLPlayer& player = Game::player;
    data.m_socialDragonClaimed = player.socialDragonClaimed;
    data.m_invitesSent = player.invitesSent;
    data.m_inviteResetTimestamp = FriendsRecord(player.inviteResetTime);
    data.m_giftsSent = player.giftsSent;
    data.m_giftResetTimestamp = FriendsRecord(player.giftResetTime);
    data.m_findFriendsResetTimestamp = FriendsRecord(player.findFriendsResetTime);
    data.m_cachedFindFriendsIds = player.cachedFindFriendsIds;
}

void ApplyFriends(const SaveData_PlayerData& data) {
    Game::player = {data.m_socialDragonClaimed,
                    data.m_invitesSent,
                    FriendsTime(data.m_inviteResetTimestamp),
                    data.m_giftsSent,
                    FriendsTime(data.m_giftResetTimestamp),
                    FriendsTime(data.m_findFriendsResetTimestamp),
                    data.m_cachedFindFriendsIds};
}

/// The level or camp where the game goes on after its next start; on the map without one.
std::optional<std::string> LevelToReturnTo() {
    if (Game::InLevelOrHome()) return Game::CurrentLevel->ID();
    const Game& game = *Game::Instance;
    const bool isOpening = game.m_previousScene == SceneID::GAME_LOADER && !Game::InWorld();
    // Until the first place stands the player is still where he was.
    if (isOpening && !game.GamePreviouslyExitedOnLevelID.empty()) return game.GamePreviouslyExitedOnLevelID;
    return std::nullopt;
}

}  // namespace

void SaveData_PlayerData::InitGameForNewPlayer() {
    Currencies::SetNewGameData();
    ApplyShopsAndChests({});
}

SaveData_PlayerData SaveData_PlayerData::GetSaveDataObject() {
    const auto cap = [](CurrencyID currency) { return Currencies::CurrencyCaps.Item(currency); };
    SaveData_PlayerData data;
    data.m_guidCounter = DrawnObject::s_guidCounter;
    data.m_cap_emblems = cap(CurrencyID::Emblems);
    data.m_cap_stone = cap(CurrencyID::Stone);
    data.m_cap_premium = cap(CurrencyID::Premium);
    data.m_cap_energy = cap(CurrencyID::Energy);
    data.m_cap_life = cap(CurrencyID::Life);
    data.m_emblems = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
    data.m_stone = Currencies::GetCurrencyAmount(CurrencyID::Stone);
    data.m_premium = Currencies::GetCurrencyAmount(CurrencyID::Premium) + Currencies::s_undecidedGems;
    data.m_energy = Currencies::GetCurrencyAmount(CurrencyID::Energy) + Currencies::s_undecidedEnergy;
    data.m_life = Currencies::GetCurrencyAmount(CurrencyID::Life);
    data.m_boosterShovelQuantity = Currencies::GetCurrencyAmount(CurrencyID::Booster_Shovel);
    data.m_boosterBombQuantity = Currencies::GetCurrencyAmount(CurrencyID::Booster_Bomb);
    data.m_boosterSwapperQuantity = Currencies::GetCurrencyAmount(CurrencyID::Booster_Swapper);
    data.m_earnedAdditionalConcurrentHarvesters = Monster::s_earnedAdditionalConcurrentHarvesters;
    data.m_saveDataNextEnergyTimestamp = Record(Currencies::s_nextEnergyTime);
    data.m_saveDataNextLifeTimestamp = Record(Currencies::s_nextLifeTime);

    data.m_permaCostIncs = PermaCostIncManager::GetSaveDataObject();
    data.m_shopSaveData = ShopSaveManager::GetSaveDataObject();
    QLAlarmClockManager::OnSave(data);
    QLEventManager::OnSave(data);
    QLDailyChestsManager::OnSave(data);
    VictoryChestManager::OnSave(data);
    QLChallengeLevelController::OnSave(data);
    QLDragonSleepingController::OnSave(data);
    data.m_dailyQuestData = DailyQuestManager::GetSaveDataObject();

    const Game& game = *Game::Instance;
    data.m_mostRecentHomeID = game.m_mostRecentHomeID;
    data.m_unlockedAnyCamps = Level::UnlockedAnyCamps;
    data.m_savedInLevelID = LevelToReturnTo();
    data.m_showingInfoBar = game.ShowingObjectInfoBar;
    data.m_scrollLockActive = Game::ScrollLock_SavedState;
    data.m_campMergeRequiresOverlap = Game::CampMergeRequiresOverlapToInitiate;
    data.m_campAllowChainReactions = Game::CampAllowChainReactions;
    data.m_notificationsPermission_asked_1 = game.NotificationPermissionPromptShown_1;
    data.m_notificationsPermission_asked_2 = game.NotificationPermissionPromptShown_2;
    KeepFriends(data);
    return data;
}

void SaveData_PlayerData::InitGameWithLoadedPlayerData() const {
    Globals::LogDebugMessage("InitGameWithLoadedPlayerData");
    DrawnObject::s_guidCounter = m_guidCounter;
    ApplyCurrencies(*this);
    ApplyShopsAndChests(*this);

    Game& game = *Game::Instance;
    game.m_mostRecentHomeID = m_mostRecentHomeID;
    Level::UnlockedAnyCamps = m_unlockedAnyCamps;
    if (m_savedInLevelID) game.GamePreviouslyExitedOnLevelID = *m_savedInLevelID;
    game.ShowingObjectInfoBar = m_showingInfoBar;
    Game::ScrollLock_SavedState = m_scrollLockActive;
    Game::CampMergeRequiresOverlapToInitiate = m_campMergeRequiresOverlap;
    Game::CampAllowChainReactions = m_campAllowChainReactions;
    game.NotificationPermissionPromptShown_1 = m_notificationsPermission_asked_1;
    game.NotificationPermissionPromptShown_2 = m_notificationsPermission_asked_2;
    ApplyFriends(*this);
    // The last of all: it may wake the camp, which asks for the rest.
    QLDragonSleepingController::OnLoad(*this);
}

}  // namespace Quorlan::Velmora
