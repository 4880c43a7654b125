/*
 * Finds the first panel below the object "Board" and remembers its object in a static handle for
 * later calls.
 */
#include "ui/InWorldInterface.h"

#include "engine/scene/World.h"
#include "engine/widgets/Panel.h"
#include "ui/GuiManager.h"

namespace Quorlan::Velmora::InWorldInterface {

Engine::SceneObject* Root() {
    static Engine::Handle<Engine::SceneObject> s_root;
    if (s_root) return s_root.Get();
    const Engine::SceneObject* board = Engine::World::FindObject("Board");
    const auto* panel = board ? board->GetComponentBelow<Engine::Panel>() : nullptr;
    // Only a found root is stored, so after a failure the next call searches, and reports, again.
    if (!panel) {
        GuiManager::ErrorMessage(
            "Could not find a panel below the board for the interface that stands on it.");
        return nullptr;
    }
    s_root = &panel->Object();
    return s_root.Get();
}

}  // namespace Quorlan::Velmora::InWorldInterface
