#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"

namespace Quorlan::Velmora {

struct Mastery;

/// The level of mastery that the player's stars have brought, and the way to the next.
class Component_NGUI_MasteryHUD : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<Component_NGUI_MasteryHUD>& type);

    void SetInfo(const Mastery& mastery);
    void OnMasteryHUDClicked();
    /// Follows the stars.
    void OnUpdate() override;

  private:
    Engine::Handle<Engine::Label> MasteryValue;
    Engine::Handle<Engine::Label> MasteryProgress;
    Engine::Handle<Engine::Widget> ProgressFill;
    std::int32_t m_shownStars = -1;
};

}  // namespace Quorlan::Velmora
