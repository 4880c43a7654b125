/*
 * Shows on one bar whether the dragons sleep, and with what figures. UpdateStatus reads the state
 * from the sleep controller, sets colours and icons, and fills one of two labels while blanking
 * the other. The same time and fraction, with the cost of waking, then go to the sleeping dialog
 * if it is found. A click on the bar opens that dialog.
 */
#include "ui/dragons/Component_NGUI_DragonSleepTimer.h"

#include <algorithm>

#include "creatures/QLDragonSleepingController.h"
#include "engine/scene/SceneObject.h"
#include "text/FormatTimeSpan.h"
#include "ui/dragons/Component_NGUI_ModalDragonSleeping.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

using Sleep = QLDragonSleepingController;

void Component_NGUI_DragonSleepTimer::Describe(Engine::TypeDescriber<Component_NGUI_DragonSleepTimer>& type) {
    using Self = Component_NGUI_DragonSleepTimer;
    type.Required("SleepingBarColor", &Self::SleepingBarColor);
    type.Required("AwakeBarColor", &Self::AwakeBarColor);
    type.Required("AwakeIcon", &Self::AwakeIcon);
    type.Required("SleepingIcon", &Self::SleepingIcon);
    type.Required("AwakeNowIndicator", &Self::AwakeNowIndicator);
    type.Required("ProgressFill", &Self::ProgressFill);
    type.Required("SliderLabel_Stamina", &Self::SliderLabel_Stamina);
    type.Required("SliderLabel_Sleep", &Self::SliderLabel_Sleep);
    type.Required("Slider", &Self::Slider);
    type.Method("OnProgressBarClicked", &Self::OnProgressBarClicked);
}

void Component_NGUI_DragonSleepTimer::UpdateStatus() {
    const bool areSleeping = Sleep::AreDragonsSleeping();
    ProgressFill->SetColor(areSleeping ? SleepingBarColor : AwakeBarColor);
    AwakeIcon->SetActive(!areSleeping);
    SleepingIcon->SetActive(areSleeping);
    AwakeNowIndicator->SetActive(areSleeping);

    std::string time;
    // While they are awake this stays 1, so the dialog's bar is full although the slider here
    // shows the actions left.
    float fraction = 1;
    if (areSleeping) {
        time = Sleep::GetFormattedTimeUntilDragonWakening();
        fraction = Sleep::GetFractionOfCountdownLeft();
        SliderLabel_Stamina->SetText("");
        SliderLabel_Sleep->SetText(time);
        Slider->SetValue(fraction);
    } else {
        time = FormatTimeSpanWithUnits(Sleep::GetDiscountedSecondsToWakeDragons());
        // Before the pool is filled for the first time it counts as empty.
        const std::int32_t left = std::max(Sleep::GetActionsLeft(), 0);
        // At least 1, so that the division below is never by zero.
        const std::int32_t all = std::max(Sleep::GetBaseActions(), 1);
        SliderLabel_Sleep->SetText("");
        SliderLabel_Stamina->SetText(std::to_string(left) + "/" + std::to_string(all));
        // 3 of 12 gives 0.25. With 15 of 12 the label says 15/12, but the slider stops at 1.
        Slider->SetValue(std::clamp(static_cast<float>(left) / static_cast<float>(all), 0.0f, 1.0f));
    }
    if (auto* dialog = InterfaceParts::Find<Component_NGUI_ModalDragonSleeping>()) {
        dialog->RefreshInfo(time, fraction, Sleep::GetAwakeNowCost());
    }
}

void Component_NGUI_DragonSleepTimer::OnProgressBarClicked() {
    auto* dialog = InterfaceParts::Find<Component_NGUI_ModalDragonSleeping>();
    if (!dialog) return;
    dialog->Open();
    // Open does not set the time, the bar or the cost; this does so at once, without waiting for
    // the next regular update.
    UpdateStatus();
}

}  // namespace Quorlan::Velmora
