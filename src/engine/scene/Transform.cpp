#include "engine/scene/Transform.h"

#include <numbers>

namespace Quorlan::Engine {

namespace {

constexpr float k_degree = std::numbers::pi_v<float> / 180;

float WrapDegrees(float radians) {
    const float degrees = std::fmod(radians / k_degree + 360.0f, 360.0f);
    return degrees > 359.999f ? 0 : degrees;
}

constexpr Vec3 Cross(Vec3 a, Vec3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

}  // namespace

Rotation Rotation::FromEuler(Vec3 degrees) {
    const auto about = [](Vec3 axis, float angle) {
        const float half = angle * k_degree / 2;
        const float sine = std::sin(half);
        return Rotation{axis.x * sine, axis.y * sine, axis.z * sine, std::cos(half)};
    };
    return about({0, 1, 0}, degrees.y) * about({1, 0, 0}, degrees.x) * about({0, 0, 1}, degrees.z);
}

Vec3 Rotation::ToEuler() const {
    const float sineX = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
    const float aboutX = std::asin(sineX);
    if (std::abs(sineX) > 0.99999f) {
        // Looking straight up or down: all turning is left to one axis.
        return {WrapDegrees(aboutX), WrapDegrees(2 * std::atan2(y, w)), 0};
    }
    const float aboutY = std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y));
    const float aboutZ = std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z));
    return {WrapDegrees(aboutX), WrapDegrees(aboutY), WrapDegrees(aboutZ)};
}

Rotation Rotation::operator*(Rotation o) const {
    return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y - x * o.z + y * o.w + z * o.x,
            w * o.z + x * o.y - y * o.x + z * o.w, w * o.w - x * o.x - y * o.y - z * o.z};
}

Vec3 Rotation::operator*(Vec3 v) const {
    const Vec3 axis{x, y, z};
    const Vec3 twice = Cross(axis, v) * 2;
    return v + twice * w + Cross(axis, twice);
}

Affine Affine::From(Vec3 position, Rotation rotation, Vec3 scale) {
    if (rotation == Rotation{}) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    return {rotation * Vec3{scale.x, 0, 0}, rotation * Vec3{0, scale.y, 0}, rotation * Vec3{0, 0, scale.z},
            position};
}

Affine Affine::operator*(const Affine& o) const {
    return {Direction(o.xAxis), Direction(o.yAxis), Direction(o.zAxis), Point(o.origin)};
}

Affine Affine::Inverse() const {
    const float determinant = Dot(xAxis, Cross(yAxis, zAxis));
    const float inverse = determinant != 0 ? 1 / determinant : 0;
    const Vec3 rowX = Cross(yAxis, zAxis) * inverse;
    const Vec3 rowY = Cross(zAxis, xAxis) * inverse;
    const Vec3 rowZ = Cross(xAxis, yAxis) * inverse;
    return {{rowX.x, rowY.x, rowZ.x},
            {rowX.y, rowY.y, rowZ.y},
            {rowX.z, rowY.z, rowZ.z},
            {-Dot(rowX, origin), -Dot(rowY, origin), -Dot(rowZ, origin)}};
}

}  // namespace Quorlan::Engine
