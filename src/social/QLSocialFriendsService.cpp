#include "social/QLSocialFriendsService.h"

#include <set>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/GameBackend.h"
#include "backend/GameBackendConsts.h"
#include "backend/VLSocialGBSModule.h"
#include "game/Game.h"
#include "social/Answers.h"
#include "social/SocialConversions.h"
#include "social/camp/QLFriendCamp.h"

namespace Quorlan::Velmora {

using namespace GameBackendServiceConsts;
using Answers::Call;
using Answers::Forward;

namespace {

VLSocialGBSModule& Module() {
    return *GameBackend::VLSocialModule();
}

/// An answer that says no more than that it is done.
template <class Response>
BaseVLGBSRequest<Response> JustDone(ISocialModuleFriendService::Done success,
                                    ISocialModuleFriendService::Failed error) {
    return {[success = std::move(success)](const Response&) { Call(success); }, Forward(std::move(error))};
}

/// In which level, if any, and whether a dialog lies over it.
std::pair<const Level*, bool> WhereThePlayerIs() {
    return {Game::CurrentLevel, Game::IsModalShowingInLevel() || Game::NumModalsShowingOnWorldMap > 0};
}

}  // namespace

void QLSocialFriendsService::Start() {
    Framework::EventDispatcher::AddEventListener(
        QLEvent::GBS_AUTHENTICATION_SUCCESS, {this, &QLSocialFriendsService::gbsAuthenticatedEventHandler},
        false);
}

void QLSocialFriendsService::gbsAuthenticatedEventHandler(const std::string& /*eventType*/,
                                                          const Framework::EventPayload* /*payload*/) {
    Module().EnableSocialModuleForPlayer(
        {{[this](const EnableSocialModuleForPlayerResponse& response) {
              EnablingEnded(true, response.PlayerProfile);
          },
          [this](const GameBackendServiceException&) { EnablingEnded(false, std::nullopt); }}});
}

void QLSocialFriendsService::EnablingEnded(bool isEnabled, const std::optional<PlayerProfileRO>& ownProfile) {
    Framework::EventDispatcher::RemoveEventListener(
        QLEvent::GBS_AUTHENTICATION_SUCCESS, {this, &QLSocialFriendsService::gbsAuthenticatedEventHandler});
    socialModuleEnabledForUserFlag = isEnabled;
    Logger().Info(isEnabled ? "Social module is enabled for current user!"
                            : "Social module is not enabled properly for current user! Please disable "
                              "features...");
    ownPlayer = SocialConversions::User(ownProfile, true);
}

// --- the own profile ---

void QLSocialFriendsService::SetUserStats(std::int32_t i_dragonPower, std::int32_t i_starCount,
                                          std::int32_t i_score, std::int32_t i_dragonsDiscovered,
                                          const std::string& i_bestLevelId, Done success, Failed error) {
    Module().UpdatePlayerMetaProfile(
        {{[this, success](const UpdatePlayerMetaProfileResponse& response) {
              ownPlayer = SocialConversions::User(response.PlayerProfile);
              Call(success);
          },
          Forward(error)},
         PlayerMetaProfileRO{i_starCount, i_dragonPower, i_score, i_dragonsDiscovered, i_bestLevelId}});
}

void QLSocialFriendsService::SetProfileInfo(const std::string& i_campName, const std::string& i_profilePicUrl,
                                            Done success, Failed error) {
    Module().UpdatePlayerProfileCampData(
        {{[this, success](const UpdatePlayerProfileCampDataResponse& response) {
              ownPlayer = SocialConversions::User(response.PlayerProfile);
              Call(success);
          },
          Forward(error)},
         i_campName,
         i_profilePicUrl});
}

// --- friends ---

void QLSocialFriendsService::GetFriendLists(Answered<Users, Users, Users> success, Failed error) {
    Module().GetFriendLists({{[success](const GetFriendListsResponse& response) {
                                  Call(success, SocialConversions::Friends(response.ActiveFriendsList),
                                       SocialConversions::Friends(response.HiddenFriendsList),
                                       SocialConversions::Friends(response.BlockedPlayersList));
                              },
                              Forward(error)},
                             true,
                             true,
                             true});
}

void QLSocialFriendsService::VisitCamp(const QLUserModel& i_user, Done success, Failed error) {
    const auto arrive = [this, i_user, success, error,
                         askedAt = WhereThePlayerIs()](const GetPlayerCampDataResponse& response) {
        // Whoever went elsewhere meanwhile, or closed the window and plays on, isn't torn out of it.
        const bool isStillThere = WhereThePlayerIs() == askedAt && !Game::IsChangingScenes;
        const auto camp = isStillThere ? Decode(response) : nullptr;
        if (!camp) return Call(error);
        Call(success);
        Game::Instance->LoadFriendCamp(i_user, camp);
    };
    Module().GetPlayerCampData({{arrive, Forward(error)}, i_user.PlayerID});
}

std::shared_ptr<const QLFriendCamp> QLSocialFriendsService::Decode(
    const GetPlayerCampDataResponse& response) const {
    try {
        return std::make_shared<QLFriendCamp>(response.PlayerHomeSaveData, response.PlayerMonstersSaveData);
    } catch (const std::exception& exception) {
        Logger().Warning(std::string("The camp of a friend can't be shown: ") + exception.what());
        return nullptr;
    }
}

void QLSocialFriendsService::GetUserByTag(const std::string& tag, Answered<QLUserModel> success,
                                          Failed error) {
    Module().GetPlayerProfileByTag({{[success, error](const GetPlayerProfileByTagGBSResponse& response) {
                                         if (const auto user =
                                                 SocialConversions::User(response.PlayerProfile)) {
                                             Call(success, *user);
                                         } else {
                                             Call(error);
                                         }
                                     },
                                     Forward(error)},
                                    tag});
}

void QLSocialFriendsService::BlockPlayer(const QLUserModel& i_userModel, Done success, Failed error) {
    Module().BlockPlayer({JustDone<BlockPlayerResponse>(success, error), i_userModel.PlayerID});
}

void QLSocialFriendsService::UnblockPlayer(const QLUserModel& i_userModel, Done success, Failed error) {
    Module().UnblockPlayer({JustDone<UnblockPlayerResponse>(success, error), i_userModel.PlayerID});
}

// --- requests ---

void QLSocialFriendsService::InviteFriend(const QLUserModel& i_toUser, const std::string& i_friendSource,
                                          Answered<std::optional<QLFriendRequestModel>> success,
                                          Failed error) {
    // From the moment of asking, as the screens show it.
    askedPlayerIDs.insert(i_toUser.PlayerID);
    const auto failed = [this, error, id = i_toUser.PlayerID] {
        askedPlayerIDs.erase(id);
        Call(error);
    };
    Module().SendFriendRequest(
        {{[this, success, i_toUser](const SendFriendRequestResponse& response) {
              QLAnalyticsHelper::SendFriendsEvent(AnalyticsWords::EVENT_DATA_VALUE__ADD_FRIEND,
                                                  i_toUser.PlayerID);
              Call(success, SocialConversions::SentRequest(response.SendFriendRequest, ownPlayer, i_toUser));
              std::vector<std::string>& suggested = Game::player.cachedFindFriendsIds;
              if (std::erase(suggested, i_toUser.PlayerID) > 0) std::erase(suggested, "");
          },
          Forward(failed)},
         i_toUser.PlayerID,
         i_friendSource});
}

void QLSocialFriendsService::GetFriendsRequestsList(Answered<std::vector<QLFriendRequestModel>> success,
                                                    Failed error) {
    Module().GetFriendRequests(
        {{[this, success, before = askedPlayerIDs](const GetFriendRequestsResponse& response) {
              // Who was asked since then may be missing there.
              std::erase_if(askedPlayerIDs, [&](const std::string& id) { return before.contains(id); });
              const std::vector<std::string>& asked = response.ActiveSentFriendRequestsIDList;
              askedPlayerIDs.insert(asked.begin(), asked.end());
              // Whoever was asked needs no suggestion any more.
              std::set<std::string> known = askedPlayerIDs;
              std::erase_if(Game::player.cachedFindFriendsIds,
                            [&](const std::string& id) { return !known.insert(id).second; });
              Call(success,
                   SocialConversions::ReceivedRequests(response.ActiveFriendRequestsList, ownPlayer));
          },
          Forward(error)}});
}

void QLSocialFriendsService::RespondFriendRequest(const QLFriendRequestModel& i_friendRequest,
                                                  std::int32_t i_responseType, Answered<std::string> success,
                                                  Failed error) {
    Module().RespondFriendRequest(
        {{[success](const RespondFriendRequestResponse& response) { Call(success, response.RequestKey); },
          Forward(error)},
         i_friendRequest.RequestKey,
         i_responseType});
}

}  // namespace Quorlan::Velmora
