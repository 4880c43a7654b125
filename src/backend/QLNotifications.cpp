/*
 * Manages the player's choice about local notifications and asks the push service to register when
 * they are wanted. The choice lives in the persistent store, while permission and availability
 * come from the push service.
 */
#include "backend/QLNotifications.h"

#include "backend/PushNotificationService.h"
#include "engine/core/Log.h"
#include "framework/storage/IPersistencyService.h"
#include "game/QLServices.h"
#include "game/VelmoraAppConfig.h"

namespace Quorlan::Velmora {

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
    // Both must hold: the configuration allows the feature and the device can be reached.
    return VelmoraAppConfig::LOCAL_NOTIFICATIONS_ENABLED() && QLServices::GetPushNotification().IsAvailable();
}

void QLNotifications::AskForPermission() {
    if (isFeatureEnabled()) QLServices::GetPushNotification().Register();
}

void QLNotifications::ToggleLocalNotifications() {
    if (!isFeatureEnabled()) return;
    isLocalNotificationsOn(!isLocalNotificationsOn());
    // Reads the value just written, so registration is asked for when switching from off to on,
    // not the other way.
    if (isLocalNotificationsOn()) AskForPermission();
}

void QLNotifications::OnLaunch() {
    Framework::IPersistencyService& store = QLServices::GetDB();
    // The key's presence marks a player to migrate, whatever its value; the second mark keeps this
    // from running again.
    if (!store.HasKey(KEY__LOCAL_NOTIF) || store.GetBool(KEY__MIGRATION)) return;
    Engine::Log::Info("[Notifications] Migrating user from previous provider");
    QLServices::GetPushNotification().Register();
    store.SetBool(KEY__MIGRATION, true, true);
}

}  // namespace Quorlan::Velmora
