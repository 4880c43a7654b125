#pragma once

#include <string>
#include <string_view>

#include "engine/core/Vectors.h"
#include "foundation/Singleton.h"
#include "foundation/UberDictionary.h"

namespace Quorlan::Velmora {

class DrawnObject;

/// Keeps the looping effects of things on the board, one for each owner and template, so that the owner can
/// take away exactly its own. They all end with the scene.
class ParticleManager : public Singleton<ParticleManager> {
  public:
    static UberDictionary<std::string, Engine::Handle<Engine::SceneObject>> AttachedParticles;

    static std::string GetKey(std::string_view particlePrefabName, std::string_view uniqueObjectID);

    // Each gives the effect: the one that is there already, with a report, or a new one.

    static Engine::SceneObject* AddLoopedParticlesTo(std::string_view particlePrefab,
                                                     const DrawnObject& target);
    static Engine::SceneObject* AddLoopedParticlesTo(std::string_view particlePrefab,
                                                     Engine::SceneObject& target,
                                                     std::string_view uniqueObjectID);
    /// Beside the target, under the same parent.
    static Engine::SceneObject* AddLoopedParticlesTo(std::string_view particlePrefab,
                                                     Engine::SceneObject& target, Engine::Vec3 position,
                                                     std::string_view uniqueObjectID);
    static Engine::SceneObject* AddLoopedParticlesAt(std::string_view particlePrefab, Engine::Vec3 position,
                                                     std::string_view key);

    static void RemoveLoopedParticlesFrom(std::string_view particlePrefab, std::string_view key,
                                          bool showErrorsIfParticlesNotThere);
    static void RemoveLoopedParticlesFrom(std::string_view particlePrefab, const DrawnObject& target,
                                          bool showErrorsIfParticlesNotThere);
    static void RemoveLoopedParticlesFrom(std::string_view particlePrefab, const Engine::SceneObject& target,
                                          std::string_view uniqueObjectID,
                                          bool showErrorsIfParticlesNotThere);

    static void SceneChangeCleanup();
};

}  // namespace Quorlan::Velmora
