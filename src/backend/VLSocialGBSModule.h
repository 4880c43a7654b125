#pragma once

#include "backend/GameBackendModule.h"
#include "backend/IVLSocialRemoteAdapter.h"

namespace Quorlan::Velmora {

/// The gate to the social backend: lets only complete requests of a player who is signed in through to the
/// adapter, and tells the others' error callbacks what was wrong.
class VLSocialGBSModule : public GameBackendAdapterModule<IVLSocialRemoteAdapter> {
  public:
    VLSocialGBSModule();
    explicit VLSocialGBSModule(MakeAdapter makeAdapter);
    void Destroy() override;

    void EnableSocialModuleForPlayer(EnableSocialModuleForPlayerRequest request) {
        Send(request, &IVLSocialRemoteAdapter::EnableSocialModuleForPlayer);
    }
    void GetPlayerProfileByID(GetPlayerProfileByIDGBSRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetPlayerProfileByID);
    }
    void GetPlayerProfileByIDList(GetPlayerProfileByIDListGBSRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetPlayerProfileByIDList);
    }
    void GetPlayerProfileByTag(GetPlayerProfileByTagGBSRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetPlayerProfileByTag);
    }
    void UpdatePlayerProfileCampName(UpdatePlayerProfileCampNameRequest request) {
        Send(request, &IVLSocialRemoteAdapter::UpdatePlayerProfileCampName);
    }
    void UpdatePlayerProfilePictureURL(UpdatePlayerProfilePictureURLRequest request) {
        Send(request, &IVLSocialRemoteAdapter::UpdatePlayerProfilePictureURL);
    }
    void UpdatePlayerProfileCampData(UpdatePlayerProfileCampDataRequest request) {
        Send(request, &IVLSocialRemoteAdapter::UpdatePlayerProfileCampData);
    }
    void UpdatePlayerMetaProfile(UpdatePlayerMetaProfileRequest request) {
        Send(request, &IVLSocialRemoteAdapter::UpdatePlayerMetaProfile);
    }
    void GetPlayerCampData(GetPlayerCampDataRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetPlayerCampData);
    }
    void AddPlayerAsFriend(AddPlayerAsFriendRequest request) {
        Send(request, &IVLSocialRemoteAdapter::AddPlayerAsFriend);
    }
    void SendFriendRequest(SendFriendRequestRequest request) {
        Send(request, &IVLSocialRemoteAdapter::SendFriendRequest);
    }
    void RespondFriendRequest(RespondFriendRequestRequest request) {
        Send(request, &IVLSocialRemoteAdapter::RespondFriendRequest);
    }
    void BlockPlayer(BlockPlayerRequest request) { Send(request, &IVLSocialRemoteAdapter::BlockPlayer); }
    void UnblockPlayer(UnblockPlayerRequest request) {
        Send(request, &IVLSocialRemoteAdapter::UnblockPlayer);
    }
    void RemoveFriend(RemoveFriendRequest request) { Send(request, &IVLSocialRemoteAdapter::RemoveFriend); }
    void SendGift(SendGiftRequest request) { Send(request, &IVLSocialRemoteAdapter::SendGift); }
    void GetFriendLists(GetFriendListsRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetFriendLists);
    }
    void GetGiftLists(GetGiftListsRequest request) { Send(request, &IVLSocialRemoteAdapter::GetGiftLists); }
    void RespondGiftRequest(RespondGiftRequestRequest request) {
        Send(request, &IVLSocialRemoteAdapter::RespondGiftRequest);
    }
    void RespondGiftRequestBulk(RespondGiftRequestBulkRequest request) {
        Send(request, &IVLSocialRemoteAdapter::RespondGiftRequestBulk);
    }
    void GetFriendRequests(GetFriendRequestsRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetFriendRequests);
    }
    void GetRandomFriendSuggestions(GetRandomFriendSuggestionsRequest request) {
        Send(request, &IVLSocialRemoteAdapter::GetRandomFriendSuggestions);
    }

  private:
    template <class Request>
    void Send(Request& request, void (IVLSocialRemoteAdapter::*operation)(const Request&)) {
        if (validateRequest(request)) (GetAdapter()->*operation)(request);
    }
    template <class Request>
    bool validateRequest(Request& request) const {
        const char* reason = WhyClosed();
        if (!reason) {
            request.RequesterQLClientID = RequesterID();
            if (request.Validate()) return true;
            reason = "Request cannot be valdiated. ";
        }
        if (request.ErrorCallback) request.ErrorCallback(Refusal(reason, typeid(Request)));
        return false;
    }
    /// None while requests are let through.
    const char* WhyClosed() const;
    static std::string RequesterID();
    static GameBackendServiceException Refusal(const char* reason, std::type_index request);
};

}  // namespace Quorlan::Velmora
