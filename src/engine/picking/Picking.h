#pragma once

#include <vector>

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

class Collider;

/// What lies under a point of the world. Colliders stand in a grid, so a query looks at few of them.
namespace Picking {

/// All live colliders under the point: first those that show there, then those that it just misses; each from
/// the front to the back, as they are drawn.
std::vector<Collider*> AllAt(Vec2 worldPoint);
Collider* FirstAt(Vec2 worldPoint);

// --- for colliders ---
void Add(Collider& collider);
void Remove(Collider& collider);
void MarkMoved(Collider& collider);

}  // namespace Picking

}  // namespace Quorlan::Engine
