#pragma once

#include "engine/core/Vectors.h"

namespace Quorlan::Engine {

/// A rotation as a unit quaternion.
struct Rotation {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    /// Degrees about the x, y and z axis; applied z first, then x, then y.
    static Rotation FromEuler(Vec3 degrees);
    /// Each angle from 0 up to 360.
    Vec3 ToEuler() const;
    Rotation Inverse() const { return {-x, -y, -z, w}; }
    Rotation operator*(Rotation o) const;
    Vec3 operator*(Vec3 v) const;
    bool operator==(const Rotation&) const = default;
};

/// Where a point of an object's own space lies in the world.
struct Affine {
    Vec3 xAxis{1, 0, 0};
    Vec3 yAxis{0, 1, 0};
    Vec3 zAxis{0, 0, 1};
    Vec3 origin;

    static Affine From(Vec3 position, Rotation rotation, Vec3 scale);
    Vec3 Point(Vec3 p) const { return xAxis * p.x + yAxis * p.y + zAxis * p.z + origin; }
    Vec3 Direction(Vec3 d) const { return xAxis * d.x + yAxis * d.y + zAxis * d.z; }
    Affine operator*(const Affine& o) const;
    /// A flattened axis (scale 0) comes back as 0 instead of infinity.
    Affine Inverse() const;
};

}  // namespace Quorlan::Engine
