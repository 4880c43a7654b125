#include "creatures/SleepingTimeData.h"
#include "levels/LevelDataManager.h"
#include "tests/ui/Screens.h"
#include "ui/dragons/Component_NGUI_ModalDragonSleeping.h"
#include "ui/dragons/Component_NGUI_ModalMastery.h"

namespace Quorlan::Velmora {
namespace {

Engine::SceneObject* ShowSleep(bool isAsleep, int alarmDiscount) {
    Engine::SceneObject* screen = ShowScreen("UI_ModalDragonSleeping");
    auto* dialog = screen->GetComponent<Component_NGUI_ModalDragonSleeping>();
    dialog->Init("MonsterHouse_4", "Alarm_Bonus_1", 16, alarmDiscount, isAsleep);
    dialog->RefreshInfo("1h 12m", isAsleep ? 0.6f : 1, 15);
    return screen;
}

const Screen s_asleep("camp asleep", [] { return ShowSleep(true, 15); });
const Screen s_awake("camp awake", [] { return ShowSleep(false, 0); });

Component_NGUI_ModalMastery& MakeMastery() {
    LevelDataManager::TotalHomeStarsEarned = 27;
    LevelDataManager::TotalLevelStarsEarned = 18;
    LevelDataManager::TotalLevelStarsPossible = 135;
    SleepingTimeData::LoadData();
    return *ShowScreen("UI_ModalMastery")->GetComponent<Component_NGUI_ModalMastery>();
}

const Screen s_mastery("mastery", [] {
    auto& dialog = MakeMastery();
    dialog.Init({5, 5, 20}, 85);
    return &dialog.Object();
});
const Screen s_masteryLevelUp("mastery level up", [] {
    auto& dialog = MakeMastery();
    dialog.Init({5, 5, 20}, 77, 85);
    return &dialog.Object();
});

}  // namespace
}  // namespace Quorlan::Velmora
