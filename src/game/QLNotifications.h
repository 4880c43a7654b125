#pragma once

#include <string>

namespace Quorlan::Velmora {

/// Reminds the player of the game while it is closed, if he wants that and the system delivers it.
class QLNotifications {
  public:
    static constexpr const char* KEY__LOCAL_NOTIF = "local_notif_toggle";
    static constexpr const char* KEY__MIGRATION = "local_notif_migration";

    static bool isLocalNotificationsOn();
    static void isLocalNotificationsOn(bool on);
    static bool isPermissionGranted();
    /// Never where reminders can't be delivered.
    static bool isFeatureEnabled();

    static void AskForPermission();
    static void ToggleLocalNotifications();
    /// Players who had chosen under an earlier provider are registered once with the present one.
    static void OnLaunch();

    /// As the game is put aside.
    static void ScheduleNotifications();
    /// As the player is back.
    static void ClearAllNotifications();

  private:
    static void ScheduleEnergyReminder();
    static void ScheduleRetentionReminders();
    static void ScheduleDragonReminder();
    static void ScheduleLocalNotification(const std::string& text, double secondsFromNow);
};

}  // namespace Quorlan::Velmora
