/*
 * Shows as many pips as the spawner above has charges left. OnStart() finds the owner and the pips
 * and gives up if the template is unfit or the thing is only a picture; OnUpdate() then matches
 * the pips to the charges, and removes them with the last one.
 */
#include "objects/SpawnVisualizer.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/SpawnBehaviorDefinition.h"

namespace Quorlan::Velmora {

void SpawnVisualizer::OnStart() {
    const Engine::SceneObject* parent = Object().Parent();
    m_drawnObject = parent ? parent->GetComponent<DrawnObject>() : nullptr;
    for (auto* pip : Object().GetComponentsBelow<Engine::SpriteRenderer>()) m_visualizers.emplace_back(pip);
    // A missing owner is a fault too, so the test below gets to IsIcon only when there is an owner
    // to ask.
    const std::string fault = FindFault();
    if (!fault.empty()) Engine::DeveloperErrors::Report(fault);
    // A picture of the thing, in a book or a dialog, has nothing to count.
    if (!fault.empty() || !Game::InLevelOrHome() || m_drawnObject->IsIcon) KillSelf();
}

// The order matters: the owner is tested before its definition is read, and SpawnsObjects() before
// SpawnDefinition is followed.
std::string SpawnVisualizer::FindFault() const {
    if (!m_drawnObject) {
        return "SpawnVisualizer was not a direct child of a DrawnObject. It needs to be. Suiciding now.";
    }
    if (m_visualizers.empty()) return "SpawnVisualizer could not find any sprite renderers childed to it.";
    const MatchObjectDefinition& definition = *m_drawnObject->Definition;
    if (!definition.SpawnsObjects()) {
        return "SpawnVisualizer was on an object that had no spawn component / definition: " +
               definition.Name();
    }
    if (definition.SpawnDefinition->HasInfiniteSpawns()) {
        return "SpawnVisualizer was on an object that has infinite spawns: " + definition.Name();
    }
    return "";
}

void SpawnVisualizer::OnUpdate() {
    if (IsGoing()) return;
    // An owner that has vanished counts as 0 charges, which ends this as well.
    const std::int32_t left = m_drawnObject ? m_drawnObject->m_spawnChargesLeft : 0;
    if (left < 1) return KillSelf();
    for (std::size_t i = 0; i < m_visualizers.size(); ++i) {
        // With 3 charges and 5 pips, 0 to 2 are shown, 3 and 4 hidden.
        m_visualizers[i]->SetEnabled(static_cast<std::int32_t>(i) < left);
    }
}

void SpawnVisualizer::KillSelf() {
    SetEnabled(false);
    Object().Destroy();
}

}  // namespace Quorlan::Velmora
