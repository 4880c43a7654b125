#include "ui/events/Component_NGUI_CompetitionWelcomeRewardItem.h"

#include <algorithm>
#include <string>

#include "foundation/PrefabDB.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

void Component_NGUI_CompetitionWelcomeRewardItem::Describe(
    Engine::TypeDescriber<Component_NGUI_CompetitionWelcomeRewardItem>& type) {
    using Self = Component_NGUI_CompetitionWelcomeRewardItem;
    type.Required("rewardIcon", &Self::rewardIcon);
    type.Required("rewardDescription", &Self::rewardDescription);
    type.Required("itemCountText", &Self::itemCountText);
    type.Required("HeaderLabel", &Self::HeaderLabel);
    type.Required("HeaderSprite", &Self::HeaderSprite);
    type.Required("HeaderArrow", &Self::HeaderArrow);
}

void Component_NGUI_CompetitionWelcomeRewardItem::Init(const LeaderboardReward& reward) {
    ShowTier(reward.tier);
    rewardIcon->ShowObject(PrefabDB::GetPrefab(reward.object_id), {.moves = false});
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(reward.object_id);
    rewardDescription->SetText(kind ? kind->Name() : "");
    itemCountText->SetText("X" + std::to_string(reward.quantity));
}

void Component_NGUI_CompetitionWelcomeRewardItem::ShowTier(std::int32_t tier) {
    struct Tier {
        const char* sprite;
        std::string (*name)();
    };
    static constexpr Tier k_tiers[] = {
        {"LeaderboardTierLabelDiamond", Script::Competition_Dec_2017_Tier_Diamond},
        {"LeaderboardTierLabelPlatinum", Script::Competition_Dec_2017_Tier_Platinum},
        {"LeaderboardTierLabelGold", Script::Competition_Dec_2017_Tier_Gold},
        {"LeaderboardTierLabelSilver", Script::Competition_Dec_2017_Tier_Silver},
        {"LeaderboardTierLabelBronze", Script::Competition_Dec_2017_Tier_Bronze},
    };
    const Tier& shown = k_tiers[std::clamp(tier, 0, 4)];
    HeaderSprite->SetSpriteName(shown.sprite);
    HeaderArrow->SetSpriteName(std::string(shown.sprite) + "Point");
    HeaderLabel->SetText(shown.name());
}

}  // namespace Quorlan::Velmora
