#include "ui/shops/Component_NGUI_BuildMenu.h"

#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/ShopStock.h"
#include "foundation/PrefabDB.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/FloatingText.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_NGUI_BuildMenu_Scroll_Item::SetInfo(const BuildMenu_ItemDefinition& item) {
    m_itemDefinition = &item;
    Sell(*item.ObjectDef, item.CurrencyType, &item);
}

std::int32_t Component_NGUI_BuildMenu_Scroll_Item::GetCurrentCost() const {
    return m_itemDefinition->GetCurrentCost();
}

PurchaseResult Component_NGUI_BuildMenu_Scroll_Item::Buy(Engine::Vec2 nearPoint, DrawnObject*& site) {
    return m_itemDefinition->Buy(ShownCost(), nearPoint, site);
}

void Component_NGUI_BuildMenu_Scroll_Item::ShowBought(const DrawnObject& site) const {
    FloatingText::CreateInfoText("+ " + Script::FloatingText_BuildSite() + " " + Thing()->Name(),
                                 InfoTextColorID::Green, site, TextAppearLocationID::OverlapObject);
}

void Component_NGUI_BuildMenu_Scroll_Item::NothingGiven() {
    GuiManager::ShowModal_1Button(Script::Dialog_NotEnoughSpace_Title(),
                                  Script::Dialog_NotEnoughSpace_Body());
}

void Component_NGUI_BuildMenu::AddAllMenuItems() {
    for (const BuildMenu_ItemDefinition* item : ShopStock::GetBuildings()) {
        if (!item->ObjectDef) continue;
        AddRow<Component_NGUI_BuildMenu_Scroll_Item>(PrefabDB::kPrefabName_NGUI_BuildMenu_Scroll_Item)
            .SetInfo(*item);
    }
}

}  // namespace Quorlan::Velmora
