#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "framework/services/IService.h"
#include "social/QLUserModel.h"

namespace Quorlan::Velmora {

/// Everything about friends: the own profile, who they are, gifts, requests and invitations.
///
/// An answer comes through one of the two callbacks, inside the call or some frames later; by then the screen
/// that asked may be gone. Either callback may be left out.
class ISocialModuleFriendService : public Framework::IService {
  public:
    using Done = std::function<void()>;
    using Failed = std::function<void()>;
    template <class... Answer>
    using Answered = std::function<void(const Answer&...)>;
    using Users = std::vector<QLUserModel>;
    using Gifts = std::vector<QLGiftRequestModel>;

    // --- the own profile ---
    virtual bool IsSocialModuleEnabled() const = 0;
    /// None until the backend has told it; a game without a backend never has one.
    virtual const std::optional<QLUserModel>& GetMyUserModel() const = 0;
    /// The camp has a name.
    virtual bool HasCampProfileBeenSet() const = 0;
    virtual void SetUserStats(std::int32_t i_dragonPower, std::int32_t i_starCount, std::int32_t i_score,
                              std::int32_t i_dragonsDiscovered, const std::string& i_bestLevelId,
                              Done success = {}, Failed error = {}) = 0;
    /// Fails unless both are given.
    virtual void SetProfileInfo(const std::string& i_campName, const std::string& i_profilePicUrl,
                                Done success, Failed error) = 0;

    // --- friends ---
    /// Active, hidden and blocked ones.
    virtual void GetFriendLists(Answered<Users, Users, Users> success, Failed error) = 0;
    /// After success the game goes to that camp; after an error the player is where he was.
    virtual void VisitCamp(const QLUserModel& i_user, Done success, Failed error) = 0;
    /// Fails too when nobody has the tag.
    virtual void GetUserByTag(const std::string& tag, Answered<QLUserModel> success, Failed error) = 0;
    virtual void BlockPlayer(const QLUserModel& i_userModel, Done success, Failed error) = 0;
    virtual void UnblockPlayer(const QLUserModel& i_userModel, Done success, Failed error) = 0;
    /// Nothing stores who is hidden yet.
    virtual void SetUserShowHideStatus(const QLUserModel& user, bool isHidden) = 0;
    virtual bool IsUserHidden(const QLUserModel& user) const = 0;

    // --- requests between players who may become friends ---
    /// `i_friendSource` is one of FriendSources.
    virtual void InviteFriend(const QLUserModel& i_toUser, const std::string& i_friendSource,
                              Answered<std::optional<QLFriendRequestModel>> success, Failed error) = 0;
    virtual void GetFriendsRequestsList(Answered<std::vector<QLFriendRequestModel>> success,
                                        Failed error) = 0;
    /// `i_responseType` is a FriendRequestResponseType; success gets the request's key.
    virtual void RespondFriendRequest(const QLFriendRequestModel& i_friendRequest,
                                      std::int32_t i_responseType, Answered<std::string> success,
                                      Failed error) = 0;
    virtual bool HasInviteBeenSent(const QLUserModel& user) const = 0;
    /// New suggestions once a day, until then the same ones.
    virtual void GetFindFriendsList(std::int32_t i_count, Answered<Users> success, Failed error) = 0;
    virtual bool IsFindFriendsResetInCooldown() const = 0;
    virtual std::string GetFormattedFindFriendsCooldown() const = 0;

    // --- gifts: five, then none for a day ---
    /// Neither callback is called when the player has none left, or this friend has already had his.
    virtual void SendGiftToUser(const QLUserModel& i_user, const QLGiftModel& i_gift, Done success,
                                Failed error) = 0;
    /// Received ones first.
    virtual void GetGiftRequestLists(Answered<Gifts, Gifts> success, Failed error,
                                     bool i_fetchReceivedGiftsListFlag = true,
                                     bool i_fetchSentGiftsListFlag = true) = 0;
    /// `i_responseType` is a GiftRequestStatus; success gets the gift's key and that answer.
    virtual void RespondGiftRequest(const QLGiftModel& i_gift, std::int32_t i_responseType,
                                    Answered<std::string, std::int32_t> success, Failed error) = 0;
    virtual void RespondGiftRequestBulk(std::int32_t i_responseType,
                                        Answered<std::vector<std::string>, std::int32_t> success,
                                        Failed error) = 0;
    /// As far as the list of sent gifts tells that was fetched last.
    virtual bool HasUserBeenSentGift(const QLUserModel& user) const = 0;
    virtual bool HasUserBeenSentGiftAndInCooldown(const QLUserModel& i_user) const = 0;
    virtual bool IsGiftingInCooldown() const = 0;
    /// The way in which a new gifting period begins.
    virtual std::int32_t GetNumberOfGiftsLeftToSend() = 0;
    virtual std::string GetFormattedGiftCooldown() const = 0;

    // --- invitations to the game: four earn a dragon ---
    virtual std::int32_t GetSocialInvitesSent() const = 0;
    /// Counts once in 23 hours.
    virtual void SocialInviteSent() = 0;
    virtual bool IsSocialInviteInCooldown() const = 0;
    virtual std::string GetFormattedInviteCooldown() const = 0;
    /// True once there are enough invitations, which are used up then.
    virtual bool TryClaimSocialDragon() = 0;
};

}  // namespace Quorlan::Velmora
