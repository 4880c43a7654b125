#include "ui/map/MapTypes.h"

#include "ui/map/Component_DazurevTower.h"
#include "ui/map/Component_MapStarSet.h"
#include "ui/map/Component_NGUI_LevelInfoPanel.h"
#include "ui/map/Component_NGUI_ModalRateApp.h"
#include "ui/map/Component_NGUI_ToUnlockCamp.h"
#include "ui/map/GameObjectTouchScale.h"
#include "ui/map/MapDragHandle.h"
#include "ui/map/Modal_MysticCloudLock.h"
#include "ui/map/RateButton.h"
#include "ui/map/WorldMapLocation.h"
#include "ui/map/WorldMapManager.h"
#include "ui/map/WorldMap_UIEventHandler.h"
#include "ui/map/Worldv2_PremiumShortcut.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterMapTypes() {
    ComponentType::Register<CampMapStarTally>("CampMapStarTally");
    ComponentType::Register<Component_DazurevTower>("Component_DazurevTower");
    ComponentType::Register<Component_DazurevTower_Anim>("Component_DazurevTower_Anim");
    ComponentType::Register<Component_LevelLootChest_InWorld>("Component_LevelLootChest_InWorld");
    ComponentType::Register<Component_MapStarPair>("Component_MapStarPair");
    ComponentType::Register<Component_MapStarSet>("Component_MapStarSet");
    ComponentType::Register<Component_NGUI_LevelInfoPanel>("Component_NGUI_LevelInfoPanel");
    ComponentType::Register<Component_NGUI_ModalRateApp>("Component_NGUI_ModalRateApp");
    ComponentType::Register<Component_NGUI_ToUnlockCamp>("Component_NGUI_ToUnlockCamp");
    ComponentType::Register<GameObjectTouchScale>("GameObjectTouchScale");
    ComponentType::Register<MapDragHandle>("MapDragHandle");
    ComponentType::Register<Modal_MysticCloudLock>("Modal_MysticCloudLock");
    ComponentType::Register<RateButton>("RateButton");
    ComponentType::Register<WorldMapLocation>("WorldMapLocation");
    ComponentType::Register<WorldMapManager>("WorldMapManager");
    ComponentType::Register<WorldMap_UIEventHandler>("WorldMap_UIEventHandler");
    ComponentType::Register<Worldv2_PremiumShortcut>("Worldv2_PremiumShortcut");
}

}  // namespace Quorlan::Velmora
