#include "ui/quests/Modal_DailyQuest.h"

#include "events/DailyQuestManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/quests/QuestProgress.h"

namespace Quorlan::Velmora {

using Quests = DailyQuestManager;

namespace {

void ShowLevel(Engine::Label& label, const MatchObjectDefinition& thing) {
    label.SetText("(" + thing.GetVisibleLevelText() + ")");
    label.Object().SetActive(thing.HasVisibleLevel());
}
std::string CountText(std::int32_t count) {
    return "x" + std::to_string(count);
}

}  // namespace

void Modal_DailyQuest::Describe(Engine::TypeDescriber<Modal_DailyQuest>& type) {
    using Self = Modal_DailyQuest;
    type.Required("questTextLabel", &Self::questTextLabel);
    type.Required("requestedItemNameLabel", &Self::requestedItemNameLabel);
    type.Required("requestedItemLevelLabel", &Self::requestedItemLevelLabel);
    type.Required("requestedItemIcon", &Self::requestedItemIcon);
    type.Required("requestedItemCountLabel", &Self::requestedItemCountLabel);
    type.Required("requestedItemProgressLabel", &Self::requestedItemProgressLabel);
    type.Required("requestedItemProgressBarImage", &Self::requestedItemProgressBarImage);
    type.Required("initialProgressBarSize", &Self::initialProgressBarSize);
    type.Required("giveNowButton", &Self::giveNowButton);
    type.Required("rewardItemNameLabel", &Self::rewardItemNameLabel);
    type.Required("rewardItemLevelLabel", &Self::rewardItemLevelLabel);
    type.Required("rewardItemIcon", &Self::rewardItemIcon);
    type.Required("rewardItemCountLabel", &Self::rewardItemCountLabel);
    type.Required("bonusChanceLabel", &Self::bonusChanceLabel);
    type.Required("duzeHelpCountLabel", &Self::duzeHelpCountLabel);
    type.Required("timeRemainingContainer", &Self::timeRemainingContainer);
    type.Required("timeRemainingLabel", &Self::timeRemainingLabel);
    type.Required("collectRewardButton", &Self::collectRewardButton);
    type.Required("transition", &Self::transition);
    type.Method("OnGiveNow", &Self::OnGiveNow);
    type.Method("OnCollectReward", &Self::OnCollectReward);
}

void Modal_DailyQuest::Show() {
    questTextLabel->SetText(ScriptLocalization::Get(Quests::GetQuestText()));
    ShowRequest();
    ShowReward();
    ShowTimeAndThanks();
    ShowProgress();
    transition->Show();
    Quests::OnQuestPopupOpen();
}

void Modal_DailyQuest::ShowRequest() {
    const MatchObjectDefinition& thing = Quests::GetRequestedItemDefinition();
    requestedItemNameLabel->SetText(thing.Name());
    ShowLevel(*requestedItemLevelLabel, thing);
    requestedItemIcon->ShowObject(thing.Prefab(), {.moves = false});
    requestedItemCountLabel->SetText(CountText(Quests::GetRequestItemCount()));
}

void Modal_DailyQuest::ShowReward() {
    const MatchObjectDefinition& thing = Quests::GetRewardItemDefinition();
    rewardItemNameLabel->SetText(thing.Name());
    ShowLevel(*rewardItemLevelLabel, thing);
    rewardItemIcon->ShowObject(thing.Prefab(), {.moves = false});
    rewardItemCountLabel->SetText(CountText(Quests::GetRewardItemCount()));
    bonusChanceLabel->SetText(std::to_string(Quests::GetBonusChance()) + "%");
}

void Modal_DailyQuest::ShowTimeAndThanks() {
    const auto fill = [](const char* term, const std::string& value) {
        return TextFormat::Fill(ScriptLocalization::Get(term), {value});
    };
    timeRemainingLabel->SetText(
        fill("Script/Daily_Quest _Giver_UI_TimeLeft", Quests::GetTimeRemainingFormatted()));
    duzeHelpCountLabel->SetText(
        fill("Script/Daily_Quest _Giver_UI_YourHelp", TextFormat::Grouped(Quests::GetNumOfHelp())));
}

void Modal_DailyQuest::ShowProgress() {
    requestedItemProgressLabel->SetText(QuestProgress::Text());
    requestedItemProgressBarImage->SetWidth(QuestProgress::Width(initialProgressBarSize));
    const bool isCompleted = Quests::ShouldShowCompleteQuestButton();
    giveNowButton->SetActive(Quests::ShouldShowCollectItemsButton());
    collectRewardButton->SetActive(isCompleted);
    timeRemainingContainer->SetActive(!isCompleted);
}

void Modal_DailyQuest::OnGiveNow() {
    if (!IsShowing()) return;
    // His day may have ended since the dialog opened.
    if (!Quests::ShouldShowCollectItemsButton()) return Show();
    Quests::CollectAvailableItemsFromCamp();
}
void Modal_DailyQuest::OnCollectReward() {
    Quests::CompleteQuest();
}

}  // namespace Quorlan::Velmora
