#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/RewardsOrb.h"
#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveSet.h"

namespace Quorlan::Velmora {

void Level::BringHomeItems_CheckForAndDrop() {
    if (!m_data->IsAHomeArea) return;
    const std::optional<SaveData_BringHome> rewards = QLSaveLoad::LoadBringHomeData();
    if (!rewards) return;
    // An orb without contents would fill itself.
    const bool hasRewards = !rewards->m_drawnObjectsData.empty();
    if (hasRewards && !DropRewardsOrb(rewards->m_drawnObjectsData)) return;
    QLSaveLoad::DeleteBringHomeData();
    SaveSet::SaveNow();
}

}  // namespace Quorlan::Velmora
