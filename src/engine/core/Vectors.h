#pragma once

#include <algorithm>
#include <cmath>

namespace Quorlan::Engine {

struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    /// The zero vector stays zero.
    Vec2 Normalized() const {
        const float length = Length();
        return length > 0 ? *this / length : Vec2{};
    }
};

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x_, float y_, float z_ = 0) : x(x_), y(y_), z(z_) {}
    constexpr explicit Vec3(Vec2 v, float z_ = 0) : x(v.x), y(v.y), z(z_) {}

    constexpr Vec2 XY() const { return {x, y}; }
    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    constexpr Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    constexpr Vec3& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vec3&) const = default;

    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    /// The zero vector stays zero.
    Vec3 Normalized() const {
        const float length = Length();
        return length > 0 ? *this / length : Vec3{};
    }
};

constexpr Vec3 Scaled(Vec3 a, Vec3 b) {
    return {a.x * b.x, a.y * b.y, a.z * b.z};
}
constexpr float Dot(Vec3 a, Vec3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
constexpr float Dot(Vec2 a, Vec2 b) {
    return a.x * b.x + a.y * b.y;
}
inline float Distance(Vec2 a, Vec2 b) {
    return (a - b).Length();
}
inline float Distance(Vec3 a, Vec3 b) {
    return (a - b).Length();
}

constexpr float Lerp(float a, float b, float t) {
    return a + (b - a) * t;
}
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t) {
    return a + (b - a) * t;
}
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t) {
    return a + (b - a) * t;
}

/// Red, green, blue and opacity, each from 0 to 1.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

constexpr Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

/// An axis-aligned rectangle; y grows upward.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    constexpr bool operator==(const Rect&) const = default;
    constexpr float Right() const { return x + width; }
    constexpr float Top() const { return y + height; }
    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    constexpr bool Overlaps(const Rect& other) const {
        return x < other.Right() && other.x < Right() && y < other.Top() && other.y < Top();
    }
    /// The smallest one around both.
    constexpr Rect JoinedWith(const Rect& other) const {
        const float left = std::min(x, other.x);
        const float bottom = std::min(y, other.y);
        return {left, bottom, std::max(Right(), other.Right()) - left, std::max(Top(), other.Top()) - bottom};
    }
    /// How far it must move to lie within another one; what is larger comes to stand in its middle.
    constexpr Vec2 WayInto(const Rect& room) const {
        return {WayBetween(x, Right(), room.x, room.Right()), WayBetween(y, Top(), room.y, room.Top())};
    }

  private:
    static constexpr float WayBetween(float low, float high, float from, float to) {
        if (high - low > to - from) return (from + to - low - high) / 2;
        return std::max(0.0f, from - low) - std::max(0.0f, high - to);
    }
};

/// An axis-aligned box, kept as centre and half size.
struct Bounds {
    Vec3 center;
    Vec3 extents;

    static constexpr Bounds FromMinMax(Vec3 min, Vec3 max) {
        return {(min + max) * 0.5f, (max - min) * 0.5f};
    }
    constexpr Vec3 Min() const { return center - extents; }
    constexpr Vec3 Max() const { return center + extents; }
    constexpr Vec3 Size() const { return extents * 2; }
    /// Without its depth.
    constexpr Rect Front() const { return {Min().x, Min().y, Size().x, Size().y}; }
    constexpr bool operator==(const Bounds&) const = default;

    constexpr bool Contains(Vec3 p) const {
        const Vec3 a = Min();
        const Vec3 b = Max();
        return p.x >= a.x && p.x <= b.x && p.y >= a.y && p.y <= b.y && p.z >= a.z && p.z <= b.z;
    }
    constexpr void Include(const Bounds& o) {
        const Vec3 a = Min(), b = Max(), c = o.Min(), d = o.Max();
        *this = FromMinMax({std::min(a.x, c.x), std::min(a.y, c.y), std::min(a.z, c.z)},
                           {std::max(b.x, d.x), std::max(b.y, d.y), std::max(b.z, d.z)});
    }
};

}  // namespace Quorlan::Engine
