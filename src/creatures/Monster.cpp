#include "creatures/Monster.h"

#include <algorithm>

#include "analytics/Track.h"
#include "board/Board.h"
#include "creatures/MonsterAnim.h"
#include "creatures/OwnedMonsterManager.h"
#include "creatures/QLDragonSleepingController.h"
#include "creatures/Shouts.h"
#include "engine/core/DeveloperErrors.h"
#include "engine/core/StaticState.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Debug.h"
#include "foundation/Globals.h"
#include "foundation/Rarity.h"
#include "foundation/VelmoraAppConfig.h"
#include "fx/MusicManager.h"
#include "game/Game.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelDataManager.h"
#include "text/ScriptTerms.h"
#include "text/TextFormat.h"
#include "ui/books/Menu_DragonBook.h"
#include "ui/onboard/FloatingText.h"

namespace Quorlan::Velmora {

using Engine::DeveloperErrors::Report;

Monster::List Monster::Monsters;
Monster::List Monster::ActiveMonsters;
Monster::List Monster::BestBuilders;
std::int32_t Monster::TotalDragonPower = 0;
std::int64_t Monster::s_frameOfLastFeedback = -1;
std::int32_t Monster::s_earnedAdditionalConcurrentHarvesters = 0;
UberDictionary<std::uint64_t, std::uint64_t> Monster::LoadingSleeperToHomeGuidMap(
    "LoadingSleeperToHomeGuidMap", "Monster");
UberDictionary<std::uint64_t, std::uint64_t> Monster::LoadingRelaxerToHomeGuidMap(
    "LoadingRelaxerToHomeGuidMap", "Monster");

namespace {

const StaticState::Registration s_resetDragonsOfTheScene(StaticState::Lifetime::Scene, "dragons of the scene",
                                                         Monster::Monster_SceneChangeCleanup);
const StaticState::Registration s_resetHarvesters(StaticState::Lifetime::Player, "earned harvesters", [] {
    Monster::s_earnedAdditionalConcurrentHarvesters = 0;
});

bool Contains(const Monster::List& list, const Monster* dragon) {
    return std::ranges::find(list, dragon) != list.end();
}

}  // namespace

void Monster::Describe(Engine::TypeDescriber<Monster>& type) {
    type.Field("m_root", &Monster::m_root);
    type.Method("TweenRotateByOnCompleteCallback", &Monster::TweenRotateByOnCompleteCallback);
    type.Method("TweenBuildOnUpdateCallback", &Monster::TweenBuildOnUpdateCallback);
}

Monster::Monster() : m_actions(MakeMonsterActions(*this)) {}
Monster::~Monster() = default;

void Monster::Monster_SceneChangeCleanup() {
    Monsters.clear();
    ActiveMonsters.clear();
    BestBuilders.clear();
    TotalDragonPower = 0;
    s_frameOfLastFeedback = -1;
    // Of sleepers whose dragon never came back.
    LoadingSleeperToHomeGuidMap.Clear();
    LoadingRelaxerToHomeGuidMap.Clear();
}

// --- coming ---

void Monster::OnCreate() {
    Being::OnCreate();
    m_idleTimer = Timer(k_idleTimeRange);
}

void Monster::MainInitialization() {
    if (std::exchange(m_hasJoined, true)) return;
    Being::MainInitialization();
    if (!HasSavablePosition() || IsDying() || !Game::CurrentLevel) return;
    JoinAll();
    InitLevelIDs();
    if (!LoadedFromSave) RefreshWorkCapacity(0);
    if (Game::InAHomeArea() && !m_beingHomeObject) {
        if (const DrawnObject::List* houses = CategoryObjects.Find(CategoryID::MonsterHouse)) {
            m_beingHomeObject = Globals::RandomElement(*houses);
        }
    }
    TryTrackNewDragonPower();
    if (!LoadedFromSave) JustBorn();
    const bool isBedtime = Game::InAHomeArea() && VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE() &&
                           QLDragonSleepingController::AreDragonsSleeping();
    if (isBedtime) TrySendToSleep();
}

void Monster::JoinAll() {
    Monsters.push_back(this);
    const auto isNoFaster = [this](const Monster* other) {
        return other->MonsterDef().BuildSpeedMultiplier <= MonsterDef().BuildSpeedMultiplier;
    };
    BestBuilders.insert(std::ranges::find_if(BestBuilders, isNoFaster), this);
    m_isListed = true;
}

void Monster::InitLevelIDs() {
    m_currentLevelID = Game::CurrentLevel->ID();
    if (Game::InAHomeArea() && !HasAHome()) m_homeLevelID = m_currentLevelID;
    OwnedMonsterManager::UpdateMonsterData(*this);
}

bool Monster::IsHome() const {
    return HasAHome() && Game::CurrentLevel && m_homeLevelID == Game::CurrentLevel->ID();
}

bool Monster::IsActive() const {
    return Contains(ActiveMonsters, this);
}

void Monster::JustBorn() {
    ActiveMonsters.push_back(this);
    TryShowGreeting();
    if (MusicManager::Exists()) MusicManager::Instance()->TryStartOrContinueTrack();
    if (FirstName.empty()) {
        const std::string name = ScriptLocalization::Get(
            k_dragonNameBaseLocKey + std::to_string(Globals::RandomInt(0, k_maxDragonNameIndex)));
        // The first of all gets its name from the player.
        if (LevelDataManager::GetNumLevelsWon() > 0) FirstName = name;
    }
    TryAddExtraActionsOnBeingHatched();
}

void Monster::TakeNameOf(const DrawnObject& leader) {
    const auto* dragon = dynamic_cast<const Monster*>(&leader);
    if (dragon && !dragon->FirstName.empty()) FirstName = dragon->FirstName;
}

void Monster::TryShowGreeting() {
    constexpr float k_secondsUntilGreeting = 2;
    if (!Game::InLevelOrHome()) return;
    if (!Game::InAHomeArea() && !Globals::Chance(k_chanceOfDragonGreeting)) return;
    CallAfter(k_secondsUntilGreeting, [this] {
        if (IsDying() || Selected()) return;
        MonsterAnim::PlayJoy(*this);
        Shouts::Shout(ShoutCategoryID::Hi, ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, *this);
    });
}

void Monster::TryAddExtraActionsOnBeingHatched() {
    if (!Game::InAHomeArea() || Definition->ItemLevel != 1) return;
    const std::int32_t bonus = TotalDragonPower <= 1   ? 8
                               : TotalDragonPower == 2 ? 7
                               : TotalDragonPower < 10 ? 6
                                                       : 5;
    m_workCapacityInitial = m_workCapacityLeft += bonus;
}

// --- dragon power ---

namespace {

constexpr float k_secondsUntilHeadline = 4;

}  // namespace

void Monster::Specific_ThrowDragonPowerFloatingText(std::int32_t deltaToShow) {
    if (DragonPowerHeadlineStyle != DragonPowerHeadlineStyleID::OverallDelta || !Game::InAHomeArea()) return;
    const Engine::Handle<Monster> self(this);
    Board::Instance()->CallAfter(k_secondsUntilHeadline, [self, lastSeen = Position(), deltaToShow] {
        if (self) {
            FloatingText::CreateDragonPowerUp(self->Root(), deltaToShow);
        } else {
            FloatingText::CreateDragonPowerUpAtLocation(lastSeen, deltaToShow);
        }
    });
}

void Monster::TryTrackNewDragonPower() {
    if (std::exchange(m_dragonPowerTalliedThisLoad, true)) return;
    TotalDragonPower += MonsterDef().DragonPower;
    GoalManager::DragonPowerChanged(TotalDragonPower);
    // Only now its power counts for the book's button, also when it came out of an orb.
    if (Game::CurrentLevel->LoadComplete) Menu_DragonBook::TryUpdateDragonBookPIP(*this);
    if (LoadedFromSave || !Game::InAHomeArea()) return;
    Track::DragonPowerIncreased(Game::CurrentLevel->ID(), *this, TotalDragonPower);
    if (DragonPowerHeadlineStyle != DragonPowerHeadlineStyleID::SpecificToEveryDragon) return;
    CallAfter(k_secondsUntilHeadline,
              [this] { FloatingText::CreateDragonPowerUp(Root(), MonsterDef().DragonPower); });
}

void Monster::ReduceDragonPower() {
    if (!std::exchange(m_dragonPowerTalliedThisLoad, false)) return;
    TotalDragonPower -= MonsterDef().DragonPower;
    GoalManager::DragonPowerChanged(TotalDragonPower);
}

void Monster::LevelLoadComplete() {
    GoalManager::DragonPowerChanged(TotalDragonPower);
}

void Monster::CheatDragonPowerTo(std::int32_t power) {
    TotalDragonPower = power;
    GoalManager::DragonPowerChanged(TotalDragonPower);
}

// --- going ---

void Monster::DestroyDrawnObject(DeathReasonID reason) {
    TryEjectFromHome();
    // Whatever it was at is free for others again. What it carries is put down below.
    Action().Leave();
    m_monsterState = MonsterStateID::Idle;
    const bool isOwned = m_isListed && reason != DeathReasonID::UnSummoned;
    LeaveAll();
    ReduceDragonPower();
    Being::DestroyDrawnObject(reason);
    if (isOwned) OwnedMonsterManager::TryRemoveMonster(*this);
}

void Monster::LeaveAll() {
    if (!std::exchange(m_isListed, false)) return;
    const auto leave = [this](List& list, const char* name) {
        if (std::erase(list, this) > 0) return;
        Report(std::string("Trying to remove Monster from ") + name +
               " List, but it isn't there: " + ToString());
    };
    leave(Monsters, "Monsters");
    leave(BestBuilders, "Best Builders");
    std::erase(ActiveMonsters, this);
}

// --- what it does ---

void Monster::OnUpdate() {
    Being::OnUpdate();
    if (!Game::CurrentLevel || Game::IsSimulationPaused() || !Idle()) return;
    const Engine::Vec2 before = Position2D();
    Action().Step();
    LeanIntoFlight(Position2D() != before);
}

void Monster::LeanIntoFlight(bool flies) {
    if (std::exchange(m_isFlying, flies) == flies) return;
    const bool isAtWork = BeingSubState_UseObjectState > BeingSubState_UseObjectStateID::JustArrivedAtObject;
    if (flies) {
        MonsterAnim::PlayFly(*this);
    } else if (!isAtWork) {
        MonsterAnim::StopFly(*this);
    }
}

void Monster::Begin(MonsterStateID state, DrawnObject* target, AutonomyLevelID autonomy) {
    Action().Leave();
    m_monsterState = state;
    Being::SetToIdle();
    AutonomyLevel = autonomy;
    m_actionTarget = target;
    if (target) {
        BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::EnRoute;
        // However quickly the player has put it there, it doesn't fly past.
        StopGliding();
    }
    Action().Enter();
}

void Monster::SetToWander() {
    Begin(MonsterStateID::Wander);
    BeingSubState_DropItemState = BeingSubState_DropItemID::PausingToThink;
}

void Monster::CarryAndDrop(DrawnObject& object) {
    Begin(MonsterStateID::DropItem);
    Being::CarryAndDrop(object);
    m_idleTimer.TimeTravelTo(k_idleTimeRangeJustHarvested.Random());
}

void Monster::JustDroppedCarryItem(DrawnObject& object, bool forcedByPlayer) {
    if (forcedByPlayer) return;
    if (object.TryReserveForBuild(*this)) {
        InitiateBuildOnReservedObject(object, AutonomyLevelID::Autonomous);
    } else {
        MonsterAnim::PlayJoy(*this);
    }
}

void Monster::LacksRoom() {
    FloatingText::CreateInfoText(ScriptLocalization::Script::Info_NeedMoreSpace(), InfoTextColorID::Red,
                                 *this);
}

bool Monster::SetToIdleIfInterruptible(bool allowForceDropOfItem) {
    return Action().TryInterrupt(allowForceDropOfItem);
}

void Monster::Save_TryForceAllMonstersToIdle() {
    for (Monster* dragon : List(Monsters)) dragon->SetToIdleIfInterruptible(false);
}

std::int32_t Monster::CountNumInState(MonsterStateID state) {
    return static_cast<std::int32_t>(std::ranges::count(Monsters, state, &Monster::MonsterState));
}

namespace {

std::int32_t NumHarvesters() {
    return Monster::CountNumInState(MonsterStateID::Harvest) +
           Monster::CountNumInState(MonsterStateID::DropItem);
}

}  // namespace

bool Monster::HarvesterCapHit() {
    return NumHarvesters() >= NumConcurrentHarvestersAllowed();
}

bool Monster::HarvesterCapForHomeStartHit() {
    return NumHarvesters() > 0;
}

bool Monster::WouldBoardBeTooFullOfActiveMonstersWithNMore(std::int32_t n) {
    return static_cast<std::int32_t>(ActiveMonsters.size()) + n >= k_maxActiveMonsters;
}

// --- how tired it is ---

bool Monster::HasWorkCapacityAvailable() const {
    return m_workCapacityLeft >= 1 || !Game::InAHomeArea();
}

void Monster::TryUseAWorkCapacity() {
    using CampSleep = QLDragonSleepingController;
    if (!Game::InAHomeArea()) return;
    if (!VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) {
        m_workCapacityLeft = std::max(m_workCapacityLeft - 1, 0);
    } else if (CampSleep::AreDragonsSleeping()) {
        TrySendToSleep();
    } else if (!CampSleep::TryUseAction()) {
        CampSleep::RefreshDragonSleepStatus();
    }
}

void Monster::RefreshWorkCapacity(std::int32_t bonusEnergy) {
    m_workCapacityLeft = m_workCapacityInitial = MonsterDef().WorkCapacity() + bonusEnergy;
}

void Monster::ForceSleep() {
    m_workCapacityLeft = 0;
    TrySendToSleep();
}

// --- its home tells it ---

void Monster::SetActiveState(bool active) {
    Root()->SetActive(active);
    std::erase(ActiveMonsters, this);
    if (active) ActiveMonsters.push_back(this);
}

void Monster::ExitedHome(bool setToWander, DrawnObject& home) {
    m_beingHomeObject = &home;
    if (setToWander) {
        SetToWander();
    } else {
        SetToIdle();
    }
}

void Monster::TryEjectFromHome() {
    if (!HomeCurrentlyInside) return;
    if (auto* home = HomeCurrentlyInside->Object().GetComponent<DragonHome>()) {
        home->ForceDragonOutOfHome(*this, /* spreadOut */ false, /* setToWander */ false);
    }
}

// --- in the player's hands ---

void Monster::Select() {
    Being::Select();
    SetToIdleIfInterruptible(true);
    SetLabel(FirstName);
}

void Monster::Deselect() {
    Being::Deselect();
    SetLabel("");
}

std::string Monster::GetDescriptionForInfoBar() const {
    using namespace ScriptLocalization;
    if (VelmoraAppConfig::IS_NEW_DRAGON_SLEEPING_ACTIVE()) {
        return Script::Rarity_Dragon_Label() + " " + (Definition->Rarity ? Definition->Rarity->Name() : "");
    }
    const std::string actions = Game::InAHomeArea()
                                    ? TextFormat::Fill(Script::Dragon_ActionsLeft_Counted(),
                                                       {std::to_string(m_workCapacityLeft),
                                                        std::to_string(MonsterDef().WorkCapacity())})
                                    : Script::Dragon_ActionsLeft_Unlimited();
    return actions + " " + Being::GetDescriptionForInfoBar();
}

bool Monster::MayMerge() const {
    return Being::MayMerge() && !Summoned();
}

bool Monster::TryClaimForMatch(DrawnObject& requesterToIgnore) {
    return !Summoned() && !InAHome() && IsActive() && Being::TryClaimForMatch(requesterToIgnore);
}

}  // namespace Quorlan::Velmora
