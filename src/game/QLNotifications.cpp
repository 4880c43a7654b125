/*
 * Works out when the player should be reminded of the game and hands text and time to the native
 * reminder service. ScheduleNotifications passes two gates, the feature itself and the player's
 * stored switch, before three schedulers each compute a delay in seconds; one helper turns the
 * delay into a UTC time. ClearAllNotifications passes neither gate, so it also works after the
 * switch has been turned off.
 */
#include "game/QLNotifications.h"

#include <algorithm>
#include <cmath>

#include "backend/PushNotificationService.h"
#include "backend/QLServices.h"
#include "economy/Currencies.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/native/NativeServices.h"
#include "foundation/VelmoraAppConfig.h"
#include "framework/storage/IPersistencyService.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_Level.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

using Engine::Native::TheServices;

namespace {

/// The dragons of a home sleep one after the other. 0 when nobody sleeps there.
double SecondsUntilAllAwake(const SaveData_DrawnObject& thing) {
    const auto& home = thing.m_monsterHomeComponent;
    const MatchObjectDefinition* definition = thing.GetDefIfValid();
    if (!home || !home->m_sleepTimeAppointment || !definition) return 0;
    // Held as a double so that an empty list gives -1 below, which max raises to 0. Unsigned
    // arithmetic would wrap round to a huge number.
    const double sleepers = static_cast<double>(home->m_sleeperGuids.size());
    // The appointment covers the dragon asleep now, and each one behind it adds FloatRegister2
    // minutes. Three sleepers, a register of 10 and 120 seconds left give 10 * 60 * 2 + 120 =
    // 1320.
    return std::ceil(definition->FloatRegister2 * 60 * std::max(sleepers - 1, 0.0)) +
           TimeStamp(*home->m_sleepTimeAppointment).SecondsLeft();
}

}  // namespace

bool QLNotifications::isLocalNotificationsOn() {
    return QLServices::GetDB().GetBool(KEY__LOCAL_NOTIF);
}

void QLNotifications::isLocalNotificationsOn(bool on) {
    QLServices::GetDB().SetBool(KEY__LOCAL_NOTIF, on, true);
}

bool QLNotifications::isPermissionGranted() {
    return QLServices::GetPushNotification().HasPermission();
}

bool QLNotifications::isFeatureEnabled() {
    return VelmoraAppConfig::LOCAL_NOTIFICATIONS_ENABLED() && TheServices().reminders->AreDelivered();
}

void QLNotifications::AskForPermission() {
    if (isFeatureEnabled()) QLServices::GetPushNotification().Register();
}

void QLNotifications::ToggleLocalNotifications() {
    if (!isFeatureEnabled()) return;
    isLocalNotificationsOn(!isLocalNotificationsOn());
    // Reads the switch after it was flipped, so permission is asked for only on the way from off
    // to on.
    if (isLocalNotificationsOn()) AskForPermission();
}

void QLNotifications::OnLaunch() {
    Framework::IPersistencyService& store = QLServices::GetDB();
    // Looks for the key and not its value, so a player who had chosen "off" is registered as well.
    // Without a stored choice nothing happens and the migration flag stays unset.
    if (!store.HasKey(KEY__LOCAL_NOTIF) || store.GetBool(KEY__MIGRATION)) return;
    Engine::Log::Info("[Notifications] Migrating user from previous provider");
    QLServices::GetPushNotification().Register();
    // Set after Register, so a launch that ends before this point tries again next time.
    store.SetBool(KEY__MIGRATION, true, /* flush */ true);
}

// --- what the player is reminded of ---

void QLNotifications::ScheduleNotifications() {
    if (!isFeatureEnabled() || !isLocalNotificationsOn()) return;
    ScheduleEnergyReminder();
    ScheduleRetentionReminders();
    ScheduleDragonReminder();
}

void QLNotifications::ClearAllNotifications() {
    TheServices().reminders->ClearAll();
}

void QLNotifications::ScheduleLocalNotification(const std::string& text, double secondsFromNow) {
    TheServices().reminders->Schedule(text, Engine::Time::Utc() + secondsFromNow);
}

void QLNotifications::ScheduleEnergyReminder() {
    const std::int32_t missing =
        Currencies::CurrencyCaps.Item(CurrencyID::Energy) - Currencies::GetCurrencyAmount(CurrencyID::Energy);
    // Energy at or above its cap gives 0 or less here, and there is nothing to wait for.
    if (missing < 1 || !Currencies::s_nextEnergyTime) return;
    // The running timer brings the first missing unit, and each further one takes a full interval.
    // With 5 missing, 40 seconds left and an interval of 120, the reminder comes after 40 + 4 *
    // 120 = 520 seconds.
    const std::int32_t seconds =
        Currencies::s_nextEnergyTime->SecondsLeft() + (missing - 1) * Currencies::k_energyEveryNSeconds;
    ScheduleLocalNotification(Script::Notifications_Energy_Full(), seconds);
}

void QLNotifications::ScheduleRetentionReminders() {
    // Both delays run from the moment of scheduling. They rely on ClearAllNotifications at the
    // player's return, or they would reach someone who has played since.
    ScheduleLocalNotification(Script::Notifications_1Day_NoPlay(), TimeStamp::k_SECONDS_IN_DAY);
    ScheduleLocalNotification(Script::Notifications_7Days_NoPlay(), TimeStamp::k_SECONDS_IN_WEEK);
}

void QLNotifications::ScheduleDragonReminder() {
    const std::optional<SaveData_Level> camp = QLSaveLoad::LoadLevelData(SaveData_Monster::k_baseCampID);
    if (!camp) return;
    // One reminder serves the whole camp, at the time its last home is done: homes with 300 and
    // 1320 seconds left give 1320. If it stays 0, no reminder is set.
    double lastWakes = 0;
    for (const SaveData_DrawnObject& thing : camp->m_drawnObjectsData)
        lastWakes = std::max(lastWakes, SecondsUntilAllAwake(thing));
    if (lastWakes > 0) ScheduleLocalNotification(Script::Notifications_Dragons_Awake(), lastWakes);
}

}  // namespace Quorlan::Velmora
