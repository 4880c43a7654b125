#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "foundation/ObjectTemplate.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Shows what a tap would give, once for each tap left: berries in a basket. Sits right below the board
/// object; its own children are the places for the pictures, each with a box that is as wide as its picture.
class TapsLeft_Visualizer : public Engine::Component {
  public:
    /// To be told whenever the object's taps have changed.
    void TapAmountChanged();
    std::int32_t GetNumActiveIcons() const;

    void OnStart() override;
    void OnDestroy() override;

  private:
    struct Slot {
        Engine::Handle<Engine::SceneObject> locator;
        /// Made when it is first shown; stays for the next time.
        Engine::Handle<DrawnObject> icon;
        bool isDrawn = false;
    };

    void Init();
    void KillSelf(const std::string& problem);
    /// A random one that is shown, or not; null when there is none.
    Slot* PickSlot(bool isDrawn);
    void CreateIconInSlot(Slot& slot) const;
    void EnableIconInSlot(Slot& slot) const;
    static void HideIconInSlot(Slot& slot);

    std::vector<Slot> m_slots;
    Engine::Handle<DrawnObject> m_drawnObject;
    ObjectTemplate m_drawnIconPrefab = nullptr;
    bool m_initialized = false;
};

}  // namespace Quorlan::Velmora
