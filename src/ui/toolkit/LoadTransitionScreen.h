#pragma once

#include <string>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// Covers everything from the request of another scene until that stands, and says where the player goes. The
/// new scene's own then clears from it: most load so fast that it would be a flash.
class LoadTransitionScreen : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<LoadTransitionScreen>& type) {
        type.Required("LoadTransitionLabel", &LoadTransitionScreen::LoadTransitionLabel);
    }
    void Show(const std::string& text) {
        // The player may go on before the last clouds are gone.
        Engine::Tweens::StopAll(Object());
        LoadTransitionLabel->SetText(text);
        Cover(1);
        Object().SetActive(true);
    }
    void Clear(const std::string& text) {
        Show(text);
        Engine::Tweens::StartValue(Object(), {.from = 1,
                                              .to = 0,
                                              .seconds = k_secondsToClear,
                                              // The frame that loads doesn't count.
                                              .delay = Engine::Time::k_longestFrame,
                                              .onStep = [this](float alpha) { Cover(alpha); },
                                              .onDone = [this] { Object().SetActive(false); }});
    }

  private:
    static constexpr float k_secondsToClear = 0.35f;

    void Cover(float alpha) {
        auto* widget = Object().GetComponent<Engine::Widget>();
        widget->SetAlpha(alpha);
        // Nobody means what he can't see yet.
        widget->SetTakesTouches(alpha > 0.5f);
    }

    Engine::Handle<Engine::Label> LoadTransitionLabel;
};

}  // namespace Quorlan::Velmora
