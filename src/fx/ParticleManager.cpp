#include "fx/ParticleManager.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "foundation/Globals.h"

namespace Quorlan::Velmora {

namespace {

using Engine::SceneObject;

const StaticState::Registration s_resetLoopedParticles(StaticState::Lifetime::Scene, "looped particles",
                                                       ParticleManager::SceneChangeCleanup);

/// The live effect of a key; the place of one that has ended otherwise is free again.
SceneObject* FindLive(std::string_view key) {
    const auto* effect = ParticleManager::AttachedParticles.Find(key);
    if (!effect) return nullptr;
    SceneObject* object = effect->Get();
    if (object && !object->IsGoing()) return object;
    ParticleManager::AttachedParticles.Remove(key);
    return nullptr;
}

SceneObject* Create(std::string_view particlePrefab, Engine::Vec3 position, std::string_view key) {
    SceneObject* particles = Globals::CreateFromPrefabAt(particlePrefab, position);
    if (particles) ParticleManager::AttachedParticles.Add(key, particles);
    return particles;
}

bool TryRemove(std::string_view key) {
    SceneObject* particles = FindLive(key);
    if (!particles) return false;
    ParticleManager::AttachedParticles.Remove(key);
    particles->Destroy();
    return true;
}

void ReportDuplicate(std::string_view particlePrefab, const std::string& where) {
    Engine::DeveloperErrors::Report("Trying to add duplicate particle system " + std::string(particlePrefab) +
                                    where);
}

}  // namespace

UberDictionary<std::string, Engine::Handle<SceneObject>> ParticleManager::AttachedParticles{
    "AttachedParticles", "ParticleManager"};

std::string ParticleManager::GetKey(std::string_view particlePrefabName, std::string_view uniqueObjectID) {
    return std::string(uniqueObjectID).append(particlePrefabName);
}

SceneObject* ParticleManager::AddLoopedParticlesTo(std::string_view particlePrefab, SceneObject& target,
                                                   std::string_view uniqueObjectID) {
    return AddLoopedParticlesTo(particlePrefab, target, target.Position(), uniqueObjectID);
}

SceneObject* ParticleManager::AddLoopedParticlesTo(std::string_view particlePrefab, SceneObject& target,
                                                   Engine::Vec3 position, std::string_view uniqueObjectID) {
    const std::string key = GetKey(particlePrefab, uniqueObjectID);
    if (SceneObject* existing = FindLive(key)) {
        ReportDuplicate(particlePrefab, " to " + target.Name());
        return existing;
    }
    SceneObject* particles = Create(particlePrefab, position, key);
    if (particles) particles->SetParent(target.Parent());
    return particles;
}

SceneObject* ParticleManager::AddLoopedParticlesAt(std::string_view particlePrefab, Engine::Vec3 position,
                                                   std::string_view key) {
    if (SceneObject* existing = FindLive(key)) {
        ReportDuplicate(particlePrefab, " with key " + std::string(key));
        return existing;
    }
    return Create(particlePrefab, position, key);
}

void ParticleManager::RemoveLoopedParticlesFrom(std::string_view particlePrefab, std::string_view key,
                                                bool showErrorsIfParticlesNotThere) {
    if (TryRemove(key) || !showErrorsIfParticlesNotThere) return;
    Engine::DeveloperErrors::Report("Trying to remove particle system " + std::string(particlePrefab) +
                                    " with key: " + std::string(key) + ", but none was found.");
}

void ParticleManager::RemoveLoopedParticlesFrom(std::string_view particlePrefab, const SceneObject& target,
                                                std::string_view uniqueObjectID,
                                                bool showErrorsIfParticlesNotThere) {
    if (TryRemove(GetKey(particlePrefab, uniqueObjectID)) || !showErrorsIfParticlesNotThere) return;
    Engine::DeveloperErrors::Report("Trying to remove particle system " + std::string(particlePrefab) +
                                    " from " + target.Name() + ", but none was found.");
}

void ParticleManager::SceneChangeCleanup() {
    AttachedParticles.Clear();
}

}  // namespace Quorlan::Velmora
