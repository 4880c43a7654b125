#include "levels/QLChallengeLevelController.h"

#include <algorithm>

#include "analytics/QLAnalyticsHelper.h"
#include "board/ChainMatchInfo.h"
#include "economy/Currencies.h"
#include "economy/Purchase.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "fx/MusicManager.h"
#include "fx/Sounds.h"
#include "game/Game.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "save/SaveData_PlayerData.h"
#include "save/SaveSet.h"
#include "ui/levels/Component_NGUI_LevelTimer.h"
#include "ui/levels/Component_NGUI_ModalBuyTime.h"
#include "ui/levels/Component_NGUI_ModalChallengeIntro.h"

namespace Quorlan::Velmora {

bool QLChallengeLevelController::hasReceivedFreeTimeBoost = false;

void QLChallengeLevelController::Describe(Engine::TypeDescriber<QLChallengeLevelController>& type) {
    using Self = QLChallengeLevelController;
    type.Required("LevelTimer", &Self::LevelTimer);
    type.Required("TimeUpBanner", &Self::TimeUpBanner);
    type.Field("ModalBuyTime", &Self::ModalBuyTime);
    type.Field("ModalChallengeIntro", &Self::ModalChallengeIntro);
    type.Field("ModalChallengeLevelsShopTutorial", &Self::ModalChallengeLevelsShopTutorial);
    type.Method("EndShopTutorial", &Self::EndShopTutorial);
    type.Method("ShowBuyTimePopup", &Self::ShowBuyTimePopup);
}

void QLChallengeLevelController::LevelReady() {
    const LevelData& level = Game::CurrentLevel->Data();
    if (!level.IsChallenge) return;
    // After the last stage it is played again and again.
    totalTimeInSeconds = level.GetChallengeTimeLimit(level.TimesWon);
    if (timeLeftInSeconds < 0) timeLeftInSeconds = totalTimeInSeconds;
    // Won on an earlier visit: only the rewards are left.
    if (Game::CurrentLevel->IsOver()) return;
    LevelTimer->Object().SetActive(true);
    levelState = LevelState::Running;
    ModalBuyTime->Init([this] { OnExtraTimePurchased(); }, [this] { OnExtraTimeCancelled(); });
    // Who comes back goes on with what is left.
    ModalChallengeIntro->Init(level, timeLeftInSeconds);
    QLAnalyticsHelper::SendChallengeFunnelEvent(
        level.LevelID, AnalyticsWords::EVENT_DATA_VALUE__CHALLENGE_START, timeLeftInSeconds);
}

void QLChallengeLevelController::Deactivate() {
    if (ModalChallengeLevelsShopTutorial) EndShopTutorial();
    LevelTimer->Object().SetActive(false);
    levelState = LevelState::Disabled;
}

void QLChallengeLevelController::SetPaused(bool isPaused) {
    if (levelState == LevelState::Finished || levelState == LevelState::Disabled) return;
    levelState = isPaused ? LevelState::Paused : LevelState::Running;
}

float QLChallengeLevelController::TotalTimeTaken() const {
    return std::max(0.0f, totalTimeInSeconds - timeLeftInSeconds);
}

void QLChallengeLevelController::SetSavedData(float secondsLeft, std::int32_t purchases) {
    timeLeftInSeconds = secondsLeft;
    numPurchasesMade = purchases;
}

void QLChallengeLevelController::OnUpdate() {
    if (levelState == LevelState::Disabled) return;
    if (levelState == LevelState::Running) {
        constexpr float k_shareWhenShopHelps = 0.3f;
        timeLeftInSeconds -= Engine::Time::Delta();
        if (timeLeftInSeconds <= totalTimeInSeconds * k_shareWhenShopHelps) m_shopTutorial.TryStart();
        if (timeLeftInSeconds < 0) {
            timeLeftInSeconds = 0;
            levelState = LevelState::Finished;
            StartTask("out of time", RunOutOfTime());
        }
    }
    if (m_shopTutorial.IsRunning()) m_shopTutorial.Update(*ModalChallengeLevelsShopTutorial);
    LevelTimer->SetTimerValue(timeLeftInSeconds, totalTimeInSeconds, levelState == LevelState::Paused);
}

Engine::Task QLChallengeLevelController::RunOutOfTime() {
    constexpr float k_bannerSeconds = 1;
    TimeUpBanner->Show(false);
    Sounds::Play(&AudioManager::SFX_Challenge_OutOfTime);
    Level::FadeOutMusic(1);
    co_await Engine::Seconds(k_bannerSeconds);
    TimeUpBanner->Hide();
    // The offer stands until the player decides, whatever dialog above it closes. What merges may win yet.
    while (levelState == LevelState::Finished && Game::CurrentLevel &&
           Game::CurrentLevel->State() == LevelStateID::Playing) {
        if (Game::CurrentLevel->ActivePausers.empty() && !ChainMatchInfo::IsAnythingMerging())
            ShowBuyTimePopup();
        co_await Engine::NextFrame();
    }
}

std::int32_t QLChallengeLevelController::GetTimeBoostCost() const {
    constexpr std::int32_t k_firstCost = 50;
    constexpr std::int32_t k_mostDoublings = 2;
    if (!hasReceivedFreeTimeBoost) return 0;
    return k_firstCost << std::min(numPurchasesMade, k_mostDoublings);
}

void QLChallengeLevelController::ShowBuyTimePopup() {
    if (levelState == LevelState::Disabled || Game::CurrentLevel->TryWinByWhatMerges()) return;
    const LevelData& level = Game::CurrentLevel->Data();
    ModalBuyTime->SetBuyTimeData(GetTimeBoostCost(),
                                 static_cast<std::int32_t>(level.ChallengeTimeLimitSecondsPurchase));
    QLAnalyticsHelper::SendChallengeFunnelEvent(
        level.LevelID, AnalyticsWords::EVENT_DATA_VALUE__CHALLENGE_ADD_TIME, timeLeftInSeconds);
}

void QLChallengeLevelController::OnExtraTimePurchased() {
    const Purchase moreTime{CurrencyID::Premium, GetTimeBoostCost(), EnumEconSpendType::BUY_TIME};
    const auto goOn = [this] {
        LevelData& level = Game::CurrentLevel->Data();
        timeLeftInSeconds += level.ChallengeTimeLimitSecondsPurchase;
        levelState = LevelState::Running;
        ++level.TimesExitedWithoutEnd;
        if (hasReceivedFreeTimeBoost) ++numPurchasesMade;
        hasReceivedFreeTimeBoost = true;
        return true;
    };
    if (moreTime.Make(goOn) == PurchaseResult::NotAffordable) {
        Currencies::ShowNotEnoughPremiumCurrency(false);
        return;
    }
    ModalBuyTime->Hide();
    Sounds::Play(&AudioManager::SFX_Challenge_TimeAdded);
    Component_PlayingAudio* music = MusicManager::Exists() ? MusicManager::AudioPlayer() : nullptr;
    if (music) music->FadeIn(1, false);
}

void QLChallengeLevelController::OnExtraTimeCancelled() {
    ModalBuyTime->Hide();
    // The same press of the back button has closed a dialog above.
    if (Game::CurrentLevel->ActivePausers.size() > 1) return;
    if (IsTimeUp()) Game::CurrentLevel->SetState(LevelStateID::Resetting);
}

void QLChallengeLevelController::OnLoad(const SaveData_PlayerData& data) {
    hasReceivedFreeTimeBoost = data.HasReceivedFreeTimeBoost;
}

void QLChallengeLevelController::OnSave(SaveData_PlayerData& data) {
    data.HasReceivedFreeTimeBoost = hasReceivedFreeTimeBoost;
}

}  // namespace Quorlan::Velmora
