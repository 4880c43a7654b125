#include "ui/events/EventButton.h"

#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void EventButton::Describe(Engine::TypeDescriber<EventButton>& type) {
    DescribeButton(type);
    type.Required("EventIcon", &EventButton::EventIcon);
}

void EventButton::Init() {
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    if (!event) return;
    EventIcon->SetSpriteName(event->CustomData().event_icon_sprite_name);
    SetOffline(false);
}

const EventPeriod* EventButton::Period() const {
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    return event ? &event->Period() : nullptr;
}

void HUD_EventCountdown::OnUpdate() {
    if (const QLEventDefinition* event = QLEventManager::GetCurrentEvent())
        Label->SetText(
            TextFormat::Fill(Script::Event_Camp_Side_Button_During(),
                             {FormatTimeSpan(static_cast<std::int64_t>(event->GetTimeUntilEventEnds()))}));
}

void EventOfferButton::OnUpdate() {
    if (const QLEventDefinition* event = QLEventManager::GetCurrentEvent())
        Label->SetText(FormatTimeSpanWithUnits(static_cast<std::int64_t>(event->GetTimeUntilEventEnds())));
}

}  // namespace Quorlan::Velmora
