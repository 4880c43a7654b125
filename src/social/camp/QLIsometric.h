#pragma once

#include "board/Board.h"

namespace Quorlan::Velmora {

/// Places of a camp that has no board. What lies higher on the screen lies further back.
namespace QLIsometric {

inline Engine::Vec2 GetPosition2D(float x, float y) {
    return Board::MapGridToWorld(x, y);
}
inline Engine::Vec3 GetPosition3D(float x, float y) {
    const Engine::Vec2 point = GetPosition2D(x, y);
    return Engine::Vec3(point, point.y);
}

}  // namespace QLIsometric

}  // namespace Quorlan::Velmora
