#include "ui/events/Modal_EventEntry.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Modal_EventEntry::Describe(Engine::TypeDescriber<Modal_EventEntry>& type) {
    type.Required("titleLabel", &Modal_EventEntry::titleLabel);
    type.Required("timeLabel", &Modal_EventEntry::timeLabel);
    type.Required("EventDescription", &Modal_EventEntry::EventDescription);
    type.Required("TeaserImage", &Modal_EventEntry::TeaserImage);
    type.Required("m_transitioner", &Modal_EventEntry::m_transitioner);
}

void Modal_EventEntry::Show(const std::string& eventName, double secondsLeft, const std::string& spriteName) {
    titleLabel->SetText(TextFormat::Fill(Script::Event_Title(), {eventName}));
    EventDescription->SetText(
        TextFormat::Fill(Script::Thanksgiving_Event_Pre_Event_Popup_Desc(), {eventName}));
    m_begin = Engine::Time::Utc() + secondsLeft;
    ShowTimeLeft();
    TeaserImage->SetSpriteName(spriteName);
    m_transitioner->Show();
}

void Modal_EventEntry::ShowTimeLeft() {
    const double secondsLeft = std::max(m_begin - Engine::Time::Utc(), 0.0);
    timeLabel->SetText(FormatTimeSpan(static_cast<std::int64_t>(secondsLeft)));
}

}  // namespace Quorlan::Velmora
