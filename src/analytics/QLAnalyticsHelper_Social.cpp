#include "analytics/GameEvent.h"
#include "analytics/QLAnalyticsHelper.h"

namespace Quorlan::Velmora {

void QLAnalyticsHelper::SendFriendsEvent(const std::string& type, const std::optional<std::string>& backendID,
                                         const std::optional<std::string>& addFriendType) {
    GameEvent(EVENT_NAME__FRIENDS)
        .Add(EVENT_DATA_KEY__TYPE, type)
        .Add(EVENT_DATA_KEY__HALCYX_ID, backendID)
        .Add(EVENT_DATA_KEY__ADD_FRIEND_TYPE, addFriendType)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendFriendInviteEvent(const std::string& type,
                                              const std::optional<std::vector<std::string>>& invitedIDs) {
    std::optional<std::string> joined;
    if (invitedIDs) joined.emplace();
    for (std::size_t i = 0; joined && i < invitedIDs->size(); ++i) {
        *joined += (i > 0 ? ", " : "") + (*invitedIDs)[i];
    }
    GameEvent(EVENT_NAME__FRIENDS_INVITE)
        .Add(EVENT_DATA_KEY__TYPE, type)
        .Add(EVENT_DATA_KEY__INVITED_USER_FB_ID, joined)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendProfileEvent(const std::string& name) {
    GameEvent(EVENT_NAME__PROFILE).Add(EVENT_DATA_KEY__NAME, name).AddCommon().Send();
}

void QLAnalyticsHelper::SendNicknameEvent(const std::string& nickname) {
    GameEvent(EVENT_NAME__NICKNAME).Add(EVENT_DATA_KEY__NICKNAME, nickname).AddCommon().Send();
}

void QLAnalyticsHelper::SendCloudMigrateEvent(const std::string& deviceID, const std::string& profileID) {
    GameEvent(EVENT_NAME__CLOUD_MIGRATE)
        .Add(EVENT_DATA_KEY__DEVICE_ID, deviceID)
        .Add(EVENT_DATA_KEY__FACEBOOK_ID, profileID)
        .AddCommon()
        .Send();
}

void QLAnalyticsHelper::SendFacebookProfileEvent(const std::string& profile) {
    if (profile.empty()) return;
    GameEvent(EVENT_NAME__FB_PROFILE).Add(EVENT_DATA_KEY__FB_PROFILE, profile).AddCommon().Send();
}

}  // namespace Quorlan::Velmora
