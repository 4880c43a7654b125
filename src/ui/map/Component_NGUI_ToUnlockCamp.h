#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/widgets/Label.h"
#include "text/LanguageListener.h"

namespace Quorlan::Velmora {

/// Counts the levels that are left to win before the camp opens, once that isn't far.
class Component_NGUI_ToUnlockCamp : public Engine::Component, public LanguageListener {
  public:
    static constexpr const char* k_levelIDThatUnlocksCamp = "Level_Grasslands_2";
    static constexpr int k_numLevelsToUnlockCamp = 6;
    static constexpr int k_numLevelsBeforeWhichDoNotShow = 3;

    static void Describe(Engine::TypeDescriber<Component_NGUI_ToUnlockCamp>& type) {
        type.Required("m_container", &Component_NGUI_ToUnlockCamp::m_container);
        type.Required("m_label", &Component_NGUI_ToUnlockCamp::m_label);
    }
    void OnStart() override;
    void OnLanguageChanged() override { ShowCount(); }

  private:
    void ShowCount();

    Engine::Handle<Engine::SceneObject> m_container;
    Engine::Handle<Engine::Label> m_label;
};

}  // namespace Quorlan::Velmora
