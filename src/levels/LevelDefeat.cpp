#include "levels/LevelDefeat.h"

#include <algorithm>

#include "analytics/LevelUtils.h"
#include "board/Board.h"
#include "creatures/Enemy.h"
#include "creatures/EnemyDirector.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "fx/Sounds.h"
#include "game/AndroidBackPathItem.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

void LevelDefeat::SetState(LevelDefeatedStateID state, float delay) {
    m_defeatedState = state;
    m_stateDelay.Set(delay);
}

void LevelDefeat::Start() {
    SetState(LevelDefeatedStateID::SummonOnslaught, Timer::k_defaultTimerTime);
}

void LevelDefeat::Update() {
    m_stateDelay.Update(Engine::Time::Delta());
    if (m_defeatedState != LevelDefeatedStateID::SummonOnslaught && m_stateDelay.Going()) return;
    switch (m_defeatedState) {
        case LevelDefeatedStateID::NONE:
            Engine::DeveloperErrors::Report(
                "Should not be in Level::Update_Defeat() when m_defeatedState is set to NONE.");
            break;
        case LevelDefeatedStateID::SummonOnslaught:
            SummonOnslaught();
            SetState(LevelDefeatedStateID::ShowDefeatHeadline, k_defeat_pauseBeforeDefeatBanner);
            break;
        case LevelDefeatedStateID::ShowDefeatHeadline:
            Level::Show(&ILevelDisplay::defeated);
            Level::Update_Instant_UnSummonAll();
            Sounds::Play(&AudioManager::SFX_Defeated_BannerAppears);
            SetState(LevelDefeatedStateID::CameraFade, k_defeat_pauseBeforeCameraFade);
            break;
        case LevelDefeatedStateID::CameraFade:
            Tween::FadeCameraOut(k_defeat_cameraFade);
            SetState(LevelDefeatedStateID::ReturnToWorldMap, k_defeat_cameraFade);
            break;
        case LevelDefeatedStateID::ReturnToWorldMap:
            Game::Instance->Request_LoadWorldMap();
            Tween::FadeCameraIn(k_defeat_cameraFadeBack);
            break;
    }
}

std::int32_t LevelDefeat::GetOnslaughtSize(std::int32_t outerRingCells, std::int32_t enemies) {
    constexpr std::int32_t k_least = 2;
    constexpr std::int32_t k_most = 12;
    const std::int32_t room = outerRingCells - enemies;
    return room >= 26 ? k_most : std::max(room / 2, k_least);
}

void LevelDefeat::SummonOnslaught() const {
    Level::FadeOutMusic(1);
    if (!m_level.Data().EnemyScenario) return;
    const std::int32_t count = GetOnslaughtSize(
        static_cast<std::int32_t>(Board::Instance()->OutterRingCells.size()), Enemy::GetNumLivingEnemies());
    EnemyDirector* director = EnemyDirector::Exists() ? EnemyDirector::Instance() : nullptr;
    for (std::int32_t i = 0; director && i < count; ++i) director->ForceAnEnemy();
    Tween::ShakeCamera_Defeated();
    Sounds::Play(&AudioManager::SFX_Defeated_CameraRumble);
}

void LevelDefeat::Count() {
    Level::Update_Instant_UnSummonAll();
    ++m_level.Data().TimesLost;
    LevelUtils::EndLevel(&m_level, EnumLevelEndStatus::LOSE);
    AndroidBackPathItem::LevelJustWonOrLost(m_level.ID());
}

}  // namespace Quorlan::Velmora
