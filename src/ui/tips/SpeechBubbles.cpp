#include "ui/tips/SpeechBubbles.h"

#include "foundation/PrefabDB.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"

namespace Quorlan::Velmora {

void SpeechBubble::ShowFor(float seconds) {
    Object().SetActive(true);
    m_end.Stop();
    m_end = CallAfter(seconds, [this] { Object().SetActive(false); });
}

void QLGoalSpeechBubble::Describe(Engine::TypeDescriber<QLGoalSpeechBubble>& type) {
    type.Required("icon", &QLGoalSpeechBubble::icon);
    type.Required("countLabel", &QLGoalSpeechBubble::countLabel);
}

void QLGoalSpeechBubble::SetInfo(std::int32_t count) {
    if (!Game::CurrentLevel) return;
    icon->ShowObject(PrefabDB::GetPrefab(Game::CurrentLevel->Data().LevelCompletion_PrefabName));
    countLabel->SetText(std::to_string(count));
}

void QLGenericSpeechBubble::Describe(Engine::TypeDescriber<QLGenericSpeechBubble>& type) {
    type.Required("iconSprite", &QLGenericSpeechBubble::iconSprite);
    type.Required("textLabel", &QLGenericSpeechBubble::textLabel);
    type.Required("infoLabel", &QLGenericSpeechBubble::infoLabel);
}

void QLGenericSpeechBubble::SetInfo(const std::string& iconName, const std::string& text,
                                    const std::string& info) {
    iconSprite->SetSpriteName(iconName);
    textLabel->SetText(text);
    infoLabel->Object().SetActive(!info.empty());
    infoLabel->SetText(info);
}

}  // namespace Quorlan::Velmora
