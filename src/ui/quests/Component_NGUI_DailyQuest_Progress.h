#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/SpriteWidget.h"

namespace Quorlan::Velmora {

/// The sign at Duze's ship: what he still needs, and a button that hands over what lies in the camp.
class Component_NGUI_DailyQuest_Progress : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_DailyQuest_Progress>& type);

    void SetItemIcon();
    /// As the quest is now.
    void Refresh();
    void OnClickGiveNow();
    /// Without the button.
    Engine::Rect AreaOnBoard() const { return plate->WorldBounds().Front(); }

  private:
    void ShowCheckmarkIcon();
    void ToggleGiveButton(bool isShown);

    Engine::Handle<Engine::Widget> plate;
    Engine::Handle<Engine::SceneObject> giveNowButton;
    Engine::Handle<Engine::Label> progressLabel;
    Engine::Handle<Engine::Widget> progressSprite;
    Engine::Handle<Engine::SpriteWidget> itemIcon;
    Engine::Handle<Engine::SceneObject> doneCheckmark;
    /// How many the button would give.
    Engine::Handle<Engine::Label> pipCount;
    /// In points, when all is done.
    std::int32_t initialProgressFillWidth = 0;
};

}  // namespace Quorlan::Velmora
