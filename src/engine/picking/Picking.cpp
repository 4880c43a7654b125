/*
 * Finds the colliders under a point by filing them in a hashed grid of squares, with a separate
 * list for large ones. Add and MarkMoved merely queue a collider; the next query calls Settle,
 * which files the queued ones by their present bounds. A query then tests the large list and the
 * one square that holds the point, and ranks the hits.
 */
#include "engine/picking/Picking.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <unordered_map>

#include "engine/picking/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Quorlan::Engine::Picking {

namespace {

constexpr float k_squareSize = 2;
// What covers more squares than this is kept in a list of its own and looked at in every query.
constexpr int k_mostSquares = 64;

// By default right lies left of left, so the span is empty: Count gives 0 and ForEachSquare visits
// nothing.
struct Span {
    int left = 0, bottom = 0, right = -1, top = -1;
    int Count() const { return (right - left + 1) * (top - bottom + 1); }
    bool operator==(const Span&) const = default;
};

// Where a collider is filed now, which may lag behind its bounds. isWaiting means it is already
// queued in moved, so that it isn't queued twice.
struct Place {
    Span span;
    bool isLarge = false;
    bool isWaiting = false;
};

struct Grid {
    std::unordered_map<std::uint64_t, std::vector<Collider*>> squares;
    std::vector<Collider*> large;
    std::unordered_map<Collider*, Place> places;
    std::vector<Collider*> moved;
};

Grid& TheGrid() {
    // Allocated and not freed, so colliders that go while the program ends still find a grid.
    static Grid& grid = *new Grid;
    return grid;
}

std::uint64_t Key(int x, int y) {
    // x fills the upper half and y the lower. The cast to 32 bits first keeps the sign of a
    // negative y out of x's half: (1, -1) gives 0x1FFFFFFFF.
    return static_cast<std::uint64_t>(static_cast<std::uint32_t>(x)) << 32 | static_cast<std::uint32_t>(y);
}

int Square(float coordinate) {
    // Rounds down, so -0.5 falls in square -1 and not in 0. The clamp keeps the value within what
    // an int can hold.
    return static_cast<int>(std::floor(std::clamp(coordinate / k_squareSize, -1e9f, 1e9f)));
}

template <class F>
void ForEachSquare(const Span& span, F visit) {
    for (int x = span.left; x <= span.right; ++x) {
        for (int y = span.bottom; y <= span.top; ++y) visit(Key(x, y));
    }
}

void TakeOut(Collider& collider, Place& place) {
    if (place.isLarge) {
        std::erase(TheGrid().large, &collider);
    } else {
        // Goes by the span noted when it was filed, for the bounds may have moved on since.
        ForEachSquare(place.span, [&](std::uint64_t key) { std::erase(TheGrid().squares[key], &collider); });
    }
    place.span = {};
    place.isLarge = false;
}

Span SpanOf(const Collider& collider) {
    const Vec3 low = collider.WorldBounds().Min();
    const Vec3 high = collider.WorldBounds().Max();
    return {Square(low.x), Square(low.y), Square(high.x), Square(high.y)};
}

void PutIn(Collider& collider, Place& place) {
    const Span span = SpanOf(collider);
    const Vec3 size = collider.WorldBounds().Size();
    const float squares = size.x * size.y / (k_squareSize * k_squareSize);
    // The count catches thin shapes of little area: 1000 by 0.1 has the area of 25 squares but
    // crosses at least 500. Its limit is doubled because edges cut squares: 15 by 15 has the area
    // of about 56 but may touch 81.
    place.isLarge = squares > k_mostSquares || span.Count() > 2 * k_mostSquares;
    if (place.isLarge) {
        TheGrid().large.push_back(&collider);
        // The span stays empty, so Settle finds it different and weighs the size again after a
        // move; one that has shrunk returns to the grid.
        return;
    }
    place.span = span;
    ForEachSquare(span, [&](std::uint64_t key) { TheGrid().squares[key].push_back(&collider); });
}

void Settle() {
    for (Collider* collider : std::exchange(TheGrid().moved, {})) {
        const auto found = TheGrid().places.find(collider);
        // A collider removed since it was queued is still in the list. Its address is looked up
        // before it is followed.
        if (found == TheGrid().places.end()) continue;
        found->second.isWaiting = false;
        // Most things only sway where they are.
        if (SpanOf(*collider) == found->second.span) continue;
        TakeOut(*collider, found->second);
        PutIn(*collider, found->second);
    }
}

struct Hit {
    Collider* collider;
    Collider::Touch touch;
    SortKey key;

    bool IsBefore(const Hit& o) const {
        // A better touch wins over a nearer picture. Equal keys are settled by the larger
        // InstanceId, so the order doesn't depend on the grid.
        if (touch != o.touch) return touch > o.touch;
        return key == o.key ? collider->InstanceId() > o.collider->InstanceId() : o.key.IsBelow(key);
    }
};

std::vector<Hit> HitsAt(Vec2 worldPoint) {
    Settle();
    std::vector<Hit> hits;
    constexpr std::size_t k_usualCount = 8;
    hits.reserve(k_usualCount);
    const auto touch = [&](const std::vector<Collider*>& colliders) {
        for (Collider* collider : colliders) {
            const Collider::Touch how = collider->TouchAt(worldPoint);
            if (how != Collider::Touch::None) hits.push_back({collider, how, collider->Key()});
        }
    };
    touch(TheGrid().large);
    // A collider is filed either here or in the large list, and one square is read, so it can't be
    // hit twice.
    const auto square = TheGrid().squares.find(Key(Square(worldPoint.x), Square(worldPoint.y)));
    if (square != TheGrid().squares.end()) touch(square->second);
    return hits;
}

}  // namespace

void Add(Collider& collider) {
    TheGrid().places.try_emplace(&collider);
    MarkMoved(collider);
}

void Remove(Collider& collider) {
    const auto found = TheGrid().places.find(&collider);
    if (found == TheGrid().places.end()) return;
    TakeOut(collider, found->second);
    TheGrid().places.erase(found);
}

void MarkMoved(Collider& collider) {
    const auto found = TheGrid().places.find(&collider);
    if (found == TheGrid().places.end() || found->second.isWaiting) return;
    found->second.isWaiting = true;
    TheGrid().moved.push_back(&collider);
}

std::vector<Collider*> AllAt(Vec2 worldPoint) {
    std::vector<Hit> hits = HitsAt(worldPoint);
    std::ranges::sort(hits, &Hit::IsBefore);
    std::vector<Collider*> found;
    found.reserve(hits.size());
    for (const Hit& hit : hits) found.push_back(hit.collider);
    return found;
}

Collider* FirstAt(Vec2 worldPoint) {
    const std::vector<Hit> hits = HitsAt(worldPoint);
    // Picks the same collider that AllAt puts first, without sorting the rest.
    return hits.empty() ? nullptr : std::ranges::min_element(hits, &Hit::IsBefore)->collider;
}

}  // namespace Quorlan::Engine::Picking
