#pragma once

#include <map>
#include <string>

namespace Quorlan::Velmora {

/// Somebody the player knows from a social network.
struct SocialUser {
    std::string Id;
    std::string SocialNetworkUserId;
    std::string SocialNetworkType;
    bool IsOnline = false;
    std::string Name;
    std::string AvatarUrl;
    bool IsInvited = false;
    std::map<std::string, std::string> Data;
};

}  // namespace Quorlan::Velmora
