#pragma once

#include <cstdint>
#include <deque>
#include <exception>
#include <functional>
#include <string>

#include "engine/core/Vectors.h"
#include "foundation/Singleton.h"
#include "ui/toolkit/ModalDialogDefinition.h"

namespace Quorlan::Engine {
class Camera;
class Label;
class Widget;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

/// The interface's manager: dialogs that wait for their turn, the developer's messages, numbers that count
/// up, and the way between the interface and the world.
class GuiManager : public Singleton<GuiManager> {
  public:
    using Callback = ModalDialogDefinition::Callback;

    /// Points of the interface in a world unit, turned around.
    static constexpr Engine::Vec3 k_NGUI_UIRootScale{1 / 720.0f, 1 / 720.0f, 1};
    static constexpr std::int32_t k_numUINumberSteps = 25;
    static constexpr std::int32_t k_numUINumberStepsForNegativeDeltas = 2;

    // --- dialogs: each joins the queue and shows when those before it are gone ---

    static std::deque<ModalDialogDefinition> ModalDialogs;

    template <class... Arguments>
    static void ShowModal_1Button(Arguments&&... arguments) {
        Enqueue(ModalDialogDefinition::GetNew_Simple1Button(std::forward<Arguments>(arguments)...));
    }
    template <class... Arguments>
    static void ShowModal_2Button(Arguments&&... arguments) {
        Enqueue(ModalDialogDefinition::GetNew_Simple2Button(std::forward<Arguments>(arguments)...));
    }
    template <class... Arguments>
    static void ShowModal_PurchaseConfirmation(Arguments&&... arguments) {
        Enqueue(ModalDialogDefinition::GetNew_PurchaseConfirmation(std::forward<Arguments>(arguments)...));
    }
    template <class... Arguments>
    static void ShowModal_StarterPackPurchaseConfirmation(Arguments&&... arguments) {
        Enqueue(ModalDialogDefinition::GetNew_StarterPackPurchaseConfirmation(
            std::forward<Arguments>(arguments)...));
    }
    static void Enqueue(ModalDialogDefinition dialog) { ModalDialogs.push_back(std::move(dialog)); }
    /// Waiting dialogs are dropped; their callbacks never run.
    static void SceneChangeCleanup();

    // --- developer messages; see engine/core/DeveloperErrors.h for what becomes of them ---

    static void ErrorMessage(const std::string& text);
    static void ErrorMessage(const std::exception& error, const std::string& text = "");
    static void Message(const std::string& text) { ErrorMessage(text); }
    /// Messages are waiting to be read, and hold the dialogs back.
    static bool IsShowingErrors();
    /// For the rest of the run; they are still logged.
    static void DisableErrors() { s_errorsEnabled = false; }
    static void EnableErrors() { s_errorsEnabled = true; }

    // --- numbers that count toward their target ---

    /// Goes one step; true when the label changed.
    static bool UpdateUINumberIncrementally(Engine::Label& label, std::int32_t target,
                                            const std::string& debugName);
    /// With `fastDecreases` it falls much quicker than it rises.
    static bool UpdateUINumberIncrementally(Engine::Label& label, std::int32_t target,
                                            const std::string& debugName, bool fastDecreases);
    static bool UpdateUINumberIncrementally(Engine::Label& label, std::int32_t target,
                                            const std::string& debugName, std::int32_t steps);

    /// The level's score as the HUD shows it. The HUD says which label that is while it stands.
    struct ScoreDisplay {
        Engine::Handle<Engine::Label> label;
        /// Where points fly; bonus ticks sound there.
        Engine::Handle<Engine::SceneObject> flyTarget;
    };
    static void SetScoreDisplay(ScoreDisplay display) { s_score = display; }
    /// Null without a HUD.
    static Engine::SceneObject* ScoreFlyTarget() { return s_score.flyTarget.Get(); }
    /// Until the score has caught up, each step is heard.
    static void SwapToBonusPointSoundAndVFX() { s_currentlyTickingBonusPoints = true; }

    // --- the interface and the world ---

    static Engine::SceneObject* UIRoot();
    static Engine::Camera* UICamera();
    /// Draws effects that belong to the interface.
    static Engine::Camera* UIVFX_Camera();
    /// Which of the two layouts the screen's shape asks for.
    static bool Aspect16x9();
    static bool Aspect4x3() { return !Aspect16x9(); }
    static float DPI();
    /// The point of the world that an object of the interface covers.
    static Engine::Vec3 GetWorldPositionOfGUI(const Engine::SceneObject& interfaceObject);
    /// The same in the world of the effects camera.
    static Engine::Vec3 GetUIParticleWorldSpacePositionOfGUI(const Engine::SceneObject& interfaceObject);
    static float GuiPixelsToScreenPixels(std::int32_t pixels);
    static Engine::Vec3 GetScreenCenterInScreenSpace();
    static Engine::Vec3 GetScreenCenterInWorldSpace();
    /// Centred; what is larger than the screen starts at 0.
    static Engine::Rect GetScreenSpaceRectOfSize(std::int32_t width, std::int32_t height);
    /// From fractions of the screen, in whole pixels.
    static Engine::Rect GetScreenSpaceRectByRatio(float startX, float startY, float endX, float endY);
    static Engine::Rect GetWorldSpaceRectOfScreenByRatio(float startX, float startY, float endX, float endY);
    /// A little beyond the frame's edges.
    static void StretchBackdropSpriteAcrossScreen(Engine::Widget& sprite, Engine::Widget& frame);

    static void PlayPageFlipSound();

    void OnUpdate() override;

  private:
    static void ShowNextDialog();
    static void UpdateScore();

    static bool s_errorsEnabled;
    static bool s_currentlyTickingBonusPoints;
    static ScoreDisplay s_score;
    static Engine::Handle<Engine::SceneObject> m_currentModal;
};

}  // namespace Quorlan::Velmora
