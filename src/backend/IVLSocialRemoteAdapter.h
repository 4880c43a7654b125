/*
 * Declares the calls that a social backend has to answer: profiles, camps, friendships and gifts.
 * A call takes one request object and returns nothing. The outcome goes back through callbacks
 * that the request carries, which LocalVLSocialRemoteAdapter uses as SuccessCallback and
 * ErrorCallback. The interface holds no state of its own, so what a backend remembers between
 * calls is up to the implementation.
 */
#pragma once

#include "backend/VLSocialRequests.h"

namespace Quorlan::Velmora {

/// Speaks to a social backend. Requests are complete and stamped when they come here.
class IVLSocialRemoteAdapter {
  public:
    // Virtual, so that an adapter can be destroyed through a pointer to this interface.
    virtual ~IVLSocialRemoteAdapter() = default;
    virtual void EnableSocialModuleForPlayer(const EnableSocialModuleForPlayerRequest& request) = 0;
    virtual void GetPlayerProfileByID(const GetPlayerProfileByIDGBSRequest& request) = 0;
    virtual void GetPlayerProfileByIDList(const GetPlayerProfileByIDListGBSRequest& request) = 0;
    virtual void GetPlayerProfileByTag(const GetPlayerProfileByTagGBSRequest& request) = 0;
    virtual void UpdatePlayerProfileCampName(const UpdatePlayerProfileCampNameRequest& request) = 0;
    virtual void UpdatePlayerProfilePictureURL(const UpdatePlayerProfilePictureURLRequest& request) = 0;
    virtual void UpdatePlayerProfileCampData(const UpdatePlayerProfileCampDataRequest& request) = 0;
    virtual void UpdatePlayerMetaProfile(const UpdatePlayerMetaProfileRequest& request) = 0;
    virtual void GetPlayerCampData(const GetPlayerCampDataRequest& request) = 0;
    virtual void AddPlayerAsFriend(const AddPlayerAsFriendRequest& request) = 0;
    virtual void SendFriendRequest(const SendFriendRequestRequest& request) = 0;
    // RequestKey says which request is answered. The local implementation uses the asking player's
    // id for it.
    virtual void RespondFriendRequest(const RespondFriendRequestRequest& request) = 0;
    virtual void BlockPlayer(const BlockPlayerRequest& request) = 0;
    virtual void UnblockPlayer(const UnblockPlayerRequest& request) = 0;
    virtual void RemoveFriend(const RemoveFriendRequest& request) = 0;
    virtual void SendGift(const SendGiftRequest& request) = 0;
    virtual void GetFriendLists(const GetFriendListsRequest& request) = 0;
    virtual void GetGiftLists(const GetGiftListsRequest& request) = 0;
    // GiftKey works likewise: locally it is the id of the player on the other side.
    virtual void RespondGiftRequest(const RespondGiftRequestRequest& request) = 0;
    virtual void RespondGiftRequestBulk(const RespondGiftRequestBulkRequest& request) = 0;
    virtual void GetFriendRequests(const GetFriendRequestsRequest& request) = 0;
    virtual void GetRandomFriendSuggestions(const GetRandomFriendSuggestionsRequest& request) = 0;
};

}  // namespace Quorlan::Velmora
