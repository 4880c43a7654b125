#include "levels/RewardsOrb.h"

#include "board/Board.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "levels/LootOrb.h"
#include "objects/Component_ObjectLabel.h"
#include "objects/DrawnObject.h"

namespace Quorlan::Velmora {

bool DropRewardsOrb(const std::vector<SaveData_DrawnObject>& records) {
    constexpr float k_scale = 1.5f;
    DrawnObject* orb = LootOrb::Create(records);
    if (!orb) return false;
    orb->ScaleRestingScale(k_scale);
    orb->RestoreLocalScale();
    Component_ObjectLabel::ShowTerm(*orb, "Script/Level_OrbRewardsLable");
    if (Engine::SceneObject* particles = Globals::CreateFromPrefab("ParticleRoot_LevelLootOrb")) {
        particles->SetParent(&orb->Object());
        particles->SetLocalPosition({0, 0.3f, 0.2f});
    }
    if (const MetaCell place = Board::Instance()->GetClosestMetaCellToScreenCenter()) {
        Globals::SwoopDropToMetaCell(*orb, place, orb->Position2D());
    } else {
        Globals::SwoopDropToFreeMetaCell(*orb);
    }
    return true;
}

}  // namespace Quorlan::Velmora
