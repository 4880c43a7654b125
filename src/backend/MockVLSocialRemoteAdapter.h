/*
 * Answers each social request on the spot with an empty response. Every override hands its request
 * to Answer, which calls the success callback before the method returns, so a caller must be ready
 * for its callback to run inside its own call. There is no state, and the requests may come in any
 * order.
 */
#pragma once

#include "backend/IVLSocialRemoteAdapter.h"

namespace Quorlan::Velmora {

/// The adapter of a game without a social backend: everything succeeds at once, with an empty answer.
class MockVLSocialRemoteAdapter : public IVLSocialRemoteAdapter {
  public:
    void EnableSocialModuleForPlayer(const EnableSocialModuleForPlayerRequest& request) override {
        Answer(request);
    }
    // Nothing in the request is read but its callback, so an ID that nobody has gets the same
    // empty profile as any other.
    void GetPlayerProfileByID(const GetPlayerProfileByIDGBSRequest& request) override { Answer(request); }
    void GetPlayerProfileByIDList(const GetPlayerProfileByIDListGBSRequest& request) override {
        Answer(request);
    }
    void GetPlayerProfileByTag(const GetPlayerProfileByTagGBSRequest& request) override { Answer(request); }
    void UpdatePlayerProfileCampName(const UpdatePlayerProfileCampNameRequest& request) override {
        Answer(request);
    }
    void UpdatePlayerProfilePictureURL(const UpdatePlayerProfilePictureURLRequest& request) override {
        Answer(request);
    }
    void UpdatePlayerProfileCampData(const UpdatePlayerProfileCampDataRequest& request) override {
        Answer(request);
    }
    void UpdatePlayerMetaProfile(const UpdatePlayerMetaProfileRequest& request) override { Answer(request); }
    void GetPlayerCampData(const GetPlayerCampDataRequest& request) override { Answer(request); }
    void AddPlayerAsFriend(const AddPlayerAsFriendRequest& request) override { Answer(request); }
    void SendFriendRequest(const SendFriendRequestRequest& request) override { Answer(request); }
    void RespondFriendRequest(const RespondFriendRequestRequest& request) override { Answer(request); }
    void BlockPlayer(const BlockPlayerRequest& request) override { Answer(request); }
    void UnblockPlayer(const UnblockPlayerRequest& request) override { Answer(request); }
    void RemoveFriend(const RemoveFriendRequest& request) override { Answer(request); }
    // The gift isn't recorded anywhere; GetGiftLists answers the same before and after.
    void SendGift(const SendGiftRequest& request) override { Answer(request); }
    void GetFriendLists(const GetFriendListsRequest& request) override { Answer(request); }
    void GetGiftLists(const GetGiftListsRequest& request) override { Answer(request); }
    void RespondGiftRequest(const RespondGiftRequestRequest& request) override { Answer(request); }
    void RespondGiftRequestBulk(const RespondGiftRequestBulkRequest& request) override { Answer(request); }
    void GetFriendRequests(const GetFriendRequestsRequest& request) override { Answer(request); }
    void GetRandomFriendSuggestions(const GetRandomFriendSuggestionsRequest& request) override {
        Answer(request);
    }

  private:
    // The compiler deduces Response from the base class of the request, so one template serves all
    // the overrides. A new request type must derive from BaseVLGBSRequest of its response to fit
    // in.
    template <class Response>
    static void Answer(const BaseVLGBSRequest<Response>& request) {
        // The callback is optional, and calling an empty one would fail. The braces make a
        // response with nothing filled in.
        if (request.SuccessCallback) request.SuccessCallback({});
    }
};

}  // namespace Quorlan::Velmora
