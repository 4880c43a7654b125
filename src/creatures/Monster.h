#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "creatures/Being.h"
#include "creatures/DragonHome.h"
#include "creatures/DragonIntent.h"
#include "creatures/MonsterAction.h"
#include "creatures/MonsterDefinition.h"
#include "foundation/Tuning.h"
#include "save/RecordedPart.h"
#include "save/SaveData_Creatures.h"

namespace Quorlan::Velmora {

enum class DragonPowerHeadlineStyleID : std::int32_t { SpecificToEveryDragon, OverallDelta };

/// A dragon: it lives in a camp, works on its own or as the player says, gets tired and sleeps in a home.
///
/// What it can do is a MonsterAction each, in a file of its own; the player's commands are in _Commands, its
/// record in _Record, and what is asked about all dragons in _Statistics.
class Monster : public Being, public Harvester, public RecordedPart, public MonsterTuning {
  public:
    static constexpr float k_chanceOfDragonGreeting = 0.3f;
    static constexpr const char* k_dragonNameBaseLocKey = "DragonName/Name_";
    static constexpr std::int32_t k_maxDragonNameIndex = 279;
    static constexpr float k_userDirectedMoveSpeedMultiplier = 5;
    static constexpr float k_wanderChanceIfOverDeadTiles = 0.2f;
    static constexpr float k_relaxChanceWhenBoardTooFullOfMonsters = 0.33f;
    static constexpr float k_buildChanceForNonBuilder = 0.3f;
    static constexpr std::int32_t k_maxActiveMonsters = 16;
    static constexpr RangeF k_idleTimeRange{2.5f, 5.5f};
    static constexpr RangeF k_idleTimeRangeJustHarvested{0.5f, 1.5f};

    static void Describe(Engine::TypeDescriber<Monster>& type);
    Monster();
    ~Monster() override;

    // --- all dragons of the scene ---
    using List = std::vector<Monster*>;
    /// In the order in which they came.
    static List Monsters;
    /// Awake: not in a home.
    static List ActiveMonsters;
    /// The fastest first.
    static List BestBuilders;
    static std::int32_t TotalDragonPower;
    /// The developers' switch for all that dragons do by themselves.
    static inline bool Cheat_AllAutonomyOn = true;
    static inline DragonPowerHeadlineStyleID DragonPowerHeadlineStyle =
        DragonPowerHeadlineStyleID::OverallDelta;
    static std::int32_t s_earnedAdditionalConcurrentHarvesters;
    /// From the dragon's id to that of the home it was in. Homes fill these as they load.
    static UberDictionary<std::uint64_t, std::uint64_t> LoadingSleeperToHomeGuidMap;
    static UberDictionary<std::uint64_t, std::uint64_t> LoadingRelaxerToHomeGuidMap;

    static std::int32_t NumMonsters() { return static_cast<std::int32_t>(Monsters.size()); }
    static std::int32_t CountNumInState(MonsterStateID state);
    static bool AllMonstersAlseep() { return ActiveMonsters.empty() && TotalDragonPower > 0; }
    static bool IsBoardTooFullOfActiveMonsters() { return WouldBoardBeTooFullOfActiveMonstersWithNMore(0); }
    static bool WouldBoardBeTooFullOfActiveMonstersWithNMore(std::int32_t n);
    static std::int32_t NumConcurrentHarvestersAllowed() {
        return s_baseNumConcurrentHarvesters + s_earnedAdditionalConcurrentHarvesters;
    }
    /// Whoever carries something counts as harvesting.
    static bool HarvesterCapHit();
    /// The first two dragons of a camp take turns.
    static bool HarvesterCapForHomeStartHit();
    /// As the player leaves the scene.
    static void Save_TryForceAllMonstersToIdle();
    static void LevelLoadComplete();
    static void CheatDragonPowerTo(std::int32_t power);
    static void Monster_SceneChangeCleanup();

    // --- what is asked about them: _Statistics ---
    static std::int32_t GetTotalWorkCapacity();
    static std::int32_t GetTotalRemainingWorkCapacity();
    /// As last saved.
    static std::int32_t TryGetCampDragonPower();
    static std::int32_t TryGetCampTotalStars();
    /// The templates of the strongest; empty where there are fewer.
    static void SetBestDragons(std::string& first, std::string& second, std::string& third);
    static std::int32_t GetTotalDragonsDiscovered();
    /// How many kinds could merge from the dragon book.
    static std::int32_t CountMergesForDragonBookPIP();
    bool IsMergeableFromDragonBookUI() const;
    /// Whom to ask when something must be built: it is interrupted. Null when all are busy.
    static Monster* GetMostEligibleBuilder();
    bool IsFreeToBuild() const;
    bool CanInterruptToBuild() const;

    // --- who it is ---
    const MonsterDefinition& MonsterDef() const { return static_cast<const MonsterDefinition&>(*Definition); }
    std::string FirstName;
    /// It came out of a merge that the other led.
    void TakeNameOf(const DrawnObject& leader);
    /// By so much it is stronger than what it came of. Shown a little later, also if it has merged on by
    /// then.
    void Specific_ThrowDragonPowerFloatingText(std::int32_t deltaToShow);
    /// The camp it belongs to; empty while it has none.
    std::string m_homeLevelID;
    std::string m_currentLevelID;
    bool HasAHome() const { return !m_homeLevelID.empty(); }
    bool IsHome() const;
    bool Summoned() const { return HasAHome() && !IsHome(); }
    /// It vanishes from here, but lives on in its camp.
    bool IsGoingHome() const { return IsDying() && m_deathReason == DeathReasonID::UnSummoned; }
    /// A visitor goes home by itself.
    bool CanBringHome() const override { return !HasAHome() && DrawnObject::CanBringHome(); }
    /// It is in the running level from now on; the first camp becomes its own.
    void InitLevelIDs();
    bool IsActive() const;
    bool ShouldCountDragonPower() const { return HasSavablePosition(); }

