#pragma once

#include <vector>

#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"

namespace Quorlan::Velmora {

/// On the words over a meter, which tells enough without them: they are left out where they would lie behind
/// the interface, in a sign, in a rising text or in the words of an older meter, as when a whole field heals
/// at once.
class MeterWords : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<MeterWords>& type) {
        // Rising texts have stepped aside by then.
        type.Order(1);
    }

    void OnEnable() override { s_live.push_back(this); }
    void OnDisable() override { std::erase(s_live, this); }
    void OnLateUpdate() override;

  private:
    /// In the order of their making.
    static inline std::vector<const MeterWords*> s_live;

    bool m_isShown = true;
    /// As of its last frame: the younger ask for it.
    Engine::Rect m_area;
};

}  // namespace Quorlan::Velmora
