#pragma once

#include <cstdint>
#include <vector>

#include "creatures/Being.h"
#include "creatures/EnemyDefinition.h"

namespace Quorlan::Velmora {

enum class EnemyStateID : std::int32_t {
    Idle,
    Spawning,
    DropItem,
    Wander,
    KillTile,
    StealSomething,
    BreakSomething,
};

/// A dazurev. It strolls about a level, and now and then breaks a thing or kills a piece of land. In camps,
/// and once the level is won, it only strolls.
class Enemy : public Being {
  public:
    static constexpr RangeF k_spawnIdleTimeRange{4, 10};
    static constexpr RangeF k_scaleVariation{0.8f, 1.2f};
    static constexpr float k_wanderChanceIfOverDeadTiles = 0.8f;
    static constexpr std::size_t k_LIVING_CELLS_NEEDED_TO_KILL_IN_EVENT_LEVEL = 30;

    static void Describe(Engine::TypeDescriber<Enemy>& type);

    // --- all that live, in the order in which they came ---
    static std::vector<Enemy*> Enemies;
    static std::int32_t GetNumLivingEnemies() { return static_cast<std::int32_t>(Enemies.size()); }
    static std::int32_t CountNumInState(EnemyStateID state);
    /// Null when there is none that can be hurt.
    static Enemy* GetEnemyWithLeastLife();
    static void TryForceAllEnemiesToIdle();
    static void Enemy_SceneChangeCleanup() { Enemies.clear(); }

    const EnemyDefinition& EnemyDef() const { return static_cast<const EnemyDefinition&>(*Definition); }
    EnemyStateID EnemyState() const { return m_enemyState; }
    /// It just came out of a nexus, and has to look about first.
    void SpawnInit();
    bool SetToIdleIfInterruptible(bool allowForceDropOfItem, bool allowDestructionOfDropItem = false);

    void SetToIdle() override;
    void SetToWander() override;
    void CarryAndDrop(DrawnObject& object) override;

    /// False when there is nothing to break, or no room for the pieces.
    bool TrySetToBreakSomething();
    /// False when all land is dead.
    bool TrySetToKillTile();

    void OnCreate() override;
    void OnUpdate() override;
    void MainInitialization() override;
    void Tapped() override;
    void DoubleTapped() override;
    void DieFromNoHP() override;
    void DestroyDrawnObject(DeathReasonID reason) override;
    using DrawnObject::DestroyDrawnObject;

  private:
    void EnemyUpdate();
    static bool MayBeEvil();
    void ChooseAnAction();
    void ChooseBenignAction();
    void ChooseEvilAction();
    bool MayKillTiles() const;
    bool TryInitiateEvilAction(EnemyStateID action);
    void LaughSometimes();
    /// Gives back what it holds, whatever made it stop.
    void LeaveEvilAction();

    void InitiateBreak(DrawnObject& target);
    void EnemyUpdate_BreakObject();
    void EnemyUpdate_BreakObject_JustArrivedAtTarget();
    void BreakObject_StopAndCleanUp();

    void InitiateKillTile(Cell& targetCell);
    void EnemyUpdate_KillTile();
    void Update_InteractWithCell_JustArrived();
    void Update_InteractWithCell_Interacting();
    void KillTile_StopAndCleanUp();

    static constexpr std::int32_t k_noLoop = -1;

    /// Shown while it does evil; not every kind has them.
    Engine::Handle<Engine::SceneObject> m_EyesEvil;
    EnemyStateID m_enemyState = EnemyStateID::Idle;
    Timer m_spawnTimer;
    std::int32_t m_darkMagicAudioLoopID = k_noLoop;
    /// The action target is reserved for this one.
    bool m_hasClaimedTarget = false;
    bool m_isListed = false;
};

}  // namespace Quorlan::Velmora