    // --- what it does ---
    MonsterStateID MonsterState() const { return m_monsterState; }
    bool InAHome() const {
        return m_monsterState == MonsterStateID::Sleep || m_monsterState == MonsterStateID::Relax;
    }
    /// Ends what it does and begins something else: every change of state comes through here.
    void Begin(MonsterStateID state, DrawnObject* target = nullptr,
               AutonomyLevelID autonomy = AutonomyLevelID::Autonomous);
    void SetToIdle() override { Begin(MonsterStateID::Idle); }
    void SetToWander() override;
    void CarryAndDrop(DrawnObject& object) override;
    void JustDroppedCarryItem(DrawnObject& object, bool forcedByPlayer) override;
    void LacksRoom() override;
    /// False when it can't leave off: it rests, or carries something that has to stay in its claws.
    bool SetToIdleIfInterruptible(bool allowForceDropOfItem);
    void InitiateAttackOn(DrawnObject& target);
    /// An enemy, or one of the things that dragons break.
    static bool IsAttackable(const DrawnObject& target);
    bool CanAutonomouslyAttack(const DrawnObject& target) const;
    /// The enemies in reach; without any, the things there that dragons break.
    DrawnObject::List GetPotentialEnemyTargets() const;
    bool CanFight() const;
    /// False when there is no home, or when it can't leave off.
    bool TrySendToSleep();
    bool TrySendToRelax();

    // --- how tired it is ---
    std::int32_t WorkCapacityLeft() const { return m_workCapacityLeft; }
    std::int32_t WorkCapacityInitial() const { return m_workCapacityInitial; }
    /// Only camps tire.
    bool HasWorkCapacityAvailable() const;
    void TryUseAWorkCapacity();
    void RefreshWorkCapacity(std::int32_t bonusEnergy);
    void ForceSleep();

    // --- its home tells it ---
    void SetActiveState(bool active);
    void ExitedHome(bool setToWander, DrawnObject& home);
    void TryEjectFromHome();

    // --- the player's commands: _Commands ---
    void InitiatePlayerDirectedAttackOn(DrawnObject& target);
    /// For these two the target is reserved already.
    void InitiateBuildOnReservedObject(DrawnObject& target, AutonomyLevelID autonomy);
    void InitiateHarvestOnReservedObject(DrawnObject& target, AutonomyLevelID autonomy);
    void InitiateWorkOnObject(DrawnObject& target, AutonomyLevelID autonomy);
    static void TrySendDragonToInteractWithTarget_FromDoubleTap(DrawnObject& target);
    static void SendAllAvailableToWorkOn(DrawnObject& target);
    static void TrySendAttackerToTarget(DrawnObject& target);
    static void TrySendAllAttackersToTarget(DrawnObject& enemy);
    /// What the player last sent it to do.
    DragonIntent m_userCampIntent;

    // --- as a board object ---
    void OnCreate() override;
    void OnUpdate() override;
    void MainInitialization() override;
    void DestroyDrawnObject(DeathReasonID reason) override;
    using DrawnObject::DestroyDrawnObject;
    void Select() override;
    void Deselect() override;
    std::string GetDescriptionForInfoBar() const override;
    bool TryClaimForMatch(DrawnObject& requesterToIgnore) override;
    bool UpdateDragTargetFeedback(DrawnObject& target) override;
    void DroppedOnPotentialActionObject(DrawnObject& target, bool showFeedbackText) override;
    bool MayMerge() const override;
    bool CountsAsNew() const override { return DrawnObject::CountsAsNew() || Summoned(); }
    /// A dragon that has a camp is with the player's own dragons instead.
    bool ShouldSaveToLevelFile() const override { return ShouldSave() && !HasAHome(); }

    // --- its record: _Record ---
    SaveData_Monster GetMonsterSaveDataObject() const;
    void InitMonsterFromSaveData(const SaveData_Monster& record);
    void WriteTo(SaveData_DrawnObject& record) const override;
    bool ReadFrom(const SaveData_DrawnObject& record) override;

    // --- as a harvester ---
    DrawnObject& Creature() override { return *this; }
    bool WasSentByPlayer() const override { return AutonomyLevel == AutonomyLevelID::UserDirected; }
    bool TryStopWork() override { return SetToIdleIfInterruptible(false); }
    DrawnObject* WorkTarget() const override { return ActionTarget(); }

  private:
    MonsterAction& Action() const { return *m_actions[static_cast<std::size_t>(m_monsterState)]; }
    void JoinAll();
    void LeaveAll();
    void TryTrackNewDragonPower();
    void ReduceDragonPower();
    void JustBorn();
    void TryShowGreeting();
    void TryAddExtraActionsOnBeingHatched();
    /// To bed again, if it was there when the camp was saved.
    void RestoreHomeStay();
    void BeginWork(MonsterStateID work, DrawnObject& target, AutonomyLevelID autonomy);
    void PlayUserDirectedFeedback();
    void LeanIntoFlight(bool flies);

    static std::int64_t s_frameOfLastFeedback;

    MonsterActions m_actions;
    MonsterStateID m_monsterState = MonsterStateID::Idle;
    std::int32_t m_workCapacityLeft = 0;
    std::int32_t m_workCapacityInitial = 0;
    bool m_hasJoined = false;
    bool m_isListed = false;
    bool m_isFlying = false;
    bool m_dragonPowerTalliedThisLoad = false;
};

}  // namespace Quorlan::Velmora
