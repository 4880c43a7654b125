#include "ui/events/Component_NGUI_LiveEvent_RewardDisc_Slot.h"

#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

void Component_NGUI_LiveEvent_RewardDisc_Slot::Describe(
    Engine::TypeDescriber<Component_NGUI_LiveEvent_RewardDisc_Slot>& type) {
    using Self = Component_NGUI_LiveEvent_RewardDisc_Slot;
    DescribeDisc(type);
    type.Required("FrameGlow", &Self::FrameGlow);
    type.Required("BlurredNumbers", &Self::BlurredNumbers);
    type.Required("UnblurredImage", &Self::UnblurredImage);
}

void Component_NGUI_LiveEvent_RewardDisc_Slot::OnCreate() {
    FrameGlow->SetActive(false);
    SetWheel(0.5f);
    SetBlurred(false);
}

void Component_NGUI_LiveEvent_RewardDisc_Slot::SetWheel(float turns) {
    for (const auto& faces : {BlurredNumbers, UnblurredImage}) {
        for (std::size_t i = 0; i < faces.size(); ++i) {
            // In faces above or below the middle, where only one is seen.
            const float away = 2 * turns - static_cast<float>(i);
            const float place = away - 2 * std::round(away / 2);
            faces[i]->Object().SetLocalPosition({0, -place * faces[i]->Height(), 0});
        }
    }
}

void Component_NGUI_LiveEvent_RewardDisc_Slot::SetBlurred(bool isBlurred) {
    for (const auto& face : BlurredNumbers) face->Object().SetActive(isBlurred);
    for (const auto& face : UnblurredImage) face->Object().SetActive(!isBlurred);
}

void Component_NGUI_LiveEvent_RewardDisc_Slot::SpinTheWheel(bool endsDoubled, std::int32_t slotIndex,
                                                            std::function<void()> onSpinComplete) {
    constexpr float k_sharpFrom = 0.8f;
    FrameGlow->SetActive(false);
    const float end = endsDoubled ? 5.0f : 5.5f;
    Engine::Tweens::StartValue(
        Object(), {.seconds = static_cast<float>(slotIndex) * 0.2f + 1.2f + Globals::Random(0.1f),
                   .ease = Engine::Ease::OutBack,
                   .onStep =
                       [this, end](float value) {
                           SetWheel(end * value);
                           SetBlurred(value < k_sharpFrom);
                       },
                   .onDone =
                       [this, endsDoubled, onSpinComplete] {
                           FrameGlow->SetActive(endsDoubled);
                           onSpinComplete();
                       }});
}

}  // namespace Quorlan::Velmora
