#include "tests/levels/LevelPlayer.h"

#include <algorithm>
#include <functional>
#include <set>

#include <gtest/gtest.h>

#include "board/Board.h"
#include "board/Cell.h"
#include "board/Component_FogArea.h"
#include "board/FogMap.h"
#include "engine/core/Random.h"
#include "engine/drive/Frame.h"
#include "foundation/Globals.h"
#include "game/Game.h"
#include "levels/Goal.h"
#include "levels/Level.h"
#include "levels/LevelData.h"
#include "objects/DrawnObject.h"
#include "objects/kinds/MatchObjectDefinition.h"
#include "objects/kinds/OnTapBehaviorDefinition.h"
#include "tests/levels/DragonOrders.h"
#include "tests/levels/LevelStars.h"
#include "tests/levels/WhatToKeep.h"

namespace Quorlan::Velmora {

namespace {

constexpr std::size_t k_plainMerge = 3;
constexpr std::size_t k_bonusMerge = 5;
constexpr float k_dragSeconds = 1.5f;
constexpr float k_tapSeconds = 0.3f;

using Cells = std::vector<Cell*>;
using Group = std::set<const Cell*>;

int Random(std::size_t count) {
    return static_cast<int>(Engine::Random::Int(0, static_cast<int>(count) - 1));
}
template <class Items>
auto& AnyOf(const Items& items) {
    return *items[static_cast<std::size_t>(Random(items.size()))];
}

bool IsThere(const DrawnObject& thing) {
    return thing.Idle() && (thing.m_metaCell || !thing.RequiresCellPlacement());
}
bool CanBeMoved(const DrawnObject& thing) {
    return IsThere(thing) && !thing.Dead() && thing.Definition->Draggable && thing.IsInADraggableState();
}
bool AreAlike(const DrawnObject& thing, const DrawnObject& other) {
    return thing.Definition == other.Definition || thing.IsValidInputCategoryMatch(other);
}
/// All that merges with it, and itself.
DrawnObject::List LikeThings(const DrawnObject& thing) {
    DrawnObject::List alike = DrawnObject::GetAllDrawnObjects();
    std::erase_if(alike,
                  [&](const DrawnObject* other) { return !IsThere(*other) || !AreAlike(thing, *other); });
    return alike;
}

Cells NeighborsOf(const Cell& cell) {
    Cells neighbors = {cell.Left(), cell.Right(), cell.Up(), cell.Down()};
    std::erase(neighbors, nullptr);
    return neighbors;
}
bool Holds(const Cell& cell, const DrawnObject& like) {
    return cell.Occupant() && cell.Occupant()->Idle() && AreAlike(like, *cell.Occupant());
}
/// All that would merge with a thing that is put there.
Group GroupAround(const Cell& place, const DrawnObject& like, const Cell* emptied = nullptr) {
    Group group;
    Cells open = NeighborsOf(place);
    while (!open.empty()) {
        const Cell* cell = open.back();
        open.pop_back();
        if (cell == &place || cell == emptied || !Holds(*cell, like) || !group.insert(cell).second) continue;
        const Cells next = NeighborsOf(*cell);
        open.insert(open.end(), next.begin(), next.end());
    }
    return group;
}

/// Where others wait for the last one: beside its place, and one behind each of them, but nowhere so many
/// that they merge too soon.
Cells PlacesAround(const Cell& last, const DrawnObject& like) {
    Cells places;
    const auto isGood = [&](const Cell* cell) {
        return cell != &last && cell->EmptyAndAlive() && !cell->IsLockedKeyhole() &&
               GroupAround(*cell, like, &last).empty() && std::ranges::find(places, cell) == places.end();
    };
    std::ranges::copy_if(NeighborsOf(last), std::back_inserter(places), isGood);
    for (std::size_t beside = places.size(); beside-- > 0;) {
        for (Cell* behind : NeighborsOf(*places[beside])) {
            const Cells around = NeighborsOf(*behind);
            const auto touched = std::ranges::count_if(
                around, [&](Cell* cell) { return std::ranges::find(places, cell) != places.end(); });
            if (touched != 1 || !isGood(behind)) continue;
            places.push_back(behind);
            break;
        }
    }
    return places;
}

/// A plan that can't go on by itself takes the win as it is. What only time brings is worth a longer wait.
float Patience() {
    return WhatToKeep::WhatTimeBrings() ? 300 : 45;
}

bool IsWhatWins(const MatchObjectDefinition& kind) {
    return kind.PrefabName == Game::CurrentLevel->Data().LevelCompletion_PrefabName;
}
/// One of each kind that merges, the least first.
DrawnObject::List KindsThatMerge() {
    DrawnObject::List kinds;
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        const auto isOfItsKind = [thing](auto* other) { return other->Definition == thing->Definition; };
        if (!thing->Definition->Matchable() || IsWhatWins(*thing->Definition) || !IsThere(*thing)) continue;
        if (LevelStars::AskToLeaveAlone(*thing->Definition)) continue;
        if (WhatToKeep::IsWrongLastPiece(*thing->Definition)) continue;
        if (std::ranges::none_of(kinds, isOfItsKind)) kinds.push_back(thing);
    }
    std::ranges::sort(kinds, {}, [](auto* thing) {
        return std::pair(thing->Definition->ItemLevel, thing->Definition->PrefabName);
    });
    return kinds;
}
/// What a merge there gives may merge on by itself, until the level is won.
bool WouldWin(const MatchObjectDefinition& kind, const Cell& place, std::size_t size) {
    const MatchObjectDefinition* made = LevelPlayer::WhatItMakes(kind);
    if (!made) return false;
    // Fives give two each.
    const std::size_t madeAtOnce = size / k_plainMerge + size / k_bonusMerge;
    const std::int32_t wanted = Game::CurrentLevel->Data().LevelCompletion_PrefabAmount;
    if (IsWhatWins(*made)) {
        return DrawnObject::GetObjectCountOfType(*made) + static_cast<std::int32_t>(madeAtOnce) >= wanted;
    }
    // These fly apart.
    if (!made->RequiresCellPlacement) return false;
    const Cells around = NeighborsOf(place);
    const auto next = std::ranges::find_if(
        around, [&](const Cell* cell) { return cell->Occupant() && cell->Occupant()->Definition == made; });
    const std::size_t alike =
        madeAtOnce + (next == around.end() ? 0 : GroupAround(place, *(*next)->Occupant()).size());
    return alike >= k_plainMerge && WouldWin(*made, place, alike);
}
/// Something that the level asks for is made of it.
bool IsNeededForMerges(const MatchObjectDefinition& kind) {
    const auto isAskedFor = [](const MatchObjectDefinition& made) {
        return IsWhatWins(made) || LevelStars::AskFor(made);
    };
    const MatchObjectDefinition* made = LevelPlayer::WhatItMakes(kind);
    return made && (isAskedFor(*made) || IsNeededForMerges(*made));
}
}  // namespace

