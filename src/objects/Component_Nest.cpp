#include "objects/Component_Nest.h"

#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void Component_Nest::OnStart() {
    const auto* nest = Object().GetComponent<DrawnObject>();
    if (nest && nest->HasSavablePosition() && nest->HasTapsAvailable()) UpdateEggVisibility(nest->m_tapsLeft);
}

void Component_Nest::UpdateEggVisibility(std::int32_t eggsLeftInNest) {
    for (const auto& egg : m_eggGameObjectRenderers) egg->SetActive(eggsLeftInNest-- > 0);
}

}  // namespace Quorlan::Velmora
