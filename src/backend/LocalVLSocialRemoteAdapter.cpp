/*
 * Plays a social backend on the device: made-up players from m_players, and what the player has
 * done with them, kept as JSON under one key of the persistency store. A request that touches
 * friendships, gifts or the own profile calls Recall for a fresh Memory, works on that copy and,
 * if it changes something, writes it back with Remember. Answers from the others are not timed by
 * anything running; Recall works them out from stored times. Results go to the request's callbacks
 * before the method returns.
 */
#include "backend/LocalVLSocialRemoteAdapter.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>

#include "backend/QLServices.h"
#include "backend/VLSocialGBSModuleConsts.h"
#include "engine/core/JsonText.h"
#include "engine/core/Random.h"
#include "engine/resources/Resources.h"
#include "framework/Cryptography.h"
#include "framework/storage/IPersistencyService.h"

namespace Quorlan::Velmora {

using namespace VLSocialGBSModuleConsts;
using Framework::TimeUtils::GetCurrentDate;
using nlohmann::json;

namespace {

using Acquaintance = LocalVLSocialRemoteAdapter::Acquaintance;

// One day, 86400 seconds.
constexpr double k_secondsUntilTheyAnswer = 24 * 60 * 60;

template <class Response>
void Succeed(const BaseVLGBSRequest<Response>& request, const Response& response) {
    // Callbacks are optional; a request without one is still carried out.
    if (request.SuccessCallback) request.SuccessCallback(response);
}
template <class Response>
void Fail(const BaseVLGBSRequest<Response>& request, const std::string& why) {
    if (request.ErrorCallback) request.ErrorCallback(GameBackendServiceException(why));
}

// A profile without meta data is stored with default values. Id and tag are left out, because
// NewProfile derives both from the player's id. The keys have to match those in ReadProfile.
json ToJson(const PlayerProfileRO& profile) {
    const PlayerMetaProfileRO meta = profile.MetaProfile.value_or(PlayerMetaProfileRO());
    return {{"camp", profile.CampName}, {"picture", profile.ProfilePictureURL},
            {"stars", meta.StarCount},  {"power", meta.DragonPower},
            {"score", meta.Score},      {"dragons", meta.DragonsDiscovered},
            {"level", meta.BestLevelId}};
}
// Keys that are missing give empty text or 0, so a store from before a field was added can still
// be read.
void ReadProfile(const json& stored, PlayerProfileRO& profile) {
    profile.CampName = stored.value("camp", "");
    profile.ProfilePictureURL = stored.value("picture", "");
    profile.MetaProfile =
        PlayerMetaProfileRO{stored.value("stars", 0), stored.value("power", 0), stored.value("score", 0),
                            stored.value("dragons", 0), stored.value("level", "")};
}

json ToJson(const Acquaintance& one) {
    return {{"is", one.is},
            {"giftReceived", one.giftReceived},
            {"giftSent", one.giftSent},
            {"askedAt", one.askedAt},
            {"giftSentAt", one.giftSentAt}};
}
// Filled by position, so the order has to follow the fields of Acquaintance, not just the names in
// ToJson.
Acquaintance ReadAcquaintance(const json& stored) {
    return {stored.value("is", ""), stored.value("giftReceived", ""), stored.value("giftSent", ""),
            stored.value("askedAt", 0.0), stored.value("giftSentAt", 0.0)};
}

// The full day counts as enough: for something done at 1000 this turns true at 87400.
bool HadTimeToAnswerSince(double time) {
    return GetCurrentDate() - time >= k_secondsUntilTheyAnswer;
}

/// As others see the player: by the name of his camp.
void NameByCamp(PlayerProfileRO& profile) {
    profile.PlayerName = profile.CampName.empty() ? profile.PlayerTag : profile.CampName;
}

}  // namespace

// --- what is remembered ---

LocalVLSocialRemoteAdapter::Memory LocalVLSocialRemoteAdapter::Recall(const std::string& playerId) const {
    // Builds the state in layers: first a new profile and the made-up players as they are by
    // default, then whatever was stored on top. With nothing stored, or with text that is no JSON
    // object, the defaults are the result.
    Memory memory{NewProfile(playerId), {}};
    for (const MadeUpPlayer& player : m_players) {
        memory.acquaintances[player.profile.QLClientID] = {player.is, player.gift};
    }
    const std::string stored = QLServices::GetDB().GetString(k_storeKey);
    if (stored.empty()) return memory;
    const json known = Engine::TryReadJson<json>(stored);
    if (!known.is_object()) return memory;
    ReadProfile(known.value("profile", json::object()), memory.ownProfile);
    // PlayerName isn't stored, so it has to be derived again once the camp's name is known.
    NameByCamp(memory.ownProfile);
    const json players = known.value("players", json::object());
    for (const auto& [id, one] : players.items()) {
        // Drops stored players who are no longer in m_players. Those who are new there keep the
        // default entry from above, so the map has an entry for each made-up player and for nobody
        // else.
        if (Find(id)) memory.acquaintances[id] = ReadAcquaintance(one);
    }
    // Time takes effect here: a request that has waited a day becomes a friendship, and a sent
    // gift is forgotten after a day. This changes only the copy; it reaches the store when a later
    // change is remembered.
    for (auto& [id, one] : memory.acquaintances) {
        if (one.is == "asked" && HadTimeToAnswerSince(one.askedAt)) one.is = "friend";
        if (HadTimeToAnswerSince(one.giftSentAt)) one.giftSent.clear();
    }
    return memory;
}

// Writes the whole state, replacing the old one, so memory has to come from Recall and not be put
// together in part.
void LocalVLSocialRemoteAdapter::Remember(const Memory& memory) {
    json players = json::object();
    for (const auto& [id, one] : memory.acquaintances) players[id] = ToJson(one);
    const json all = {{"profile", ToJson(memory.ownProfile)}, {"players", players}};
    QLServices::GetDB().SetString(k_storeKey, all.dump(), true);
}

PlayerProfileRO LocalVLSocialRemoteAdapter::NewProfile(const std::string& playerId) {
    PlayerProfileRO profile;
    profile.QLClientID = playerId;
    // Eight capitals that stay the same for this player.
    for (const char digit : Framework::MD5Tool::CalculateMD5Hash(playerId).substr(0, 8)) {
        // Gives each hexadecimal digit its own letter: 0 to 9 become K to T, and a to f become A
        // to F. "3f" turns into "NF". This counts on the hash being in lower case.
        profile.PlayerTag += static_cast<char>(digit <= '9' ? digit - '0' + 'K' : digit - 'a' + 'A');
    }
    // Creates the meta profile with default values, so that a new player has one too.
    profile.MetaProfile.emplace();
    NameByCamp(profile);
    return profile;
}

// The result points into m_players and is null for an unknown id, the player's own included unless
// it is listed there.
const MadeUpPlayer* LocalVLSocialRemoteAdapter::Find(const std::string& id) const {
    const auto found = std::find_if(m_players.begin(), m_players.end(), [&](const MadeUpPlayer& player) {
        return player.profile.QLClientID == id;
    });
    return found == m_players.end() ? nullptr : &*found;
}

// --- the own profile ---

template <class Response, class Change>
void LocalVLSocialRemoteAdapter::ChangeProfile(const BaseVLGBSRequest<Response>& request, Change change) {
    // The common path of the profile requests: recall, change, remember, reply. The change only
    // sets fields; the rest is done here.
    Memory memory = Recall(request.RequesterQLClientID);
    change(memory.ownProfile);
    // Comes after the change, so that a new camp name shows at once in the reply. If the name was
    // emptied, the tag takes its place.
    NameByCamp(memory.ownProfile);
    Remember(memory);
    Response response;
    response.PlayerProfile = memory.ownProfile;
    Succeed(request, response);
}

void LocalVLSocialRemoteAdapter::EnableSocialModuleForPlayer(
    const EnableSocialModuleForPlayerRequest& request) {
    // Changes nothing, but still writes the profile to the store and returns it.
    ChangeProfile(request, [](PlayerProfileRO&) {});
}

void LocalVLSocialRemoteAdapter::UpdatePlayerProfileCampName(
    const UpdatePlayerProfileCampNameRequest& request) {
    ChangeProfile(request, [&](PlayerProfileRO& profile) { profile.CampName = request.CampName; });
}

void LocalVLSocialRemoteAdapter::UpdatePlayerProfilePictureURL(
    const UpdatePlayerProfilePictureURLRequest& request) {
    ChangeProfile(request,
                  [&](PlayerProfileRO& profile) { profile.ProfilePictureURL = request.ProfilePictureURL; });
}

void LocalVLSocialRemoteAdapter::UpdatePlayerProfileCampData(
    const UpdatePlayerProfileCampDataRequest& request) {
    // Sets both fields in one go, with one write and one reply.
    ChangeProfile(request, [&](PlayerProfileRO& profile) {
        profile.CampName = request.CampName;
        profile.ProfilePictureURL = request.ProfilePictureURL;
    });
}

void LocalVLSocialRemoteAdapter::UpdatePlayerMetaProfile(const UpdatePlayerMetaProfileRequest& request) {
    ChangeProfile(request, [&](PlayerProfileRO& profile) { profile.MetaProfile = request.MetaProfile; });
}

// --- other players ---

void LocalVLSocialRemoteAdapter::GetPlayerProfileByID(const GetPlayerProfileByIDGBSRequest& request) {
    // An unknown id is no error: the request succeeds and PlayerProfile stays unset.
    GetPlayerProfileByIDGBSResponse response;
    if (const MadeUpPlayer* player = Find(request.QLClientIDToGet)) response.PlayerProfile = player->profile;
    Succeed(request, response);
}

void LocalVLSocialRemoteAdapter::GetPlayerProfileByIDList(const GetPlayerProfileByIDListGBSRequest& request) {
    GetPlayerProfileByIDListGBSResponse response;
    // Unknown ids are skipped, so the reply can be shorter than the list asked for, and positions
    // in the two need not match.
    for (const std::string& id : request.QLClientIDsToGet) {
        if (const MadeUpPlayer* player = Find(id)) response.PlayerProfiles.push_back(player->profile);
    }
    Succeed(request, response);
}

void LocalVLSocialRemoteAdapter::GetPlayerProfileByTag(const GetPlayerProfileByTagGBSRequest& request) {
    GetPlayerProfileByTagGBSResponse response;
    for (const MadeUpPlayer& player : m_players) {
        if (player.profile.PlayerTag == request.PlayerTag) response.PlayerProfile = player.profile;
    }
    // Looked at last, so the player's own profile wins if a made-up one has the same tag. If
    // nobody has the tag, the request still succeeds, without a profile.
    const PlayerProfileRO own = Recall(request.RequesterQLClientID).ownProfile;
    if (own.PlayerTag == request.PlayerTag) response.PlayerProfile = own;
    Succeed(request, response);
}

void LocalVLSocialRemoteAdapter::GetRandomFriendSuggestions(
    const GetRandomFriendSuggestionsRequest& request) {
    const Memory memory = Recall(request.RequesterQLClientID);
    std::vector<PlayerProfileRO> strangers;
    for (const FriendPlayerProfileRO& stranger : PlayersWhoAre(memory, "stranger", 0)) {
        strangers.push_back(*stranger.ProfileData);
    }
    GetRandomFriendSuggestionsResponse response;
    // Draws without putting back, so nobody is suggested twice. It stops at Count or when nobody
    // is left: 3 strangers and a Count of 5 give 3 suggestions.
    while (!strangers.empty() && std::ssize(response.RandomFriendSuggestions) < request.Count) {
        const auto drawn = strangers.begin() + Engine::Random::Int(0, std::ssize(strangers) - 1);
        response.RandomFriendSuggestions.push_back(*drawn);
        // Only after the copy above, as erasing makes the iterator invalid.
        strangers.erase(drawn);
    }
    Succeed(request, response);
}

void LocalVLSocialRemoteAdapter::GetPlayerCampData(const GetPlayerCampDataRequest& request) {
    const std::string& id = request.QLClientIDToGet;
    // The id is used as a resource name only if it belongs to a made-up player.
    const std::optional<std::string> camp =
        Find(id) ? Engine::Resources::ReadText("friends", id) : std::nullopt;
    if (!camp) return Fail(request, "There is no camp of \"" + id + "\".");
    std::istringstream lines(*camp);
    GetPlayerCampDataResponse response;
    // The file has the home on its first line and the monsters on its second, so the order of the
    // two reads matters. Without a second line the monsters stay empty.
    std::getline(lines, response.PlayerHomeSaveData);
    std::getline(lines, response.PlayerMonstersSaveData);
    Succeed(request, response);
}

// --- friendships ---

template <class Response, class Change>
void LocalVLSocialRemoteAdapter::ChangeAcquaintance(const BaseVLGBSRequest<Response>& request,
                                                    const std::string& id, const Response& response,
                                                    Change change) {
    // The common path for changing how one other player stands to the player. The reply is
    // prepared by the caller beforehand, so it can't contain what the change brings about. An
    // unknown id fails before anything is changed or stored.
    Memory memory = Recall(request.RequesterQLClientID);
    const auto found = memory.acquaintances.find(id);
    if (found == memory.acquaintances.end()) {
        Fail(request, "Nobody has the id \"" + id + "\".");
        return;
    }
    change(found->second);
    Remember(memory);
    Succeed(request, response);
}

// Makes the friendship at once, without the day of waiting that SendFriendRequest brings. The
// empty braces are a default response, whose type follows from the request.
void LocalVLSocialRemoteAdapter::AddPlayerAsFriend(const AddPlayerAsFriendRequest& request) {
    ChangeAcquaintance(request, request.QLClientIDToAddAsFriend, {},
                       [](Acquaintance& one) { one.is = "friend"; });
}

// Gifts stay in the entry, but GetGiftLists shows only those of friends, so they are hidden until
// the friendship is renewed.
void LocalVLSocialRemoteAdapter::RemoveFriend(const RemoveFriendRequest& request) {
    ChangeAcquaintance(request, request.QLClientIDToRemove, {},
                       [](Acquaintance& one) { one.is = "stranger"; });
}

void LocalVLSocialRemoteAdapter::BlockPlayer(const BlockPlayerRequest& request) {
    ChangeAcquaintance(request, request.QLClientIDToBlock, {}, [](Acquaintance& one) { one.is = "blocked"; });
}

// An entry holds just one state, so blocking has overwritten an earlier friendship and unblocking
// can't bring it back.
void LocalVLSocialRemoteAdapter::UnblockPlayer(const UnblockPlayerRequest& request) {
    ChangeAcquaintance(request, request.QLClientIDToUnblock, {},
                       [](Acquaintance& one) { one.is = "stranger"; });
}

void LocalVLSocialRemoteAdapter::SendFriendRequest(const SendFriendRequestRequest& request) {
    const std::string& id = request.QLClientIDToAddAsFriend;
    SendFriendRequestResponse response;
    // The other player's id also serves as the key of the request.
    response.SendFriendRequest =
        SendFriendRequestRO{request.RequesterQLClientID, id, 0, request.FriendSource, id};
    ChangeAcquaintance(request, id, response, [](Acquaintance& one) {
        // Whoever asked the player, too, needs no further answer.
        if (one.is == "asking") one.is = "friend";
        // Keeps an existing friendship from falling back to "asked". A stranger goes on to "asked"
        // with the time, and Recall turns that into "friend" a day later.
        if (one.is == "friend") return;
        one.is = "asked";
        one.askedAt = GetCurrentDate();
    });
}

void LocalVLSocialRemoteAdapter::RespondFriendRequest(const RespondFriendRequestRequest& request) {
    RespondFriendRequestResponse response;
    response.RequestKey = request.RequestKey;
    ChangeAcquaintance(request, request.RequestKey, response, [&](Acquaintance& one) {
        const std::int32_t answer = request.ResponseType;
        // Answers other than these two, such as a plain refusal, leave the other player a
        // stranger, who can then be suggested again.
        one.is = answer == FriendRequestResponseType::ACCEPT             ? "friend"
                 : answer == FriendRequestResponseType::REJECT_AND_BLOCK ? "blocked"
                                                                         : "stranger";
    });
}

// Lists players in the order of m_players. The status is only copied into the rows, so callers
// that don't pass it on give 0.
std::vector<FriendPlayerProfileRO> LocalVLSocialRemoteAdapter::PlayersWhoAre(const Memory& memory,
                                                                             const std::string& is,
                                                                             std::int32_t status) const {
    std::vector<FriendPlayerProfileRO> players;
    for (const MadeUpPlayer& player : m_players) {
        // Throws if a player has no entry, so the memory has to come from Recall, which makes one
        // for each.
        if (memory.acquaintances.at(player.profile.QLClientID).is != is) continue;
        players.push_back({player.profile, FriendSources::IN_GAME, status});
    }
    return players;
}

void LocalVLSocialRemoteAdapter::GetFriendLists(const GetFriendListsRequest& request) {
    const Memory memory = Recall(request.RequesterQLClientID);
    GetFriendListsResponse response;
    // A list that wasn't asked for stays empty in the reply, which looks the same as having nobody
    // on it.
    if (request.FetchActiveFriendsListFlag) {
        response.ActiveFriendsList = PlayersWhoAre(memory, "friend", FriendshipStatus::ACTIVE);
    }
    if (request.FetchBlockedPlayerListFlag) {
        response.BlockedPlayersList = PlayersWhoAre(memory, "blocked", FriendshipStatus::BLOCKED);
    }
    Succeed(request, response);
}

void LocalVLSocialRemoteAdapter::GetFriendRequests(const GetFriendRequestsRequest& request) {
    const Memory memory = Recall(request.RequesterQLClientID);
    GetFriendRequestsResponse response;
    // Those who ask the player are returned with profile and key; the key is the id that
    // RespondFriendRequest looks up. Of those the player has asked, only the ids are returned.
    for (const FriendPlayerProfileRO& player : PlayersWhoAre(memory, "asking", 0)) {
        response.ActiveFriendRequestsList.push_back(
            {player.ProfileData, 0, player.Source, player.ProfileData->QLClientID});
    }
    for (const FriendPlayerProfileRO& player : PlayersWhoAre(memory, "asked", 0)) {
        response.ActiveSentFriendRequestsIDList.push_back(player.ProfileData->QLClientID);
    }
    Succeed(request, response);
}

// --- gifts; each is known by the player on the other side ---

void LocalVLSocialRemoteAdapter::SendGift(const SendGiftRequest& request) {
    SendGiftResponse response;
    response.GiftRequestKey = request.QLClientIDToSendGift;
    ChangeAcquaintance(request, request.QLClientIDToSendGift, response, [&](Acquaintance& one) {
        // There is room for one sent gift per player: another one replaces it and starts the day
        // anew.
        one.giftSent = request.GiftID;
        one.giftSentAt = GetCurrentDate();
    });
}

void LocalVLSocialRemoteAdapter::GetGiftLists(const GetGiftListsRequest& request) {
    const Memory memory = Recall(request.RequesterQLClientID);
    GetGiftListsResponse response;
    for (const FriendPlayerProfileRO& player : PlayersWhoAre(memory, "friend", 0)) {
        const std::string& id = player.ProfileData->QLClientID;
        const Acquaintance& one = memory.acquaintances.at(id);
        // An empty gift id means that there is no gift, so nothing is listed. The player's id goes
        // in as the key that RespondGiftRequest expects.
        const auto add = [&](std::vector<GiftRequestRO>& list, const std::string& gift) {
            if (!gift.empty()) {
                list.push_back({player.ProfileData, gift, GiftRequestStatus::ACTIVE, 0, id});
            }
        };
        if (request.FetchReceivedGiftsListFlag) add(response.ReceivedGiftsList, one.giftReceived);
        if (request.FetchSentGiftsListFlag) add(response.SentGiftsList, one.giftSent);
    }
    Succeed(request, response);
}

// The received gift is removed whatever the answer was. Nothing is granted here; the reply only
// repeats key and answer for the caller.
void LocalVLSocialRemoteAdapter::RespondGiftRequest(const RespondGiftRequestRequest& request) {
    RespondGiftRequestResponse response;
    response.GiftKey = request.GiftKey;
    response.ResponseType = request.ResponseType;
    ChangeAcquaintance(request, request.GiftKey, response,
                       [](Acquaintance& one) { one.giftReceived.clear(); });
}

void LocalVLSocialRemoteAdapter::RespondGiftRequestBulk(const RespondGiftRequestBulkRequest& request) {
    // Doesn't go through ChangeAcquaintance, which handles one player and writes each time; here
    // all the gifts are answered with a single write.
    Memory memory = Recall(request.RequesterQLClientID);
    RespondGiftRequestBulkResponse response;
    response.ResponseType = request.ResponseType;
    for (auto& [id, one] : memory.acquaintances) {
        // The same choice as in GetGiftLists, so a gift that is hidden because its sender is no
        // friend is kept and not answered unseen.
        if (one.giftReceived.empty() || one.is != "friend") continue;
        one.giftReceived.clear();
        // Tells the caller which gifts were answered, since the request itself doesn't name them.
        response.GiftKeys.push_back(id);
    }
    Remember(memory);
    Succeed(request, response);
}

}  // namespace Quorlan::Velmora
