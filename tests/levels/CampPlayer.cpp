#include "tests/levels/CampPlayer.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "board/Board.h"
#include "creatures/Enemy.h"
#include "creatures/Monster.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/GoalManager.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "levels/LootTable.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/economy/CoinWishes.h"
#include "tests/levels/FreeThings.h"
#include "tests/levels/LevelStars.h"
#include "ui/hud/InLevel_UIEventHandler.h"
#include "ui/shops/Modal_TimedBundle.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_decisionSeconds = 1.5f;

std::size_t Room() {
    return Board::Instance()->EmptyLivingCells.size();
}
/// The more land there is, the more of it dragons fill while he looks elsewhere.
bool IsCrowded() {
    constexpr std::size_t k_least = 6;
    constexpr std::size_t k_oneOf = 20;
    return Room() < std::max(k_least, Board::Instance()->LivingCells.size() / k_oneOf);
}
std::size_t CountOf(CategoryID category) {
    const DrawnObject::List* things = DrawnObject::CategoryObjects.Find(category);
    return things ? things->size() : 0;
}
bool HasNothingToDo(const Monster& dragon) {
    const MonsterStateID state = dragon.MonsterState();
    return dragon.Idle() && !dragon.WasSentByPlayer() && dragon.HasWorkCapacityAvailable() &&
           (state == MonsterStateID::Idle || state == MonsterStateID::Wander);
}
bool IsNamedByAGoal(const MatchObjectDefinition& kind) {
    return std::ranges::any_of(GoalManager::StarGoals(), [&kind](const Goal* goal) {
        return !goal->m_completed && goal->PrefabName == kind.PrefabName;
    });
}
/// A goal names it, or something that is made of it.
bool IsAskedFor(const MatchObjectDefinition& kind) {
    const MatchObjectDefinition* made = LevelPlayer::WhatItMakes(kind);
    return IsNamedByAGoal(kind) || (made && IsAskedFor(*made));
}

/// Dragons, and what a goal waits for.
bool IsWorthMost(const MatchObjectDefinition& kind) {
    return kind.IsEgg || kind.HasCategory(CategoryID::Dragons) || IsAskedFor(kind);
}

/// For a goal, a home for every two dragons, and room in a purse that is half full.
bool IsOfUse(const MatchObjectDefinition& building) {
    if (IsAskedFor(building)) return true;
    const auto isHalfFull = [](CurrencyID currency) {
        return 2 * Currencies::GetCurrencyAmount(currency) > Currencies::CurrencyCaps.Item(currency);
    };
    if (building.HasCategory(CategoryID::CoinStorage)) return isHalfFull(CurrencyID::Emblems);
    if (building.HasCategory(CategoryID::StoneStorage)) return isHalfFull(CurrencyID::Stone);
    return Monster::Monsters.size() > 2 * CountOf(CategoryID::MonsterHouse);
}

/// Little things, and what the camp has many of without being able to merge them.
bool CanBeSpared(const DrawnObject& thing) {
    constexpr int k_simple = 2;
    constexpr std::int32_t k_enough = 3;
    const MatchObjectDefinition& kind = *thing.Definition;
    if (kind.IsEgg || !kind.RequiresCellPlacement || kind.HasCategory(CategoryID::MonsterHouse)) return false;
    return kind.ItemLevel <= k_simple ||
           (!kind.Matchable() && DrawnObject::GetObjectCountOfType(kind) > k_enough);
}

template <class Wants>
DrawnObject::List ForSale(Wants wants) {
    DrawnObject::List things = DrawnObject::GetAllDrawnObjects();
    std::erase_if(things, [&wants](const DrawnObject* thing) {
        return !thing->IsInASellableState(false) || thing->Dead() || thing->SellValue() < 1 || !wants(*thing);
    });
    return things;
}
bool Sell(DrawnObject* thing) {
    thing->TrySell(true);
    LevelPlayer::Wait(k_decisionSeconds);
    return true;
}

