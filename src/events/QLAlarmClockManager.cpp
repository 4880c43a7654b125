#include "events/QLAlarmClockManager.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "engine/core/StaticState.h"
#include "engine/scene/World.h"
#include "events/Component_AlarmBonus.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootBundle.h"
#include "objects/DrawnObject.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

const std::vector<QLAlarmClock> QLAlarmClockManager::alarmClocks{
    {"alarm_bonus_1", 15, 30 * 60, 75},
    {"alarm_bonus_2", 15, 2 * 3600, 25},
    {"alarm_bonus_3", 15, 24 * 3600, 0},
};
const std::vector<std::int32_t> QLAlarmClockManager::starGoals{10, 15, 22, 40, 55, 70, 125, 135, 145};

std::int32_t QLAlarmClockManager::totalSleepReduction = 0;
std::vector<std::string> QLAlarmClockManager::purchasedAlarmIds;
std::vector<std::int32_t> QLAlarmClockManager::spawnedStarGoals;

namespace {

const StaticState::Registration s_resetAlarmClocks(StaticState::Lifetime::Player, "alarm clocks",
                                                   [] { QLAlarmClockManager::OnLoad({}); });

template <class T>
bool Has(const std::vector<T>& list, const T& item) {
    return std::ranges::find(list, item) != list.end();
}

DrawnObject* DropInCamp(const char* prefabName) {
    return DrawnObject::CreateInFreeCell(
        PrefabDB::GetPrefab(prefabName),
        {.particles = PrefabDB::GetPrefab(PrefabDB::kPrefabName_Particles_EarthImpact),
         .particlesZPush = 0.5f,
         .shakeCamera = true});
}

/// It fell onto a full board.
bool IsAlarmInOrb(DrawnObject& object) {
    if (!object.HasCategory(CategoryID::LootOrbs) || !object.HasCustomLoot()) return false;
    const ObjectTemplate first = object.CustomLootBundle().GetPrefabAtIndex(0);
    return first && first->TemplateName() == PrefabDB::kPrefabName_AlarmBonus_0;
}

void ThankForClock() {
    const std::string body =
        TextFormat::Replaced(ScriptLocalization::Get("Dialogs/TimedBonus_Alarm_Success_Body"), "{SLEEPBONUS}",
                             std::to_string(QLAlarmClockManager::totalSleepReduction));
    GuiManager::ShowModal_1Button(Script::SuccessExclamation(), body, Script::Button_Awesome(), true,
                                  PrefabDB::kPrefabName_AlarmBonus_1, true, nullptr);
    Sounds::Play(&AudioManager::SFX_PremiumPurchased);
}

}  // namespace

void QLAlarmClockManager::OnSave(SaveData_PlayerData& data) {
    data.totalSleepReduction = totalSleepReduction;
    data.purchasedAlarmIds = purchasedAlarmIds;
    data.spawnedStarGoals = spawnedStarGoals;
}

void QLAlarmClockManager::OnLoad(const SaveData_PlayerData& data) {
    totalSleepReduction = data.totalSleepReduction;
    purchasedAlarmIds = data.purchasedAlarmIds;
    spawnedStarGoals = data.spawnedStarGoals;
}

bool QLAlarmClockManager::IsEnabled() {
    return VelmoraAppConfig::ALARM_BONUSES_ENABLED();
}

// --- stars ---

std::int32_t QLAlarmClockManager::GetStarCount() {
    return Game::CurrentLevel->Data().GoalsCompleteInAllChains();
}

std::int32_t QLAlarmClockManager::GetAlarmBonusCountOnBoard() {
    std::int32_t count = 0;
    for (const Component_AlarmBonus* alarm : Engine::World::FindAll<Component_AlarmBonus>())
        count += alarm->IsOnCell() ? 1 : 0;
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects()) count += IsAlarmInOrb(*object) ? 1 : 0;
    return count;
}

bool QLAlarmClockManager::CanSpawnAlarm() {
    constexpr std::int32_t k_mostAtOnce = 3;
    return purchasedAlarmIds.size() < alarmClocks.size() && spawnedStarGoals.size() < starGoals.size() &&
           GetAlarmBonusCountOnBoard() < k_mostAtOnce;
}

