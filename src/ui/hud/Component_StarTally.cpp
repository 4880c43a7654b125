#include "ui/hud/Component_StarTally.h"

#include "analytics/FireBaseManager.h"
#include "foundation/PrefabDB.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "objects/motion/Tween.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

void Component_StarTally::Describe(Engine::TypeDescriber<Component_StarTally>& type) {
    type.Required("m_label", &Component_StarTally::m_label);
    type.Required("m_rays", &Component_StarTally::m_rays);
    type.Method("StarTallyTapped", &Component_StarTally::StarTallyTapped);
}

void Component_StarTally::TryUpdateHomeStarTally(bool playFeedback) {
    // With the new sleep of dragons, their mastery shows the stars.
    const bool isShown = Game::InAHomeArea() && !VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE() &&
                         Game::CurrentLevel->Data().GoalsCompleteInAllChains() > 0;
    Object().SetActive(isShown);
    if (!isShown) return;
    LevelDataManager::TotalHomeStarsEarned = Game::CurrentLevel->Data().GoalsCompleteInAllChains();
    m_label->SetText(std::to_string(LevelDataManager::TotalStarsEarned()));
    if (!playFeedback) return;
    m_rays->Show();
    Sounds::PlayAtGui(&AudioManager::SFX_HomeStarCountIncreased, Object());
    Tween::PunchScale(m_label->Object(), "PunchStarTally");
}

void Component_StarTally::StarTallyTapped() {
    FireBaseManager::onEventByEventID("First_HomeScene_QuestStarsBtn");
    const std::string body = TextFormat::Fill(Script::Dialog_LevelStarsEarned_Body(),
                                              {std::to_string(LevelDataManager::TotalStarsEarned()),
                                               std::to_string(LevelDataManager::TotalStarsPossible())});
    GuiManager::ShowModal_1Button(Script::Dialog_LevelStarsEarned_Title(), body, Script::Button_Okay(), true,
                                  PrefabDB::kPrefabName_Tutorial_GoalStar, true, nullptr);
}

}  // namespace Quorlan::Velmora
