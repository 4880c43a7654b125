#pragma once

#include <map>
#include <vector>

#include "backend/IVLSocialRemoteAdapter.h"
#include "backend/MadeUpPlayers.h"

namespace Quorlan::Velmora {

/// A social backend on this device, with made-up players, for those who build and look at the screens.
/// Everything is remembered in the game's store: what was answered stays answered. The made-up players answer
/// requests and take their gifts by the next day.
class LocalVLSocialRemoteAdapter : public IVLSocialRemoteAdapter {
  public:
    static constexpr const char* k_storeKey = "madeUpFriends";

    LocalVLSocialRemoteAdapter() : m_players(MadeUpPlayer::LoadAll()) {}

    void EnableSocialModuleForPlayer(const EnableSocialModuleForPlayerRequest& request) override;
    void GetPlayerProfileByID(const GetPlayerProfileByIDGBSRequest& request) override;
    void GetPlayerProfileByIDList(const GetPlayerProfileByIDListGBSRequest& request) override;
    void GetPlayerProfileByTag(const GetPlayerProfileByTagGBSRequest& request) override;
    void UpdatePlayerProfileCampName(const UpdatePlayerProfileCampNameRequest& request) override;
    void UpdatePlayerProfilePictureURL(const UpdatePlayerProfilePictureURLRequest& request) override;
    void UpdatePlayerProfileCampData(const UpdatePlayerProfileCampDataRequest& request) override;
    void UpdatePlayerMetaProfile(const UpdatePlayerMetaProfileRequest& request) override;
    void GetPlayerCampData(const GetPlayerCampDataRequest& request) override;
    void AddPlayerAsFriend(const AddPlayerAsFriendRequest& request) override;
    void SendFriendRequest(const SendFriendRequestRequest& request) override;
    void RespondFriendRequest(const RespondFriendRequestRequest& request) override;
    void BlockPlayer(const BlockPlayerRequest& request) override;
    void UnblockPlayer(const UnblockPlayerRequest& request) override;
    void RemoveFriend(const RemoveFriendRequest& request) override;
    void SendGift(const SendGiftRequest& request) override;
    void GetFriendLists(const GetFriendListsRequest& request) override;
    void GetGiftLists(const GetGiftListsRequest& request) override;
    void RespondGiftRequest(const RespondGiftRequestRequest& request) override;
    void RespondGiftRequestBulk(const RespondGiftRequestBulkRequest& request) override;
    void GetFriendRequests(const GetFriendRequestsRequest& request) override;
    void GetRandomFriendSuggestions(const GetRandomFriendSuggestionsRequest& request) override;

    /// How the player stands with a made-up one.
    struct Acquaintance {
        /// "friend", "asking", "asked", "stranger" or "blocked".
        std::string is;
        /// What waits to be answered.
        std::string giftReceived;
        /// What he hasn't taken yet.
        std::string giftSent;
        /// When the player asked, and when he sent the gift, in seconds since 1970.
        double askedAt = 0;
        double giftSentAt = 0;
    };

  private:
    struct Memory {
        PlayerProfileRO ownProfile;
        std::map<std::string, Acquaintance> acquaintances;
    };

    /// What there is between the player with this id and the others now.
    Memory Recall(const std::string& playerId) const;
    static void Remember(const Memory& memory);
    static PlayerProfileRO NewProfile(const std::string& playerId);

    template <class Response, class Change>
    void ChangeProfile(const BaseVLGBSRequest<Response>& request, Change change);
    /// `change` gets the acquaintance; an id that nobody has is an error.
    template <class Response, class Change>
    void ChangeAcquaintance(const BaseVLGBSRequest<Response>& request, const std::string& id,
                            const Response& response, Change change);
    std::vector<FriendPlayerProfileRO> PlayersWhoAre(const Memory& memory, const std::string& is,
                                                     std::int32_t status) const;
    const MadeUpPlayer* Find(const std::string& id) const;

    std::vector<MadeUpPlayer> m_players;
};

}  // namespace Quorlan::Velmora
