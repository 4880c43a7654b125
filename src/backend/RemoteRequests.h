#pragma once

/// What an adapter that speaks to a server calls the requests there, and their attributes. Those for friends
/// stand in VLSocialGBSModuleConsts.h.
namespace Quorlan::Velmora {

namespace GameBackendServiceConsts::GSEvent {

/// With each request: by which the game knows the player, and what he plays on.
inline constexpr const char* HALCYX_ID_ATTR = "halcyxUserID";
inline constexpr const char* PLAYER_ID_KEY = "userId";
inline constexpr const char* PLATFORM_KEY = "platform";
inline constexpr const char* PLATFORM_IOS = "ios";
inline constexpr const char* PLATFORM_ANDROID = "android";
inline constexpr const char* PLATFORM_UNKNOWN = "N/A";
/// In seconds.
inline constexpr int SOCIAL_GAME_INVITATION_EXPIRE_DURATION = 900;

}  // namespace GameBackendServiceConsts::GSEvent

namespace AuthenticationGBSModuleConsts::GSEvent {

inline constexpr const char* HALCYX_USER_ID_MAPPING = "mapUserWithHalcyx";
inline constexpr const char* IS_PLAYER_ACTIVE = "isPlayerActive";
inline constexpr const char* IS_PLAYER_ACTIVE__ATTR__IS_ACTIVE = "isActive";
inline constexpr const char* IS_PLAYER_ACTIVE__ATTR__INACTIVE_REASON = "reason";

}  // namespace AuthenticationGBSModuleConsts::GSEvent

namespace CommonGBSModuleConsts::GSEvent {

inline constexpr const char* GET_CURRENT_SERVER_UTC = "getCurrentServerUTC";
inline constexpr const char* GET_CURRENT_SERVER_UTC__ATTR__CALLBACKPAYLOAD = "callbackPayload";
inline constexpr const char* GET_CURRENT_SERVER_UTC__ATTR__SERVER_UTC_AS_S = "serverUTCAsS";
inline constexpr const char* GET_CURRENT_SERVER_UTC__ATTR__SERVER_UTC_AS_MS = "serverUTCAsMS";
inline constexpr const char* GET_APPLICATION_SETTINGS = "commonGetApplicationSettings";
inline constexpr const char* GET_APPLICATION_SETTINGS__ATTR__APPID = "appID";
inline constexpr const char* GET_APPLICATION_SETTINGS__ATTR__SETTINGS = "settings";

}  // namespace CommonGBSModuleConsts::GSEvent

namespace LiveEventGBSModuleConsts::GSEvent {

inline constexpr const char* LIVE_EVENT_CREATE = "liveEventCreate";
inline constexpr const char* LIVE_EVENT_CREATE__ATTR__ID = "liveEventID";
inline constexpr const char* LIVE_EVENT_CREATE__ATTR__DATA = "liveEventData";
inline constexpr const char* LIVE_EVENT_GET = "liveEventGet";
inline constexpr const char* LIVE_EVENT_GET__ATTR__ID = "liveEventID";
inline constexpr const char* LIVE_EVENT_GET_ACTIVE = "liveEventGetActive";
inline constexpr const char* LIVE_EVENT_GET_ACTIVE__ATTR__APPVERSION = "appVersion";
inline constexpr const char* LIVE_EVENT_IS_ACTIVE = "liveEventIsActive";
inline constexpr const char* LIVE_EVENT_IS_ACTIVE__ATTR__ID = "liveEventID";
inline constexpr const char* LIVE_EVENT_IS_ACTIVE__ATTR__IS_ACTIVE_FLAG = "isActive";
inline constexpr const char* LIVE_EVENT_UPDATE = "liveEventUpdate";
inline constexpr const char* LIVE_EVENT_UPDATE__ATTR__ID = "liveEventID";
inline constexpr const char* LIVE_EVENT_UPDATE__ATTR__DATA = "liveEventData";

}  // namespace LiveEventGBSModuleConsts::GSEvent

namespace LeaderboardGBSModuleConsts {

/// Leaderboards that the server has.
inline constexpr const char* GS_LB_GLOBAL_OVERALL_RESET_DAILY = "global_overall_resetDaily";
inline constexpr const char* GS_LB_GLOBAL_OVERALL_RESET_WEEKLY = "global_overall_resetWeekly";
inline constexpr const char* GS_LB_GLOBAL_WEEKLY_PROGRESS_RESET_WEEKLY = "global_weeklyProgress_resetWeekly";
inline constexpr const char* GS_LB_LOCAL_OVERALL_RESET_DAILY = "local_overall_resetDaily";
inline constexpr const char* GS_LB_LOCAL_OVERALL_RESET_WEEKLY = "local_overall_resetWeekly";
inline constexpr const char* GS_LB_LOCAL_WEEKLY_PROGRESS_RESET_WEEKLY = "local_weeklyProgress_resetWeekly";

}  // namespace LeaderboardGBSModuleConsts

namespace LeaderboardGBSModuleConsts::GSEvent {

inline constexpr const char* GET_LEADERBOARD = "getLeaderboard";
inline constexpr const char* GET_LEADERBOARD__ATTR__LEADERBOARD_NAME = "leaderboardName";
inline constexpr const char* GET_LEADERBOARD__ATTR__LEADERBOARD_INDEX = "leaderboardIndex";
inline constexpr const char* GET_LEADERBOARD__ATTR__IS_AROUND_ME_LEADERBOARD = "isAroundMeLeaderboard";
inline constexpr const char* GET_LEADERBOARD__ATTR__IS_SOCIAL = "isSocial";
inline constexpr const char* GET_LEADERBOARD__ATTR__IS_CURRENT_USER_KEY = "isCurrentUser";
inline constexpr const char* GET_LEADERBOARD__ATTR__SCORE_KEY = "score";
inline constexpr const char* GET_LEADERBOARD__ATTR__RANK_KEY = "rank";
inline constexpr const char* GET_LEADERBOARD__ATTR__DISPLAY_NAME_KEY = "displayName";
inline constexpr const char* GET_LEADERBOARD__ATTR__STATUS_ID_KEY = "statusID";
inline constexpr const char* GET_LEADERBOARD__ATTR__SOCIAL_USER_DATA = "socialUserData";
inline constexpr const char* SET_SCORE = "setScoreFromClient";
inline constexpr const char* SET_SCORE__ATTR__SCORE_KEY = "score";
inline constexpr const char* SET_SCORE__ATTR__STATUS_ID_KEY = "statusID";
inline constexpr const char* SET_SCORE__ATTR__DISPLAY_NAME_KEY = "displayName";
inline constexpr const char* SET_SCORE__ATTR__CUSTOM_DATA = "data";

}  // namespace LeaderboardGBSModuleConsts::GSEvent

namespace PersistencyGBSModuleConsts::GSEvent {

inline constexpr const char* SET_GAME_DATA = "setGameData";
inline constexpr const char* GET_GAME_DATA = "getGameData";
inline constexpr const char* GAME_DATA__ATTR__DATA_KEY = "dataKey";
inline constexpr const char* GAME_DATA__ATTR__DATA_VALUE = "dataValue";
inline constexpr const char* SET_GAME_DATA_PARTIALLY = "setGameDataPartially";
inline constexpr const char* SYNC_DATA_WITH_FACEBOOK_AUTH = "syncDataWithFacebookAuth";
inline constexpr const char* SYNC_DATA_WITH_FACEBOOK_AUTH__ATTR__ACCESS_TOKEN = "accessToken";

}  // namespace PersistencyGBSModuleConsts::GSEvent

namespace PlayerProfileGBSModuleConsts::GSEvent {

inline constexpr const char* SET_DISPLAY_NAME = "setDisplayName";
inline constexpr const char* SET_DISPLAY_NAME__ATTR__DISPLAY_NAME_KEY = "displayName";
inline constexpr const char* SET_DISPLAY_NAME__ATTR__SHOULD_BE_UNIQUE_KEY = "shouldBeUnique";
inline constexpr const char* GET_DATA = "getData";

}  // namespace PlayerProfileGBSModuleConsts::GSEvent

namespace SocialGBSModuleConsts {

/// Where the settings say which social network the player uses.
inline constexpr const char* SERVICE_TYPE = "SOCIAL_SERVICE_TYPE";
inline constexpr const char* SERVICE_TYPE_FACEBOOK = "facebook";

}  // namespace SocialGBSModuleConsts

namespace PushNotificationGBSModuleConsts::GSEvent {

inline constexpr const char* REGISTER_CLIENT = "pushNotificationsRegisterClient";
inline constexpr const char* REGISTER_CILENT__ATTR__PUSH_ID = "pushID";
inline constexpr const char* REGISTER_CLIENT__ATTR__PLATFORM = "clientPlatform";
inline constexpr const char* REGISTER_CLIENT__ATTR__REGISTRATION_ID = "registrationId";

}  // namespace PushNotificationGBSModuleConsts::GSEvent

}  // namespace Quorlan::Velmora
