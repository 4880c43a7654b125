/*
 * Keeps a bar up while work is reported and hides it after a short rest. WorkGoesOn() sets the
 * count back and Update() raises it.
 */
#include "objects/WorkMeter.h"

#include "foundation/PrefabDB.h"
#include "objects/DrawnObject.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {

Component_ProgressMeter* WorkMeter::WorkGoesOn(DrawnObject& workedOn, ObjectMeter::FillBar fill) {
    // Done before the early return, so each further bit of work keeps a standing bar alive.
    m_updatesSinceLastProgress = 0;
    // Another bar, as that of its hit points, has to go first.
    if (m_meter || workedOn.HasProgressMeter()) return nullptr;
    m_meter = workedOn.AttachProgressBar(PrefabDB::kPrefabName_ProgressBar_InWorldBuild, std::move(fill));
    return m_meter.Get();
}

Component_ProgressMeter* WorkMeter::Meter() const {
    return m_meter.Get();
}

void WorkMeter::Update() {
    constexpr int k_patience = 2;
    // Counts of 1 and 2 are borne; 3 hides the bar.
    if (++m_updatesSinceLastProgress > k_patience) Hide();
}

void WorkMeter::Hide() {
    if (m_meter) m_meter->DetachProgressBar();
    m_meter = nullptr;
}

}  // namespace Quorlan::Velmora
