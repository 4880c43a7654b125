#include "ui/quests/Modal_TimedBonus.h"

#include "analytics/AnalyticsWords.h"
#include "economy/PremiumCurrencyPackDefinition.h"
#include "engine/core/Time.h"
#include "events/QLAlarmClockManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/Timer.h"
#include "fx/Sounds.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptLocalization.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

using Clocks = QLAlarmClockManager;
using Words = AnalyticsWords;

void Modal_TimedBonus::Describe(Engine::TypeDescriber<Modal_TimedBonus>& type) {
    type.Required("m_label_header", &Modal_TimedBonus::m_label_header);
    type.Required("m_label_body", &Modal_TimedBonus::m_label_body);
    type.Required("m_label_objectLevel", &Modal_TimedBonus::m_label_objectLevel);
    type.Required("m_label_timer_time", &Modal_TimedBonus::m_label_timer_time);
    type.Required("m_label_cost", &Modal_TimedBonus::m_label_cost);
    type.Required("m_progressMeter", &Modal_TimedBonus::m_progressMeter);
    type.Required("m_drawnIcon_BonusObject", &Modal_TimedBonus::m_drawnIcon_BonusObject);
    type.Required("m_discountBadge", &Modal_TimedBonus::m_discountBadge);
    type.Required("m_discountAmount", &Modal_TimedBonus::m_discountAmount);
    type.Required("m_transitioner", &Modal_TimedBonus::m_transitioner);
    type.Method("Event_CloseButtonPressed", &Modal_TimedBonus::Event_CloseButtonPressed);
    type.Method("Event_PurchaseButtonPressed", &Modal_TimedBonus::Event_PurchaseButtonPressed);
}

void Modal_TimedBonus::Show(const QLAlarmClock& clock, float timeRemaining) {
    alarmClock = &clock;
    m_timeLeftSeconds = timeRemaining;
    SetUpValuesForOffer();
    m_transitioner->Show();
    Sounds::Play(&AudioManager::SFX_OpenSpecialMenu);
    Clocks::SendFunnelEvent(Words::EVENT_DATA_VALUE__ALARM_CLICK, clock);
}

void Modal_TimedBonus::SetUpValuesForOffer() {
    const MatchObjectDefinition& alarm = *MatchObjectDefinition::Find(PrefabDB::kPrefabName_AlarmBonus_0);
    m_label_header->SetText(alarm.Name());
    m_label_objectLevel->SetText(alarm.GetVisibleLevelText());
    m_label_objectLevel->Object().SetActive(alarm.HasVisibleLevel());
    m_label_body->SetText(
        TextFormat::Replaced(ScriptLocalization::Get("Dialogs/TimedBonus_Alarm_Offer_Body"), "{SLEEPBONUS}",
                             std::to_string(Clocks::totalSleepReduction + alarmClock->sleepReduction)));
    const auto* pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(alarmClock->id);
    m_label_cost->SetText(pack ? pack->LocalizedCost() : "");
    m_discountAmount->SetText("-" + std::to_string(alarmClock->discount) + "%");
    m_discountBadge->SetActive(alarmClock->discount > 0);
    m_drawnIcon_BonusObject->ShowObject(PrefabDB::GetPrefab(PrefabDB::kPrefabName_AlarmBonus_1),
                                        {.moves = false});
}

void Modal_TimedBonus::OnUpdate() {
    if (!alarmClock || !m_transitioner->IsShowing()) return;
    m_timeLeftSeconds -= Engine::Time::Delta();
    if (m_timeLeftSeconds < 0) {
        m_transitioner->Hide();
        return;
    }
    m_label_timer_time->SetText(Timer::GetDisplayString(m_timeLeftSeconds, false));
    m_progressMeter->SetValue(m_timeLeftSeconds / static_cast<float>(alarmClock->timeout));
}

void Modal_TimedBonus::Event_CloseButtonPressed() {
    m_transitioner->Hide();
    Clocks::SendFunnelEvent(Words::EVENT_DATA_VALUE__ALARM_CLOSE, *alarmClock);
}

void Modal_TimedBonus::Event_PurchaseButtonPressed() {
    // It fades: a second tap must not take the next clock, too.
    if (!m_transitioner->IsShowing()) return;
    m_transitioner->Hide();
    Clocks::SendFunnelEvent(Words::EVENT_DATA_VALUE__ALARM_BUY_CLICK, *alarmClock);
    Clocks::Grant(*alarmClock);
}

}  // namespace Quorlan::Velmora