std::vector<std::int32_t> QLAlarmClockManager::GetAwardingStarGoals(std::int32_t starCount) {
    std::int32_t free = static_cast<std::int32_t>(alarmClocks.size() - purchasedAlarmIds.size()) -
                        GetAlarmBonusCountOnBoard();
    std::vector<std::int32_t> awarding;
    for (const std::int32_t goal : starGoals) {
        if (goal <= starCount && !Has(spawnedStarGoals, goal) && free-- > 0) awarding.push_back(goal);
    }
    return awarding;
}

void QLAlarmClockManager::SpawnFor(std::int32_t starGoal) {
    spawnedStarGoals.push_back(starGoal);
    const DrawnObject* alarm = DropInCamp(PrefabDB::kPrefabName_AlarmBonus_0);
    if (alarm) Sounds::PlayAt(&AudioManager::SFX_StarImpact, alarm->Position());
}

void QLAlarmClockManager::OnStarCountUpdated() {
    if (!IsEnabled() || !Game::InAHomeArea() || !CanSpawnAlarm()) return;
    for (const std::int32_t goal : GetAwardingStarGoals(GetStarCount())) SpawnFor(goal);
}

void QLAlarmClockManager::OnEnterHome() {
    constexpr std::size_t k_goalsThatExpire = 6;
    if (!IsEnabled() || !CanSpawnAlarm()) return;
    for (std::size_t i = 0; i < k_goalsThatExpire; ++i) {
        if (starGoals[i] <= GetStarCount() && !Has(spawnedStarGoals, starGoals[i]))
            spawnedStarGoals.push_back(starGoals[i]);
    }
    OnStarCountUpdated();
}

// --- clocks ---

Component_AlarmBonus* QLAlarmClockManager::FindAlarmWith(const QLAlarmClock& clock) {
    for (Component_AlarmBonus* alarm : Engine::World::FindAll<Component_AlarmBonus>()) {
        if (alarm->IsOnCell() && alarm->AlarmClock() == &clock) return alarm;
    }
    return nullptr;
}

const QLAlarmClock* QLAlarmClockManager::GetNextAlarmClock() {
    const auto isFree = [](const QLAlarmClock& clock) {
        return !Has(purchasedAlarmIds, clock.id) && !FindAlarmWith(clock);
    };
    const auto clock = std::ranges::find_if(alarmClocks, isFree);
    return clock == alarmClocks.end() ? nullptr : &*clock;
}

const QLAlarmClock* QLAlarmClockManager::GetAlarmClockWithId(std::string_view id) {
    const auto clock = std::ranges::find(alarmClocks, id, &QLAlarmClock::id);
    return clock == alarmClocks.end() ? nullptr : &*clock;
}

void QLAlarmClockManager::Grant(const QLAlarmClock& clock) {
    if (Has(purchasedAlarmIds, clock.id)) return;
    purchasedAlarmIds.push_back(clock.id);
    totalSleepReduction = 0;
    for (const std::string& id : purchasedAlarmIds) {
        const QLAlarmClock* granted = GetAlarmClockWithId(id);
        totalSleepReduction += granted ? granted->sleepReduction : 0;
    }
    SendFunnelEvent(AnalyticsWords::EVENT_DATA_VALUE__ALARM_SUCCESS, clock);
    if (Game::InAHomeArea()) {
        if (Component_AlarmBonus* alarm = FindAlarmWith(clock)) alarm->Remove();
        DropInCamp(PrefabDB::kPrefabName_AlarmBonus_1);
    }
    SaveSet::SaveNow();
    ThankForClock();
}

void QLAlarmClockManager::OnAlarmsMerge() {
    constexpr std::int32_t k_reductionOfMergedClock = 50;
    if (totalSleepReduction == k_reductionOfMergedClock) return;
    totalSleepReduction = k_reductionOfMergedClock;
    SaveSet::SaveSoon();
}

void QLAlarmClockManager::SendFunnelEvent(const char* step, const QLAlarmClock& clock) {
    const Component_AlarmBonus* alarm = FindAlarmWith(clock);
    QLAnalyticsHelper::SendAlarmFunnelEvent(step, clock.id, alarm ? alarm->BoardObject().GUID_String() : "");
}

}  // namespace Quorlan::Velmora
