#pragma once

#include <vector>

#include "economy/EconomyNews.h"
#include "engine/scene/ComponentType.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_DrawnObjectIcon.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class PremiumCurrencyPackDefinition;

/// A gem pack with what comes on top. A tap takes it.
class Component_NGUI_PremiumMenuScrollItem : public Engine::Component {
  public:
    static constexpr Engine::Color k_colorDarkPurple{0.453f, 0.453f, 1, 1};

    static void Describe(Engine::TypeDescriber<Component_NGUI_PremiumMenuScrollItem>& type);

    void SetInfo(const PremiumCurrencyPackDefinition& pack);
    /// What was bought since then, and the language, may be others.
    void Refresh();
    void Event_Pressed();

  private:
    void ShowBonusItems();
    void SetSoldOutAndSpecialStateIfApplicable();

    Engine::Handle<Engine::Button> m_button;
    Engine::Handle<Component_NGUI_DrawnObjectIcon> m_mainIcon;
    Engine::Handle<Engine::Label> m_premiumCurrencyAmount;
    Engine::Handle<Engine::Label> m_productName;
    Engine::Handle<Engine::Label> m_cost;
    /// The bonus items: their numbers and pictures.
    std::vector<Engine::Handle<Engine::Label>> names;
    std::vector<Engine::Handle<Component_NGUI_DrawnObjectIcon>> drawnObjectIcons;
    Engine::Handle<Engine::SceneObject> m_bonusObjectLabel;
    /// A line that praises it.
    Engine::Handle<Engine::SceneObject> m_sizzleLabelObj;
    Engine::Handle<Engine::Label> m_sizzleLabel;
    /// For what can be had only once.
    Engine::Handle<Engine::SceneObject> m_starEmblem;
    Engine::Handle<Engine::SceneObject> m_soldOut;
    const PremiumCurrencyPackDefinition* m_packDefinition = nullptr;
};

/// The gem store of the level's or the world map's interface.
class Component_NGUI_PremiumCurrencyMenu : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_PremiumCurrencyMenu>& type);

    /// The one of this scene, if it has any.
    static void Open(bool isRevealedFromShop);

    /// The shop it was opened from comes back afterwards.
    void TriggerMenu(bool isRevealedFromShop);
    void HideMenu();
    void OnEnable() override { CoverWhatLiesBehind(true); }
    void OnDisable() override { CoverWhatLiesBehind(false); }

    /// It was answered and fades: a second tap must not take a second pack.
    bool IsClosing() const { return !m_menuTransitionScript->IsShowing(); }

  private:
    /// A tap beside the store closes it, and presses nothing else.
    void CoverWhatLiesBehind(bool cover);
    void AddAllMenuItems();

    Engine::Handle<Component_NGUI_UITransition> m_menuTransitionScript;
    Engine::Handle<Engine::SceneObject> m_grid;
    Engine::Handle<Engine::Widget> m_backdrop;
    /// For whoever has taken every pack.
    Engine::Handle<Engine::SceneObject> m_whereGemsAre;
    std::vector<Engine::Handle<Component_NGUI_PremiumMenuScrollItem>> NGUI_MenuItems;
    bool isRevealedViaShop = false;
};

}  // namespace Quorlan::Velmora
