#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/StaticState.h"
#include "ui/shops/Component_NGUI_ShopButton.h"
#include "ui/shops/ShopList.h"

namespace Quorlan::Velmora {

/// The head of one page.
class Component_NGUI_UberShop_Tab : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_UberShop_Tab>& type);

    void SetSelected(bool isSelected);
    void SetIsDisabled(bool isDisabled);

  private:
    Engine::Handle<Engine::SceneObject> SelectedSprite;
    Engine::Handle<Engine::SceneObject> Arrow;
    Engine::Handle<Engine::SceneObject> LockedContainer;
    Engine::Handle<Engine::SceneObject> Icon;
};

/// The window with all shops of a level or camp. It comes back with the page that was open last.
class Component_NGUI_UberShop : public Engine::Component {
  public:
    enum Tab : int { TimedShopTab, EggTab, ChestTab, BuildTab, GemTab, NumTabs };

    static void Describe(Engine::TypeDescriber<Component_NGUI_UberShop>& type);

    void Show();
    void ShowBuildTab() { OnTabClicked(BuildTab); }
    void OnTabClicked(int tabIndex);
    void CloseShopClicked();
    using Words = std::function<void(const DrawnObject& thing)>;
    /// Now, or once the shop has closed that covers the thing; then only the first that was to be said of it.
    static void SayWhereSeen(const DrawnObject& thing, const Words& say);

    static bool GetIsActiveAtIndex(int tabIndex);
    /// What the player could buy there now.
    static std::int32_t GetPipCountAtIndex(int tabIndex);
    static std::int32_t GetPipCountOfAll();

    void OnUpdate() override;

  private:
    void SetTabActive(int tabIndex, bool isActive);
    void HidePages();
    void RefreshAllPips();

    /// For the rest of the run. Never the gems.
    static int currentTabIndex;
    static const StaticState::Registration s_resetTab;

    std::vector<Engine::Handle<Component_NGUI_UberShop_Tab>> TabButtons;
    /// All but the gem store, which is a window of its own.
    std::vector<Engine::Handle<ShopList>> m_pages;
    Engine::Handle<Engine::Label> DuzeCountdownText;
    EconomyNews::Reader m_news;
    std::vector<std::pair<Engine::Handle<const DrawnObject>, Words>> m_unsaid;
};

}  // namespace Quorlan::Velmora
