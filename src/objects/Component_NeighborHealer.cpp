#include "objects/Component_NeighborHealer.h"

#include "board/Cell.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

void Component_NeighborHealer::OnStart() {
    m_drawnObject = Object().GetComponent<DrawnObject>();
    if (!m_drawnObject) Report("Component_NeighborHealer couldn't find DrawnObject.");
    if (!m_drawnObject || m_drawnObject->IsIcon) Destroy();
}

bool Component_NeighborHealer::IsSelfHealed() const {
    return !m_drawnObject->Dead();
}

void Component_NeighborHealer::OnUpdate() {
    if (IsGoing() || Game::IsSimulationPaused() || m_drawnObject->IsDying()) return;
    const bool isCounting =
        m_state == NeighborHealStateID::CountDownBeforeVFX || m_state == NeighborHealStateID::CountDownToHeal;
    if (isCounting && m_delayTimer.Going()) {
        m_delayTimer.Update(Engine::Time::Delta());
        return;
    }
    switch (m_state) {
        case NeighborHealStateID::CountDownBeforeVFX:
            m_state = NeighborHealStateID::PlayVFX;
            break;
        case NeighborHealStateID::PlayVFX:
            PlayPulse();
            break;
        case NeighborHealStateID::CountDownToHeal:
            HealNeighbors();
            break;
        case NeighborHealStateID::NotStarted:
            // Hearts may reach its own land before that beside it.
            if (IsSelfHealed()) m_state = NeighborHealStateID::CountDownBeforeVFX;
            break;
        case NeighborHealStateID::Done:
            break;
    }
}

void Component_NeighborHealer::PlayPulse() {
    Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_NeighborHealBurst, m_drawnObject->Position());
    Sounds::PlayAt(&AudioManager::SFX_ActivateNeighborHealerWoosh, m_drawnObject->Position());
    m_delayTimer.Set(k_secondsFromPulseToHealing);
    m_state = NeighborHealStateID::CountDownToHeal;
}

void Component_NeighborHealer::HealNeighbors() {
    m_state = NeighborHealStateID::Done;
    const MetaCell place = m_drawnObject->m_metaCell;
    m_drawnObject->TrySetToSetToDying(DeathReasonID::PurposeFulfilled);
    if (!place || !place.Anchor().TryInfiniteHealNeighbors()) return;
    Sounds::PlayAt(&AudioManager::SFX_ActivateNeighborHealer, m_drawnObject->Position());
}

void Component_NeighborHealer::NeighborWasHealed() {
    if (!m_drawnObject || m_drawnObject->IsDying() || IsSelfHealed()) return;
    HealSelf();
    m_state = NeighborHealStateID::CountDownBeforeVFX;
}

void Component_NeighborHealer::HealSelf() const {
    const MetaCell place = m_drawnObject->m_metaCell;
    if (!place) {
        Report("Neighbor Healer had a null meta cell. " + m_drawnObject->ToString());
    } else if (place.Area() != 1) {
        Report("Neighbor Healer had a meta cell with area not 1. This case is not handled yet. " +
               m_drawnObject->ToString() + ", " + place.ToString());
    } else {
        place.Anchor().TryInstantHeal();
    }
}

void Component_NeighborHealer::Tapped() {
    if (m_state == NeighborHealStateID::NotStarted || m_state == NeighborHealStateID::CountDownBeforeVFX) {
        m_state = NeighborHealStateID::PlayVFX;
    }
}

}  // namespace Quorlan::Velmora