/// Three eggs are a dragon; those that lie there already count.
float CostOfPower(const CoinWish& egg) {
    const MatchObjectDefinition* dragon = LevelPlayer::WhatItMakes(*egg.kind);
    const std::int32_t missing = 3 - DrawnObject::GetObjectCountOfType(*egg.kind) % 3;
    const std::int32_t power = MatchObjectDefinition::Find(dragon->PrefabName)->AsMonsterDef()->DragonPower;
    return static_cast<float>(missing * egg.cost) / static_cast<float>(power);
}
bool IsWishOfAGoal(const CoinWish& wish) {
    return IsAskedFor(*wish.kind);
}
/// It leads to what a goal names, or may hold it.
bool HelpsAGoal(const CoinWish& wish) {
    if (IsWishOfAGoal(wish)) return true;
    const auto& tap = wish.kind->TapBehavior;
    const std::vector<ObjectTemplate> loots =
        tap && tap->CreateOnTap ? tap->CreateOnTap->GetAllLoots() : std::vector<ObjectTemplate>();
    return std::ranges::any_of(loots, [](ObjectTemplate loot) {
        const MatchObjectDefinition* kind =
            loot ? MatchObjectDefinition::Find(loot->TemplateName()) : nullptr;
        return kind && IsAskedFor(*kind);
    });
}

}  // namespace

bool CampPlayer::Move() {
    if (TakeTheNextGoal()) return true;
    if (m_hands.OpenNewLand() || FreeThings::TakeOne() || m_hands.CatchWhatTheWindBrings()) return true;
    if (OpenSomething()) return true;
    if (IsCrowded() && (++m_turn % 2 ? Merge() || MakeRoom() : MakeRoom() || Merge())) return true;
    using Deed = bool (CampPlayer::*)();
    static constexpr Deed k_deeds[] = {&CampPlayer::SendADragon,  &CampPlayer::Merge, &CampPlayer::Build,
                                       &CampPlayer::TapSomething, &CampPlayer::Merge, &CampPlayer::Buy};
    constexpr std::size_t k_count = std::size(k_deeds);
    if (m_style == Style::NoPlan) m_turn = static_cast<std::size_t>(Globals::RandomInt(0, k_count - 1));
    for (std::size_t tries = k_count; tries > 0; --tries) {
        const Deed deed = k_deeds[m_turn++ % k_count];
        if ((this->*deed)()) return true;
    }
    return SellFruit();
}

bool CampPlayer::TakeTheNextGoal() {
    const std::vector<Goal*> goals = GoalManager::StarGoals();
    for (int slot = 0; slot < std::ssize(goals); ++slot) {
        const bool isDone = goals[static_cast<std::size_t>(slot)]->m_completed;
        if (!isDone || Game::CurrentLevel->Data().EndGoalInfo(slot)) continue;
        auto* hud = InLevel_UIEventHandler::Instance();
        hud->ToggleGoalInfoPanel(slot);
        LevelPlayer::Wait(k_decisionSeconds);
        hud->NextStar();
        return true;
    }
    return false;
}

bool CampPlayer::Merge() {
    constexpr std::size_t k_bonusMerge = 5;
    constexpr std::size_t k_plainMerge = 3;
    if (m_style != Style::Plan) {
        if (LevelStars::Ask(GoalTypeID::Match5Plus) && m_hands.MergeSomething(k_bonusMerge)) return true;
        const auto catchesTheEye = [](const MatchObjectDefinition&) { return Globals::RandomInt(0, 2) == 0; };
        return m_hands.MergeSomething(k_plainMerge, catchesTheEye) || m_hands.MergeSomething(k_plainMerge);
    }
    return m_hands.MergeSomething(k_bonusMerge, IsWorthMost) ||
           m_hands.MergeSomething(k_plainMerge, IsWorthMost) || m_hands.MergeSomething(k_bonusMerge) ||
           m_hands.MergeSomething(k_plainMerge);
}

