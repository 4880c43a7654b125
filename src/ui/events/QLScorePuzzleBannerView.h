#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

/// The points of a puzzle run that is over, beside the player's best.
class QLScorePuzzleBannerView : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<QLScorePuzzleBannerView>& type);

    /// The best score counts this run too.
    void Show(std::int32_t score, std::int32_t bestScore);
    void OnNextClicked();

  private:
    Engine::Handle<Engine::Label> currentScore;
    Engine::Handle<Engine::Label> bestScore;
    Engine::Handle<Engine::SceneObject> newRecord;
    Engine::Handle<Component_NGUI_UITransition> m_transitioner;
};

}  // namespace Quorlan::Velmora
