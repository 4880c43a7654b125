#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "foundation/Singleton.h"
#include "ui/hud/Component_CurrencyBar.h"

namespace Quorlan::Velmora {

/// All that surrounds the board of a level or camp. Rules and other screens find its parts here; it may be
/// missing, as in tests and while scenes change.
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

    void OnCreate() override;
    /// Each time a level or camp has been loaded: shows what belongs to it.
    void CurrentLevelReady();
};

}  // namespace Quorlan::Velmora
