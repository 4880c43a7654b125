#include "creatures/QLDragonSleepingController.h"

#include <algorithm>
#include <cmath>

#include "analytics/Track.h"
#include "creatures/Component_MonsterHome.h"
#include "creatures/Monster.h"
#include "creatures/SleepingTimeData.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/VelmoraAppConfig.h"
#include "foundation/Waits.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "text/FormatTimeSpan.h"
#include "ui/dragons/Component_NGUI_DragonSleepTimer.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr const char* k_simplestHome = "MonsterHouse_1";

const StaticState::Registration s_resetSleepOfTheCamp(StaticState::Lifetime::Player, "sleep of the camp",
                                                      QLDragonSleepingController::Reset);

/// Null when no home gives a discount.
const Component_MonsterHome* FindBestHome() {
    const Component_MonsterHome* best = nullptr;
    const auto homes = Component_MonsterHome::GetAllMonsterHomes();
    if (!homes) return nullptr;
    for (const Component_MonsterHome* home : *homes) {
        if (home->GetSleepDiscount() > (best ? best->GetSleepDiscount() : 0)) best = home;
    }
    return best;
}

void WakeAllOnTheBoard() {
    Component_MonsterHome::AwakeAllDragons();
    // Some had not reached their beds yet.
    for (Monster* dragon : Monster::List(Monster::Monsters)) {
        if (dragon->WorkCapacityLeft() == 0) dragon->RefreshWorkCapacity(0);
        if (dragon->MonsterState() == MonsterStateID::Sleep) dragon->SetToIdle();
    }
}

}  // namespace

TimeStamp QLDragonSleepingController::_timestampDragonWaking;
QLDragonSleepingController::DragonSleepingEnum QLDragonSleepingController::_dragonSleepingState =
    DragonSleepingEnum::AWAKE;
std::int32_t QLDragonSleepingController::_totalActionsLeft = -1;

void QLDragonSleepingController::Reset() {
    _timestampDragonWaking = TimeStamp::Current();
    _dragonSleepingState = DragonSleepingEnum::AWAKE;
    _totalActionsLeft = -1;
}

// --- the pool ---

std::int32_t QLDragonSleepingController::GetBaseActions() {
    return SleepingTimeData::GetBaseWorkCapacityAtStarCount(LevelDataManager::TotalStarsEarned(),
                                                            VelmoraAppConfig::GetWorkCapacityVariant());
}

bool QLDragonSleepingController::TryUseAction() {
    if (!AreAnyActionsLeft()) return false;
    --_totalActionsLeft;
    return true;
}

void QLDragonSleepingController::RefreshDragonSleepStatus() {
    if (AreDragonsSleeping()) {
        if (GetTimeUntilDragonWakening() < 0) AwakeAllDragons();
        return;
    }
    if (_totalActionsLeft < 0) _totalActionsLeft = GetBaseActions();
    if (AreAnyActionsLeft()) return;
    _dragonSleepingState = DragonSleepingEnum::SLEEPING;
    for (Monster* dragon : Monster::List(Monster::ActiveMonsters)) dragon->ForceSleep();
    _timestampDragonWaking = TimeStamp(GetDiscountedSecondsToWakeDragons());
    // For the next morning.
    _totalActionsLeft = GetBaseActions();
    SaveSet::SaveSoon();
}

void QLDragonSleepingController::AwakeAllDragons() {
    _dragonSleepingState = DragonSleepingEnum::AWAKE;
    _totalActionsLeft = GetBaseActions();
    // Who was woken early must not be asleep again after a restart.
    if (_timestampDragonWaking.Going()) _timestampDragonWaking.SetToNow();
    WakeAllOnTheBoard();
}

// --- how long they sleep ---

std::int32_t QLDragonSleepingController::GetTotalSecondsToWakeDragons() {
    return SleepingTimeData::GetSleepingTimeAtStarCount(LevelDataManager::TotalStarsEarned(),
                                                        VelmoraAppConfig::GetSleepingTimeVariant());
}

float QLDragonSleepingController::GetCountdownDiscountMultiplier() {
    const std::int32_t percentLeft =
        100 - LevelDataManager::GetBestHomeDiscount() - QLAlarmClockManager::totalSleepReduction;
    return static_cast<float>(percentLeft) * 0.01f;
}

