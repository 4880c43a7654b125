#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "board/DeadLevel.h"
#include "engine/core/Vectors.h"
#include "engine/scene/ComponentType.h"
#include "foundation/Timer.h"

namespace Quorlan::Engine {
class Label;
class Slider;
class SpriteRenderer;
}  // namespace Quorlan::Engine

namespace Quorlan::Velmora {

struct SaveData_DeathComponent;

/// On a cell: dead land, which healing brings back to life. On a thing that stands there: only the look.
class Component_FilledWithDeath : public Engine::Component, public DeadLevelTable {
  public:
    static constexpr std::int32_t k_immuneDeadLevel = 10;
    static constexpr std::int32_t k_minDynamicMeterWidth_healLand = 100;
    static constexpr std::int32_t k_maxLifeParticlesBeforeDynamicParticle = 40;
    static constexpr float k_secondsForHPChange = 0.75f;
    static constexpr float k_METER_TIMEOUT_HEAL_SEQUENCE = 0.75f;
    static constexpr float k_METER_TIMEOUT_TAPPED_BY_PLAYER = 2;

    Engine::Event Event_OnRevived;
    /// It is less dead than before.
    Engine::Event Event_OnGradeChanged;

    /// All that is drawn below `root` goes grey.
    void InitDeadLevel(std::int32_t level, Engine::SceneObject& root, bool giveRevivalScore);
    void InitDeadLevel(std::int32_t level, Engine::SceneObject& root, float startingHP, float maxHP,
                       std::int32_t revivalPoints, float revivalPointsMult);
    void InitFromSave(const SaveData_DeathComponent& record, Engine::SceneObject& root);
    SaveData_DeathComponent GetSaveDataObject() const;
    void OnUpdate() override;

    void HitByLifeParticle(float strength, std::int32_t particleItemLevel);
    /// Heals it whole, over a moment.
    void HitByInfiniteHeal();
    /// Heals it whole, at once.
    void InstantHeal(float pointsMultiplier);
    /// Back to life, whatever is left to heal.
    void ReturnToLife();
    void RemoveAllDeathComponents() { ReturnToLife(); }

    /// Something new is drawn below the root.
    void UpdateRendererSetAndAlignVisuals();
    void Flash();
    void TryShowMeter();
    void TryDestroyMeter();
    void StartMeterTimeout(float seconds);
    void TryShowMeterFromPlayerTouch();
    /// Kept where a saved cell was healed in part: its map grade decides on its meter and immunity.
    void SetOriginalDeadLevelValue(std::int32_t value) { m_startingDeadLevel = value; }

    /// The present grade, which falls as the land heals; null when none was set.
    const Velmora::DeadLevel* DeadLevel() const { return m_deadLevel; }
    std::int32_t DeadLevelValue() const { return m_deadLevel ? m_deadLevel->Level : 0; }
    /// Grades have gaps.
    static std::int32_t NearestDeadLevelBelow(std::int32_t level);

    bool NeedsMoreHealing() const { return m_HP_Target > 0; }
    bool IsShowingInfoPopup() const;
    bool IsImmune() const { return m_startingDeadLevel == k_immuneDeadLevel; }
    float HP() const { return m_HP; }
    /// What it got beyond its need. It flies on to other land once this one lives.
    float Overheal() const { return m_HPOverheal; }

  private:
    static constexpr float k_secondsPerFlashStep = 0.25f;

    void UpdateHP();
    void UpdateDeadLevel();
    void UpdateLife();
    void DrainToTarget();
    void TargetHPReached() { StartMeterTimeout(k_METER_TIMEOUT_HEAL_SEQUENCE); }
    void ShowHit(std::int32_t particleItemLevel);
    void GivePoints();
    void ReleaseOverheal();
    void ReleaseDynamicParticle();

    // _Look
    /// 0 is how things look in life.
    void ShowAs(std::int32_t level);
    void UpdateFlash();
    void UpdateMeterTimeout();
    void FitMeterToGrade(Engine::Slider& bar) const;
    void UpdateMeter(Engine::Slider& bar, Engine::Label* label) const;
    Engine::SceneObject* ShowNote(const std::string& templateName, float lift) const;

    const Velmora::DeadLevel* m_deadLevel = nullptr;
    std::int32_t m_startingDeadLevel = 0;
    float m_maxHP = 0;
    float m_HP = 0;
    float m_HPOverheal = 0;
    float m_HP_Target = 0;
    float m_HP_DeltaPerSec = 0;
    std::int32_t m_revivalPoints = 0;
    float m_revivalPointsMultiplier = 1;
    /// Returned to life; this component is on its way out.
    bool Destroyed = false;

    struct GreyRenderer {
        Engine::Handle<Engine::SpriteRenderer> renderer;
        Engine::MaterialRef living;
    };
    Engine::Handle<Engine::SceneObject> m_root;
    std::vector<GreyRenderer> m_spriteRenderers;

    /// The grade shown next while it flashes from life back to its own.
    std::int32_t m_flashStep = 0;
    Timer m_flashFrameTimer;
    bool isInfoTimerActive = false;
    Timer m_meterTimeoutTimer;
    /// A meter, or a text; both can be detached.
    Engine::Handle<Engine::Component> m_infoPopup;
    /// Says so to the finger that rests here, then goes by itself.
    Engine::Handle<Engine::SceneObject> m_immunePopup;
};

}  // namespace Quorlan::Velmora