const MatchObjectDefinition* LevelPlayer::WhatItMakes(const MatchObjectDefinition& kind) {
    if (!kind.Matchable()) return nullptr;
    const std::vector<ObjectTemplate> outputs = kind.GetMatchOutputList();
    return outputs.empty() ? nullptr : MatchObjectDefinition::Find(outputs.front()->TemplateName());
}

LevelPlayer::Result LevelPlayer::Play(float longestSeconds) {
    const Level& level = *Game::CurrentLevel;
    while (level.State() == LevelStateID::Playing && level.PlayerTime() < longestSeconds) {
        const float before = level.PlayerTime();
        const bool hasMoved = m_style == Style::Chance ? MoveByChance() : MoveByPlan();
        Wait(m_thinkingSeconds);
        m_idleSeconds = hasMoved ? 0 : m_idleSeconds + level.PlayerTime() - before;
        if (level.PlayerTime() == before) break;
    }
    const float seconds = level.PlayerTime();
    const auto starsForDeeds = [&level] {
        return std::ranges::count_if(level.Data().ActiveStarGoals, [](const Goal* goal) {
            return goal->m_completed && goal->GoalType != GoalTypeID::Score;
        });
    };
    const auto deeds = starsForDeeds();
    // What comes to life after a win gives points, and may earn the star for them.
    const bool isWon = level.State() == LevelStateID::Complete;
    while (isWon && level.CompletedState() < LevelCompleteStateID::UnSummon) Wait(1);
    EXPECT_EQ(starsForDeeds(), deeds) << "earned by the celebration, " << level.ID();
    const int stars = level.Data().GetNumStarGoalsComplete();
    return {isWon, seconds, stars, level.Points, m_moves, LevelStars::Missed()};
}

void LevelPlayer::Wait(float seconds) {
    constexpr float k_frame = 1 / 20.0f;
    for (float left = seconds; left > 0 && Game::CurrentLevel; left -= k_frame) Engine::RunFrame(k_frame);
}

