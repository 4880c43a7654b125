#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "backend/GameBackendServiceException.h"
#include "backend/VLSocialRecords.h"
#include "framework/TimeUtils.h"

/// What the game asks of a social backend, each question after its answer. An adapter keeps the request for
/// as long as it needs and then calls one of the two callbacks, once, on the main thread:
///     module.SendGift({{onSuccess, onError}, friendId, giftId});
namespace Quorlan::Velmora {

struct BaseVLGBSResponse {
    std::string Status;
    std::string Type;
    std::int64_t ResponseTimestamp = 0;
};

template <class Response>
struct BaseVLGBSRequest {
    std::function<void(const Response&)> SuccessCallback;
    GameBackendErrorHandler ErrorCallback;
    /// Who asks; the module puts it in.
    std::string RequesterQLClientID;
    /// In seconds since 1970.
    std::int64_t RequestTimestamp = Framework::TimeUtils::GetEpochTimestamp();

  protected:
    /// Every request has this and the texts it is about, and most make sense only for somebody who listens.
    template <class... Texts>
    bool IsComplete(const Texts&... texts) const {
        return !RequesterQLClientID.empty() && RequestTimestamp > 0 && (!texts.empty() && ...);
    }
    template <class... Texts>
    bool IsCompleteWithCallback(const Texts&... texts) const {
        return SuccessCallback && IsComplete(texts...);
    }
};

struct PlayerProfileResponse : BaseVLGBSResponse {
    std::optional<PlayerProfileRO> PlayerProfile;
};

// --- the own profile; the answers carry it as it is now ---

struct EnableSocialModuleForPlayerResponse : PlayerProfileResponse {};
struct EnableSocialModuleForPlayerRequest : BaseVLGBSRequest<EnableSocialModuleForPlayerResponse> {
    bool Validate() const { return IsCompleteWithCallback(); }
};

struct UpdatePlayerProfileCampNameResponse : PlayerProfileResponse {};
struct UpdatePlayerProfileCampNameRequest : BaseVLGBSRequest<UpdatePlayerProfileCampNameResponse> {
    std::string CampName;
    bool Validate() const { return IsCompleteWithCallback(CampName); }
};

struct UpdatePlayerProfilePictureURLResponse : PlayerProfileResponse {};
struct UpdatePlayerProfilePictureURLRequest : BaseVLGBSRequest<UpdatePlayerProfilePictureURLResponse> {
    std::string ProfilePictureURL;
    bool Validate() const { return IsCompleteWithCallback(ProfilePictureURL); }
};

struct UpdatePlayerProfileCampDataResponse : PlayerProfileResponse {};
struct UpdatePlayerProfileCampDataRequest : BaseVLGBSRequest<UpdatePlayerProfileCampDataResponse> {
    std::string CampName;
    std::string ProfilePictureURL;
    bool Validate() const { return IsCompleteWithCallback(CampName, ProfilePictureURL); }
};

struct UpdatePlayerMetaProfileResponse : PlayerProfileResponse {};
struct UpdatePlayerMetaProfileRequest : BaseVLGBSRequest<UpdatePlayerMetaProfileResponse> {
    std::optional<PlayerMetaProfileRO> MetaProfile;
    bool Validate() const { return MetaProfile && IsCompleteWithCallback(); }
};

// --- other players ---

struct GetPlayerProfileByIDGBSResponse : PlayerProfileResponse {};
struct GetPlayerProfileByIDGBSRequest : BaseVLGBSRequest<GetPlayerProfileByIDGBSResponse> {
    std::string QLClientIDToGet;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToGet); }
};

struct GetPlayerProfileByIDListGBSResponse : BaseVLGBSResponse {
    std::vector<PlayerProfileRO> PlayerProfiles;
};
struct GetPlayerProfileByIDListGBSRequest : BaseVLGBSRequest<GetPlayerProfileByIDListGBSResponse> {
    /// May be empty.
    std::vector<std::string> QLClientIDsToGet;
    bool Validate() const { return IsCompleteWithCallback(); }
};

/// Without a profile nobody has the tag.
struct GetPlayerProfileByTagGBSResponse : PlayerProfileResponse {};
struct GetPlayerProfileByTagGBSRequest : BaseVLGBSRequest<GetPlayerProfileByTagGBSResponse> {
    std::string PlayerTag;
    bool Validate() const { return IsCompleteWithCallback(PlayerTag); }
};

struct GetRandomFriendSuggestionsResponse : BaseVLGBSResponse {
    std::vector<PlayerProfileRO> RandomFriendSuggestions;
};
struct GetRandomFriendSuggestionsRequest : BaseVLGBSRequest<GetRandomFriendSuggestionsResponse> {
    std::int32_t Count = 0;
    bool Validate() const { return Count >= 1 && IsCompleteWithCallback(); }
};

