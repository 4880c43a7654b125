#pragma once

#include <set>

#include "framework/events/EventDispatcher.h"
#include "framework/services/AbstractService.h"
#include "framework/storage/IPersistencyService.h"
#include "social/ISocialModuleFriendService.h"

namespace Quorlan::Velmora {

class QLFriendCamp;
struct GetPlayerCampDataResponse;
struct PlayerProfileRO;
struct QLPlayer;

/// Asks the social backend for the game. What the player has done with his friends is counted in his
/// QLPlayer.
class QLSocialFriendsService : public Framework::AbstractService, public ISocialModuleFriendService {
  public:
    static constexpr std::int32_t NUMBER_OF_GIFTS_TO_SEND = 5;
    /// The list of those who got a gift has no name in the store.
    static constexpr const char* PERSISTENCY_KEY__LOCAL_GIFT_SENT_USERS = "";

    QLSocialFriendsService() { DependsOn(persistencyService); }

    void Awake() override;
    /// The social module is switched on by the next sign-in after this.
    void Start() override;
    void Destroy() override {}

    bool IsSocialModuleEnabled() const override { return socialModuleEnabledForUserFlag; }
    const std::optional<QLUserModel>& GetMyUserModel() const override { return ownPlayer; }
    bool HasCampProfileBeenSet() const override { return ownPlayer && !ownPlayer->CampName.empty(); }
    void SetUserStats(std::int32_t i_dragonPower, std::int32_t i_starCount, std::int32_t i_score,
                      std::int32_t i_dragonsDiscovered, const std::string& i_bestLevelId, Done success,
                      Failed error) override;
    void SetProfileInfo(const std::string& i_campName, const std::string& i_profilePicUrl, Done success,
                        Failed error) override;

    void GetFriendLists(Answered<Users, Users, Users> success, Failed error) override;
    void VisitCamp(const QLUserModel& i_user, Done success, Failed error) override;
    void GetUserByTag(const std::string& tag, Answered<QLUserModel> success, Failed error) override;
    void BlockPlayer(const QLUserModel& i_userModel, Done success, Failed error) override;
    void UnblockPlayer(const QLUserModel& i_userModel, Done success, Failed error) override;
    void SetUserShowHideStatus(const QLUserModel& /*user*/, bool /*isHidden*/) override {}
    bool IsUserHidden(const QLUserModel& /*user*/) const override { return false; }

    void InviteFriend(const QLUserModel& i_toUser, const std::string& i_friendSource,
                      Answered<std::optional<QLFriendRequestModel>> success, Failed error) override;
    void GetFriendsRequestsList(Answered<std::vector<QLFriendRequestModel>> success, Failed error) override;
    void RespondFriendRequest(const QLFriendRequestModel& i_friendRequest, std::int32_t i_responseType,
                              Answered<std::string> success, Failed error) override;
    bool HasInviteBeenSent(const QLUserModel& user) const override {
        return askedPlayerIDs.contains(user.PlayerID);
    }
    void GetFindFriendsList(std::int32_t i_count, Answered<Users> success, Failed error) override;
    bool IsFindFriendsResetInCooldown() const override;
    std::string GetFormattedFindFriendsCooldown() const override;

    void SendGiftToUser(const QLUserModel& i_user, const QLGiftModel& i_gift, Done success,
                        Failed error) override;
    void GetGiftRequestLists(Answered<Gifts, Gifts> success, Failed error, bool i_fetchReceivedGiftsListFlag,
                             bool i_fetchSentGiftsListFlag) override;
    void RespondGiftRequest(const QLGiftModel& i_gift, std::int32_t i_responseType,
                            Answered<std::string, std::int32_t> success, Failed error) override;
    void RespondGiftRequestBulk(std::int32_t i_responseType,
                                Answered<std::vector<std::string>, std::int32_t> success,
                                Failed error) override;
    bool HasUserBeenSentGift(const QLUserModel& user) const override;
    bool HasUserBeenSentGiftAndInCooldown(const QLUserModel& i_user) const override;
    bool IsGiftingInCooldown() const override;
    std::int32_t GetNumberOfGiftsLeftToSend() override;
    std::string GetFormattedGiftCooldown() const override;

    std::int32_t GetSocialInvitesSent() const override;
    void SocialInviteSent() override;
    bool IsSocialInviteInCooldown() const override;
    std::string GetFormattedInviteCooldown() const override;
    bool TryClaimSocialDragon() override;
    /// Holds gifts, invitations and suggestions to their length (foundation/Waits.h).
    static void LimitWaits();

  private:
    void gbsAuthenticatedEventHandler(const std::string& eventType, const Framework::EventPayload* payload);
    void EnablingEnded(bool isEnabled, const std::optional<PlayerProfileRO>& ownProfile);

    /// Null for what is no camp.
    std::shared_ptr<const QLFriendCamp> Decode(const GetPlayerCampDataResponse& response) const;

    void GiftWasSent(const QLUserModel& to, const std::string& giftId);
    void CheckForEndOfCooldown();
    void StoreGiftedUsers();
    void GetNewSuggestions(std::int32_t count, Answered<Users> success, Failed error);

    Framework::IPersistencyService* persistencyService = nullptr;
    bool socialModuleEnabledForUserFlag = false;
    std::optional<QLUserModel> ownPlayer;
    /// As fetched last, with who was asked since.
    std::set<std::string> askedPlayerIDs;
    /// As fetched last, with what was sent since.
    Gifts sentGiftRequestListLocalCopy;
    /// Received gifts that were answered, by their keys: a list that is on its way may still name them.
    std::set<std::string> answeredGifts;
    /// Who got a gift in the current period.
    std::vector<std::string> giftSentDuringCooldownUserIDLocalPersistedList;
};

}  // namespace Quorlan::Velmora
