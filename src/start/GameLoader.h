#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"

namespace Quorlan::Engine {
class Label;
class Slider;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

/// The loading screen: pictures, texts and a bar to look at, and then the choice of the first scene.
class GameLoader : public Engine::Component {
  public:
    static void Describe(Engine::TypeDescriber<GameLoader>& type);

    static inline Engine::Handle<GameLoader> Instance;
    /// A level to begin in, whatever was saved; the program's options set it.
    static inline std::string s_firstLevelID;

    void ShowSplashAndProgressBar();
    void SetLoadProgressTo(float value);
    void TryShowDebugLoadText(const std::string& descriptor);
    void LoadLevelOrWorld();

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

  private:
    static constexpr float k_secondsBetweenTexts = 3.2f;

    void ShowLoadingText(int number);

    Engine::Handle<Engine::Label> m_debugLoadText;
    Engine::Handle<Engine::Slider> m_loadProgressBar;
    Engine::Handle<Engine::SceneObject> m_progressBarContainer;
    Engine::Handle<Engine::SceneObject> m_gameLogo;
    Engine::Handle<Engine::SceneObject> m_splash_16x9;
    Engine::Handle<Engine::SceneObject> m_splash_4x3;
    Engine::Handle<Engine::Label> m_loadingText;
    bool m_loadTriggered = false;
    Timer m_loadingTextTimer{k_secondsBetweenTexts};
};

}  // namespace Quorlan::Velmora
