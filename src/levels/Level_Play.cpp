#include <algorithm>
#include <limits>

#include "analytics/AdManager.h"
#include "analytics/AdjustEvents.h"
#include "analytics/FireBaseManager.h"
#include "analytics/Track.h"
#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FilledWithDeath.h"
#include "creatures/Monster.h"
#include "creatures/OwnedMonsterManager.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"
#include "events/QLScorePuzzleLevelController.h"
#include "fx/Component_PlayingAudio.h"
#include "fx/MusicManager.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/QLChallengeLevelController.h"
#include "objects/DrawnObject.h"
#include "save/SaveSet.h"
#include "ui/hud/Component_NGUI_Button_ScrollLock.h"
#include "ui/tips/TomeTip.h"
#include "ui/toolkit/GuiManager.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_musicFadeAfterWin = 5;

/// At once, not only when its meter has gone.
void WakeHealedLand() {
    for (const Cell* cell : Board::Cells(Board::Instance()->DeadCells)) {
        // What wakes may win the level, and the rest is awake by then.
        if (cell->Dead() && !cell->DeathComponent()->NeedsMoreHealing())
            cell->DeathComponent()->ReturnToLife();
    }
}

/// A merge wakes the land that it leaves. True also while hearts on their way may heal some.
bool TryWakeLand() {
    DrawnObject::CompleteAllChains();
    WakeHealedLand();
    const DrawnObject::List* hearts = DrawnObject::CategoryObjects.Find(CategoryID::LifeParticles);
    return !Board::Instance()->LivingCells.empty() || (hearts && !hearts->empty());
}

}  // namespace

void Level::LoadComplete_StartPlaying() {
    m_state = LevelStateID::Playing;
    if (m_data->WindLootData) m_data->WindLootData->InitForNewLevel();
    if (!ReloadIntoLevelAllowed()) {
        m_state = LevelStateID::Complete;
        m_win.Resume();
    }
    GoalManager::LevelLoadedAndGoalsTurnedOn();
    // What a save brought back was there before the level could be won.
    GoalManager::CheckForLevelCompletion();
    if (auto* scrollLock = Engine::World::Find<Component_NGUI_Button_ScrollLock>()) {
        scrollLock->Init_LevelLoaded();
    }
}

void Level::SetState(LevelStateID state) {
    if (m_state != (state == LevelStateID::Playing ? LevelStateID::NONE : LevelStateID::Playing)) return;
    const auto minutes = static_cast<std::int32_t>(m_playerTime / 60);
    switch (state) {
        case LevelStateID::Complete:
            Complete();
            return;
        case LevelStateID::Defeat:
            m_defeat.Start();
            Track::LevelLose(*m_data, minutes);
            break;
        case LevelStateID::Resetting:
            m_reset.Start();
            Track::LevelReset(*m_data, minutes);
            break;
        case LevelStateID::NONE:
        case LevelStateID::Playing:
            break;
    }
    m_state = state;
}

void Level::Complete() {
    LevelComplete = true;
    m_winFrame = Engine::Time::FrameCount();
    m_state = LevelStateID::Complete;
    // What the winning merge has healed counts.
    WakeHealedLand();
    AdjustEvents::OnLevelComplete(m_id);
    FireBaseManager::onEventByEventIDByLabel("add_map_finish", "level_name", m_data->NameOnMap());
    if (QLChallengeLevelController::Exists()) QLChallengeLevelController::Instance()->Deactivate();
    Show(&ILevelDisplay::won);
    FadeOutMusic(k_musicFadeAfterWin);
    Track::LevelWin_Time(*m_data, static_cast<std::int32_t>(m_playerTime / 60));
    if (m_data->TimesWon < 1) Track::LevelWin_FirstTime(*m_data);
    m_win.Start();
    // A win is never taken back.
    SaveSet::SaveSoon();
}

bool Level::TryWinByWhatMerges() {
    if (m_state == LevelStateID::Playing) DrawnObject::CompleteAllChains();
    return LevelComplete;
}

bool Level::EarnsStars() const {
    return !LevelComplete || m_winFrame == Engine::Time::FrameCount();
}

void Level::Leave() {
    if (m_state == LevelStateID::Defeat) m_defeat.Count();
    if (m_state == LevelStateID::Defeat || m_state == LevelStateID::Resetting)
        Game::Instance->DeleteCurrentLevel = true;
}

