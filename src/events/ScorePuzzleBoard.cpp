#include "events/ScorePuzzleBoard.h"

#include <algorithm>
#include <set>

#include "objects/kinds/MatchObjectDefinition.h"

namespace Quorlan::Velmora {

using Place = ScorePuzzleBoard::Place;

bool ScorePuzzleBoard::IsPlayAreaFree() const {
    return std::ranges::none_of(places, [](const Place& place) { return place.isPlayArea && place.kind; });
}

bool ScorePuzzleBoard::IsStickyAreaFull() const {
    return std::ranges::none_of(places, [](const Place& place) { return place.isSticky && !place.kind; });
}

bool ScorePuzzleBoard::AnyMovesPossible() const {
    return IsPlayAreaFree() || !IsStickyAreaFull() || CanMatchPlayQueueItems() ||
           CanMatch2ItemsFromQueueWithPlayArea() || CanMatchInPlayArea();
}

bool ScorePuzzleBoard::CanMatchPlayQueueItems() const {
    return std::ranges::any_of(places, [this](const Place& place) {
        return place.isPlayArea && place.kind && CountInPlayArea(*place.kind) >= 3;
    });
}

bool ScorePuzzleBoard::CanMatch2ItemsFromQueueWithPlayArea() const {
    for (std::size_t i = 0; i < places.size(); ++i) {
        const Place& place = places[i];
        if (!place.isSticky || !place.kind || place.kind->AreaInTiles() != 1) continue;
        if (CountInPlayArea(*place.kind) >= 2 && LiesAtPlayArea(i)) return true;
    }
    return false;
}

bool ScorePuzzleBoard::CanMatchInPlayArea() const {
    for (const Place& dropped : places) {
        if (!dropped.isPlayArea || !dropped.kind || !dropped.kind->Matchable()) continue;
        for (std::size_t target = 0; target < places.size(); ++target) {
            const Place& place = places[target];
            // In the play area whatever is there makes room.
            const bool mayBeDropped = place.isPlayArea
                                          ? !place.isDead
                                          : place.isSticky && (!place.kind || place.kind == dropped.kind);
            if (mayBeDropped && WouldMerge(dropped, target)) return true;
        }
    }
    return false;
}

std::array<std::size_t, 4> ScorePuzzleBoard::Neighbors(std::size_t place) const {
    const std::size_t column = place % width;
    return {column > 0 ? place - 1 : k_none, column + 1 < width ? place + 1 : k_none,
            place >= width ? place - width : k_none, place + width < places.size() ? place + width : k_none};
}

std::size_t ScorePuzzleBoard::CountInPlayArea(const MatchObjectDefinition& kind) const {
    if (!kind.Matchable()) return 0;
    return static_cast<std::size_t>(std::ranges::count_if(
        places, [&](const Place& place) { return place.isPlayArea && place.kind == &kind; }));
}

bool ScorePuzzleBoard::LiesAtPlayArea(std::size_t place) const {
    return std::ranges::any_of(Neighbors(place), [this](std::size_t i) {
        return i != k_none && places[i].isPlayArea && !places[i].isDead;
    });
}

bool ScorePuzzleBoard::WouldMerge(const Place& dropped, std::size_t target) const {
    constexpr std::size_t k_fewestPartners = 2;
    std::set<std::size_t> partners;
    std::vector<bool> isSeen(places.size());
    std::vector<std::size_t> reached{target};
    while (!reached.empty()) {
        const std::size_t from = reached.back();
        reached.pop_back();
        for (const std::size_t i : Neighbors(from)) {
            if (i == k_none || isSeen[i] || places[i].kind != dropped.kind) continue;
            isSeen[i] = true;
            reached.push_back(i);
            if (places[i].anchor != dropped.anchor) partners.insert(places[i].anchor);
        }
    }
    return partners.size() >= k_fewestPartners;
}

}  // namespace Quorlan::Velmora
