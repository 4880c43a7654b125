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

struct Span {
    int left = 0, bottom = 0, right = -1, top = -1;
    int Count() const { return (right - left + 1) * (top - bottom + 1); }
};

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
    static Grid& grid = *new Grid;
    return grid;
}

std::uint64_t Key(int x, int y) {
    return static_cast<std::uint64_t>(static_cast<std::uint32_t>(x)) << 32 | static_cast<std::uint32_t>(y);
}

int Square(float coordinate) {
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
        ForEachSquare(place.span, [&](std::uint64_t key) { std::erase(TheGrid().squares[key], &collider); });
    }
    place.span = {};
    place.isLarge = false;
}

void PutIn(Collider& collider, Place& place) {
    const Bounds& bounds = collider.WorldBounds();
    const Vec3 low = bounds.Min();
    const Vec3 high = bounds.Max();
    const Span span{Square(low.x), Square(low.y), Square(high.x), Square(high.y)};
    const float squares = (high.x - low.x) * (high.y - low.y) / (k_squareSize * k_squareSize);
    place.isLarge = squares > k_mostSquares || span.Count() > 2 * k_mostSquares;
    if (place.isLarge) {
        TheGrid().large.push_back(&collider);
        return;
    }
    place.span = span;
    ForEachSquare(span, [&](std::uint64_t key) { TheGrid().squares[key].push_back(&collider); });
}

void Settle() {
    for (Collider* collider : std::exchange(TheGrid().moved, {})) {
        const auto found = TheGrid().places.find(collider);
        if (found == TheGrid().places.end()) continue;
        found->second.isWaiting = false;
        TakeOut(*collider, found->second);
        PutIn(*collider, found->second);
    }
}

bool IsNearer(const Collider* a, const Collider* b) {
    const float depthA = a->Object().Position().z;
    const float depthB = b->Object().Position().z;
    return depthA != depthB ? depthA < depthB : a->InstanceId() > b->InstanceId();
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
    Settle();
    std::vector<Collider*> found = TheGrid().large;
    const auto square = TheGrid().squares.find(Key(Square(worldPoint.x), Square(worldPoint.y)));
    if (square != TheGrid().squares.end())
        found.insert(found.end(), square->second.begin(), square->second.end());
    std::erase_if(found, [worldPoint](const Collider* collider) { return !collider->Contains(worldPoint); });
    std::sort(found.begin(), found.end(), IsNearer);
    return found;
}

Collider* FirstAt(Vec2 worldPoint) {
    const std::vector<Collider*> found = AllAt(worldPoint);
    return found.empty() ? nullptr : found.front();
}

}  // namespace Quorlan::Engine::Picking
