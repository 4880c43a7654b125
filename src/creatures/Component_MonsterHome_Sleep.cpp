#include <algorithm>
#include <cmath>

#include "analytics/Track.h"
#include "creatures/Component_MonsterHome.h"
#include "creatures/Monster.h"
#include "economy/Purchase.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "foundation/Waits.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/onboard/FloatingText.h"
#include "ui/toolkit/GuiManager.h"

/// How long the sleepers of a house sleep, what wakes them, and how fresh they are then.
namespace Quorlan::Velmora {

namespace {

constexpr const char* k_ellipses[] = {"", ".", "..", "..."};

using Home = Component_MonsterHome;

/// What the player paid for, spread over all dragons.
std::int32_t CalculateBonusWorkCapacityPerDragonForPurchaseWakeAll() {
    if (Monster::NumMonsters() == 0) return 0;
    return std::clamp(Home::k_BONUS_WORK_CAPACITY_WHEN_PAYING_TO_WAKE / Monster::NumMonsters(), 1,
                      Home::k_BONUS_WORK_CAPACITY_CAP_PER_DRAGON);
}

/// A young camp has few dragons, so each of them does more.
std::int32_t GetNewPlayerBonusEnergyForSingleDragon() {
    constexpr std::int32_t k_end = Home::k_NEW_PLAYER_BONUS_ENDS_AT_DRAGON_POWER;
    if (Monster::NumMonsters() == 0 || Monster::TotalDragonPower >= k_end) return 0;
    const float share = static_cast<float>(k_end - Monster::TotalDragonPower) / static_cast<float>(k_end);
    const float bonus = share * static_cast<float>(Home::k_NEW_PLAYER_BONUS_OVERALL_WORK_CAPACITY) /
                        static_cast<float>(Monster::NumMonsters());
    return std::min(Home::k_BONUS_WORK_CAPACITY_CAP_PER_DRAGON, static_cast<std::int32_t>(bonus) + 1);
}

}  // namespace

// --- numbers ---

std::int32_t Component_MonsterHome::SoftCapacity() const {
    return static_cast<std::int32_t>(m_drawnObject->Strength());
}

std::int32_t Component_MonsterHome::GetSleepDiscount() const {
    return static_cast<std::int32_t>(m_drawnObject->Definition->FloatRegister3);
}

float Component_MonsterHome::SleepSeconds() const {
    const float reduction = static_cast<float>(QLAlarmClockManager::totalSleepReduction) / 100;
    return std::max(m_drawnObject->Definition->FloatRegister2 * 60 * (1 - reduction), 1.0f);
}

float Component_MonsterHome::GetSleepSecondsLeftForAllOccupants() const {
    const bool isRunning = HasCurrentSleeper() && m_sleepAppointmentFinishTime->Going();
    const float first = isRunning ? static_cast<float>(m_sleepAppointmentFinishTime->SecondsLeft()) : 0;
    return first + SleepSeconds() * static_cast<float>(std::max(NumSleepers() - 1, 0));
}

std::int32_t Component_MonsterHome::GetSpeedUpCost() const {
    if (Sleepers.empty()) return 0;
    const std::int32_t secondsLeft =
        m_sleepAppointmentFinishTime ? m_sleepAppointmentFinishTime->SecondsLeft() : 0;
    const float cost = m_speedUpCostPerMinute * static_cast<float>(secondsLeft / 60) +
                       SleepSeconds() / 60 * static_cast<float>(NumSleepers() - 1);
    return std::max(static_cast<std::int32_t>(cost), 1);
}

// --- the queue ---

void Component_MonsterHome::Update_Sleepers() {
    if (!HasCurrentSleeper()) TrySetNextSleeper();
    CheckForAppointmentProgress();
    m_ellipsisTimer.Update(Engine::Time::Delta());
    if (m_ellipsisTimer.Going()) return;
    m_ellipsisCount = (m_ellipsisCount + 1) % std::size(k_ellipses);
    m_ellipsisTimer.Reset();
}

void Component_MonsterHome::TrySetNextSleeper() {
    m_hasCurrentSleeper = !Sleepers.empty();
    if (m_hasCurrentSleeper)
        m_sleepAppointmentFinishTime = TimeStamp(static_cast<std::int64_t>(SleepSeconds()));
}

void Component_MonsterHome::CheckForAppointmentProgress() {
    // After a night without a frame several are due.
    while (HasCurrentSleeper() && m_sleepAppointmentFinishTime->Done()) SleeperDone();
}

void Component_MonsterHome::SleeperDone() {
    Monster& dragon = *Sleepers.front();
    const std::int32_t untilWaking = m_sleepAppointmentFinishTime->SecondsLeft();
    const bool wasUnseen = untilWaking < 0;
    // The young camp's bonus is for who looks on.
    dragon.RefreshWorkCapacity(wasUnseen ? 0 : GetNewPlayerBonusEnergyForSingleDragon());
    Sleepers.erase(Sleepers.begin());
    // The next one has slept since this one woke, whether or not a frame saw it.
    m_hasCurrentSleeper = !Sleepers.empty();
    m_sleepAppointmentFinishTime->ResetTo(untilWaking + static_cast<std::int64_t>(SleepSeconds()));
    // Who woke unseen has left the door by now.
    ExitHome(dragon, wasUnseen, !wasUnseen && Monster::IsBoardTooFullOfActiveMonsters());
}

void Component_MonsterHome::UnSuspended() {
    if (!m_sleepAppointmentFinishTime) return;
    Waits::Limit(*m_sleepAppointmentFinishTime, static_cast<std::int64_t>(SleepSeconds()));
}

std::int32_t Component_MonsterHome::Wake_N_Sleepers(std::int32_t numToWake, std::int32_t bonusEnergy) {
    const std::int32_t count = std::min(numToWake, NumSleepers());
    if (count <= 0) return 0;
    Guests woken(Sleepers.begin(), Sleepers.begin() + count);
    Sleepers.erase(Sleepers.begin(), Sleepers.begin() + count);
    // The next one has only the rest of this sleep before him.
    m_hasCurrentSleeper = !Sleepers.empty();
    LetOut(woken, bonusEnergy, false);
    return count;
}

// --- all at once ---

void Component_MonsterHome::SpedUp_WakeAllDragons() {
    const std::int32_t paid = Sleepers.empty() ? 0 : CalculateBonusWorkCapacityPerDragonForPurchaseWakeAll();
    m_hasCurrentSleeper = false;
    LetOut(Sleepers,
           std::min(k_BONUS_WORK_CAPACITY_CAP_PER_DRAGON, paid + GetNewPlayerBonusEnergyForSingleDragon()),
           false);
    FloatingText::CreateInfoText(Script::Info_BonusEnergy(), InfoTextColorID::Green, *m_drawnObject);
}

void Component_MonsterHome::ForceWakeAllDragons() {
    LetOut(Sleepers, GetNewPlayerBonusEnergyForSingleDragon(), false);
    LetOut(Relaxers, 0, false);
}

void Component_MonsterHome::ForceWakeUpDragons(std::int32_t count) {
    constexpr std::int32_t k_bonus = 5;
    const std::int32_t woken = Wake_N_Sleepers(count, k_bonus);
    UpdateProgressMeterPresence();
    FloatingText::CreateInfoText(
        TextFormat::Fill(Script::Rewarded_Woke_Up_N_Dragons(), {std::to_string(woken)}),
        InfoTextColorID::Blue, *m_drawnObject);
}

// --- the meter above the house ---

void Component_MonsterHome::UpdateProgressMeterPresence() {
    // Where all sleep together, the camp has one clock for them.
    const bool isNeeded = HasCurrentSleeper() && !VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE();
    if (isNeeded == static_cast<bool>(m_progressMeter)) return;
    if (m_progressMeter) {
        m_drawnObject->DetachProgressBar();
        m_progressMeter = nullptr;
        return;
    }
    m_progressMeter = m_drawnObject->AttachProgressBar(
        PrefabDB::kPrefabName_ProgressBar_InWorldSleep,
        [this](Engine::Slider& bar, Engine::Label*) { Callback_UpdateProgressMeter(bar); });
    const Engine::SceneObject* bar = m_progressMeter->ProgressBar();
    m_progressMeterRider = bar ? bar->GetComponent<Component_ProgressMeterRider>() : nullptr;
    m_progressMeter->TryInitSpeedUpButton([this] { Event_SpeedUpClicked(); });
}

void Component_MonsterHome::Callback_UpdateProgressMeter(Engine::Slider& bar) {
    if (!m_sleepAppointmentFinishTime) return;
    const std::int32_t secondsLeft = m_sleepAppointmentFinishTime->SecondsLeft();
    bar.SetValue((SleepSeconds() - static_cast<float>(secondsLeft)) / SleepSeconds());
    if (!m_progressMeterRider) return;
    const std::string count = NumSleepers() > 1 ? "(" + std::to_string(NumSleepers()) + ") " : "";
    m_progressMeterRider->OptionalLabel_1->SetText(count + Script::Sleeping() + k_ellipses[m_ellipsisCount]);
    m_progressMeterRider->OptionalLabel_2->SetText(Timer::GetDisplayString(secondsLeft, false));
}

// --- the player pays ---

std::string Component_MonsterHome::NamesOfSleepers() const {
    std::string names;
    for (const auto& dragon : Sleepers) {
        if (dragon->FirstName.empty()) continue;
        names += (names.empty() ? "" : " · ") + TextFormat::Escaped(dragon->FirstName);
    }
    return names;
}

void Component_MonsterHome::Event_SpeedUpClicked() {
    const std::int32_t cost = GetSpeedUpCost();
    const Engine::Handle<Component_MonsterHome> self(this);
    // Where several houses stand together, one knows by them whose it is.
    const std::string body = Script::Dialog_WakeAll_Body() + "\n" + NamesOfSleepers();
    GuiManager::ShowModal_PurchaseConfirmation(
        Script::Dialog_WakeAll_Title(), body, CurrencyID::Premium, cost, false,
        [self, cost] {
            if (self) self->Event_SpeedUpConfirmed(cost);
        },
        nullptr, "", false);
}

void Component_MonsterHome::Event_SpeedUpConfirmed(std::int32_t agreedUponSpeedUpCost) {
    // They may have woken while the player thought about it.
    const std::int32_t cost = std::min(agreedUponSpeedUpCost, GetSpeedUpCost());
    if (Sleepers.empty()) return;
    const Purchase wakingUp{CurrencyID::Premium, cost, EnumEconSpendType::WAKE_UP, m_drawnObject->Definition,
                            static_cast<std::int64_t>(m_drawnObject->GUID())};
    const auto wakeAll = [this] {
        SpedUp_WakeAllDragons();
        UpdateProgressMeterPresence();
        return true;
    };
    if (wakingUp.Make(wakeAll) == PurchaseResult::NotAffordable) {
        Engine::DeveloperErrors::Report(
            "Somehow confirmed a speed up when the player can't afford it. Cost: " + std::to_string(cost) +
            " " + std::to_string(static_cast<std::int32_t>(CurrencyID::Premium)));
        return;
    }
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_SpeedUp, m_drawnObject->Position());
    Sounds::PlayAt(&AudioManager::SFX_WakeDragons, m_drawnObject->Position());
    Track::SpendGems(Game::CurrentLevel->ID(), cost, "Sleep Speed Up");
    Track::SpendGems_SpeedUpSleep(cost);
}

}  // namespace Quorlan::Velmora
