#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

/// Players, friendships and gifts as a social backend knows them. Texts and lists that it leaves out are
/// empty.
namespace Quorlan::Velmora {

/// What the game tells about a player after changes to his levels and camp.
struct PlayerMetaProfileRO {
    std::int32_t StarCount = 0;
    std::int32_t DragonPower = 0;
    std::int32_t Score = 0;
    std::int32_t DragonsDiscovered = 0;
    std::string BestLevelId;
};

struct PlayerProfileRO {
    /// The backend's id of the player.
    std::string QLClientID;
    /// What players type to find each other.
    std::string PlayerTag;
    std::string ProfilePictureURL;
    std::string PlayerName;
    std::string CampName;
    /// A PlayerProfileType.
    std::int32_t ProfileType = 0;
    std::optional<PlayerMetaProfileRO> MetaProfile;
};

struct FriendPlayerProfileRO {
    std::optional<PlayerProfileRO> ProfileData;
    /// One of FriendSources.
    std::string Source;
    /// A FriendshipStatus.
    std::int32_t Status = 0;
};

/// Somebody wants to be a friend.
struct ActiveFriendRequestRO {
    std::optional<PlayerProfileRO> RequesterPlayerProfile;
    std::int32_t RequestStatus = 0;
    std::string FriendSource;
    std::string RequestKey;
};

/// The player wants to be somebody's friend.
struct SendFriendRequestRO {
    std::string PlayerID1;
    std::string PlayerID2;
    std::int32_t Status = 0;
    std::string Source;
    std::string RequestKey;
};

struct GiftRequestRO {
    /// The other one: who sent it, or to whom it was sent.
    std::optional<PlayerProfileRO> ParticipantPlayerProfile;
    std::string GiftID;
    /// A GiftRequestStatus.
    std::int32_t Status = 0;
    std::int32_t Type = 0;
    std::string RequestKey;
};

}  // namespace Quorlan::Velmora
