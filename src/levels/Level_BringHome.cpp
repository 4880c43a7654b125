#include "board/Board.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootOrb.h"
#include "objects/DrawnObject.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_scaleOfRewards = 1.5f;

/// One large orb that holds them all.
bool BringHomeItems_Drop(const std::vector<SaveData_DrawnObject>& records) {
    DrawnObject* orb = LootOrb::Create(records);
    if (!orb) return false;
    orb->ScaleRestingScale(k_scaleOfRewards);
    orb->RestoreLocalScale();
    orb->MakeImmuneToDeathOnCreation = true;
    orb->SetLabel(ScriptLocalization::Script::Level_OrbRewardsLable());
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

}  // namespace

void Level::BringHomeItems_CheckForAndDrop() {
    if (!m_data->IsAHomeArea) return;
    const std::optional<SaveData_BringHome> rewards = QLSaveLoad::LoadBringHomeData();
    if (!rewards) return;
    // An orb without contents would fill itself.
    const bool hasRewards = !rewards->m_drawnObjectsData.empty();
    if (hasRewards && !BringHomeItems_Drop(rewards->m_drawnObjectsData)) return;
    QLSaveLoad::DeleteBringHomeData();
    SaveSet::SaveNow();
}

}  // namespace Quorlan::Velmora
