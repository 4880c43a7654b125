#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/Singleton.h"
#include "ui/hud/Component_CurrencyBar.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// All that surrounds the board of a level or camp. It may be missing, as in tests and while scenes change.
///
/// Features bring their own buttons and screens: a button is a child of one of the corners of the template
/// "InLevelInterface", a screen one of the panels "Shop" or "Modal". InterfaceParts finds them by their
/// class, and a line in CurrentLevelReady says in which levels they show.
class InLevel_UIEventHandler : public Singleton<InLevel_UIEventHandler> {
  public:
    static void Describe(Engine::TypeDescriber<InLevel_UIEventHandler>& type);

    // --- the level's score ---
    Engine::Handle<Engine::SceneObject> Obj_PointsArea;
    Engine::Handle<Engine::Label> ScoreLabel_PointsAmount;
    /// Where points fly.
    Engine::Handle<Engine::SceneObject> ScorePointsFlyTarget;

    // --- purses; what is collected flies to their icons ---
    Engine::Handle<Component_CurrencyBar> Bar_Coins;
    Engine::Handle<Component_CurrencyBar> Bar_Stone;
    Engine::Handle<Component_CurrencyBar> Bar_Premium;
    Engine::Handle<Component_CurrencyBar> Bar_Energy;
    Engine::Handle<Engine::SceneObject> Obj_ChalicesEnergy;
    Engine::Handle<Engine::SceneObject> Obj_ChaliceIcon;

    /// Where what is collected of a currency flies; null without a HUD, and for what it doesn't show.
    static Engine::SceneObject* CounterOf(CurrencyID currency);

    void OnCreate() override;
    void OnDestroy() override;
    /// Each time a level or camp has been loaded: shows what belongs to it.
    void CurrentLevelReady();
    /// Across the middle of the screen, for a moment.
    void ShowBanner(const std::string& text);
    /// Anything on the panels "Shop" and "Premium" counts; the board stands still meanwhile.
    bool IsAnyShopShowing() const;

    // --- buttons ---
    void Event_WorldMapButtonClicked();

  private:
    // --- headlines ---
    Engine::Handle<Engine::Label> HeadlineGeneric_Label;
    Engine::Handle<Component_NGUI_UITransition> HeadlineGeneric_Transitioner;

    // --- ways out ---
    Engine::Handle<Engine::SceneObject> Obj_HomeArea_ExitToWorldButton;
    Engine::Handle<Engine::SceneObject> Obj_NormalLevel_ExitButton;
};

}  // namespace Quorlan::Velmora
