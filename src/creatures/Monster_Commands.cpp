#include <algorithm>

#include "analytics/LevelUtils.h"
#include "creatures/Monster.h"
#include "creatures/Shouts.h"
#include "engine/core/StaticState.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Globals.h"
#include "foundation/PrefabDB.h"
#include "fx/Sounds.h"
#include "levels/GoalManager.h"
#include "text/ScriptTerms.h"
#include "ui/onboard/FloatingText.h"

/// What the player makes dragons do.
namespace Quorlan::Velmora {

using namespace ScriptLocalization;

namespace {

constexpr float k_chanceOfBattleCry = 0.15f;
constexpr float k_chanceOfAnswer = 0.05f;

void ShoutSometimes(float chance, ShoutCategoryID category, const DrawnObject& dragon) {
    if (Globals::Chance(chance)) {
        Shouts::Shout(category, ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, dragon);
    }
}

/// In front of the target, at half its height.
void MarkAsTarget(const DrawnObject& target) {
    Engine::SceneObject* mark = Globals::CreateFromPrefab(PrefabDB::kPrefabName_GameObject_RedTarget);
    if (!mark) return;
    const float height = target.DrawnCenter().y - target.Y();
    mark->SetParentAtOrigin(target.Root());
    mark->SetLocalPosition({0, height, -1});
    Sounds::PlayAt(&AudioManager::SFX_TargetEnemy, mark->Position());
}

}  // namespace

// --- by dragging it onto something ---

bool Monster::UpdateDragTargetFeedback(DrawnObject& target) {
    if (m_monsterState != MonsterStateID::Idle) return false;
    std::string text;
    if (CanFight() && IsAttackable(target)) {
        text = Script::ActionText_Destroy();
    } else if (target.Build_IsAvailable()) {
        text = Script::ActionText_Build();
    } else if (target.Harvest_IsAvailable(AutonomyLevelID::UserDirected)) {
        text = Script::ActionText_Harvest();
    } else {
        return false;
    }
    SetLabel("");
    ShowDropTargetHighlight(target, text);
    return true;
}

void Monster::DroppedOnPotentialActionObject(DrawnObject& target, bool showFeedbackText) {
    if (m_monsterState != MonsterStateID::Idle) return;
    if (CanFight() && IsAttackable(target)) {
        GoalManager::DropDragonOnObject(target);
        InitiatePlayerDirectedAttackOn(target);
        return;
    }
    if (!HasWorkCapacityAvailable()) {
        if (showFeedbackText) {
            FloatingText::CreateInfoText(Script::Info_TooTired(), InfoTextColorID::Red, *this);
        }
        return;
    }
    constexpr AutonomyLevelID k_sent = AutonomyLevelID::UserDirected;
    if (target.TryReserveForBuild(*this)) {
        InitiateBuildOnReservedObject(target, k_sent);
    } else if (target.TryReserveForHarvest(*this, k_sent)) {
        InitiateHarvestOnReservedObject(target, k_sent);
    } else if (target.WorkOnIsAvailable()) {
        InitiateWorkOnObject(target, k_sent);
    } else {
        return;
    }
    GoalManager::DropDragonOnObject(target);
    PlayUserDirectedFeedback();
}

void Monster::InitiateBuildOnReservedObject(DrawnObject& target, AutonomyLevelID autonomy) {
    BeginWork(MonsterStateID::Build, target, autonomy);
}
void Monster::InitiateHarvestOnReservedObject(DrawnObject& target, AutonomyLevelID autonomy) {
    BeginWork(MonsterStateID::Harvest, target, autonomy);
}
void Monster::InitiateWorkOnObject(DrawnObject& target, AutonomyLevelID autonomy) {
    BeginWork(MonsterStateID::WorkOn, target, autonomy);
}

void Monster::BeginWork(MonsterStateID work, DrawnObject& target, AutonomyLevelID autonomy) {
    Begin(work, &target, autonomy);
    if (autonomy == AutonomyLevelID::UserDirected) m_userCampIntent.Set(target, work);
}

void Monster::InitiatePlayerDirectedAttackOn(DrawnObject& target) {
    InitiateAttackOn(target);
    ShoutSometimes(k_chanceOfBattleCry, ShoutCategoryID::BattleCry, *this);
    MarkAsTarget(target);
    m_userCampIntent.Set(target, MonsterStateID::Attack);
}

void Monster::PlayUserDirectedFeedback() {
    // Dragons that are sent together answer with one voice.
    if (std::exchange(s_frameOfLastFeedback, Engine::Time::FrameCount()) != Engine::Time::FrameCount()) {
        Sounds::PlayAt(&AudioManager::SFX_MonsterUserDirectedActionDrop, DrawnObjectPosition());
        Globals::CreateFromPrefabAt(PrefabDB::kPrefabName_Particles_UserDirectedMonster,
                                    ActionTarget()->Position());
    }
    ShoutSometimes(k_chanceOfAnswer, ShoutCategoryID::UserDirect, *this);
}

// --- by tapping what is to be done ---

namespace {

void TellThatNobodyComes(const DrawnObject& target) {
    const auto isOnItsWay = [&target](const Monster* dragon) { return dragon->ActionTarget() == &target; };
    const bool isInUse = target.HasUsers() || target.HasDragonAttackers();
    if (isInUse || std::ranges::any_of(Monster::Monsters, isOnItsWay)) return;
    FloatingText::CreateInfoText(Script::Info_NoDragonsAvailable(), InfoTextColorID::Red, target);
}

/// Neither sent elsewhere nor too tired.
bool IsFree(const Monster& dragon) {
    return !dragon.WasSentByPlayer() && dragon.HasWorkCapacityAvailable();
}

void Send(Monster& dragon, DrawnObject& target) {
    dragon.DroppedOnPotentialActionObject(target, true);
    target.Deselect();
    ++LevelUtils::levelStats.orderCount;
}

/// It would come, and has left off for it.
template <typename WouldCome>
bool TryCall(Monster& dragon, const WouldCome& wouldCome) {
    return dragon.Idle() && wouldCome(dragon) && dragon.SetToIdleIfInterruptible(true);
}

template <typename WouldCome>
Monster* CallFirst(const WouldCome& wouldCome) {
    for (Monster* dragon : Monster::List(Monster::Monsters)) {
        if (TryCall(*dragon, wouldCome)) return dragon;
    }
    return nullptr;
}

}  // namespace

void Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(DrawnObject& target) {
    if (!target.HasActionsAvailable(AutonomyLevelID::UserDirected)) return;
    const auto hasNothingToDo = [](const Monster& dragon) {
        const MonsterStateID state = dragon.MonsterState();
        return IsFree(dragon) && (state == MonsterStateID::Idle || state == MonsterStateID::Wander);
    };
    const auto doesNotFight = [](const Monster& dragon) {
        return IsFree(dragon) && dragon.MonsterState() != MonsterStateID::Attack;
    };
    Monster* dragon = CallFirst(hasNothingToDo);
    if (!dragon) dragon = CallFirst(doesNotFight);
    if (dragon) {
        Send(*dragon, target);
    } else {
        TellThatNobodyComes(target);
    }
}

void Monster::SendAllAvailableToWorkOn(DrawnObject& target) {
    if (!target.WorkOnIsAvailable()) return;
    const auto wouldCome = [](const Monster& dragon) {
        switch (dragon.MonsterState()) {
            case MonsterStateID::Idle:
            case MonsterStateID::Harvest:
            case MonsterStateID::DropItem:
            case MonsterStateID::Wander:
                return IsFree(dragon);
            default:
                return false;
        }
    };
    bool isAnybodySent = false;
    for (Monster* dragon : List(Monsters)) {
        if (!TryCall(*dragon, wouldCome)) continue;
        Send(*dragon, target);
        isAnybodySent = true;
    }
    if (!isAnybodySent) TellThatNobodyComes(target);
}

namespace {

bool IsFreeToFight(const Monster& dragon) {
    return dragon.MonsterState() != MonsterStateID::Attack && dragon.CanFight();
}

}  // namespace

void Monster::TrySendAttackerToTarget(DrawnObject& target) {
    if (Monster* dragon = CallFirst(IsFreeToFight)) {
        dragon->InitiatePlayerDirectedAttackOn(target);
    } else if (target.Definition->Type == MatchObjectDefinitionTypeID::Enemy) {
        // With all else the second tap tells it.
        TellThatNobodyComes(target);
    }
}

void Monster::TrySendAllAttackersToTarget(DrawnObject& enemy) {
    for (Monster* dragon : List(Monsters)) {
        if (TryCall(*dragon, IsFreeToFight)) dragon->InitiatePlayerDirectedAttackOn(enemy);
    }
}

}  // namespace Quorlan::Velmora
