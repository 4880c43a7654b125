#include "ui/events/SeasonButton.h"

#include "backend/GameBackendService.h"
#include "backend/QLServices.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

namespace {

/// The time has a line of its own, or its parts would jump between lines as the digits' widths change.
std::string TimeIn(const std::string& term, double seconds) {
    const std::string time = FormatTimeSpan(static_cast<std::int64_t>(seconds));
    return TextFormat::FillOnNewLine(term, TextFormat::Replaced(time, " ", "\u00a0"));
}

std::string StateText(const EventPeriod& period) {
    switch (period.CurrentState()) {
        case EventPeriod::State::Countdown:
            return TimeIn(Script::Event_Camp_Side_Button_Before(), period.TimeUntilStart());
        case EventPeriod::State::Live:
            return TimeIn(Script::Event_Camp_Side_Button_During(), period.TimeUntilEnd());
        default:
            return "";
    }
}

}  // namespace

void SeasonButton::SetOffline(bool offline) {
    isOffline = offline;
    Refresh();
}

bool SeasonButton::IsOutdated() const {
    if (isOffline) return QLServices::GetGameBackendService().IsAvailable();
    const EventPeriod* period = Period();
    return period && period->CurrentState() == EventPeriod::State::Finished;
}

void SeasonButton::Refresh() {
    const EventPeriod* period = isOffline ? nullptr : Period();
    const bool isLive = period && period->CurrentState() == EventPeriod::State::Live;
    Label->SetText(period ? StateText(*period) : Script::Event_Camp_Side_Button_Offline());
    Rays->SetActive(isLive);
    TimerBackground->SetSpriteName(isLive ? "timer_BG_green" : "LiveEventToolTip");
}

}  // namespace Quorlan::Velmora
