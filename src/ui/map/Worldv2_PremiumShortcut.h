#pragma once

#include "analytics/QLAnalyticsHelper.h"
#include "engine/scene/SceneObject.h"
#include "game/IGameObjectInputListener.h"
#include "levels/LevelDataManager.h"
#include "ui/shops/Component_NGUI_PremiumCurrencyMenu.h"

namespace Quorlan::Velmora {

/// A thing on the map that leads to the gem store, for players who have come some way.
class Worldv2_PremiumShortcut : public Engine::Component, public IGameObjectInputListener {
  public:
    /// Those of camps don't count.
    static constexpr int k_LEVEL_STARS_TO_UNLOCK = 30;

    void OnCreate() override {
        if (LevelDataManager::TotalLevelStarsEarned < k_LEVEL_STARS_TO_UNLOCK) Object().SetActive(false);
    }
    void On_GameObject_Tapped() override {
        QLAnalyticsHelper::SendUIEvent("World", "PremiumShortcut");
        Component_NGUI_PremiumCurrencyMenu::Open(false);
    }
    void On_GameObject_DoubleTapped() override {}
    void On_GameObject_Held() override {}
    void On_GameObject_Released() override {}
    void On_GameObject_Hovered() override {}
};

}  // namespace Quorlan::Velmora
