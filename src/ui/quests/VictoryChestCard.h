#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "events/VictoryChestManager.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"

namespace Quorlan::Velmora {

/// Shows a chest of the chest room: its picture and name, and how long it still has to open. What else shows
/// depends on its state: the template lists the parts of each look.
class VictoryChestCard : public Engine::Component {
  public:
    using Look = std::vector<Engine::Handle<Engine::SceneObject>>;

    void OnUpdate() override;

  protected:
    template <class T>
    static void DescribeCard(Engine::TypeDescriber<T>& type) {
        type.Required("labelName", &T::labelName);
        type.Required("labelProgressBar", &T::labelProgressBar);
        type.Required("labelGemCost", &T::labelGemCost);
        type.Required("drawnObjectIcon", &T::drawnObjectIcon);
        type.Required("slider", &T::slider);
    }

    VictoryChestVO& Chest() const { return VictoryChestManager::Slot(chestIndex); }
    /// The parts that show for the chest's state.
    virtual const Look& CurrentLook() const = 0;
    /// Of all looks.
    virtual std::vector<const Look*> AllLooks() const = 0;
    /// Whenever the chest is another, or another look is due.
    void SetChest();

    std::int32_t chestIndex = 0;

  private:
    bool IsShown(const Engine::SceneObject& part) const;
    void ShowTime();

    Engine::Handle<Engine::Label> labelName;
    /// What is left, or that it is ready.
    Engine::Handle<Engine::Label> labelProgressBar;
    Engine::Handle<Engine::Label> labelGemCost;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> drawnObjectIcon;
    Engine::Handle<Engine::Slider> slider;

    const Look* m_shownLook = nullptr;
    const MatchObjectDefinition* m_shownKind = nullptr;
    std::int32_t m_shownIndex = 0;
};

}  // namespace Quorlan::Velmora
