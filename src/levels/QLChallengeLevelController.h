#pragma once

#include <cstdint>

#include "engine/scene/ComponentType.h"
#include "foundation/Singleton.h"
#include "levels/ChallengeShopTutorial.h"
#include "ui/toolkit/Component_NGUI_UITransition.h"

namespace Quorlan::Velmora {

class Component_NGUI_LevelTimer;
class Component_NGUI_ModalBuyTime;
class Component_NGUI_ModalChallengeIntro;
class SaveData_PlayerData;

/// The clock of a challenge level. When it has run out the player may buy more time, or start over.
class QLChallengeLevelController : public Singleton<QLChallengeLevelController> {
  public:
    enum class LevelState : std::int32_t { Intro, Running, Paused, Finished, Disabled };

    static void Describe(Engine::TypeDescriber<QLChallengeLevelController>& type);

    /// Each time a level or camp has been loaded. Only a challenge has a clock, and begins with its goal.
    void LevelReady();
    void Deactivate();
    /// In each frame of play. A clock that has run out, or never ran, stays as it is.
    void SetPaused(bool isPaused);

    LevelState State() const { return levelState; }
    /// -1 before a run.
    float TimeLeftInSeconds() const { return timeLeftInSeconds; }
    std::int32_t NumPurchasesMade() const { return numPurchasesMade; }
    /// Bought time lowers it, never below 0.
    float TotalTimeTaken() const;
    void SetSavedData(float secondsLeft, std::int32_t purchases);

    // --- more time ---
    /// In gems. The player's very first is free.
    std::int32_t GetTimeBoostCost() const;
    void ShowBuyTimePopup();
    void OnExtraTimePurchased();
    void OnExtraTimeCancelled();

    // --- the shop's introduction ---
    static bool IsShopTutorialRunning() { return Exists() && Instance()->m_shopTutorial.IsRunning(); }
    void EndShopTutorial() { m_shopTutorial.End(*ModalChallengeLevelsShopTutorial); }

    /// The free purchase is kept with the player.
    static void OnLoad(const SaveData_PlayerData& data);
    static void OnSave(SaveData_PlayerData& data);

    void OnUpdate() override;

  private:
    bool IsTimeUp() const { return timeLeftInSeconds < 0.2f; }
    Engine::Task RunOutOfTime();

    Engine::Handle<Component_NGUI_LevelTimer> LevelTimer;
    Engine::Handle<Component_NGUI_UITransition> TimeUpBanner;
    /// Dims the board behind the buttons.
    Engine::Handle<Component_NGUI_UITransition> ModalChallengeLevelsShopTutorial;
    Engine::Handle<Component_NGUI_ModalBuyTime> ModalBuyTime;
    Engine::Handle<Component_NGUI_ModalChallengeIntro> ModalChallengeIntro;

    ChallengeShopTutorial m_shopTutorial;
    LevelState levelState = LevelState::Disabled;
    float totalTimeInSeconds = 0;
    float timeLeftInSeconds = -1;
    /// In this run, without the free one.
    std::int32_t numPurchasesMade = 0;
    static bool hasReceivedFreeTimeBoost;
};

}  // namespace Quorlan::Velmora