void LevelPlayer::Drag(DrawnObject& thing, Cell& place) {
    ++m_moves;
    thing.Select();
    thing.UpdateDragOrClickTargetCell(Board::Instance()->GetMetaCell_CenteredOn(place.Center(), thing));
    const Engine::Handle<DrawnObject> held = &thing;
    Wait(k_dragSeconds / 2);
    if (held) thing.PlayerDroppedFromDrag();
    if (held) thing.Deselect();
    Wait(k_dragSeconds / 2);
}

void LevelPlayer::DragOffGrid(DrawnObject& thing, Engine::Vec2 point) {
    ++m_moves;
    thing.Select();
    const Engine::Vec2 way = point - thing.Position2D();
    thing.SetRootPosition(point);
    thing.OnDrag(way);
    thing.PlayerDroppedFromDrag();
    thing.Deselect();
    Wait(k_dragSeconds);
}

bool LevelPlayer::Tap(DrawnObject& thing) {
    ++m_moves;
    const Engine::Handle<DrawnObject> tapped = &thing;
    const std::int32_t tapsBefore = thing.m_tapsLeft;
    thing.ConfirmedTap();
    // At once: a flower may get the next tap back any moment.
    const bool hasWorked = thing.m_tapsLeft != tapsBefore;
    Wait(k_tapSeconds);
    return hasWorked || !tapped || !tapped->Idle();
}

bool LevelPlayer::CatchWhatTheWindBrings() {
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        if (!thing->IsAdrift || !thing->RequiresCellPlacement() || !thing->Idle()) continue;
        if (thing->X() < Board::Instance()->Bounds().Min().x) continue;
        ++m_moves;
        thing->Select();
        Wait(k_tapSeconds);
        thing->Deselect();
        return true;
    }
    return false;
}

bool LevelPlayer::MergeAnything() {
    for (const DrawnObject* kind : Globals::RandomizedListCopy(KindsThatMerge())) {
        if (!kind->RequiresCellPlacement()) {
            if (MergeOffGrid(*kind)) return true;
            continue;
        }
        const Merge merge = PlanMerge(*kind, k_plainMerge, true);
        if (merge.moves.empty()) continue;
        Do(merge);
        return true;
    }
    return false;
}

bool LevelPlayer::MoveByChance() {
    constexpr std::size_t k_looksUpEach = 4;
    if (Random(k_looksUpEach) == 0 && (CatchWhatTheWindBrings() || OpenNewLand())) return true;
    DrawnObject::List things = DrawnObject::GetAllDrawnObjects();
    std::erase_if(things, [](const DrawnObject* thing) { return !CanBeMoved(*thing); });
    if (things.empty()) return false;
    DrawnObject& thing = AnyOf(things);
    if (thing.Definition->TapBehavior && thing.HasTapsAvailable() && Random(2) == 0) {
        Tap(thing);
        return true;
    }
    const DrawnObject& other = AnyOf(LikeThings(thing));
    if (!thing.RequiresCellPlacement()) {
        DragOffGrid(thing, other.Position2D());
        return true;
    }
    Cells places = NeighborsOf(other.m_metaCell.Anchor());
    std::erase_if(places, [](const Cell* cell) { return !cell->EmptyAndAlive(); });
    if (&other == &thing || places.empty()) return false;
    Drag(thing, AnyOf(places));
    return true;
}

bool LevelPlayer::MoveByPlan() {
    const auto merge = [this] {
        if (m_style == Style::Threes) return MergeAnything();
        return MergeSomething(k_bonusMerge) || MergeSomething(k_plainMerge);
    };
    if (DragonOrders::GiveOne()) {
        ++m_moves;
        Wait(k_dragSeconds);
        return true;
    }
    if (OpenNewLand() || CatchWhatTheWindBrings()) return true;
    // Flowers need time between taps; meanwhile there are other things to do.
    const bool hasMoved = m_turn++ % 2 ? TapSomethingUseful() || merge() : merge() || TapSomethingUseful();
    return hasMoved || (HasLostPatience() && MoveByChance());
}

