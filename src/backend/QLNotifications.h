#pragma once

namespace Quorlan::Velmora {

/// Whether the player wants reminders while the game is closed. This build gives the system none.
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
};

}  // namespace Quorlan::Velmora
