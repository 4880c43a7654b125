#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

/// What a help arrow points at.
enum class HelpArrowTypeID : std::int32_t {
    NONE,
    ExitLevel,
    LevelWinGoal,
    InWorld_Generic,
    TomeTipPointer,
    MapButton,
    QuestStar,
    ScrollLock,
    ShopButton,
    DragonBook,
};

/// An arrow that waits in the scene beside what it points at. Tips switch it on, and whatever it points at
/// switches it off once the player has found it.
class BouncingArrow : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<BouncingArrow>& type);

    /// In order of their creation.
    static std::vector<Engine::Handle<BouncingArrow>> Arrows;
    /// Only the first of them.
    static void Enable(HelpArrowTypeID arrowType);
    static void Disable(HelpArrowTypeID arrowType);
    static void SceneExitCleanup() { Arrows.clear(); }

    void OnCreate() override;

    HelpArrowTypeID ArrowType = HelpArrowTypeID::NONE;
    /// What is shown and hidden.
    Engine::Handle<Engine::SceneObject> ArrowObj;
};

}  // namespace Quorlan::Velmora
