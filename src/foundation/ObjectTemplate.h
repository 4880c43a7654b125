#pragma once

namespace Quorlan::Engine {
class SceneObject;
}

namespace Quorlan::Velmora {

/// An object template, to look at and to make copies of; it stands in no scene.
using ObjectTemplate = const Engine::SceneObject*;

}  // namespace Quorlan::Velmora
