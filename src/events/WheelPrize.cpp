#include "events/WheelPrize.h"

#include <algorithm>

#include "save/QLSaveLoad.h"
#include "save/SaveData_BringHome.h"
#include "save/SaveLoad.h"

namespace Quorlan::Velmora {

void WheelPrize::Hold(const std::vector<std::string>& prefabNames) {
    if (!m_held.empty()) {
        SaveData_BringHome rewards = QLSaveLoad::LoadBringHomeData().value_or(SaveData_BringHome());
        std::erase_if(rewards.m_drawnObjectsData, [this](const SaveData_DrawnObject& reward) {
            return std::ranges::find(m_held, reward.m_guid) != m_held.end();
        });
        QLSaveLoad::SaveBringHomeData(rewards);
        m_held.clear();
    }
    for (const std::string& name : prefabNames)
        m_held.push_back(SaveLoad::AddItemToSavedBringHomeRewards(name).m_guid);
}

}  // namespace Quorlan::Velmora
