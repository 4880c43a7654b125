#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// Explains how the camp sleeps and what makes its nights short, and wakes it for gems.
class Component_NGUI_ModalDragonSleeping : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_ModalDragonSleeping>& type);

    /// As the camp is now.
    void Open();
    /// Discounts in percent.
    void Init(const std::string& bestHomeId, const std::string& alarmId, std::int32_t homeDiscount,
              std::int32_t alarmDiscount, bool areDragonsSleeping);
    void RefreshInfo(const std::string& timeToAwake, float fractionComplete, std::int32_t gemCostToWake);
    void ShowDescriptionAtIndex(std::int32_t index);

    void OnWakeNowClicked();
    void OnShopClicked();
    void OnTabLeft() { ShowDescriptionAtIndex((_pageIndex + k_pages - 1) % k_pages); }
    void OnTabRight() { ShowDescriptionAtIndex((_pageIndex + 1) % k_pages); }

    void OnCreate() override { ShowDescriptionAtIndex(_pageIndex); }

  private:
    static constexpr std::int32_t k_pages = 3;

    static void OnAwakeSpendConfirmed();

    // --- asleep or awake ---
    Engine::Handle<Engine::SceneObject> WakeNowButton;
    Engine::Handle<Engine::SceneObject> ShopButton;
    Engine::Handle<Engine::SceneObject> WakeNowText;
    Engine::Handle<Engine::SceneObject> DragonSleepingIcon;
    Engine::Handle<Engine::SceneObject> DragonAwakeIcon;

    Engine::Handle<Engine::Label> WakeNowCostLabel;
    Engine::Handle<Engine::Label> TimeToAwakeLabel;
    Engine::Handle<Engine::Widget> ProgressFill;

    // --- pages ---
    Engine::Handle<Engine::Label> DescriptionLabel;
    std::vector<Engine::Handle<Engine::SpriteWidget>> Pips;
    std::int32_t _pageIndex = 0;

    // --- discounts ---
    Engine::Handle<Component_NGUI_DrawnObjectIcon> SmallBestHome;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> LargeBestHome;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> AlarmIcon;
    Engine::Handle<Engine::SceneObject> HomeDiscountcontainer;
    Engine::Handle<Engine::SceneObject> AlarmDiscountcontainer;
    Engine::Handle<Engine::Label> HomeDiscountLabel;
    Engine::Handle<Engine::Label> AlarmDiscountLabel;
    Engine::Handle<Engine::Label> HomeLevelLabel;

    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
