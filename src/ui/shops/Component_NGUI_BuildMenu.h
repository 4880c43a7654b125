#pragma once

#include "foundation/VLConsts.h"
#include "ui/shops/ShopList.h"

namespace Quorlan::Velmora {

class BuildMenu_ItemDefinition;

/// A building. What comes at once is only its site.
class Component_NGUI_BuildMenu_Scroll_Item : public ShopRow {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_BuildMenu_Scroll_Item>& type) {
        DescribeRow(type);
    }

    void SetInfo(const BuildMenu_ItemDefinition& item);

  protected:
    std::int32_t GetCurrentCost() const override;
    PurchaseResult Buy(Engine::Vec2 nearPoint, DrawnObject*& site) override;
    const char* StoreType() const override { return VLConsts::STORE_TYPE__BUILD; }
    void ShowBought(const DrawnObject& site) const override;
    void NothingGiven() override;
    AudioManager::Clip AudioManager::*UnlockFanfare() const override {
        return &AudioManager::SFX_LevelComplete_2;
    }

  private:
    const BuildMenu_ItemDefinition* m_itemDefinition = nullptr;
};

class Component_NGUI_BuildMenu : public ShopList {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_BuildMenu>& type) { DescribeList(type); }

  protected:
    void AddAllMenuItems() override;
};

}  // namespace Quorlan::Velmora
