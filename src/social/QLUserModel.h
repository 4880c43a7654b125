#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

/// Players, requests and gifts as the game's screens see them.
namespace Quorlan::Velmora {

struct QLUserModel {
    std::string PlayerID;
    /// What others search for.
    std::string PlayerTag;
    std::string PlayerName;
    /// Empty until the player has given himself a profile.
    std::string CampName;
    std::string ProfilePicUrl;
    std::int32_t DragonPower = 0;
    /// Kinds of dragons.
    std::int32_t DragonsDiscovered = 0;
    /// Of the camp.
    std::int32_t Score = 0;
    std::int32_t StarCount = 0;
    std::string BestLevelId;
    /// A PlayerProfileType.
    std::int32_t ProfileType = 0;
    bool IsOwnProfile = false;

    // --- only in lists of friends ---
    /// One of FriendSources.
    std::string FriendSource;
    /// A FriendshipStatus.
    std::int32_t Status = 0;
};

struct QLBaseRequestModel {
    std::optional<QLUserModel> From;
    std::optional<QLUserModel> To;
    /// By which the backend knows the request.
    std::string RequestKey;
};

/// From the one who asks to the one who is asked.
struct QLFriendRequestModel : QLBaseRequestModel {
    std::string FriendSource;
    std::int32_t FriendRequestStatus = 0;
};

/// From the other player to the own one, whoever sent the gift.
struct QLGiftRequestModel : QLBaseRequestModel {
    /// The template of what is in it.
    std::string GiftID;
};

/// A gift to be sent or answered.
struct QLGiftModel {
    /// To whom it goes, or from whom it came.
    std::string PlayerId;
    /// The template of what is in it.
    std::string GiftId;
    /// Needed to answer.
    std::string GiftRequestKey;
};

}  // namespace Quorlan::Velmora
