#include "ui/shops/ShopTypes.h"

#include "ui/events/Component_NGUI_Gacha.h"
#include "ui/shops/Component_NGUI_BuildMenu.h"
#include "ui/shops/Component_NGUI_ManualTimedOffer.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"
#include "ui/shops/Component_NGUI_PremiumLand.h"
#include "ui/shops/Component_NGUI_PremiumPurchaseButton.h"
#include "ui/shops/Component_NGUI_ShopButton.h"
#include "ui/shops/Component_NGUI_ShopMenu.h"
#include "ui/shops/Component_NGUI_TimedShopMenu.h"
#include "ui/shops/Component_NGUI_UberShop.h"
#include "ui/shops/Modal_ProgressionDupeOffer.h"
#include "ui/shops/Modal_TimedBundle.h"

namespace Quorlan::Velmora {

using Engine::ComponentType;

void RegisterShopTypes() {
    ComponentType::Register<Component_NGUI_BuildMenu>("Component_NGUI_BuildMenu");
    ComponentType::Register<Component_NGUI_BuildMenu_Scroll_Item>("Component_NGUI_BuildMenu_Scroll_Item");
    ComponentType::Register<Component_NGUI_Gacha>("Component_NGUI_Gacha");
    ComponentType::Register<Component_NGUI_GachaCountdown>("Component_NGUI_GachaCountdown");
    ComponentType::Register<Component_NGUI_ManualTimedOffer>("Component_NGUI_ManualTimedOffer");
    ComponentType::Register<Component_NGUI_PremiumCurrencyMenu>("Component_NGUI_PremiumCurrencyMenu");
    ComponentType::Register<Component_NGUI_PremiumLand>("Component_NGUI_PremiumLand");
    ComponentType::Register<Component_NGUI_PremiumMenuScrollItem>("Component_NGUI_PremiumMenuScrollItem");
    ComponentType::Register<Component_NGUI_PremiumPurchaseButton>("Component_NGUI_PremiumPurchaseButton");
    ComponentType::Register<Component_NGUI_ShopButton>("Component_NGUI_ShopButton");
    ComponentType::Register<Component_NGUI_ShopMenu>("Component_NGUI_ShopMenu");
    ComponentType::Register<Component_NGUI_ShopMenu_Scroll_Item>("Component_NGUI_ShopMenu_Scroll_Item");
    ComponentType::Register<Component_NGUI_TimedShopMenu>("Component_NGUI_TimedShopMenu");
    ComponentType::Register<Component_NGUI_TimedShopMenu_Mystery_Item>(
        "Component_NGUI_TimedShopMenu_Mystery_Item");
    ComponentType::Register<Component_NGUI_TimedShopMenu_Scroll_Item>(
        "Component_NGUI_TimedShopMenu_Scroll_Item");
    ComponentType::Register<Component_NGUI_UberShop>("Component_NGUI_UberShop");
    ComponentType::Register<Component_NGUI_UberShop_Tab>("Component_NGUI_UberShop_Tab");
    ComponentType::Register<Modal_ProgressionDupeOffer>("Modal_ProgressionDupeOffer");
    ComponentType::Register<Modal_TimedBundle>("Modal_TimedBundle");
    ComponentType::Register<ShopCard>("ShopCard");
    ComponentType::Register<UberShopButton>("UberShopButton");
}

}  // namespace Quorlan::Velmora
