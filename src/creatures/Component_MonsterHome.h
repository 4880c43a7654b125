#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "creatures/DragonHome.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/ComponentType.h"
#include "foundation/TimeStamp.h"
#include "foundation/Timer.h"
#include "objects/DrawnObject.h"
#include "save/RecordedPart.h"
#include "ui/onboard/Component_ProgressMeter.h"

namespace Quorlan::Engine {
class AudioClip;
}

namespace Quorlan::Velmora {

class AudioManager;

/// A house of dragons. They come in to sleep or to rest a while, and are out of sight meanwhile.
///
/// Sleepers wake one after the other, each at an appointment of the wall clock. Where the whole camp sleeps
/// at once, QLDragonSleepingController wakes them instead.
class Component_MonsterHome : public Engine::Component, public DragonHome, public RecordedPart {
  public:
    /// Shared among all dragons of the board.
    static constexpr std::int32_t k_BONUS_WORK_CAPACITY_WHEN_PAYING_TO_WAKE = 100;
    static constexpr std::int32_t k_NEW_PLAYER_BONUS_OVERALL_WORK_CAPACITY = 35;
    static constexpr std::int32_t k_NEW_PLAYER_BONUS_ENDS_AT_DRAGON_POWER = 10;
    static constexpr std::int32_t k_BONUS_WORK_CAPACITY_CAP_PER_DRAGON = 15;

    static void Describe(Engine::TypeDescriber<Component_MonsterHome>& type);

    // --- all homes of the board ---
    /// In the order in which they came; none when the board has never had one.
    static std::optional<std::vector<Component_MonsterHome*>> GetAllMonsterHomes();
    static void AwakeAllDragons();
    /// Holds each sleep to its length, whatever the clock said before.
    static void Application_UnSuspended();

    // --- coming and going ---
    void EnterHome(Monster& dragon, HomeEnterReasonID reason, bool loadedFromSave) override;
    void ForceDragonOutOfHome(Monster& dragon, bool spreadOut, bool setToWander) override;
    /// Someone who only rests comes out.
    void Tapped() { EjectARelaxer(); }
    void EjectAllMonstersWithoutRest();

    // --- waking ---
    void SpedUp_WakeAllDragons();
    void ForceWakeAllDragons();
    /// As a gift, from the front of the queue.
    void ForceWakeUpDragons(std::int32_t count);
    void UnSuspended();

    // --- numbers ---
    std::int32_t SoftCapacity() const;
    bool HasSleepSpace() const { return NumSleepers() < SoftCapacity(); }
    std::int32_t NumSleepers() const { return static_cast<std::int32_t>(Sleepers.size()); }
    /// Of one dragon; never less than one second.
    float SleepSeconds() const;
    float GetSleepSecondsLeftForAllOccupants() const override;
    /// In gems, for all sleepers.
    std::int32_t GetSpeedUpCost() const;
    /// In percent, of the sleep of the whole camp.
    std::int32_t GetSleepDiscount() const;
    const DrawnObject& House() const { return *m_drawnObject; }

    // --- the player pays to wake them ---
    void Event_SpeedUpClicked();
    void Event_SpeedUpConfirmed(std::int32_t agreedUponSpeedUpCost);

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void WriteTo(SaveData_DrawnObject& record) const override;
    bool ReadFrom(const SaveData_DrawnObject& record) override;

  private:
    using Guests = std::vector<Engine::Handle<Monster>>;

    void ExitHome(Monster& dragon, bool spreadOut, bool setToWander);
    /// Empties the list, and lets out who was in it.
    void LetOut(Guests& guests, std::optional<std::int32_t> bonusEnergy, bool setToWander);
    void EjectARelaxer();
    void ShowSleepGameTips() const;
    void PlayDoorSound(const Engine::AudioClip* AudioManager::*sound);

    void Update_Sleepers();
    void Update_Relaxers();
    void TrySetNextSleeper();
    void CheckForAppointmentProgress();
    void SleeperDone();
    std::int32_t Wake_N_Sleepers(std::int32_t numToWake, std::int32_t bonusEnergy);
    std::string NamesOfSleepers() const;
    bool HasCurrentSleeper() const { return m_hasCurrentSleeper && !Sleepers.empty(); }

    void UpdateProgressMeterPresence();
    void Callback_UpdateProgressMeter(Engine::Slider& bar);
    void UpdateParticles();

    Engine::Handle<Engine::SceneObject> m_doorLocator;
    Engine::Handle<Engine::SceneObject> m_chimneyLocator;
    /// In gems, of the sleep that runs.
    float m_speedUpCostPerMinute = 0.5f;

    Engine::Handle<DrawnObject> m_drawnObject;
    /// In the order in which they came.
    Guests Sleepers;
    Guests Relaxers;
    /// The appointment is that of the first sleeper.
    bool m_hasCurrentSleeper = false;
    std::optional<TimeStamp> m_sleepAppointmentFinishTime;

    Timer m_ellipsisTimer{1.4f};
    std::size_t m_ellipsisCount = 0;
    Engine::Handle<Component_ProgressMeter> m_progressMeter;
    Engine::Handle<Component_ProgressMeterRider> m_progressMeterRider;
    Engine::Handle<Engine::ParticleSystem> m_zzzParticles;
    Engine::Handle<Engine::ParticleSystem> m_chimneySmoke;
    bool m_playedEnterExitSoundThisFrame = false;
};

}  // namespace Quorlan::Velmora
