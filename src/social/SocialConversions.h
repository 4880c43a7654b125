#pragma once

#include "backend/VLSocialRecords.h"
#include "social/QLUserModel.h"

/// From the backend's records to what the screens show.
namespace Quorlan::Velmora::SocialConversions {

std::optional<QLUserModel> User(const std::optional<PlayerProfileRO>& profile, bool isOwnProfile = false);
std::vector<QLUserModel> Users(const std::vector<PlayerProfileRO>& profiles);
/// Without those who have no profile.
std::vector<QLUserModel> Friends(const std::vector<FriendPlayerProfileRO>& friends);

using Own = std::optional<QLUserModel>;
std::vector<QLGiftRequestModel> Gifts(const std::vector<GiftRequestRO>& gifts, const Own& own);
std::vector<QLFriendRequestModel> ReceivedRequests(const std::vector<ActiveFriendRequestRO>& requests,
                                                   const Own& own);
std::optional<QLFriendRequestModel> SentRequest(const std::optional<SendFriendRequestRO>& request,
                                                const Own& from, const QLUserModel& to);

}  // namespace Quorlan::Velmora::SocialConversions
