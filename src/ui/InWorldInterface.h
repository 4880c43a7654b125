#pragma once

namespace Quorlan::Engine {
class SceneObject;
}

/// Widgets that stand on the board: meters, pop-ups, notes.
namespace Quorlan::Velmora::InWorldInterface {

/// Their common parent, the first panel below the board; none, with a report, if there isn't one.
Engine::SceneObject* Root();

}  // namespace Quorlan::Velmora::InWorldInterface