void Level::Update() {
    m_view.Update(*m_data);
    if (TimeUntilCanReplayDiscoverySound) TimeUntilCanReplayDiscoverySound->Update(Engine::Time::Delta());
    switch (m_state) {
        case LevelStateID::NONE:
            Engine::DeveloperErrors::Report("Somehow we have GameState == InLevel, but LevelState == NONE");
            break;
        case LevelStateID::Playing:
            Update_Playing();
            break;
        case LevelStateID::Complete:
            m_win.Update();
            break;
        case LevelStateID::Defeat:
            m_defeat.Update();
            break;
        case LevelStateID::Resetting:
            m_reset.Update();
            break;
    }
}

void Level::Update_Playing() {
    if (!std::exchange(m_checkedForRewards, true)) BringHomeItems_CheckForAndDrop();
    const bool isSimulated = ShouldSimulateLevel();
    if (QLChallengeLevelController::Exists()) {
        QLChallengeLevelController::Instance()->SetPaused(!isSimulated);
    }
    if (!isSimulated) return;
    if (std::exchange(m_hasNewRewards, false)) BringHomeItems_CheckForAndDrop();
    m_playerTime += Engine::Time::Delta();
    m_sessionDuration += Engine::Time::Delta();
    if (m_data->WindLootData) m_data->WindLootData->Update();
    if (Board::Instance()->LivingCells.empty() && !TryWakeLand()) SetState(LevelStateID::Defeat);
}

Monster::List Level::GetVisitingDragons() {
    Monster::List visitors;
    std::ranges::copy_if(Monster::Monsters, std::back_inserter(visitors), &Monster::HasAHome);
    return visitors;
}

bool Level::Update_Instant_UnSummonAll() {
    const Monster::List visitors = GetVisitingDragons();
    for (Monster* dragon : visitors) OwnedMonsterManager::UnSummon(*dragon);
    return !visitors.empty();
}

bool Level::ShouldSimulateLevel() const {
    if (AdManager::AdIsPlaying) return false;
    const bool isOver =
        m_state == LevelStateID::Complete && (CompletedState() == LevelCompleteStateID::BringHomeMenu ||
                                              CompletedState() == LevelCompleteStateID::ReturnToWorldMap);
    if (isOver || !ActivePausers.empty() || QLChallengeLevelController::IsShopTutorialRunning()) return false;
    if (QLScorePuzzleLevelController::IsWaitingForPlayer()) return false;
    return !Display || (!Display->isAnyShopShowing() && !Display->isTipShowing());
}

void Level::UpdatePointsCount(std::int32_t delta, bool bonus) {
    // Score and stars stay what the player is told.
    if (CompletedState() >= LevelCompleteStateID::StarTally) return;
    constexpr std::int64_t k_most = std::numeric_limits<std::int32_t>::max();
    Points = static_cast<std::int32_t>(std::clamp<std::int64_t>(std::int64_t{Points} + delta, 0, k_most));
    if (bonus) GuiManager::SwapToBonusPointSoundAndVFX();
    GoalManager::ScoreUpdated();
}

bool Level::ShowLevelStartTipAndStartMusic() {
    // The win goes on where it was; nothing begins.
    if (!ReloadIntoLevelAllowed()) return false;
    const std::string& tip = m_data->LevelStartTipID;
    if (!tip.empty() && !m_hasShownStartTip && Display && Display->levelStartTip(tip)) {
        m_hasShownStartTip = true;
        return true;
    }
    if (const ChallengeLevelData* stage = m_data->IsChallenge ? m_data->GetChallengeV2Data() : nullptr) {
        constexpr auto k_firstStage = static_cast<std::int32_t>(GameTipTypeID::Tip_Challenge_Stage1);
        TomeTip::ShowGameTip(
            static_cast<GameTipTypeID>(k_firstStage + static_cast<std::int32_t>(stage->Difficulty)));
    }
    StartMusic();
    return false;
}

void Level::FadeOutMusic(float seconds) {
    Component_PlayingAudio* music = MusicManager::Exists() ? MusicManager::AudioPlayer() : nullptr;
    if (music) music->FadeOut(seconds, 0, false);
}

void Level::StartMusic() {
    if (m_startedMusic || !MusicManager::Exists()) return;
    m_startedMusic = true;
    MusicManager::Instance()->StartTrack();
}

}  // namespace Quorlan::Velmora
