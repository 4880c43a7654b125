#pragma once

#include <algorithm>
#include <string>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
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
        LoadTransitionLabel->SetText(text);
        Cover(1);
        m_secondsToClear = 0;
    }
    void Clear() {
        LoadTransitionLabel->SetText("");
        Cover(1);
        m_secondsToClear = k_secondsToClear;
    }

    void OnUpdate() override {
        if (m_secondsToClear <= 0) return;
        // The first frame of a scene is long.
        m_secondsToClear -= std::min(Engine::Time::Delta(), k_longestStep);
        Cover(std::max(0.0f, m_secondsToClear / k_secondsToClear));
        if (m_secondsToClear <= 0) Object().SetActive(false);
    }

  private:
    static constexpr float k_secondsToClear = 0.35f;
    static constexpr float k_longestStep = 0.05f;

    void Cover(float alpha) {
        auto* widget = Object().GetComponent<Engine::Widget>();
        widget->SetAlpha(alpha);
        // Nobody means what he can't see yet.
        widget->SetTakesTouches(alpha > 0.5f);
        Object().SetActive(true);
    }

    float m_secondsToClear = 0;
    Engine::Handle<Engine::Label> LoadTransitionLabel;
};

}  // namespace Quorlan::Velmora
