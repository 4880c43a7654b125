#include "creatures/MonsterDefinition.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/ShopMenu_ItemDefinition.h"
#include "economy/ShopSaveManager.h"
#include "economy/TimedShop.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelDataManager.h"
#include "tests/ui/Screens.h"
#include "ui/shops/Component_NGUI_UberShop.h"

namespace Quorlan::Velmora {
namespace {

/// In a camp whose player has some stars, with the longest lists and the longest text there are.
Engine::SceneObject* ShowShop(int tab) {
    if (BuildMenu_ItemDefinition::MenuItemDefinitions.empty()) {
        while (MonsterDefinition::LoadMonsterDefs().loadState == 0) {
        }
        ShopMenu_ItemDefinition::Init_LoadDefinitions();
        BuildMenu_ItemDefinition::Init_LoadDefinitions();
        TimedShop::Init_LoadDefinitions();
    }
    LevelData& level = Game::CurrentLevel->Data();
    level.IsAHomeArea = true;
    level.ShopTags = {"home"};
    LevelDataManager::TotalLevelStarsEarned = 8;
    TimedShop::LoadItemsForSmartTimedShopFromSave();
    ShopSaveManager::Data().SmartTimedShopEntries.front() = {
        .m_timedShopId = "daily_11", .m_prefabId = "Life_Orb_1_Root", .m_saleLimit = 3};
    Engine::SceneObject* screen = ShowScreen("UI_UberShop");
    screen->SetActive(false);
    auto* shop = screen->GetComponent<Component_NGUI_UberShop>();
    shop->Show();
    shop->OnTabClicked(tab);
    return screen;
}

const Screen s_daily("shop today", [] { return ShowShop(Component_NGUI_UberShop::TimedShopTab); });
const Screen s_eggs("shop eggs", [] { return ShowShop(Component_NGUI_UberShop::EggTab); });
const Screen s_chests("shop chests", [] { return ShowShop(Component_NGUI_UberShop::ChestTab); });
const Screen s_buildings("shop buildings", [] { return ShowShop(Component_NGUI_UberShop::BuildTab); });

}  // namespace
}  // namespace Quorlan::Velmora
