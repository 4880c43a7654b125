#include "tests/levels/CampPlayer.h"

#include <algorithm>
#include <iterator>

#include "board/Board.h"
#include "creatures/Enemy.h"
#include "creatures/Monster.h"
#include "economy/BuildMenu_ItemDefinition.h"
#include "economy/Currencies.h"
#include "foundation/Globals.h"
#include "levels/GoalManager.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/economy/CoinWishes.h"
#include "tests/levels/FreeThings.h"
#include "ui/shops/Modal_TimedBundle.h"
#include "ui/toolkit/InterfaceParts.h"

namespace Quorlan::Velmora {

namespace {

constexpr float k_decisionSeconds = 1.5f;
constexpr std::size_t k_roomToWork = 6;

std::size_t Room() {
    return Board::Instance()->EmptyLivingCells.size();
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
/// An open goal names it, or what is made of it.
bool IsAskedFor(const MatchObjectDefinition& kind) {
    const bool isNamed = std::ranges::any_of(GoalManager::StarGoals(), [&kind](const Goal* goal) {
        return !goal->m_completed && goal->PrefabName == kind.PrefabName;
    });
    const MatchObjectDefinition* made = LevelPlayer::WhatItMakes(kind);
    return isNamed || (made && IsAskedFor(*made));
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
    if (kind.IsEgg || kind.HasCategory(CategoryID::MonsterHouse)) return false;
    return kind.ItemLevel <= k_simple ||
           (!kind.Matchable() && DrawnObject::GetObjectCountOfType(kind) > k_enough);
}

/// Three eggs are a dragon; those that lie there already count, and so does a goal.
float CostOfPower(const CoinWish& egg) {
    constexpr float k_worthOfAGoal = 4;
    const MatchObjectDefinition* dragon = LevelPlayer::WhatItMakes(*egg.kind);
    const std::int32_t missing = 3 - DrawnObject::GetObjectCountOfType(*egg.kind) % 3;
    const std::int32_t power = MatchObjectDefinition::Find(dragon->PrefabName)->AsMonsterDef()->DragonPower;
    const float worth = IsAskedFor(*egg.kind) ? k_worthOfAGoal : 1;
    return static_cast<float>(missing * egg.cost) / (worth * static_cast<float>(power));
}

}  // namespace

bool CampPlayer::Move() {
    if (m_hands.OpenNewLand() || FreeThings::TakeOne() || m_hands.CatchWhatTheWindBrings()) return true;
    if (OpenSomething()) return true;
    if (Room() < k_roomToWork && (Merge() || SellSomething())) return true;
    using Deed = bool (CampPlayer::*)();
    static constexpr Deed k_deeds[] = {&CampPlayer::SendADragon, &CampPlayer::Merge,
                                       &CampPlayer::TapSomething, &CampPlayer::Build, &CampPlayer::Buy};
    constexpr std::size_t k_count = std::size(k_deeds);
    if (m_style == Style::NoPlan) m_turn = static_cast<std::size_t>(Globals::RandomInt(0, k_count - 1));
    for (std::size_t tries = k_count; tries > 0; --tries) {
        const Deed deed = k_deeds[m_turn++ % k_count];
        if ((this->*deed)()) return true;
    }
    return SellSomething();
}

bool CampPlayer::Merge() {
    constexpr std::size_t k_bonusMerge = 5;
    constexpr std::size_t k_plainMerge = 3;
    return (m_style == Style::Plan && m_hands.MergeSomething(k_bonusMerge)) ||
           m_hands.MergeSomething(k_plainMerge);
}

template <class Wants>
bool CampPlayer::TapWhat(Wants wants) {
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        const auto& tap = thing->Definition->TapBehavior;
        if (!tap || !thing->Idle() || thing->Dead() || !thing->HasTapsAvailable()) continue;
        if (thing->OnTapRequiresPayment() || m_idleThings.contains(thing->GUID()) || !wants(*thing)) continue;
        const Engine::Handle<DrawnObject> tapped(thing);
        const std::uint64_t id = thing->GUID();
        const std::size_t before = DrawnObject::GetAllDrawnObjects().size();
        m_hands.Tap(*thing);
        if (auto* offer = InterfaceParts::Find<Modal_TimedBundle>()) offer->OnPurchase();
        LevelPlayer::Wait(k_decisionSeconds);
        const bool isUnchanged =
            tapped && tapped->HasTapsAvailable() && DrawnObject::GetAllDrawnObjects().size() == before;
        if (!isUnchanged) return true;
        m_idleThings.insert(id);
    }
    return false;
}

bool CampPlayer::OpenSomething() {
    constexpr std::size_t k_roomForLoot = 3;
    if (Room() < k_roomForLoot) return false;
    return TapWhat([](const DrawnObject& thing) {
        const bool heals = thing.HasCategory(CategoryID::LifeOrbs);
        return (thing.Definition->TapBehavior->DieOnTap && (!heals || Board::Instance()->HasDeadCells())) ||
               thing.HasCategory(CategoryID::GoldChests);
    });
}

bool CampPlayer::TapSomething() {
    if (Room() < k_roomToWork) return false;
    return TapWhat([](const DrawnObject& thing) {
        if (LevelPlayer::IsMoneyForAFullPurse(thing)) return false;
        if (!thing.HasCategory(CategoryID::LifeFlowers) && !thing.HasCategory(CategoryID::LifeOrbs))
            return true;
        if (!Board::Instance()->HasDeadCells()) return false;
        // Young flowers are worth more merged.
        return thing.Definition->TapBehavior->RechargesTaps || !LevelPlayer::WhatItMakes(*thing.Definition);
    });
}

bool CampPlayer::SendADragon() {
    if (m_style == Style::Impatient) return false;
    const auto countFree = [] {
        return std::ranges::count_if(Monster::Monsters, [](auto* dragon) { return HasNothingToDo(*dragon); });
    };
    const auto free = countFree();
    if (free == 0) return false;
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

bool CampPlayer::Build() {
    if (Room() < k_roomToWork || !DrawnObject::Buildables.empty()) return false;
    for (const BuildMenu_ItemDefinition* item : ShopStock::GetBuildings()) {
        if (item->ReadyToUnlock()) ShopSaveManager::NewUnlockActivated(item->SaveID);
        if (!item->Unlocked() || !IsOfUse(*item->ObjectDef)) continue;
        DrawnObject* site = nullptr;
        const std::int32_t cost = item->GetCurrentCost();
        if (!Currencies::CanAfford(item->CurrencyType, cost)) continue;
        if (item->Buy(cost, {}, site) != PurchaseResult::Bought) continue;
        LevelPlayer::Wait(k_decisionSeconds);
        return true;
    }
    return false;
}

bool CampPlayer::Buy() {
    if (Room() < k_roomToWork) return false;
    const std::int32_t coins = Currencies::GetCurrencyAmount(CurrencyID::Emblems);
    std::vector<CoinWish> wishes = CoinWish::All();
    if (m_style != Style::NoPlan) {
        std::erase_if(wishes, [](const CoinWish& wish) { return !wish.kind->IsEgg; });
    }
    // Who plans saves for the next dragon; others take what they can get.
    if (m_style == Style::Plan) {
        std::ranges::sort(wishes, {}, [](const CoinWish& wish) { return CostOfPower(wish); });
    }
    if (m_style == Style::NoPlan) {
        std::erase_if(wishes, [coins](const CoinWish& wish) { return wish.cost > coins; });
        const int last = static_cast<int>(wishes.size()) - 1;
        if (last > 0)
            std::swap(wishes.front(), wishes[static_cast<std::size_t>(Globals::RandomInt(0, last))]);
    }
    if (wishes.empty() || wishes.front().cost > coins) return false;
    DrawnObject* bought = nullptr;
    if (wishes.front().buy(bought) != PurchaseResult::Bought) return false;
    LevelPlayer::Wait(k_decisionSeconds);
    return true;
}

bool CampPlayer::SellSomething() {
    // Fruit is there to be sold; other things only go when there is no room.
    const bool isFull = Room() < k_roomToWork;
    DrawnObject* worst = nullptr;
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        if (!thing->IsInASellableState(false) || thing->Dead() || thing->SellValue() < 1) continue;
        if (!thing->HasCategory(CategoryID::Fruit) && !(isFull && CanBeSpared(*thing))) continue;
        if (!worst || thing->SellValue() < worst->SellValue()) worst = thing;
    }
    if (!worst) return false;
    worst->TrySell(true, false);
    LevelPlayer::Wait(k_decisionSeconds);
    return true;
}

}  // namespace Quorlan::Velmora
