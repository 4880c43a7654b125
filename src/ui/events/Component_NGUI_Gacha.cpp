#include "ui/events/Component_NGUI_Gacha.h"

#include "analytics/QLAnalyticsHelper.h"
#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "events/QLGachaManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using GachaLevel = QLGachaManager::GachaLevel;

void Component_NGUI_Gacha::Describe(Engine::TypeDescriber<Component_NGUI_Gacha>& type) {
    using Self = Component_NGUI_Gacha;
    type.Required("transition", &Self::transition);
    type.Required("TitlePopup", &Self::TitlePopup);
    type.Required("gachaItemIcons", &Self::gachaItemIcons);
    type.Required("resourceRewardCountLabels", &Self::resourceRewardCountLabels);
    type.Required("resourceIcons", &Self::resourceIcons);
    type.Required("costLabels", &Self::costLabels);
    type.Required("possibleRewardIcons", &Self::possibleRewardIcons);
    type.Method("Show", &Self::Show);
    type.Method("OnGachaClicked", &Self::OnGachaClicked);
}

void Component_NGUI_Gacha::Show() {
    if (!QLEventManager::GetCurrentEvent()) return;
    QLAnalyticsHelper::SendStoreFunnelEvent(VLConsts::STORE_TYPE__GACHA,
                                            VLConsts::STORE_FUNNEL_EVENT_TYPE__STORE_OPEN, nullptr, -1,
                                            AnalyticsWords::EVENT_DATA_VALUE__SCREEN_EVENT);
    TitlePopup->SetText(TextFormat::Fill(ScriptLocalization::Script::Thanksgiving_Event_Gacha_Title(),
                                         {QLEventDefinition::EventName()}));
    for (int level = 0; level < 3; ++level) ShowTier(level);
    transition->Show();
}

void Component_NGUI_Gacha::ShowTier(int level) {
    const LiveEventGachaTierRO& tier = QLGachaManager::Tier(static_cast<GachaLevel>(level));
    const std::string least = std::to_string(tier.MinResource);
    const bool tellsMost = level == static_cast<int>(GachaLevel::Large);
    resourceRewardCountLabels[level]->SetText(tellsMost ? least + "-" + std::to_string(tier.MaxResource)
                                                        : least + "+");
    resourceIcons[level]->SetSpriteName(QLEventManager::GetCurrentEvent()->GetResourceId());
    costLabels[level]->SetText(std::to_string(tier.Cost));
    gachaItemIcons[level]->ShowObject(PrefabDB::GetPrefab(tier.PrefabName), {.moves = false});
    for (std::size_t sample = 0; sample < 2 && sample < tier.Items.size(); ++sample) {
        possibleRewardIcons[2 * level + sample]->ShowObject(PrefabDB::GetPrefab(tier.Items[sample].RewardId),
                                                            {.moves = false});
    }
}

void Component_NGUI_Gacha::OnGachaClicked(int level) {
    if (!transition->IsShowing()) return;
    QLGachaManager::TryPurchaseGacha(static_cast<GachaLevel>(level),
                                     [dialog = Engine::Handle<Component_NGUI_Gacha>(this)](bool success) {
                                         if (success && dialog) dialog->Hide();
                                     });
}

void Component_NGUI_Gacha::OnUpdate() {
    if (!QLEventManager::DoesCurrentAndActiveEventExist()) Hide();
    const int cost = QLGachaManager::IsGachaFree() ? 0 : QLGachaManager::Tier(GachaLevel::Small).Cost;
    costLabels.front()->SetText(std::to_string(cost));
}

void Component_NGUI_GachaCountdown::OnUpdate() {
    CountdownText->SetText(QLGachaManager::GetGachaCountdownText());
    GachaFreeUIContainer->SetActive(QLGachaManager::IsGachaFree());
}

}  // namespace Quorlan::Velmora
