#include "ui/events/EventButton.h"

#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace Script = ScriptLocalization::Script;

namespace {

std::string TimeIn(const std::string& term, double seconds) {
    return TextFormat::Fill(term, {FormatTimeSpan(static_cast<std::int64_t>(seconds))});
}

std::string StateText(const QLEventDefinition& event) {
    switch (event.GetEventState()) {
        case EventPeriod::State::Countdown:
            return TimeIn(Script::Event_Camp_Side_Button_Before(), event.GetTimeUntilEventStarts());
        case EventPeriod::State::Live:
            return TimeIn(Script::Event_Camp_Side_Button_During(), event.GetTimeUntilEventEnds());
        default:
            return "";
    }
}

}  // namespace

void EventButton::Describe(Engine::TypeDescriber<EventButton>& type) {
    type.Required("Label", &EventButton::Label);
    type.Required("Rays", &EventButton::Rays);
    type.Required("TimerBackground", &EventButton::TimerBackground);
    type.Required("EventIcon", &EventButton::EventIcon);
}

void EventButton::Init() {
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    if (!event) return;
    isOffline = false;
    EventIcon->SetSpriteName(event->CustomData().event_icon_sprite_name);
    Refresh();
}

void EventButton::SetOffline() {
    isOffline = true;
    Refresh();
}

void EventButton::Refresh() {
    const QLEventDefinition* event = isOffline ? nullptr : QLEventManager::GetCurrentEvent();
    const bool isLive = event && event->GetEventState() == EventPeriod::State::Live;
    Label->SetText(event ? StateText(*event) : Script::Event_Camp_Side_Button_Offline());
    Rays->SetActive(isLive);
    TimerBackground->SetSpriteName(isLive ? "timer_BG_green" : "LiveEventToolTip");
}

void HUD_EventCountdown::OnUpdate() {
    if (const QLEventDefinition* event = QLEventManager::GetCurrentEvent())
        Label->SetText(TimeIn(Script::Event_Camp_Side_Button_During(), event->GetTimeUntilEventEnds()));
}

void EventOfferButton::OnUpdate() {
    if (const QLEventDefinition* event = QLEventManager::GetCurrentEvent())
        Label->SetText(FormatTimeSpanWithUnits(static_cast<std::int64_t>(event->GetTimeUntilEventEnds())));
}

}  // namespace Quorlan::Velmora
