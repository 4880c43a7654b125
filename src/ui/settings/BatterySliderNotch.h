#pragma once

#include <array>
#include <cstddef>
#include <string>

namespace Quorlan::Velmora {

/// A step between the longest battery life and the smoothest picture.
struct BatterySliderNotch {
    static constexpr std::size_t k_SLIDER_NOTCH_COUNT = 7;
    static constexpr float k_SLIDER_STEP = 1 / 6.0f;
    static constexpr float k_TOLERANCE = 0.0001f;

    float ApproximateSliderValue;
    int FPS_Target;
    std::string BatteryLabelFill;
    std::string FPSLabelFill;

    static const std::array<BatterySliderNotch, k_SLIDER_NOTCH_COUNT>& Notches();
    /// The last one, with a report, when there is none at this value.
    static const BatterySliderNotch& GetNotchForSliderValue(float sliderValue);
};

}  // namespace Quorlan::Velmora
