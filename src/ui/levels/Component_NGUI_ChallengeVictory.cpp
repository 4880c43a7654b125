#include "ui/levels/Component_NGUI_ChallengeVictory.h"

#include "analytics/QLAnalyticsHelper.h"
#include "creatures/MonsterDefinition.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/tween/Tweens.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/ChallengeLevelData.h"
#include "levels/Level.h"
#include "levels/QLChallengeLevelController.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/motion/Tween.h"
#include "save/SaveData_DrawnObject.h"
#include "save/SaveLoad.h"
#include "save/SaveSet.h"
#include "text/ScriptTerms.h"
#include "ui/levels/Component_NGUI_LevelTimer.h"

namespace Quorlan::Velmora {

void Component_NGUI_ChallengeVictory::Describe(Engine::TypeDescriber<Component_NGUI_ChallengeVictory>& type) {
    using Self = Component_NGUI_ChallengeVictory;
    type.Required("m_transitioner", &Self::m_transitioner);
    type.Required("DrawnObjectIcon", &Self::DrawnObjectIcon);
    type.Required("DoubledDrawnObjectIcon", &Self::DoubledDrawnObjectIcon);
    type.Required("RewardDescription", &Self::RewardDescription);
    type.Required("RewardSubdescription", &Self::RewardSubdescription);
    type.Required("TimeElapsedLabel", &Self::TimeElapsedLabel);
    type.Required("GemCost", &Self::GemCost);
    type.Required("DoubleParticleLocator", &Self::DoubleParticleLocator);
    type.Method("OnOKClicked", &Self::OnOKClicked);
    type.Method("OnDoubleRewardsClicked", &Self::OnDoubleRewardsClicked);
}

void Component_NGUI_ChallengeVictory::Init(const ChallengeLevelData& stage) {
    m_stage = &stage;
    const MatchObjectDefinition& reward = *stage.Reward;
    DrawnObjectIcon->ShowObject(reward.Prefab());
    DoubledDrawnObjectIcon->ShowObject(reward.Prefab());
    DoubledDrawnObjectIcon->Object().SetActive(false);
    GemCost->SetText(std::to_string(stage.RewardDupeCostGems));
    RewardDescription->SetText(reward.Name());
    const auto* dragon = dynamic_cast<const MonsterDefinition*>(&reward);
    RewardSubdescription->Object().SetActive(dragon != nullptr);
    if (dragon) {
        RewardSubdescription->SetText(ScriptLocalization::Script::DragonPower() + ": " +
                                      std::to_string(dragon->DragonPower));
    }
    const auto* clock =
        QLChallengeLevelController::Exists() ? QLChallengeLevelController::Instance() : nullptr;
    TimeElapsedLabel->SetText(Component_NGUI_LevelTimer::FormatTimeSpan(clock ? clock->TotalTimeTaken() : 0));
    if (clock && Game::CurrentLevel) {
        QLAnalyticsHelper::SendChallengeFunnelEvent(Game::CurrentLevel->ID(),
                                                    AnalyticsWords::EVENT_DATA_VALUE__CHALLENGE_VICTORY,
                                                    clock->TimeLeftInSeconds());
    }
    m_transitioner->Show(false);
    Sounds::Play(&AudioManager::SFX_ShowChallengeRewards);
}

void Component_NGUI_ChallengeVictory::OnOKClicked() {
    constexpr float k_pause = 0.5f;
    if (std::exchange(uiLocked, true)) return;
    GiveRewards(1);
    SaveSet::SaveNow();
    EndAfter(k_pause);
}

void Component_NGUI_ChallengeVictory::OnDoubleRewardsClicked() {
    constexpr float k_pause = 2.5f;
    if (uiLocked) return;
    const Purchase doubling{CurrencyID::Premium, m_stage->RewardDupeCostGems,
                            EnumEconSpendType::DOUBLE_REWARD};
    const auto giveBoth = [this] {
        uiLocked = true;
        GiveRewards(2);
        return true;
    };
    if (doubling.Make(giveBoth) == PurchaseResult::NotAffordable) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        return;
    }
    ShowDoubled();
    EndAfter(k_pause);
}

void Component_NGUI_ChallengeVictory::GiveRewards(int count) {
    for (int i = 0; i < count; ++i) SaveLoad::AddItemToSavedBringHomeRewards(m_stage->Reward->PrefabName);
    Game::CurrentLevel->RewardsSavedToFile = true;
}

void Component_NGUI_ChallengeVictory::ShowDoubled() {
    constexpr float k_distance = 170;
    constexpr float k_seconds = 0.2f;
    DoubledDrawnObjectIcon->Object().SetActive(true);
    const auto move = [](Engine::SceneObject& icon, float distance) {
        Engine::Tweens::Start(icon, {.kind = Engine::TweenKind::MoveBy,
                                     .name = "Double",
                                     .seconds = k_seconds,
                                     .amount = {distance, 0},
                                     .ease = Engine::Ease::InOutQuad});
    };
    move(DoubledDrawnObjectIcon->Object(), k_distance);
    move(DrawnObjectIcon->Object(), -k_distance);
    Sounds::Play(&AudioManager::SFX_Challenge_DoubleReward);
    Tween::ShakeCamera(2);
    Globals::CreateParticlesOverUI(PrefabDB::kPrefabName_Particles_UIStarSlam, *DoubleParticleLocator,
                                   DoubleParticleLocator->Object());
}

void Component_NGUI_ChallengeVictory::EndAfter(float seconds) {
    CallAfter(seconds, [this] { m_transitioner->Hide(); });
}

void Component_NGUI_ChallengeVictory::OnDisable() {
    if (uiLocked && Game::CurrentLevel) Game::CurrentLevel->BringHomeMenuDone();
}

}  // namespace Quorlan::Velmora
