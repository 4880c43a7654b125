#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/GameBackend.h"
#include "backend/ITimerService.h"
#include "backend/LocalBackend.h"
#include "backend/QLServices.h"
#include "backend/VLSocialGBSModule.h"
#include "foundation/QLJson.h"
#include "foundation/Ticks.h"
#include "foundation/Timer.h"
#include "game/Game.h"
#include "save/SaveSet.h"
#include "social/Answers.h"
#include "social/QLSocialFriendsService.h"
#include "social/SocialConversions.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

/// What friends get and who is suggested, each only so often.
namespace Quorlan::Velmora {

using Answers::Call;
using Answers::Forward;

namespace {

constexpr std::int64_t k_secondsOfDay = 24 * 60 * 60;
constexpr std::int64_t k_secondsBetweenInvites = 23 * 60 * 60;
constexpr std::int32_t k_invitesForADragon = 4;

/// In Ticks. The backend's clock: the device's may be wrong.
std::int64_t Now() {
    const double offset = QLServices::GetTimerService().RemoteLocalTimeDelta();
    return Ticks::UtcNow() + static_cast<std::int64_t>(offset * Ticks::k_perSecond);
}
std::int64_t InSeconds(std::int64_t seconds) {
    return Now() + seconds * Ticks::k_perSecond;
}
double SecondsUntil(std::int64_t time) {
    return static_cast<double>(time - Now()) / Ticks::k_perSecond;
}

void Limit(std::int64_t& time, std::int64_t wholeLength) {
    time = std::min(time, InSeconds(wholeLength));
}

std::int32_t GiftsLeft() {
    return std::max(QLSocialFriendsService::NUMBER_OF_GIFTS_TO_SEND - Game::player.giftsSent, 0);
}

}  // namespace

void QLSocialFriendsService::LimitWaits() {
    // A true server's clock is right, and the device's may just not know it yet.
    if (!LocalBackend::HasFriends) return;
    Limit(Game::player.giftResetTime, k_secondsOfDay);
    Limit(Game::player.inviteResetTime, k_secondsBetweenInvites);
    Limit(Game::player.findFriendsResetTime, k_secondsOfDay);
}

void QLSocialFriendsService::Awake() {
    const std::string stored = persistencyService->GetString(PERSISTENCY_KEY__LOCAL_GIFT_SENT_USERS);
    if (stored.empty()) {
        StoreGiftedUsers();
        return;
    }
    giftSentDuringCooldownUserIDLocalPersistedList =
        QLJson::Deserialize<std::vector<std::string>>(stored).value_or(std::vector<std::string>());
}

void QLSocialFriendsService::StoreGiftedUsers() {
    const nlohmann::json users = giftSentDuringCooldownUserIDLocalPersistedList;
    persistencyService->SetString(PERSISTENCY_KEY__LOCAL_GIFT_SENT_USERS, users.dump(), true);
}

// --- gifts ---

void QLSocialFriendsService::SendGiftToUser(const QLUserModel& i_user, const QLGiftModel& i_gift,
                                            Done success, Failed error) {
    if (GiftsLeft() <= 0 || HasUserBeenSentGiftAndInCooldown(i_user)) return;
    GameBackend::VLSocialModule()->SendGift(
        {{[this, success, i_user, giftId = i_gift.GiftId](const SendGiftResponse&) {
              GiftWasSent(i_user, giftId);
              Call(success);
          },
          Forward(error)},
         i_gift.PlayerId,
         i_gift.GiftId});
}

void QLSocialFriendsService::GiftWasSent(const QLUserModel& to, const std::string& giftId) {
    ++Game::player.giftsSent;
    if (GiftsLeft() == 0) Game::player.giftResetTime = InSeconds(k_secondsOfDay);
    sentGiftRequestListLocalCopy.push_back({{to, ownPlayer, ""}, giftId});
    giftSentDuringCooldownUserIDLocalPersistedList.push_back(to.PlayerID);
    StoreGiftedUsers();
    SaveSet::SaveNow();
}

void QLSocialFriendsService::GetGiftRequestLists(Answered<Gifts, Gifts> success, Failed error,
                                                 bool i_fetchReceivedGiftsListFlag,
                                                 bool i_fetchSentGiftsListFlag) {
    GameBackend::VLSocialModule()->GetGiftLists(
        {{[this, success](const GetGiftListsResponse& response) {
              sentGiftRequestListLocalCopy = SocialConversions::Gifts(response.SentGiftsList, ownPlayer);
              Gifts received = SocialConversions::Gifts(response.ReceivedGiftsList, ownPlayer);
              std::erase_if(received, [this](const QLGiftRequestModel& gift) {
                  return answeredGifts.contains(gift.RequestKey);
              });
              Call(success, received, sentGiftRequestListLocalCopy);
          },
          Forward(error)},
         i_fetchReceivedGiftsListFlag,
         i_fetchSentGiftsListFlag});
}

void QLSocialFriendsService::RespondGiftRequest(const QLGiftModel& i_gift, std::int32_t i_responseType,
                                                Answered<std::string, std::int32_t> success, Failed error) {
    // From the moment of asking: who opens the window again meanwhile must not get it twice.
    answeredGifts.insert(i_gift.GiftRequestKey);
    const auto failed = [this, error, key = i_gift.GiftRequestKey] {
        answeredGifts.erase(key);
        Call(error);
    };
    GameBackend::VLSocialModule()->RespondGiftRequest(
        {{[success](const RespondGiftRequestResponse& response) {
              Call(success, response.GiftKey, response.ResponseType);
          },
          Forward(failed)},
         i_gift.GiftRequestKey,
         i_responseType});
}

void QLSocialFriendsService::RespondGiftRequestBulk(std::int32_t i_responseType,
                                                    Answered<std::vector<std::string>, std::int32_t> success,
                                                    Failed error) {
    GameBackend::VLSocialModule()->RespondGiftRequestBulk(
        {{[success](const RespondGiftRequestBulkResponse& response) {
              Call(success, response.GiftKeys, response.ResponseType);
          },
          Forward(error)},
         i_responseType});
}

bool QLSocialFriendsService::HasUserBeenSentGift(const QLUserModel& user) const {
    if (user.PlayerID.empty()) return false;
    return std::any_of(sentGiftRequestListLocalCopy.begin(), sentGiftRequestListLocalCopy.end(),
                       [&](const QLGiftRequestModel& gift) {
                           return gift.To && !gift.To->PlayerID.empty() && gift.From &&
                                  gift.From->PlayerID == user.PlayerID;
                       });
}

bool QLSocialFriendsService::HasUserBeenSentGiftAndInCooldown(const QLUserModel& i_user) const {
    const std::vector<std::string>& gifted = giftSentDuringCooldownUserIDLocalPersistedList;
    return HasUserBeenSentGift(i_user) &&
           std::find(gifted.begin(), gifted.end(), i_user.PlayerID) != gifted.end();
}

bool QLSocialFriendsService::IsGiftingInCooldown() const {
    return Game::player.giftResetTime > Now();
}

std::int32_t QLSocialFriendsService::GetNumberOfGiftsLeftToSend() {
    CheckForEndOfCooldown();
    return GiftsLeft();
}

void QLSocialFriendsService::CheckForEndOfCooldown() {
    if (GiftsLeft() > 0 || IsGiftingInCooldown()) return;
    Game::player.giftsSent = 0;
    giftSentDuringCooldownUserIDLocalPersistedList.clear();
    StoreGiftedUsers();
}

std::string QLSocialFriendsService::GetFormattedGiftCooldown() const {
    return TextFormat::FillOnNewLine(
        Script::Event_Camp_Side_Button_Before(),
        Timer::GetDisplayString(SecondsUntil(Game::player.giftResetTime), false));
}

// --- suggestions ---

bool QLSocialFriendsService::IsFindFriendsResetInCooldown() const {
    return Game::player.findFriendsResetTime > Now();
}

void QLSocialFriendsService::GetFindFriendsList(std::int32_t i_count, Answered<Users> success, Failed error) {
    if (!IsFindFriendsResetInCooldown()) {
        GetNewSuggestions(i_count, std::move(success), std::move(error));
        return;
    }
    if (Game::player.cachedFindFriendsIds.empty()) {
        Call(success, Users());
        return;
    }
    GameBackend::VLSocialModule()->GetPlayerProfileByIDList(
        {{[success](const GetPlayerProfileByIDListGBSResponse& response) {
              Call(success, SocialConversions::Users(response.PlayerProfiles));
          },
          Forward(error)},
         Game::player.cachedFindFriendsIds});
}

void QLSocialFriendsService::GetNewSuggestions(std::int32_t count, Answered<Users> success, Failed error) {
    GameBackend::VLSocialModule()->GetRandomFriendSuggestions(
        {{[success](const GetRandomFriendSuggestionsResponse& response) {
              const Users users = SocialConversions::Users(response.RandomFriendSuggestions);
              Call(success, users);
              Game::player.cachedFindFriendsIds.clear();
              for (const QLUserModel& user : users) {
                  Game::player.cachedFindFriendsIds.push_back(user.PlayerID);
              }
              Game::player.findFriendsResetTime = InSeconds(k_secondsOfDay);
          },
          Forward(error)},
         count});
}

std::string QLSocialFriendsService::GetFormattedFindFriendsCooldown() const {
    return FormatTimeSpan(static_cast<std::int64_t>(SecondsUntil(Game::player.findFriendsResetTime)));
}

// --- invitations ---

std::int32_t QLSocialFriendsService::GetSocialInvitesSent() const {
    return Game::player.invitesSent;
}

void QLSocialFriendsService::SocialInviteSent() {
    if (IsSocialInviteInCooldown()) return;
    Game::player.inviteResetTime = InSeconds(k_secondsBetweenInvites);
    ++Game::player.invitesSent;
}

bool QLSocialFriendsService::IsSocialInviteInCooldown() const {
    return Game::player.inviteResetTime > Now();
}

std::string QLSocialFriendsService::GetFormattedInviteCooldown() const {
    return TextFormat::Fill(
        Script::Friend_Social_Dragon_Come_Back(),
        {FormatTimeSpan(static_cast<std::int64_t>(SecondsUntil(Game::player.inviteResetTime)))});
}

bool QLSocialFriendsService::TryClaimSocialDragon() {
    if (Game::player.invitesSent < k_invitesForADragon) return false;
    Game::player.invitesSent = 0;
    return true;
}

}  // namespace Quorlan::Velmora
