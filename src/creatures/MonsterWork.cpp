#include <algorithm>

#include "creatures/Monster.h"
#include "creatures/MonsterActions.h"
#include "creatures/MonsterAnim.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/Time.h"
#include "engine/widgets/Slider.h"
#include "foundation/PrefabDB.h"
#include "objects/Component_Constructible.h"
#include "objects/WorkableOn.h"

namespace Quorlan::Velmora {

namespace {

using UseState = BeingSubState_UseObjectStateID;

/// Goes to its target and works there, until that is gone or the player takes it up.
class WorkAction : public MonsterAction {
  public:
    using MonsterAction::MonsterAction;

    void Step() final {
        if (m_dragon.BadActionTarget()) {
            m_dragon.SetToIdle();
        } else if (m_dragon.BeingSubState_UseObjectState == UseState::EnRoute) {
            const float hurry =
                m_dragon.WasSentByPlayer() ? Monster::k_userDirectedMoveSpeedMultiplier : 1.0f;
            m_dragon.Update_EnRoute(m_dragon.BeingDef().WalkSpeed * hurry);
        } else if (m_dragon.BeingSubState_UseObjectState == UseState::JustArrivedAtObject) {
            m_dragon.BeingSubState_UseObjectState = UseState::UsingObject;
            Arrive(*m_dragon.ActionTarget());
        } else if (m_dragon.ActionTarget()->Selected()) {
            m_dragon.SetToIdle();
        } else {
            Work(*m_dragon.ActionTarget());
        }
    }

  protected:
    bool HasArrived() const { return m_dragon.BeingSubState_UseObjectState == UseState::UsingObject; }
    virtual void Arrive(DrawnObject& target) = 0;
    virtual void Work(DrawnObject& target) = 0;
};

class HarvestAction : public WorkAction {
  public:
    using WorkAction::WorkAction;

    void Leave() override {
        if (HasArrived()) MonsterAnim::StopHarvest(m_dragon);
        if (DrawnObject* target = m_dragon.ActionTarget()) target->ReleaseFromHarvestReservation(m_dragon);
    }

  protected:
    void Arrive(DrawnObject& target) override {
        m_secondsLeft = m_secondsNeeded =
            target.Definition->HarvestSeconds / m_dragon.MonsterDef().HarvestSpeedMultiplier;
        m_dragon.DetachProgressBar();
        m_dragon.AttachProgressBar(PrefabDB::kPrefabName_ProgressBar_InWorldHarvest,
                                   [this](Engine::Slider& bar, Engine::Label*) {
                                       bar.SetValue((m_secondsNeeded - m_secondsLeft) / m_secondsNeeded);
                                   });
        MonsterAnim::PlayHarvest(m_dragon);
    }
    void Work(DrawnObject& target) override {
        m_secondsLeft -= Engine::Time::Delta();
        if (m_secondsLeft <= 0) FinishHarvest(target);
    }

  private:
    void FinishHarvest(DrawnObject& target) {
        DrawnObject* yield = target.Harvest();
        if (!yield) {
            m_dragon.SetToIdle();
            return;
        }
        // Taking it up ends the harvest. Only then may tiredness send the dragon to bed.
        m_dragon.CarryAndDrop(*yield);
        m_dragon.TryUseAWorkCapacity();
    }

    float m_secondsNeeded = 1;
    float m_secondsLeft = 0;
};

/// Both kinds of hammering look the same.
class HammerAction : public WorkAction {
  public:
    using WorkAction::WorkAction;
    void Leave() override {
        if (HasArrived()) MonsterAnim::StopBuild(m_dragon);
        if (DrawnObject* target = m_dragon.ActionTarget()) target->ReleaseFromUse(m_dragon);
    }

  protected:
    void Arrive(DrawnObject& /*target*/) override {
        MonsterAnim::PlayBuild(m_dragon);
        m_dragon.TryUseAWorkCapacity();
    }
};

class BuildAction : public HammerAction {
  public:
    using HammerAction::HammerAction;

  protected:
    void Work(DrawnObject& target) override {
        target.Constructible->AddProgress(Engine::Time::Delta() * m_dragon.MonsterDef().BuildSpeedMultiplier);
    }
};

class WorkOnAction : public HammerAction {
  public:
    using HammerAction::HammerAction;

  protected:
    void Arrive(DrawnObject& target) override {
        if (!target.WorkableComponent) {
            Engine::DeveloperErrors::Report(
                "Dragon is trying to Work On an object that has now WorkableOn component: " +
                target.ToString());
        }
        m_unitOfWork.Reset();
        HammerAction::Arrive(target);
    }
    void Work(DrawnObject& target) override {
        m_unitOfWork.Update(Engine::Time::Delta());
        if (target.WorkableComponent) {
            const auto strength = static_cast<float>(std::max(m_dragon.Definition->VisibleLevel, 0));
            target.WorkableComponent->AddWorkProgress(Engine::Time::Delta() / m_unitOfWork.OriginalTime() *
                                                      strength);
        }
        if (m_unitOfWork.Going()) return;
        if (!m_dragon.HasWorkCapacityAvailable()) {
            m_dragon.SetToIdle();
            return;
        }
        m_unitOfWork.Reset();
        m_dragon.TryUseAWorkCapacity();
    }

  private:
    Timer m_unitOfWork{0.5f};
};

}  // namespace

NewAction NewHarvestAction(Monster& dragon) {
    return std::make_unique<HarvestAction>(dragon);
}
NewAction NewBuildAction(Monster& dragon) {
    return std::make_unique<BuildAction>(dragon);
}
NewAction NewWorkOnAction(Monster& dragon) {
    return std::make_unique<WorkOnAction>(dragon);
}

}  // namespace Quorlan::Velmora
