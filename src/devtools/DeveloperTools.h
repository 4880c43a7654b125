#pragma once

#include "engine/core/DebugSwitches.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// Whatever gives, wins or deletes things for developers asks here first.
struct DeveloperTools {
    /// The players' build has to be started with --console.
    static inline bool AreOn = Engine::DebugSwitches::k_isDebugBuild;
};

/// Its object is for developers: nobody else gets to see it.
class DevelopersOnly : public Engine::Component {
  public:
    void OnCreate() override {
        if (DeveloperTools::AreOn) return;
        // What is destroyed is still drawn in this frame, which is a long one while a scene begins.
        Object().SetActive(false);
        Object().Destroy();
    }
};

}  // namespace Quorlan::Velmora
