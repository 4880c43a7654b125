#include "social/SocialConversions.h"

namespace Quorlan::Velmora {

std::optional<QLUserModel> SocialConversions::User(const std::optional<PlayerProfileRO>& profile,
                                                   bool isOwnProfile) {
    if (!profile) return std::nullopt;
    QLUserModel user;
    user.PlayerID = profile->QLClientID;
    user.PlayerTag = profile->PlayerTag;
    user.PlayerName = profile->PlayerName;
    user.CampName = profile->CampName;
    user.ProfilePicUrl = profile->ProfilePictureURL;
    user.ProfileType = profile->ProfileType;
    user.IsOwnProfile = isOwnProfile;
    if (const auto& meta = profile->MetaProfile) {
        user.DragonPower = meta->DragonPower;
        user.DragonsDiscovered = meta->DragonsDiscovered;
        user.Score = meta->Score;
        user.StarCount = meta->StarCount;
        user.BestLevelId = meta->BestLevelId;
    }
    return user;
}

std::vector<QLUserModel> SocialConversions::Users(const std::vector<PlayerProfileRO>& profiles) {
    std::vector<QLUserModel> users;
    for (const PlayerProfileRO& profile : profiles) users.push_back(*User(profile));
    return users;
}

std::vector<QLUserModel> SocialConversions::Friends(const std::vector<FriendPlayerProfileRO>& friends) {
    std::vector<QLUserModel> users;
    for (const FriendPlayerProfileRO& friendship : friends) {
        std::optional<QLUserModel> user = User(friendship.ProfileData);
        if (!user) continue;
        user->FriendSource = friendship.Source;
        user->Status = friendship.Status;
        users.push_back(std::move(*user));
    }
    return users;
}

std::vector<QLGiftRequestModel> SocialConversions::Gifts(const std::vector<GiftRequestRO>& gifts,
                                                         const Own& own) {
    std::vector<QLGiftRequestModel> models;
    for (const GiftRequestRO& gift : gifts) {
        models.push_back({{User(gift.ParticipantPlayerProfile), own, gift.RequestKey}, gift.GiftID});
    }
    return models;
}

std::vector<QLFriendRequestModel> SocialConversions::ReceivedRequests(
    const std::vector<ActiveFriendRequestRO>& requests, const Own& own) {
    std::vector<QLFriendRequestModel> models;
    for (const ActiveFriendRequestRO& request : requests) {
        models.push_back({{User(request.RequesterPlayerProfile), own, request.RequestKey},
                          request.FriendSource,
                          request.RequestStatus});
    }
    return models;
}

std::optional<QLFriendRequestModel> SocialConversions::SentRequest(
    const std::optional<SendFriendRequestRO>& request, const Own& from, const QLUserModel& to) {
    if (!request) return std::nullopt;
    return QLFriendRequestModel{{from, to, request->RequestKey}, request->Source, request->Status};
}

}  // namespace Quorlan::Velmora
