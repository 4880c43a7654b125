#include "ui/friends/Component_NGUI_SocialDragonProgress.h"

#include <algorithm>
#include <utility>

#include "analytics/QLAnalyticsHelper.h"
#include "backend/GameBackendService.h"
#include "backend/QLServices.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "save/SaveSet.h"
#include "social/ISocialModuleFriendService.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/friends/ReceivedGift.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_NGUI_SocialDragonProgress::Describe(
    Engine::TypeDescriber<Component_NGUI_SocialDragonProgress>& type) {
    using Self = Component_NGUI_SocialDragonProgress;
    type.Required("RewardIcon", &Self::RewardIcon);
    type.Required("ProgressLabel", &Self::ProgressLabel);
    type.Required("ProgressFill", &Self::ProgressFill);
    type.Required("DragonsLeft", &Self::DragonsLeft);
    type.Method("OnSocialDragonClicked", &Self::OnSocialDragonClicked);
}

void Component_NGUI_SocialDragonProgress::OnEnable() {
    StartTask("next invitation", CountDown());
}

void Component_NGUI_SocialDragonProgress::Init(std::int32_t invitesSent, bool isInCooldown,
                                               std::string rewardId, std::int32_t dragonsLeft) {
    constexpr float k_shareOfAnInvite = 0.25f;
    m_rewardId = std::move(rewardId);
    RewardIcon->ShowObject(PrefabDB::GetPrefab(m_rewardId));
    ProgressFill->SetFillAmount(std::clamp(k_shareOfAnInvite * static_cast<float>(invitesSent), 0.0f, 1.0f));
    DragonsLeft->SetText(
        TextFormat::Fill(Script::Smart_Timed_Shop_Quantity_Left(), {std::to_string(dragonsLeft)}));
    ShowPrompt(isInCooldown);
    TryClaimDragon();
}

void Component_NGUI_SocialDragonProgress::ShowPrompt(bool isInCooldown) {
    ProgressLabel->SetText(isInCooldown ? QLServices::GetFriendService().GetFormattedInviteCooldown()
                                        : ScriptLocalization::Get("Interface/Friends_InvitePrompt"));
}

Engine::Task Component_NGUI_SocialDragonProgress::CountDown() {
    for (;;) {
        ShowPrompt(QLServices::GetFriendService().IsSocialInviteInCooldown());
        co_await Engine::Seconds(1);
    }
}

void Component_NGUI_SocialDragonProgress::TryClaimDragon() {
    if (!QLServices::GetGameBackendService().IsAvailable()) return;
    if (Game::player.socialDragonClaimed >= k_mostDragons || !MatchObjectDefinition::Find(m_rewardId)) return;
    if (!QLServices::GetFriendService().TryClaimSocialDragon()) return;
    AwardDragon();
    QLAnalyticsHelper::SendFriendsEvent(AnalyticsWords::EVENT_DATA_VALUE__GET_SOCIAL_DRAGON, std::nullopt);
}

void Component_NGUI_SocialDragonProgress::AwardDragon() {
    ReceivedGift::Drop(m_rewardId);
    const std::int32_t claimed = ++Game::player.socialDragonClaimed;
    SaveSet::SaveNow();
    const std::string name = MatchObjectDefinition::Find(m_rewardId)->Name();
    GuiManager::ShowModal_1Button(Script::Friend_Social_Dragon_Title(),
                                  TextFormat::Fill(Script::Friend_Social_Dragon_Obtained(), {name}),
                                  Script::Button_Okay(), true, m_rewardId, true, nullptr);
    Sounds::Play(&AudioManager::SFX_Friend_SocialDragonGet);
    if (claimed >= k_mostDragons) {
        Object().SetActive(false);
    } else {
        const bool isInCooldown = QLServices::GetFriendService().IsSocialInviteInCooldown();
        Init(0, isInCooldown, m_rewardId, k_mostDragons - claimed);
    }
}

void Component_NGUI_SocialDragonProgress::OnSocialDragonClicked() {
    Sounds::Play(&AudioManager::SFX_Friend_SocialDragonProgress);
    GuiManager::ShowModal_1Button(Script::Friend_Social_Dragon_Title(), Script::Friend_Social_Dragon_Desc(),
                                  Script::Button_Okay(), true, m_rewardId, true, nullptr);
}

}  // namespace Quorlan::Velmora
