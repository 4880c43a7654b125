#include "ui/quests/QuestTypes.h"

#include "engine/scene/ComponentType.h"
#include "events/Component_AlarmBonus.h"
#include "ui/quests/Component_DailyQuest_Ship.h"
#include "ui/quests/Component_NGUI_DailyPassHudButton.h"
#include "ui/quests/Component_NGUI_DailyQuest_Progress.h"
#include "ui/quests/Component_NGUI_ModalCollectDailyGems.h"
#include "ui/quests/Component_NGUI_ModalDailyPassConfirm.h"
#include "ui/quests/Component_NGUI_ModalVictoryChestRoom.h"
#include "ui/quests/Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem.h"
#include "ui/quests/Component_NGUI_VictoryChestRoom_ChestItem.h"
#include "ui/quests/Component_NGUI_VictoryChestsEntryButton.h"
#include "ui/quests/Modal_DailyQuest.h"
#include "ui/quests/Modal_TimedBonus.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterQuestTypes() {
    ComponentType::Register<Component_AlarmBonus>("Component_AlarmBonus");
    ComponentType::Register<Component_AlarmBonus_Merged>("Component_AlarmBonus_Merged");
    ComponentType::Register<Component_DailyQuest_Ship>("Component_DailyQuest_Ship");
    ComponentType::Register<Component_NGUI_DailyQuest_Progress>("Component_NGUI_DailyQuest_Progress");
    ComponentType::Register<Component_NGUI_DailyPassHudButton>("Component_NGUI_DailyPassHudButton");
    ComponentType::Register<Component_NGUI_ModalCollectDailyGems>("Component_NGUI_ModalCollectDailyGems");
    ComponentType::Register<Component_NGUI_ModalDailyPassConfirm>("Component_NGUI_ModalDailyPassConfirm");
    ComponentType::Register<Component_NGUI_ModalVictoryChestRoom>("Component_NGUI_ModalVictoryChestRoom");
    ComponentType::Register<Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem>(
        "Component_NGUI_ModalVictoryChest_PurchaseConfirmationItem");
    ComponentType::Register<Component_NGUI_VictoryChestRoom_ChestItem>(
        "Component_NGUI_VictoryChestRoom_ChestItem");
    ComponentType::Register<Component_NGUI_VictoryChestsEntryButton>(
        "Component_NGUI_VictoryChestsEntryButton");
    ComponentType::Register<Modal_DailyQuest>("Modal_DailyQuest");
    ComponentType::Register<Modal_TimedBonus>("Modal_TimedBonus");
}

}  // namespace Quorlan::Velmora
