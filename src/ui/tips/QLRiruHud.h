#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/ComponentType.h"
#include "engine/sound/AudioClip.h"
#include "engine/tween/Timelines.h"
#include "engine/widgets/SpriteWidget.h"
#include "ui/tips/SpeechBubbles.h"

namespace Quorlan::Velmora {

/// The guide's portrait. It pulls faces at what happens on the board, and says what is to be done. Whatever
/// is asked of it while it isn't shown, it ignores.
class QLRiruHud : public Engine::Component {
  public:
    /// A face's sprite has the same name, in small letters.
    enum class Expression : std::int32_t { Normal, Happy, Excited, Worried, Surprised, Impressed };

    static constexpr float K_GOAL_DURATION = 5;
    static constexpr float K_EXPRESSION_DURATION_MIN = 2;
    static constexpr float K_EXPRESSION_DURATION_MAX = 5;

    static void Describe(Engine::TypeDescriber<QLRiruHud>& type);

    /// For all that happens on a board, with or without a guide.
    static void React(Expression expression, float chance) { ReactWithOneOf({expression}, chance); }
    static void ReactWithOneOf(const std::vector<Expression>& expressions, float chance);

    void SetExpression(Expression expression);
    void SetExpression(Expression expression, float chance);
    void PlayRandomSound(Expression expression) const;
    void ShowGoalBubble(const std::string& goalPrefabName, std::int32_t count);
    /// The level's own goal, once a visit.
    void IntroduceGoal();
    void ShowGenericBubble(const std::string& spriteName, const std::string& text, const std::string& info);
    void HideGenericBubble();
    bool IsGenericBubbleShowing() const { return genericBubble->Object().IsActive(); }

    // --- buttons ---
    void OnTapRiru();
    void OnTapGoalBubble();

    void OnDisable() override;

  private:
    const Engine::AudioClips* ClipsOf(Expression expression) const;
    void ShowFace(Expression expression);
    Engine::Task ShowExpression(Expression expression);

    Engine::Handle<Engine::SpriteWidget> faceSprite;
    Engine::Handle<Engine::SceneObject> eyelids;
    /// Has the motion "Bounce".
    Engine::Handle<Engine::Timelines> animator;
    Engine::Handle<QLGoalSpeechBubble> goalBubble;
    Engine::Handle<QLGenericSpeechBubble> genericBubble;
    Engine::AudioClips happyClips;
    Engine::AudioClips worriedClips;
    Engine::AudioClips attentionCLips;
    Engine::AudioClips impressedClips;
    Engine::AudioClips surprisedClips;
    bool isAnimating = false;
    bool m_hasIntroducedGoal = false;
};

}  // namespace Quorlan::Velmora
