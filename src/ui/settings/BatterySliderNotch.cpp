#include "ui/settings/BatterySliderNotch.h"

#include <cmath>

#include "foundation/Numbers.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

const std::array<BatterySliderNotch, BatterySliderNotch::k_SLIDER_NOTCH_COUNT>&
BatterySliderNotch::Notches() {
    static const auto s_notches = [] {
        std::array<BatterySliderNotch, k_SLIDER_NOTCH_COUNT> notches;
        for (std::size_t i = 0; i < notches.size(); ++i) {
            const int step = static_cast<int>(i);
            notches[i] = {k_SLIDER_STEP * static_cast<float>(step), 30 + 5 * step,
                          std::string(17 - 2 * i, 'I'), std::string(5 + 2 * i, 'I')};
        }
        return notches;
    }();
    return s_notches;
}

const BatterySliderNotch& BatterySliderNotch::GetNotchForSliderValue(float sliderValue) {
    for (const BatterySliderNotch& notch : Notches()) {
        if (std::abs(notch.ApproximateSliderValue - sliderValue) < k_TOLERANCE) return notch;
    }
    GuiManager::ErrorMessage("Could not find a matching BatterySliderNotch for slider value: " +
                             Numbers::ToText(sliderValue));
    return Notches().back();
}

}  // namespace Quorlan::Velmora
