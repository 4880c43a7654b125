#include "ui/shops/Component_NGUI_ShopMenu.h"

#include "foundation/PrefabDB.h"
#include "foundation/VLConsts.h"

namespace Quorlan::Velmora {

void Component_NGUI_ShopMenu_Scroll_Item::SetInfo(const ShopMenu_ItemDefinition& item, ShopButtonID shop) {
    m_itemDefinition = &item;
    m_currentShopFilter = shop;
    Sell(*item.ObjectDef, item.CurrencyType, &item, item.IconScaleFactor);
}

PurchaseResult Component_NGUI_ShopMenu_Scroll_Item::Buy(Engine::Vec2 nearPoint, DrawnObject*& bought) {
    return m_itemDefinition->Buy(ShownCost(), nearPoint, bought);
}

const char* Component_NGUI_ShopMenu_Scroll_Item::StoreType() const {
    return m_currentShopFilter == ShopButtonID::EggShop ? VLConsts::STORE_TYPE__EGG
                                                        : VLConsts::STORE_TYPE__SHOP;
}

void Component_NGUI_ShopMenu::AddAllMenuItems() {
    for (const ShopMenu_ItemDefinition* item : ShopStock::GetCandidateShopItemDefinitions(m_shop)) {
        if (!item->CanShowInShop() || !item->ObjectDef) continue;
        AddRow<Component_NGUI_ShopMenu_Scroll_Item>(PrefabDB::kPrefabName_NGUI_ShopMenu_Scroll_Item)
            .SetInfo(*item, m_shop);
    }
}

}  // namespace Quorlan::Velmora
