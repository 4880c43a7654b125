#include "ui/events/EventRewardDialog.h"

#include "events/QLEventDefinition.h"
#include "events/QLEventManager.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void ShowEventReward(const std::string& rewardId, std::function<void()> closed) {
    const MatchObjectDefinition* reward = MatchObjectDefinition::Find(rewardId);
    const std::string name = reward ? reward->Name() : "";
    GuiManager::ShowModal_1Button(Script::Event_Reward_Title(),
                                  TextFormat::Fill(Script::Event_Reward_Description(), {"1", name}),
                                  Script::Button_Okay(), true, rewardId, true, std::move(closed));
}

std::string NameOfEvent(const SaveData_Event& record) {
    const QLEventDefinition* event = QLEventManager::GetCurrentEvent();
    return event && event->GetLevelId() == record.m_eventId ? QLEventDefinition::EventName()
                                                            : record.m_eventName;
}

void ConfirmLeavingEventOffer(const SaveData_Event& record, std::function<void()> leave) {
    GuiManager::ShowModal_2Button(
        NameOfEvent(record), Script::Thanksgiving_End_of_Event_Offer2_Confirm_Exit(), Script::Button_Okay(),
        Script::Button_Cancel(), std::move(leave), nullptr, nullptr,
        ModalDialogOptions{.closeWithExternalTap = true, .obscureScreen = true});
}

}  // namespace Quorlan::Velmora
