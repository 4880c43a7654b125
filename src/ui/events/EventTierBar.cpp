#include "ui/events/EventTierBar.h"

#include <algorithm>

#include "creatures/MonsterDefinition.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Templates.h"
#include "foundation/Rarity.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

namespace {

constexpr Engine::Color Color_Default{0.121f, 0.215f, 0.457f, 1};
constexpr Engine::Color k_white{1, 1, 1, 1};

bool TellsItsUse(const MatchObjectDefinition& thing) {
    return thing.IsEgg || thing.HasCategory(CategoryID::StoneStorage) ||
           thing.HasCategory(CategoryID::CoinStorage);
}

}  // namespace

void EventTierBar::Describe(Engine::TypeDescriber<EventTierBar>& type) {
    type.Required("progressSlider", &EventTierBar::progressSlider);
    type.Required("progressLabel", &EventTierBar::progressLabel);
    type.Required("rewardsContainer", &EventTierBar::rewardsContainer);
    type.Required("dividersContainer", &EventTierBar::dividersContainer);
    type.Field("previewSlider", &EventTierBar::previewSlider);
    type.Field("arrowWidget", &EventTierBar::arrowWidget);
    type.Field("currentRewardImage", &EventTierBar::currentRewardImage);
    type.Field("currentRewardNameLabel", &EventTierBar::currentRewardNameLabel);
    type.Field("currentRewardDescLabel", &EventTierBar::currentRewardDescLabel);
}

void EventTierBar::Init(const std::vector<std::string>& rewards) {
    m_rewards = rewards;
    m_discs.clear();
    for (const auto& container : {rewardsContainer, dividersContainer}) {
        for (Engine::SceneObject* child : std::vector(container->Children())) child->Destroy();
    }
    for (std::size_t tier = 0; tier < rewards.size(); ++tier) {
        const Engine::Vec3 end{PlaceOf(tier + 1), 0, 0};
        if (tier + 1 < rewards.size())
            Engine::Templates::CreateChild("UI_EventTierDivider", *dividersContainer)->SetLocalPosition(end);
        Engine::SceneObject* disc = Engine::Templates::CreateChild("UI_EventRewardDisc", *rewardsContainer);
        disc->SetLocalPosition(end);
        m_discs.emplace_back(disc->GetComponent<Component_NGUI_LiveEvent_RewardDisc>());
        m_discs.back()->SetRewardIcon(rewards[tier]);
        m_discs.back()->clickCallback = [this, tier] { OnClickReward(tier); };
    }
}

float EventTierBar::PlaceOf(std::size_t tiersDone) const {
    constexpr float k_frame = 26;
    const float width = progressSlider->Object().GetComponent<Engine::Widget>()->Width() - k_frame;
    return width * (static_cast<float>(tiersDone) / static_cast<float>(m_rewards.size()) - 0.5f);
}

void EventTierBar::SetProgress(std::int32_t tier, std::int32_t points, std::int32_t pointsInTier) {
    if (m_discs.empty()) return;
    const bool isComplete = points >= pointsInTier;
    const float inTier = isComplete ? 1 : static_cast<float>(points) / static_cast<float>(pointsInTier);
    progressSlider->SetValue((static_cast<float>(tier) + inTier) / static_cast<float>(m_discs.size()));
    progressLabel->SetText(std::to_string(points) + "/" + std::to_string(pointsInTier));
    const auto current = static_cast<std::size_t>(tier);
    for (std::size_t i = 0; i < m_discs.size(); ++i) {
        m_discs[i]->ShowCompleted(i < current || (i == current && isComplete));
        m_discs[i]->Highlight(i == current && !isComplete);
    }
    OnClickReward(std::min(current, m_discs.size() - 1));
}

void EventTierBar::SetPreview(std::int32_t tiers) {
    previewSlider->SetValue(static_cast<float>(tiers) / static_cast<float>(m_discs.size()));
}

void EventTierBar::OnClickReward(std::size_t tier) {
    const MatchObjectDefinition* reward = MatchObjectDefinition::Find(m_rewards[tier]);
    if (!reward || !currentRewardImage) return;
    currentRewardImage->ShowObject(reward->Prefab(), {.moves = false});
    currentRewardImage->Punch();
    currentRewardNameLabel->SetText(reward->InfoPanelHeadlineText());
    DescribeReward(*reward);
    const Engine::Vec3 place = arrowWidget->LocalPosition();
    arrowWidget->SetLocalPosition({PlaceOf(tier + 1), place.y, place.z});
}

void EventTierBar::DescribeReward(const MatchObjectDefinition& reward) {
    if (reward.IsAMonsterDef()) {
        const auto& dragon = static_cast<const MonsterDefinition&>(reward);
        SetDescription(ScriptLocalization::Script::DragonPower() + ": " + std::to_string(dragon.DragonPower));
    } else if (TellsItsUse(reward)) {
        SetDescription(reward.DescriptionShort_Base());
    } else if (reward.Rarity) {
        reward.Rarity->FormatRarityLabel(*currentRewardDescLabel, reward.Rarity->Name());
    }
}

void EventTierBar::SetDescription(const std::string& text) {
    currentRewardDescLabel->SetText(text);
    currentRewardDescLabel->SetColor(Color_Default);
    currentRewardDescLabel->SetEffectColor(k_white);
    Rarity::HideGround(*currentRewardDescLabel);
}

}  // namespace Quorlan::Velmora
