#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <tuple>

namespace engine {

struct Vec2 {
    float x = 0;
    float y = 0;

    friend bool operator==(const Vec2&, const Vec2&) = default;
    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Vec2 operator/(Vec2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    Vec2 operator-() const { return {-x, -y}; }

    float length() const { return std::hypot(x, y); }
    float distance(Vec2 other) const { return (*this - other).length(); }
};

struct Size {
    float width = 0;
    float height = 0;

    friend bool operator==(const Size&, const Size&) = default;
};

/// A rectangle by its lower left corner. Edges belong to it.
struct Rect {
    Vec2 origin;
    Size size;

    Rect() = default;
    Rect(Vec2 origin, Size size) : origin(origin), size(size) {}
    Rect(float x, float y, float width, float height) : origin{x, y}, size{width, height} {}

    friend bool operator==(const Rect&, const Rect&) = default;
    float minX() const { return origin.x; }
    float minY() const { return origin.y; }
    float midX() const { return origin.x + size.width / 2; }
    float midY() const { return origin.y + size.height / 2; }
    float maxX() const { return origin.x + size.width; }
    float maxY() const { return origin.y + size.height; }
    bool contains(Vec2 p) const { return p.x >= minX() && p.x <= maxX() && p.y >= minY() && p.y <= maxY(); }
    bool intersects(const Rect& other) const {
        return maxX() >= other.minX() && other.maxX() >= minX() && maxY() >= other.minY() && other.maxY() >= minY();
    }
    Rect unite(const Rect& other) const {
        float x = std::min(minX(), other.minX()), y = std::min(minY(), other.minY());
        return {x, y, std::max(maxX(), other.maxX()) - x, std::max(maxY(), other.maxY()) - y};
    }
};

/// A plane transformation: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    friend bool operator==(const Transform&, const Transform&) = default;
    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// The smallest upright rectangle around the transformed one.
    Rect apply(const Rect& rect) const;
    Transform inverted() const;
    /// Joins two transforms: first `inner`, then `outer`.
    friend Transform operator*(const Transform& outer, const Transform& inner) {
        return {outer.a * inner.a + outer.c * inner.b,
                outer.b * inner.a + outer.d * inner.b,
                outer.a * inner.c + outer.c * inner.d,
                outer.b * inner.c + outer.d * inner.d,
                outer.a * inner.tx + outer.c * inner.ty + outer.tx,
                outer.b * inner.tx + outer.d * inner.ty + outer.ty};
    }
};

inline constexpr float radiansPerDegree = std::numbers::pi_v<float> / 180;

/// The cosine (x) and sine (y) of an angle, exact for quarter turns.
inline Vec2 directionOf(float degrees) {
    // Every moving sprite asks in every frame: within 45 degrees of a quarter turn, short series are as exact as a float.
    auto quarters = int64_t(degrees * (1 / 90.f) + (degrees < 0 ? -0.5f : 0.5f));
    float angle = (degrees - float(quarters * 90)) * radiansPerDegree, square = angle * angle;
    float sine = angle * (1 + square * (-1 / 6.f + square * (1 / 120.f - square * (1 / 5040.f))));
    float cosine = 1 + square * (-1 / 2.f + square * (1 / 24.f + square * (-1 / 720.f + square * (1 / 40320.f))));
    if (quarters & 1) std::tie(cosine, sine) = std::pair(-sine, cosine);
    return quarters & 2 ? Vec2{-cosine, -sine} : Vec2{cosine, sine};
}

/// Scales, and then turns clockwise to a direction.
inline Transform turnedAndScaled(Vec2 direction, Vec2 scale) {
    return {direction.x * scale.x, -direction.y * scale.x, direction.y * scale.y, direction.x * scale.y, 0, 0};
}

struct Color3 {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;

    friend bool operator==(const Color3&, const Color3&) = default;
};

struct Color4 {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    uint8_t a = 255;

    Color4() = default;
    Color4(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    Color4(Color3 color, uint8_t a = 255) : r(color.r), g(color.g), b(color.b), a(a) {}
    friend bool operator==(const Color4&, const Color4&) = default;
    Color3 opaque() const { return {r, g, b}; }
};

/// A colour as it looks through another one: white leaves it as it is.
inline Color4 tinted(Color4 color, Color4 tint) {
    auto share = [](uint8_t a, uint8_t b) { return uint8_t((a * b + 127) / 255); };
    return {share(color.r, tint.r), share(color.g, tint.g), share(color.b, tint.b), share(color.a, tint.a)};
}

inline constexpr Color3 white{255, 255, 255};
inline constexpr Color3 black{0, 0, 0};

}  // namespace engine
