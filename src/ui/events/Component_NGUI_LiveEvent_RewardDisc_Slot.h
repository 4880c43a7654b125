#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/widgets/Widget.h"
#include "ui/events/Component_NGUI_LiveEvent_RewardDisc.h"

namespace Quorlan::Velmora {

/// A reward with a small wheel that says whether it comes twice.
class Component_NGUI_LiveEvent_RewardDisc_Slot : public Component_NGUI_LiveEvent_RewardDisc {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_LiveEvent_RewardDisc_Slot>& type);

    /// The later its place in the row, the longer it spins.
    void SpinTheWheel(bool endsDoubled, std::int32_t slotIndex, std::function<void()> onSpinComplete);

    void OnCreate() override;

  private:
    /// In turns; at each whole one it shows that the reward comes twice, half a turn later that it doesn't.
    void SetWheel(float turns);
    void SetBlurred(bool isBlurred);

    /// Shown around a reward that comes twice.
    Engine::Handle<Engine::SceneObject> FrameGlow;
    /// The same two faces, twice: first "twice", then "once".
    std::vector<Engine::Handle<Engine::Widget>> BlurredNumbers;
    std::vector<Engine::Handle<Engine::Widget>> UnblurredImage;
};

}  // namespace Quorlan::Velmora
