#pragma once

#include <string>

#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"

namespace Quorlan::Velmora {

/// Covers everything from the request of another scene until that stands, and says where the player goes.
class LoadTransitionScreen : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<LoadTransitionScreen>& type) {
        type.Required("LoadTransitionLabel", &LoadTransitionScreen::LoadTransitionLabel);
    }
    void Show(const std::string& text) {
        LoadTransitionLabel->SetText(text);
        Object().SetActive(true);
    }

  private:
    Engine::Handle<Engine::Label> LoadTransitionLabel;
};

}  // namespace Quorlan::Velmora
