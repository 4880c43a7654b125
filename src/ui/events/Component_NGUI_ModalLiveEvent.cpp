#include "ui/events/Component_NGUI_ModalLiveEvent.h"

#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "text/FormatTimeSpan.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"

namespace Quorlan::Velmora {

void Component_NGUI_ModalLiveEvent::Describe(Engine::TypeDescriber<Component_NGUI_ModalLiveEvent>& type) {
    using Self = Component_NGUI_ModalLiveEvent;
    type.Required("titleLabel", &Self::titleLabel);
    type.Required("buttonLabel", &Self::buttonLabel);
    type.Required("timeLeftLabel", &Self::timeLeftLabel);
    type.Required("resourceIcon", &Self::resourceIcon);
    type.Required("tiers", &Self::tiers);
    type.Required("transitioner", &Self::transitioner);
    type.Method("OnAffirmativeButtonClick", &Self::OnAffirmativeButtonClick);
    type.Method("OnCancelButtonClick", &Self::OnCancelButtonClick);
}

void Component_NGUI_ModalLiveEvent::Init() {
    const QLEventDefinition& event = *QLEventManager::GetCurrentEvent();
    const QLEventProgress progress = event.GetEventProgress(QLEventManager::GetCurrentEventCurrency());
    titleLabel->SetText(TextFormat::Fill(Script::Event_Title(), {QLEventDefinition::EventName()}));
    timeLeftLabel->SetText(FormatTimeSpan(static_cast<std::int64_t>(event.GetTimeUntilEventEnds())));
    resourceIcon->SetSpriteName(event.GetResourceId());
    tiers->Init(event.GetRewardsIds());
    tiers->SetProgress(progress.level, progress.progressInCurrentTier, progress.pointsInCurrentTier);
}

void Component_NGUI_ModalLiveEvent::Show(std::function<void()> enterLevel, std::function<void()> cancelled) {
    if (!QLEventManager::GetCurrentEvent()) return;
    Init();
    enterLevelCallback = std::move(enterLevel);
    cancelCallback = std::move(cancelled);
    buttonLabel->SetText(enterLevelCallback ? Script::Level_Play() : Script::Button_Okay());
    transitioner->Show();
}

void Component_NGUI_ModalLiveEvent::OnUpdate() {
    // Nobody is invited to an island that has closed.
    if (enterLevelCallback && !QLEventManager::DoesCurrentAndActiveEventExist()) Hide();
}

void Component_NGUI_ModalLiveEvent::OnAffirmativeButtonClick() {
    if (!IsShowing()) return;
    if (enterLevelCallback) {
        enterLevelCallback();
    } else {
        Hide();
    }
}

void Component_NGUI_ModalLiveEvent::OnCancelButtonClick() {
    if (!IsShowing()) return;
    Hide();
    if (cancelCallback) cancelCallback();
}

}  // namespace Quorlan::Velmora
