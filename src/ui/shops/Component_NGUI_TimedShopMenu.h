#pragma once

#include <vector>

#include "economy/TimedShop.h"
#include "foundation/VLConsts.h"
#include "ui/shops/ShopList.h"

namespace Quorlan::Velmora {

/// What a slot of the daily shop has today. The mystery lies face down until the player turns it.
class Component_NGUI_TimedShopMenu_Scroll_Item : public ShopRow {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_TimedShopMenu_Scroll_Item>& type);

    void SetInfo(std::size_t slot, bool isFaceDown);
    void UpdateInfo() override;
    void Event_Pressed() override;

  protected:
    std::int32_t GetCurrentCost() const override;
    PurchaseResult Buy(Engine::Vec2 nearPoint, DrawnObject*& bought) override;
    const char* StoreType() const override { return VLConsts::STORE_TYPE__SHOP; }

  private:
    void SetMysteryItemLocked(bool isFaceDown);

    Engine::Handle<Engine::Label> m_quantityLeft;
    Engine::Handle<Engine::SceneObject> m_container_soldOut;
    Engine::Handle<Engine::SceneObject> m_container_lockedState;
    /// All that a face-down row doesn't tell.
    Engine::Handle<Engine::SceneObject> m_face;
    std::size_t m_slot = 0;
    bool m_isMysteryLocked = false;
};

/// Stands in the mystery's place, with a tick for each slot that is sold out.
class Component_NGUI_TimedShopMenu_Mystery_Item : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_TimedShopMenu_Mystery_Item>& type) {
        type.Required("TickGameObjects", &Component_NGUI_TimedShopMenu_Mystery_Item::TickGameObjects);
    }
    void RefreshTicks();

  private:
    std::vector<Engine::Handle<Engine::SceneObject>> TickGameObjects;
};

/// The camp's daily shop.
class Component_NGUI_TimedShopMenu : public ShopList {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_TimedShopMenu>& type) { DescribeList(type); }

  protected:
    void AddAllMenuItems() override;
    void UpdateAllMenuItems() override;

  private:
    void AddSlot(std::size_t slot);

    Engine::Handle<Component_NGUI_TimedShopMenu_Mystery_Item> NGUI_MysteryItemUnlockPanel;
};

}  // namespace Quorlan::Velmora
