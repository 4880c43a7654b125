#include "ui/tips/QLRiruHud.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "foundation/EnumText.h"
#include "foundation/Globals.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

void QLRiruHud::Describe(Engine::TypeDescriber<QLRiruHud>& type) {
    type.Required("faceSprite", &QLRiruHud::faceSprite);
    type.Required("eyelids", &QLRiruHud::eyelids);
    type.Required("animator", &QLRiruHud::animator);
    type.Required("goalBubble", &QLRiruHud::goalBubble);
    type.Required("genericBubble", &QLRiruHud::genericBubble);
    type.Field("happyClips", &QLRiruHud::happyClips);
    type.Field("worriedClips", &QLRiruHud::worriedClips);
    type.Field("attentionCLips", &QLRiruHud::attentionCLips);
    type.Field("impressedClips", &QLRiruHud::impressedClips);
    type.Field("surprisedClips", &QLRiruHud::surprisedClips);
    type.Method("OnTapRiru", &QLRiruHud::OnTapRiru);
    type.Method("HideGenericBubble", &QLRiruHud::HideGenericBubble);
    type.Method("OnTapGoalBubble", &QLRiruHud::OnTapGoalBubble);
}

// --- its face ---

void QLRiruHud::ReactWithOneOf(const std::vector<Expression>& expressions, float chance) {
    auto* guide = InterfaceParts::Find<QLRiruHud>();
    // A hidden one takes nothing from chance.
    if (guide && guide->Object().IsActive()) {
        guide->SetExpression(Globals::RandomElement(expressions), chance);
    }
}

void QLRiruHud::SetExpression(Expression expression, float chance) {
    if (Object().IsActive() && chance >= Globals::RandomFloat()) SetExpression(expression);
}

void QLRiruHud::SetExpression(Expression expression) {
    if (!Object().IsActive() || isAnimating || Game::InAHomeArea()) return;
    StartTask("expression", ShowExpression(expression));
}

Engine::Task QLRiruHud::ShowExpression(Expression expression) {
    isAnimating = true;
    animator->Play("Bounce");
    PlayRandomSound(expression);
    ShowFace(expression);
    co_await Engine::Seconds(Globals::Random(K_EXPRESSION_DURATION_MIN, K_EXPRESSION_DURATION_MAX));
    ShowFace(Expression::Normal);
    isAnimating = false;
}

void QLRiruHud::ShowFace(Expression expression) {
    std::string sprite = EnumText::Of(expression);
    sprite.front() = static_cast<char>(std::tolower(sprite.front()));
    faceSprite->SetSpriteName(sprite);
    eyelids->SetActive(expression == Expression::Normal);
}

void QLRiruHud::OnDisable() {
    // What it was about to do ends with it.
    isAnimating = false;
    ShowFace(Expression::Normal);
    HideGenericBubble();
}

const Engine::AudioClips* QLRiruHud::ClipsOf(Expression expression) const {
    switch (expression) {
        case Expression::Happy:
            return &happyClips;
        case Expression::Excited:
            return &attentionCLips;
        case Expression::Worried:
            return &worriedClips;
        case Expression::Surprised:
            return &surprisedClips;
        case Expression::Impressed:
            return &impressedClips;
        case Expression::Normal:
            break;
    }
    return nullptr;
}

void QLRiruHud::PlayRandomSound(Expression expression) const {
    const Engine::AudioClips* clips = ClipsOf(expression);
    if (clips && *clips) Sounds::Play(*clips, BundlePlayTypeID::Random);
}

// --- what it says ---

void QLRiruHud::ShowGoalBubble(const std::string& goalPrefabName, std::int32_t count) {
    if (!Object().IsActive() || !MatchObjectDefinition::Find(goalPrefabName)) return;
    goalBubble->SetInfo(count);
    goalBubble->ShowFor(K_GOAL_DURATION);
}

void QLRiruHud::IntroduceGoal() {
    if (!Game::CurrentLevel || std::exchange(m_hasIntroducedGoal, true)) return;
    const LevelData& level = Game::CurrentLevel->Data();
    ShowGoalBubble(level.LevelCompletion_PrefabName, level.LevelCompletion_PrefabAmount);
}

void QLRiruHud::ShowGenericBubble(const std::string& spriteName, const std::string& text,
                                  const std::string& info) {
    if (!Object().IsActive()) return;
    genericBubble->SetInfo(spriteName, text, info);
    genericBubble->ShowFor(K_GOAL_DURATION);
}

void QLRiruHud::HideGenericBubble() {
    genericBubble->Object().SetActive(false);
}

void QLRiruHud::OnTapGoalBubble() {
    goalBubble->Object().SetActive(false);
}

void QLRiruHud::OnTapRiru() {
    PlayRandomSound(Expression::Happy);
}

}  // namespace Quorlan::Velmora
