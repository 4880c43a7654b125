#pragma once

#include "economy/ShopStock.h"
#include "ui/shops/ShopList.h"

namespace Quorlan::Velmora {

/// An egg, a chest or another thing that comes at once.
class Component_NGUI_ShopMenu_Scroll_Item : public ShopRow {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ShopMenu_Scroll_Item>& type) {
        DescribeRow(type);
    }

    void SetInfo(const ShopMenu_ItemDefinition& item, ShopButtonID shop);

  protected:
    std::int32_t GetCurrentCost() const override { return m_itemDefinition->GetCurrentCost(); }
    PurchaseResult Buy(Engine::Vec2 nearPoint, DrawnObject*& bought) override;
    const char* StoreType() const override;

  private:
    const ShopMenu_ItemDefinition* m_itemDefinition = nullptr;
    ShopButtonID m_currentShopFilter = ShopButtonID::NONE;
};

/// The egg shop or the chest shop.
class Component_NGUI_ShopMenu : public ShopList {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ShopMenu>& type) {
        DescribeList(type);
        type.Required("shop", &Component_NGUI_ShopMenu::m_shop);
    }

  protected:
    void AddAllMenuItems() override;

  private:
    ShopButtonID m_shop = ShopButtonID::NONE;
};

}  // namespace Quorlan::Velmora
