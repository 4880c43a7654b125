/*
 * Subtracts each frame's time from the remaining seconds and destroys the object in the first
 * update that finds none left.
 */
#include "fx/Component_AutoKillTimer.h"

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Velmora {

void Component_AutoKillTimer::OnUpdate() {
    SecondsLeftToLive -= Engine::Time::Delta();
    if (SecondsLeftToLive <= 0) Object().Destroy();
}

}  // namespace Quorlan::Velmora
