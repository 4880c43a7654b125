#include "objects/Harvester.h"

#include "fx/Flasher.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

void Harvester::TweenRotateByOnCompleteCallback(std::string animation) {
    m_swingShows = !m_swingShows;
    if (!m_swingShows || animation != "Harvest_MonsterAnim") return;
    if (const DrawnObject* target = WorkTarget()) target->ActivateHarvestVFX();
}

void Harvester::TweenBuildOnUpdateCallback(std::string animation) {
    m_buildMoveShows = !m_buildMoveShows;
    if (m_buildMoveShows || animation != "Build_MonsterAnim") return;
    const DrawnObject* target = WorkTarget();
    if (!target) return;
    target->ActivateBuildVFX();
    Flasher::NudgeHue(target, true);
}

}  // namespace Quorlan::Velmora