std::int32_t QLDragonSleepingController::GetDiscountedSecondsToWakeDragons() {
    const float seconds =
        GetCountdownDiscountMultiplier() * static_cast<float>(GetTotalSecondsToWakeDragons());
    return std::max(static_cast<std::int32_t>(std::ceil(seconds)), 1);
}

void QLDragonSleepingController::LimitSleep() {
    if (AreDragonsSleeping()) Waits::Limit(_timestampDragonWaking, GetDiscountedSecondsToWakeDragons());
}

std::string QLDragonSleepingController::GetFormattedTimeUntilDragonWakening() {
    return FormatTimeSpanWithUnits(GetTimeUntilDragonWakening());
}

float QLDragonSleepingController::GetFractionOfCountdownLeft() {
    const std::int32_t all = std::max(GetTotalSecondsToWakeDragons(), 1);
    return std::clamp(static_cast<float>(GetTimeUntilDragonWakening()) / static_cast<float>(all), 0.0f, 1.0f);
}

std::int32_t QLDragonSleepingController::GetAwakeNowCost() {
    const std::int32_t fullCost = SleepingTimeData::GetGemSkipCost(
        LevelDataManager::GetTotalDragonPowerInAllCamps(), VelmoraAppConfig::GetWorkCapacityVariant());
    return static_cast<std::int32_t>(1 + static_cast<float>(fullCost - 1) * GetFractionOfCountdownLeft());
}

// --- the best home ---

std::string QLDragonSleepingController::CalculateIdOfBestHome() {
    const Component_MonsterHome* best = FindBestHome();
    return best ? best->House().Definition->PrefabName : k_simplestHome;
}

std::int32_t QLDragonSleepingController::CalculateHomeDiscountFromLevel() {
    if (!DrawnObject::CategoryObjects.ContainsKey(CategoryID::MonsterHouse)) return 1;
    const Component_MonsterHome* best = FindBestHome();
    return best ? best->GetSleepDiscount() : 0;
}

void QLDragonSleepingController::RefreshBestHomeSaveData() {
    SaveData_HomeStats& stats = Game::CurrentLevel->Data().HomeStats;
    stats.m_bestHomeId = CalculateIdOfBestHome();
    stats.m_homeSleepDiscount = CalculateHomeDiscountFromLevel();
    QLSaveLoad::SaveHomeStats(Game::CurrentLevel->ID(), Game::CurrentLevel->GetHomeStatsSaveDataObject());
    Track::TrackCurrencies();
    LevelDataManager::SaveFileJustUpdated();
}

// --- its record ---

void QLDragonSleepingController::OnSave(SaveData_PlayerData& data) {
    data.m_dragonWakingTimestamp = _timestampDragonWaking.GetSaveDataObject();
    data.m_totalDragonActions = _totalActionsLeft;
}

void QLDragonSleepingController::OnLoad(const SaveData_PlayerData& data) {
    if (!data.m_dragonWakingTimestamp) return;
    _timestampDragonWaking = TimeStamp(*data.m_dragonWakingTimestamp);
    _totalActionsLeft = data.m_totalDragonActions;
    // Where each dragon sleeps for itself, the time means nothing: a clock that was ahead puts it off.
    const bool isNight = VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE() && !_timestampDragonWaking.Done();
    _dragonSleepingState = isNight ? DragonSleepingEnum::SLEEPING : DragonSleepingEnum::AWAKE;
    if (AreDragonsSleeping()) {
        for (Monster* dragon : Monster::List(Monster::ActiveMonsters)) dragon->ForceSleep();
    }
    if (_totalActionsLeft < 0 && VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) AwakeAllDragons();
}

// --- in a scene ---

void QLDragonSleepingController::CampEntered() {
    RefreshBestHomeSaveData();
    if (auto* controller = InterfaceParts::Find<QLDragonSleepingController>()) controller->Init(true);
}

void QLDragonSleepingController::Init(bool isHome) {
    if (isHome && !AreDragonsSleeping()) WakeAllOnTheBoard();
    m_isWatching = true;
}

void QLDragonSleepingController::OnUpdate() {
    if (!m_isWatching || !(Game::InLevelOrHome() || Game::InWorld())) return;
    m_refreshTimer.Update(Engine::Time::Delta());
    if (m_refreshTimer.Going()) return;
    m_refreshTimer.Reset();
    RefreshDragonSleepStatus();
    if (auto* bar = InterfaceParts::Find<Component_NGUI_DragonSleepTimer>()) bar->UpdateStatus();
}

}  // namespace Quorlan::Velmora