template <class Wants>
bool CampPlayer::TapWhat(Wants wants) {
    const DrawnObject::List all = DrawnObject::GetAllDrawnObjects();
    // While one is looked at, others may go.
    for (const auto& thing : std::vector<Engine::Handle<DrawnObject>>(all.begin(), all.end())) {
        if (!thing) continue;
        const auto& tap = thing->Definition->TapBehavior;
        if (!tap || !thing->Idle() || thing->Dead() || !thing->HasTapsAvailable()) continue;
        if (thing->OnTapRequiresPayment() || m_idleThings.contains(thing->GUID()) || !wants(*thing)) continue;
        const std::uint64_t id = thing->GUID();
        const bool hasDoneSomething = m_hands.Tap(*thing);
        if (auto* offer = InterfaceParts::Find<Modal_TimedBundle>()) offer->OnPurchase();
        LevelPlayer::Wait(k_decisionSeconds);
        if (hasDoneSomething) return true;
        m_idleThings.insert(id);
    }
    return false;
}

bool CampPlayer::OpenSomething() {
    return TapWhat([](const DrawnObject& thing) {
        constexpr std::size_t k_roomForLoot = 3;
        const OnTapBehaviorDefinition& tap = *thing.Definition->TapBehavior;
        if (thing.HasCategory(CategoryID::LifeOrbs)) return tap.DieOnTap && Board::Instance()->HasDeadCells();
        // Money, and what waits for its first visitor, need no room.
        return !tap.CreateOnTap || (tap.DieOnTap && Room() >= k_roomForLoot);
    });
}

bool CampPlayer::TapSomething() {
    return TapWhat([](const DrawnObject& thing) {
        const OnTapBehaviorDefinition& tap = *thing.Definition->TapBehavior;
        const bool heals =
            thing.HasCategory(CategoryID::LifeFlowers) || thing.HasCategory(CategoryID::LifeOrbs);
        if (!heals) return !IsCrowded();
        if (LevelStars::Ask(GoalTypeID::Activate, *thing.Definition)) return true;
        if (!Board::Instance()->HasDeadCells()) return false;
        // Young flowers are worth more merged.
        return tap.RechargesTaps || !LevelPlayer::WhatItMakes(*thing.Definition);
    });
}

bool CampPlayer::SendADragon() {
    if (m_style == Style::Impatient) return false;
    const auto countFree = [] {
        return std::ranges::count_if(Monster::Monsters, [](auto* dragon) { return HasNothingToDo(*dragon); });
    };
    const auto free = countFree();
    if (free == 0) return false;
    if (WorkOnTheMonument()) return true;
    for (const DrawnObject::List& things :
         {DrawnObject::Buildables, DrawnObject::LivingDragonBreakables, DrawnObject::Harvestables}) {
        for (DrawnObject* thing : things) {
            if (thing->Dead() || !thing->HasActionsAvailable(AutonomyLevelID::UserDirected)) continue;
            if (thing->HasDragonAttackers()) continue;
            Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(*thing);
            if (countFree() == free) continue;
            LevelPlayer::Wait(k_decisionSeconds);
            return true;
        }
    }
    return false;
}

bool CampPlayer::WorkOnTheMonument() {
    constexpr int k_oneOf = 4;
    constexpr std::size_t k_someDragons = 6;
    if (Monster::Monsters.size() < k_someDragons) return false;
    if (++m_dragonsSent % k_oneOf != 0) return false;
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        if (thing->Dead() || !thing->WorkOnIsAvailable()) continue;
        Monster::SendAllAvailableToWorkOn(*thing);
        LevelPlayer::Wait(k_decisionSeconds);
        return true;
    }
    return false;
}