bool LevelPlayer::TapSomethingUseful() {
    const Board& board = *Board::Instance();
    constexpr std::size_t k_roomForLoot = 4;
    const bool hasRoom = board.EmptyLivingCells.size() >= k_roomForLoot;
    const bool mayHeal = board.HasDeadCells() && !WhatToKeep::LastSleepingLand();
    for (DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        const MatchObjectDefinition& kind = *thing->Definition;
        if (!kind.TapBehavior || !CanBeMoved(*thing) || !thing->HasTapsAvailable()) continue;
        if (thing->OnTapRequiresPayment() || IsWhatWins(kind)) continue;
        const bool heals =
            kind.HasCategory(CategoryID::LifeFlowers) || kind.HasCategory(CategoryID::LifeOrbs);
        if (!kind.TapBehavior->RechargesTaps && IsNeededForMerges(kind)) continue;
        const bool isUseful = LevelStars::Ask(GoalTypeID::Activate, kind) || (heals ? mayHeal : hasRoom);
        const std::uint64_t id = thing->GUID();
        if (!isUseful || m_idleThings.contains(id)) continue;
        if (!Tap(*thing)) m_idleThings.insert(id);
        return true;
    }
    return false;
}

bool LevelPlayer::OpenNewLand() {
    for (auto& [group, fog] : Board::Instance()->m_fogMap->FogAreas) {
        // Golden land costs money, and its offer would stop time.
        if (!fog->FogGoal() || !fog->FogGoal()->m_completed || fog->IsPremium()) continue;
        fog->Tapped();
        return true;
    }
    for (Cell* cell : Board::Instance()->AllCells) {
        if (!cell->IsLockedKeyhole() || cell->Dead()) continue;
        for (DrawnObject* key : DrawnObject::GetAllDrawnObjects()) {
            if (key->Definition != cell->KeyObjectDefinition || !CanBeMoved(*key)) continue;
            if (!WhatToKeep::MayBeGivenAway(*key)) continue;
            Drag(*key, *cell);
            return true;
        }
    }
    return false;
}

bool LevelPlayer::HasLostPatience() const {
    return m_style == Style::Threes || m_idleSeconds > Patience();
}

bool LevelPlayer::MayWin() const {
    return LevelStars::AllAreIn() || HasLostPatience();
}

bool LevelPlayer::OneDragWins() {
    for (const DrawnObject* thing : DrawnObject::GetAllDrawnObjects()) {
        if (!CanBeMoved(*thing) || !thing->m_metaCell) continue;
        const Cell& home = thing->m_metaCell.Anchor();
        // What stands there is pushed aside.
        for (const Cell* place : Board::Instance()->LivingCells) {
            if (place == &home || place->IsLockedKeyhole()) continue;
            const std::size_t together = GroupAround(*place, *thing, &home).size() + 1;
            if (together >= k_plainMerge && WouldWin(*thing->Definition, *place, together)) return true;
        }
    }
    return false;
}

bool LevelPlayer::IsTooEarly(const DrawnObject& kind, const Merge& merge) const {
    if (MayWin()) return false;
    const Group group = GroupAround(*merge.moves.back().place, kind);
    const bool wakesLand = std::ranges::any_of(group, &Cell::Dead);
    if (wakesLand && WhatToKeep::LastSleepingLand()) return true;
    if (const std::size_t merges = LevelStars::MergesLeft(*kind.Definition)) {
        // As many as are asked for must remain possible with what is there.
        return merge.size >= k_bonusMerge &&
               LikeThings(kind).size() < merge.size + (merges - 1) * k_plainMerge;
    }
    // There will be five of them, if only one waits.
    constexpr float k_shortWhile = 25;
    constexpr float k_nothingChanges = 5;
    const bool mayWait =
        m_idleSeconds < k_nothingChanges && Game::CurrentLevel->PlayerTime() - m_lastMerge < k_shortWhile;
    return merge.size < k_bonusMerge && mayWait && LevelStars::Ask(GoalTypeID::Match5Plus) &&
           LikeThings(kind).size() >= k_bonusMerge;
}

bool LevelPlayer::MergeSomething(std::size_t size, Wants wants) {
    Merge best;
    // Who has only the win left to earn leaves all else alone, unless nothing else can be done.
    const bool hurries = LevelStars::AllAreIn();
    bool bestIsNeeded = false;
    for (const DrawnObject* kind : KindsThatMerge()) {
        if (!wants(*kind->Definition)) continue;
        const bool isNeeded = !hurries || IsNeededForMerges(*kind->Definition);
        if (!isNeeded && (size == k_bonusMerge || bestIsNeeded)) continue;
        if (!kind->RequiresCellPlacement()) {
            if (size == k_plainMerge && MergeOffGrid(*kind)) return true;
            continue;
        }
        Merge merge = PlanMerge(*kind, size, MayWin());
        if (merge.moves.empty() || IsTooEarly(*kind, merge)) continue;
        const bool isBetter = isNeeded > bestIsNeeded || merge.moves.size() < best.moves.size();
        if (!best.moves.empty() && !isBetter) continue;
        best = std::move(merge);
        bestIsNeeded = isNeeded;
    }
    if (best.moves.empty()) return false;
    Do(best);
    return true;
}

