/*
 * Shows one progress bar over a board object and takes it away again. The meter is a component
 * added to the object itself; what stays here is a handle to it, which attaching, detaching and
 * asking all go through.
 */
#include "objects/ObjectMeter.h"

#include "engine/core/DeveloperErrors.h"
#include "engine/scene/SceneObject.h"
#include "objects/DrawnObject.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Velmora {

bool ObjectMeter::HasProgressMeter() const {
    // A meter that is already going doesn't count, so a new one can be attached before the old one
    // has quite left.
    return m_meter && !m_meter->IsGoing();
}

Component_ProgressMeter* ObjectMeter::AttachProgressBar(const std::string& barPrefabName, FillBar fill,
                                                        bool lookForLabel, float verticalOffset,
                                                        Engine::SceneObject* positionReference) {
    auto& self = static_cast<DrawnObject&>(*this);
    if (HasProgressMeter()) {
        Engine::DeveloperErrors::Report("Trying to attach a new progress meter in DrawnObject " +
                                        self.ToString() + " but there already is one!");
        return m_meter.Get();
    }
    auto& meter = self.Object().AddComponent<Component_ProgressMeter>();
    m_meter = &meter;
    // The height is measured from this object's own top even when another position reference is
    // named.
    meter.Init(positionReference ? *positionReference : *self.Root(), barPrefabName,
               self.m_originalHeightOffsetToTop + verticalOffset, std::move(fill), lookForLabel);
    return &meter;
}

void ObjectMeter::DetachProgressBar() {
    if (m_meter) m_meter->DetachProgressBar();
    m_meter = nullptr;
}

}  // namespace Quorlan::Velmora
