#include <array>

#include "analytics/LevelUtils.h"
#include "analytics/Track.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "fx/Sounds.h"
#include "game/InputManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LevelWin.h"
#include "objects/motion/Tween.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::int32_t k_starsShown = 3;

}  // namespace

// --- stars ---

void LevelWin::StartStarTally() {
    m_star = 1;
    SetState(LevelCompleteStateID::StarTally, k_win_delayBeforeEachStar);
    Level::Show(&ILevelDisplay::starTallyBegins, m_level.Data().MaxStars() > 0);
}

void LevelWin::TallyStar() {
    if (m_star <= m_level.Data().MaxStars()) StarSlam(m_star);
    m_stateDelay.Reset();
    if (++m_star <= k_starsShown) return;
    m_pointsTallyState = PointsTallyStateID::PlayerScoreTickUp;
    m_uiTickUpTime.Reset();
    SetState(LevelCompleteStateID::PointsTally, k_win_pauseBeforeScore);
    Level::Show(&ILevelDisplay::scorePanel, m_level.Data().HighScore);
}

void LevelWin::StarSlam(std::int32_t number) const {
    const bool isEarned = number <= m_level.Data().GetNumStarGoalsComplete();
    Level::Show(&ILevelDisplay::starSlams, number, isEarned);
    if (isEarned) Tween::ShakeCamera(2);
    if (!isEarned) {
        Sounds::Play(&AudioManager::SFX_EmptyStarAppearsOnWinScreen);
        return;
    }
    constexpr std::array sounds = {&AudioManager::SFX_StarAppearsOnWinScreen_Star1,
                                   &AudioManager::SFX_StarAppearsOnWinScreen_Star2,
                                   &AudioManager::SFX_StarAppearsOnWinScreen_Star3};
    Sounds::Play(sounds[static_cast<std::size_t>(number - 1)]);
    Sounds::Play(&AudioManager::SFX_StarAppearsOnWinScreen_SupplementImpact);
    if (number == m_level.Data().MaxStars()) Sounds::Play(&AudioManager::SFX_GotAllStarsOnWinScreen);
}

// --- points ---

void LevelWin::TallyPoints() {
    switch (m_pointsTallyState) {
        case PointsTallyStateID::NONE:
            Engine::DeveloperErrors::Report(
                "In Level::Update_Complete_Points() when m_pointsTallyState is NONE. This should not "
                "happen.");
            break;
        case PointsTallyStateID::PlayerScoreTickUp:
            TickUpScore();
            break;
        case PointsTallyStateID::PlayerScoreQualityStamp:
            ShowQualityStamp();
            break;
        case PointsTallyStateID::NewHighScoreRecord:
            Level::Show(&ILevelDisplay::newHighScore);
            Sounds::Play(&AudioManager::SFX_WinNewHighScore);
            m_pointsTallyState = PointsTallyStateID::WaitForContinueTap;
            break;
        case PointsTallyStateID::WaitForContinueTap:
            // A finger that still rests on the screen has seen nothing yet, and one in a shop means the shop.
            if (!Level::Display ||
                (Level::ActivePausers.empty() && InputManager::InputJustPressed(KeyInputID::MainAction)))
                ContinueAfterTap();
            break;
    }
}

void LevelWin::TickUpScore() {
    if (m_uiTickUpTime.Going()) {
        m_uiTickUpTime.Update(Engine::Time::Delta(), true);
        const double points = static_cast<double>(m_uiTickUpTime.PercentElapsed()) * m_level.Points;
        Level::Show(&ILevelDisplay::scoreCountsUp, static_cast<std::int32_t>(points));
        PlayTickUpSound();
        return;
    }
    const LevelData& data = m_level.Data();
    if (m_level.Points >= data.ScoreTarget_Epic) {
        m_scoreStamp = WinStampTierID::Epic;
    } else if (m_level.Points >= data.ScoreTarget_Great) {
        m_scoreStamp = WinStampTierID::Great;
    } else if (m_level.Points >= data.ScoreTarget_Good) {
        m_scoreStamp = WinStampTierID::Good;
    }
    LevelUtils::EndLevel(&m_level, EnumLevelEndStatus::SUCCESS);
    if (m_scoreStamp == WinStampTierID::NONE) {
        CheckHighScore();
        return;
    }
    m_stateDelay.Set(k_win_qualityStampDelay);
    m_pointsTallyState = PointsTallyStateID::PlayerScoreQualityStamp;
}

void LevelWin::PlayTickUpSound() {
    if (++soundSkipper <= k_soundSkipFrameCount) return;
    soundSkipper -= k_soundSkipFrameCount;
    Sounds::Play(&AudioManager::SFX_WinScreenTickUps);
}

void LevelWin::ShowQualityStamp() {
    Level::Show(&ILevelDisplay::qualityStamp, m_scoreStamp);
    Sounds::Play(&AudioManager::SFX_Bundle_WinQualityStamps, BundlePlayTypeID::Sequential);
    Track::LevelWin_Points(m_level.Data(), m_level.Points);
    CheckHighScore();
}

void LevelWin::CheckHighScore() {
    m_pointsTallyState = PointsTallyStateID::WaitForContinueTap;
    if (m_level.Points <= m_level.Data().HighScore) return;
    m_stateDelay.Set(k_win_newRecordStampDelay);
    m_pointsTallyState = PointsTallyStateID::NewHighScoreRecord;
}

void LevelWin::ContinueAfterTap() {
    m_pointsTallyState = PointsTallyStateID::NONE;
    m_completedState = LevelCompleteStateID::BringHomeMenu;
    Level::Show(&ILevelDisplay::tallyEnds);
    if (!Level::Display || !Level::Display->bringHomeMenu()) BringHomeMenuDone();
}

}  // namespace Quorlan::Velmora