void LevelPlayer::Do(const Merge& merge) {
    for (const auto& [guid, place] : merge.moves) {
        DrawnObject** thing = DrawnObject::GuidMap.Find(guid);
        if (!thing || !CanBeMoved(**thing)) break;
        Drag(**thing, *place);
    }
    m_lastMerge = Game::CurrentLevel->PlayerTime();
}

bool LevelPlayer::MergeOffGrid(const DrawnObject& kind) {
    using Handle = Engine::Handle<DrawnObject>;
    // They live: when it is their turn they may sleep in a home, have merged, or be gone. Guests don't merge.
    const auto isReady = [](const Handle& thing) {
        return thing && CanBeMoved(*thing) && thing->Object().IsActive() && thing->MayMerge();
    };
    const DrawnObject::List alike = LikeThings(kind);
    std::vector<Handle> things(alike.begin(), alike.end());
    std::erase_if(things, std::not_fn(isReady));
    if (things.size() < k_plainMerge) return false;
    const MatchObjectDefinition* made = WhatItMakes(*kind.Definition);
    if (made && IsWhatWins(*made) && !MayWin()) return false;
    // Over land, where players look for them; and they don't stay where something tall stands.
    const Board& board = *Board::Instance();
    const auto middle = std::ranges::find_if(
        things, [&](const Handle& thing) { return board.GetCell(thing->Position2D()) != nullptr; });
    if (middle != things.end()) std::iter_swap(things.begin(), middle);
    if (middle == things.end() || m_isBadPlace) DragOffGrid(*things[0], AnyOf(board.LivingCells).Center());
    for (std::size_t i = 1; i < k_plainMerge && isReady(things[0]); ++i) {
        if (isReady(things[i])) DragOffGrid(*things[i], things[0]->Position2D());
    }
    m_isBadPlace = isReady(things[0]);
    return true;
}

LevelPlayer::Merge LevelPlayer::PlanMerge(const DrawnObject& kind, std::size_t size, bool mayWin) {
    const DrawnObject::List things = LikeThings(kind);
    Merge best;
    if (things.size() < size) return best;
    const auto isOfItsKind = [&](const DrawnObject* thing) { return thing->Definition == kind.Definition; };
    const Cells& free = Board::Instance()->EmptyLivingCells;
    for (Cell* last : free) {
        if (last->IsLockedKeyhole()) continue;
        const Group group = GroupAround(*last, kind);
        DrawnObject::List others;
        std::ranges::copy_if(things, std::back_inserter(others), [&](const DrawnObject* thing) {
            return CanBeMoved(*thing) && !group.contains(&thing->m_metaCell.Anchor());
        });
        // The last one decides what they become.
        std::ranges::stable_partition(others, isOfItsKind);
        if (others.empty() || !isOfItsKind(others.front())) continue;
        std::vector<Move> moves;
        std::size_t together = group.size() + 1;
        for (Cell* place : PlacesAround(*last, kind)) {
            if (together >= size || others.size() < 2) break;
            moves.push_back({others.back()->GUID(), place});
            others.pop_back();
            ++together;
        }
        if (together < size || (!mayWin && WouldWin(*kind.Definition, *last, together))) continue;
        moves.push_back({others.front()->GUID(), last});
        if (best.moves.empty() || moves.size() < best.moves.size()) best = {std::move(moves), together};
    }
    if (!best.moves.empty()) return best;
    // All of them lie together already: one steps aside first, and comes back.
    for (const DrawnObject* thing : things) {
        Cell& home = thing->m_metaCell.Anchor();
        const std::size_t together = GroupAround(home, kind).size() + 1;
        if (!CanBeMoved(*thing) || !isOfItsKind(thing) || together < size) continue;
        if (!mayWin && WouldWin(*kind.Definition, home, together)) continue;
        for (Cell* aside : free) {
            if (GroupAround(*aside, kind, &home).empty() && !aside->IsLockedKeyhole())
                return {{{thing->GUID(), aside}, {thing->GUID(), &home}}, together};
        }
    }
    return best;
}

}  // namespace Quorlan::Velmora
