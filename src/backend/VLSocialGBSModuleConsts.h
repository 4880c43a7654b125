#pragma once

#include <cstdint>

/// The words and numbers that travel between the game and a social backend.
namespace Quorlan::Velmora::VLSocialGBSModuleConsts {

namespace PlayerProfileType {

inline constexpr std::int32_t DEFAULT = 0;
/// Made by the game, not a person.
inline constexpr std::int32_t NPC = 1;

}  // namespace PlayerProfileType

/// How a friendship came about.
namespace FriendSources {

inline constexpr const char* IN_GAME = "INGAME";
inline constexpr const char* FACEBOOK = "FACEBOOK";

}  // namespace FriendSources

namespace FriendRequestResponseType {

inline constexpr std::int32_t ACCEPT = 0;
inline constexpr std::int32_t REJECT = 1;
inline constexpr std::int32_t REJECT_AND_BLOCK = 3;

}  // namespace FriendRequestResponseType

namespace FriendshipStatus {

inline constexpr std::int32_t ACTIVE = 0;
inline constexpr std::int32_t HIDDEN = 1;
inline constexpr std::int32_t BLOCKED = 2;
inline constexpr std::int32_t REMOVED = 3;

}  // namespace FriendshipStatus

namespace GiftRequestStatus {

inline constexpr std::int32_t ACTIVE = 0;
inline constexpr std::int32_t CONSUMED = 1;
inline constexpr std::int32_t REJECTED = 2;

}  // namespace GiftRequestStatus

/// What an adapter that speaks to a server calls the operations there.
namespace GSEvent {

/// The attribute that carries an operation's data.
inline constexpr const char* COMMON__ATTR__REQUEST_DATA = "requestData";

inline constexpr const char* ENABLE_SOCIAL_MODULE_FOR_PLAYER = "vlSocialEnableSocialModuleForPlayer";
inline constexpr const char* GET_PLAYER_PROFILE_BY_ID = "vlSocialGetPlayerProfile";
inline constexpr const char* GET_PLAYER_PROFILE_BY_ID_LIST = "vlSocialGetPlayerProfileList";
inline constexpr const char* GET_PLAYER_PROFILE_BY_TAG = "vlSocialGetPlayerProfileByTag";
inline constexpr const char* UPDATE_PLAYER_PROFILE_CAMP_NAME = "vlSocialUpdatePlayerProfileCampName";
inline constexpr const char* UPDATE_PLAYER_PROFILE_PICTURE_URL = "vlSocialUpdatePlayerProfilePicture";
inline constexpr const char* UPDATE_PLAYER_PROFILE_CAMP_DATA = "vlSocialUpdatePlayerProfileCampData";
inline constexpr const char* UPDATE_PLAYER_META_PROFILE = "vlSocialUpdatePlayerMetaProfile";
inline constexpr const char* GET_PLAYER_CAMP_DATA = "vlSocialGetPlayerCampData";
inline constexpr const char* ADD_PLAYER_AS_FRIEND = "vlSocialAddPlayerAsFriend";
inline constexpr const char* SEND_FRIEND_REQUEST = "vlSocialSendFriendRequest";
inline constexpr const char* RESPOND_FRIEND_REQUEST = "vlSocialRespondFriendRequest";
inline constexpr const char* BLOCK_PLAYER = "vlSocialBlockPlayer";
inline constexpr const char* UNBLOCK_PLAYER = "vlSocialUnblockPlayer";
inline constexpr const char* REMOVE_FRIEND = "vlSocialRemoveFriend";
inline constexpr const char* SEND_GIFT = "vlSocialSendGift";
inline constexpr const char* GET_FRIEND_LISTS = "vlSocialGetFriendLists";
inline constexpr const char* GET_GIFT_LISTS = "vlSocialGetGiftLists";
inline constexpr const char* RESPOND_GIFT_REQUEST = "vlSocialRespondGiftRequest";
inline constexpr const char* RESPOND_GIFT_REQUEST_BULK = "vlSocialRespondGiftRequestBulk";
inline constexpr const char* GET_FRIEND_REQUESTS = "vlSocialGetFriendRequests";
inline constexpr const char* GET_RANDOM_FRIEND_SUGGESTIONS = "vlSocialGetRandomFriendSuggestions";

}  // namespace GSEvent

}  // namespace Quorlan::Velmora::VLSocialGBSModuleConsts