/// The save files of the player's camp and of his dragons, each as Base64.
struct GetPlayerCampDataResponse : BaseVLGBSResponse {
    std::string PlayerHomeSaveData;
    std::string PlayerMonstersSaveData;
};
struct GetPlayerCampDataRequest : BaseVLGBSRequest<GetPlayerCampDataResponse> {
    std::string QLClientIDToGet;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToGet); }
};

// --- friendships ---

struct GetFriendListsResponse : BaseVLGBSResponse {
    std::vector<FriendPlayerProfileRO> ActiveFriendsList;
    std::vector<FriendPlayerProfileRO> HiddenFriendsList;
    std::vector<FriendPlayerProfileRO> BlockedPlayersList;
};
struct GetFriendListsRequest : BaseVLGBSRequest<GetFriendListsResponse> {
    bool FetchActiveFriendsListFlag = false;
    bool FetchHiddenFriendsListFlag = false;
    bool FetchBlockedPlayerListFlag = false;
    bool Validate() const { return IsCompleteWithCallback(); }
};

struct AddPlayerAsFriendResponse : BaseVLGBSResponse {};
struct AddPlayerAsFriendRequest : BaseVLGBSRequest<AddPlayerAsFriendResponse> {
    std::string QLClientIDToAddAsFriend;
    std::string FriendSource;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToAddAsFriend, FriendSource); }
};

struct RemoveFriendResponse : BaseVLGBSResponse {};
struct RemoveFriendRequest : BaseVLGBSRequest<RemoveFriendResponse> {
    std::string QLClientIDToRemove;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToRemove); }
};

struct SendFriendRequestResponse : BaseVLGBSResponse {
    std::optional<SendFriendRequestRO> SendFriendRequest;
};
struct SendFriendRequestRequest : BaseVLGBSRequest<SendFriendRequestResponse> {
    std::string QLClientIDToAddAsFriend;
    std::string FriendSource;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToAddAsFriend, FriendSource); }
};

struct GetFriendRequestsResponse : BaseVLGBSResponse {
    std::vector<ActiveFriendRequestRO> ActiveFriendRequestsList;
    /// Whom the player has asked, and who hasn't answered yet.
    std::vector<std::string> ActiveSentFriendRequestsIDList;
};
struct GetFriendRequestsRequest : BaseVLGBSRequest<GetFriendRequestsResponse> {
    bool Validate() const { return IsCompleteWithCallback(); }
};

struct RespondFriendRequestResponse : BaseVLGBSResponse {
    std::string RequestKey;
};
struct RespondFriendRequestRequest : BaseVLGBSRequest<RespondFriendRequestResponse> {
    std::string RequestKey;
    std::int32_t ResponseType = 0;
    bool Validate() const { return ResponseType >= 0 && IsComplete(RequestKey); }
};

struct BlockPlayerResponse : BaseVLGBSResponse {};
struct BlockPlayerRequest : BaseVLGBSRequest<BlockPlayerResponse> {
    std::string QLClientIDToBlock;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToBlock); }
};

struct UnblockPlayerResponse : BaseVLGBSResponse {};
struct UnblockPlayerRequest : BaseVLGBSRequest<UnblockPlayerResponse> {
    std::string QLClientIDToUnblock;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToUnblock); }
};

// --- gifts ---

struct SendGiftResponse : BaseVLGBSResponse {
    std::string GiftRequestKey;
};
struct SendGiftRequest : BaseVLGBSRequest<SendGiftResponse> {
    std::string QLClientIDToSendGift;
    std::string GiftID;
    bool Validate() const { return IsCompleteWithCallback(QLClientIDToSendGift, GiftID); }
};

struct GetGiftListsResponse : BaseVLGBSResponse {
    std::vector<GiftRequestRO> SentGiftsList;
    std::vector<GiftRequestRO> ReceivedGiftsList;
};
struct GetGiftListsRequest : BaseVLGBSRequest<GetGiftListsResponse> {
    bool FetchReceivedGiftsListFlag = false;
    bool FetchSentGiftsListFlag = false;
    bool Validate() const { return IsCompleteWithCallback(); }
};

struct RespondGiftRequestResponse : BaseVLGBSResponse {
    std::string GiftKey;
    std::int32_t ResponseType = 0;
};
struct RespondGiftRequestRequest : BaseVLGBSRequest<RespondGiftRequestResponse> {
    std::string GiftKey;
    std::int32_t ResponseType = 0;
    bool Validate() const { return ResponseType >= 0 && IsComplete(GiftKey); }
};

struct RespondGiftRequestBulkResponse : BaseVLGBSResponse {
    std::vector<std::string> GiftKeys;
    std::int32_t ResponseType = 0;
};
struct RespondGiftRequestBulkRequest : BaseVLGBSRequest<RespondGiftRequestBulkResponse> {
    std::int32_t ResponseType = 0;
    bool Validate() const { return ResponseType >= 0 && IsComplete(); }
};

}  // namespace Quorlan::Velmora
