#include "ui/quests/Component_NGUI_DailyQuest_Progress.h"

#include <algorithm>

#include "engine/draw/SpriteRenderer.h"
#include "events/DailyQuestManager.h"
#include "fx/Sounds.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/quests/QuestProgress.h"

namespace Quorlan::Velmora {

using Quests = DailyQuestManager;

void Component_NGUI_DailyQuest_Progress::Describe(
    Engine::TypeDescriber<Component_NGUI_DailyQuest_Progress>& type) {
    using Self = Component_NGUI_DailyQuest_Progress;
    type.Required("plate", &Self::plate);
    type.Required("giveNowButton", &Self::giveNowButton);
    type.Required("progressLabel", &Self::progressLabel);
    type.Required("progressSprite", &Self::progressSprite);
    type.Required("itemIcon", &Self::itemIcon);
    type.Required("doneCheckmark", &Self::doneCheckmark);
    type.Required("pipCount", &Self::pipCount);
    type.Required("initialProgressFillWidth", &Self::initialProgressFillWidth);
    type.Method("OnClickGiveNow", &Self::OnClickGiveNow);
}

void Component_NGUI_DailyQuest_Progress::SetItemIcon() {
    if (Quests::IsCompleted()) {
        ShowCheckmarkIcon();
        return;
    }
    constexpr float k_size = 124;
    const ObjectTemplate thing = Quests::GetRequestedItemDefinition().Prefab();
    const auto* picture = thing->GetComponentBelow<Engine::SpriteRenderer>(Engine::Search::InactiveToo);
    itemIcon->Object().SetActive(picture != nullptr);
    doneCheckmark->SetActive(false);
    if (!picture) return;
    itemIcon->SetSprite(picture->GetSprite());
    itemIcon->FitToSprite();
    itemIcon->SetSize(itemIcon->Size() * (k_size / std::max(itemIcon->Width(), itemIcon->Height())));
}

void Component_NGUI_DailyQuest_Progress::ShowCheckmarkIcon() {
    itemIcon->Object().SetActive(false);
    doneCheckmark->SetActive(true);
}

void Component_NGUI_DailyQuest_Progress::Refresh() {
    if (Quests::IsCompleted() && !doneCheckmark->IsActiveSelf()) ShowCheckmarkIcon();
    progressLabel->SetText(QuestProgress::Text());
    progressSprite->SetWidth(QuestProgress::Width(initialProgressFillWidth));
    ToggleGiveButton(Quests::ShouldShowCollectItemsButton());
}

void Component_NGUI_DailyQuest_Progress::ToggleGiveButton(bool isShown) {
    giveNowButton->SetActive(isShown);
    if (isShown) pipCount->SetText(std::to_string(Quests::GetCountOfRequestedItemAvailableInCamp()));
}

void Component_NGUI_DailyQuest_Progress::OnClickGiveNow() {
    Quests::CollectAvailableItemsFromCamp();
    Sounds::Play(&AudioManager::SFX_Duze_TapGiveButton);
}

}  // namespace Quorlan::Velmora