bool CampPlayer::Build() {
    m_lacksStone = false;
    if (IsCrowded() || !DrawnObject::Buildables.empty()) return false;
    for (const BuildMenu_ItemDefinition* item : ShopStock::GetBuildings()) {
        if (item->ReadyToUnlock()) ShopSaveManager::NewUnlockActivated(item->SaveID);
        if (!item->Unlocked() || !IsOfUse(*item->ObjectDef)) continue;
        DrawnObject* site = nullptr;
        const std::int32_t cost = item->GetCurrentCost();
        if (!Currencies::CanAfford(item->CurrencyType, cost)) {
            m_lacksStone |= item->CurrencyType == CurrencyID::Stone &&
                            cost <= Currencies::CurrencyCaps.Item(CurrencyID::Stone);
            continue;
        }
        if (item->Buy(cost, {}, site) != PurchaseResult::Bought) continue;
        m_idleThings.clear();
        LevelPlayer::Wait(k_decisionSeconds);
        return true;
    }
    return false;
}

const CoinWish* CampPlayer::Choose(std::vector<CoinWish>& wishes) const {
    const auto any = [](std::vector<CoinWish>& some) {
        return some.empty() ? nullptr : &some[Globals::RandomInt(0, static_cast<int>(some.size()) - 1)];
    };
    if (m_style == Style::NoPlan) return any(wishes);
    // Some of the money is for goals, and for stone to build with.
    constexpr int k_oneOf = 3;
    std::vector<CoinWish> forGoals = wishes;
    std::erase_if(forGoals, [this](const CoinWish& wish) {
        return !HelpsAGoal(wish) && !(m_lacksStone && wish.kind->PrefabName == "ChestOfStones_1");
    });
    // What is asked for itself comes before a chest that may hold it.
    if (std::ranges::any_of(forGoals, IsWishOfAGoal)) std::erase_if(forGoals, std::not_fn(IsWishOfAGoal));
    if (m_purchases % k_oneOf == k_oneOf - 1 && !forGoals.empty()) {
        wishes = std::move(forGoals);
        return any(wishes);
    }
    std::erase_if(wishes, [](const CoinWish& wish) { return !wish.kind->IsEgg; });
    // Who plans looks for the next dragon; others take the cheapest.
    if (m_style == Style::Plan) std::ranges::sort(wishes, {}, CostOfPower);
    return wishes.empty() ? nullptr : &wishes.front();
}

bool CampPlayer::Buy() {
    if (IsCrowded()) return false;
    std::vector<CoinWish> wishes = CoinWish::All();
    std::erase_if(wishes, [](const CoinWish& wish) {
        return wish.cost > Currencies::CurrencyCaps.Item(CurrencyID::Emblems);
    });
    const CoinWish* wish = Choose(wishes);
    if (!wish) return false;
    if (!Currencies::CanAfford(CurrencyID::Emblems, wish->cost)) return SellFruit();
    DrawnObject* bought = nullptr;
    if (wish->buy(bought) != PurchaseResult::Bought) return false;
    ++m_purchases;
    // The purse has room for coins that it refused.
    m_idleThings.clear();
    LevelPlayer::Wait(k_decisionSeconds);
    return true;
}

bool CampPlayer::SellFruit() {
    const DrawnObject::List fruit = ForSale([](const DrawnObject& thing) {
        // A goal waits for what can be made of these.
        constexpr std::int32_t k_toMerge = 5;
        const MatchObjectDefinition& kind = *thing.Definition;
        return thing.HasCategory(CategoryID::Fruit) &&
               (!IsAskedFor(kind) || DrawnObject::GetObjectCountOfType(kind) > k_toMerge);
    });
    return !fruit.empty() && Sell(*std::ranges::max_element(fruit, {}, &DrawnObject::SellValue));
}

bool CampPlayer::MakeRoom() {
    DrawnObject::List things = ForSale(
        [](const DrawnObject& thing) { return CanBeSpared(thing) && !IsAskedFor(*thing.Definition); });
    if (things.empty()) things = ForSale(CanBeSpared);
    return !things.empty() && Sell(*std::ranges::min_element(things, {}, &DrawnObject::SellValue));
}

}  // namespace Quorlan::Velmora
