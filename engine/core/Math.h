#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

// Left-handed space, y up, z forward; a yaw of +90 degrees turns forward to the right. All angles in degrees.
namespace engine {

constexpr float DegreesToRadians = std::numbers::pi_v<float> / 180;

inline float Lerp(float a, float b, float t) { return a + (b - a) * std::clamp(t, 0.0F, 1.0F); }
inline float LerpFree(float a, float b, float t) { return a + (b - a) * t; }

struct Vector2 {
    float x = 0, y = 0;
    Vector2 operator+(Vector2 b) const { return {x + b.x, y + b.y}; }
    Vector2 operator-(Vector2 b) const { return {x - b.x, y - b.y}; }
    Vector2 operator-() const { return {-x, -y}; }
    Vector2 operator*(float s) const { return {x * s, y * s}; }
    Vector2 operator/(float s) const { return {x / s, y / s}; }
    Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    bool operator==(const Vector2&) const = default;
    float Length() const { return std::hypot(x, y); }
    Vector2 Normalized() const {
        const float length = Length();
        return length > 1e-5F ? *this / length : Vector2{};
    }
};

struct Vector3 {
    float x = 0, y = 0, z = 0;
    Vector3 operator+(Vector3 b) const { return {x + b.x, y + b.y, z + b.z}; }
    Vector3 operator-(Vector3 b) const { return {x - b.x, y - b.y, z - b.z}; }
    Vector3 operator-() const { return {-x, -y, -z}; }
    Vector3 operator*(float s) const { return {x * s, y * s, z * s}; }
    Vector3 operator*(Vector3 b) const { return {x * b.x, y * b.y, z * b.z}; }
    Vector3 operator/(float s) const { return {x / s, y / s, z / s}; }
    Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    Vector3& operator*=(float s) { return *this = *this * s; }
    bool operator==(const Vector3&) const = default;
    float LengthSquared() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(LengthSquared()); }
    // Zero for a vector that has no direction.
    Vector3 Normalized() const {
        const float length = Length();
        return length > 1e-5F ? *this / length : Vector3{};
    }
    Vector2 XY() const { return {x, y}; }
    Vector3 Flat() const { return {x, 0, z}; }
};
inline constexpr Vector3 Up{0, 1, 0}, Right{1, 0, 0}, Forward{0, 0, 1}, Zero3{0, 0, 0}, One3{1, 1, 1};

inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * std::clamp(t, 0.0F, 1.0F); }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * std::clamp(t, 0.0F, 1.0F); }
inline float AngleBetween(Vector3 a, Vector3 b) {
    return std::acos(std::clamp(Dot(a.Normalized(), b.Normalized()), -1.0F, 1.0F)) / DegreesToRadians;
}
inline Vector3 MoveTowards(Vector3 from, Vector3 to, float step) {
    const float distance = Distance(from, to);
    return distance <= step || distance < 1e-6F ? to : from + (to - from) * (step / distance);
}

struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
    bool operator==(const Vector4&) const = default;
};

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;
    bool operator==(const Quaternion&) const = default;

    static Quaternion AngleAxis(float degrees, Vector3 axis);
    // Turned about z first, then x, then y.
    static Quaternion Euler(Vector3 degrees);
    static Quaternion Yaw(float degrees) { return AngleAxis(degrees, Up); }
    static Quaternion LookAlong(Vector3 forward, Vector3 up = Up);
    static Quaternion FromTo(Vector3 from, Vector3 to);

    Quaternion operator*(const Quaternion& b) const {
        return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y + y * b.w + z * b.x - x * b.z,
                w * b.z + z * b.w + x * b.y - y * b.x, w * b.w - x * b.x - y * b.y - z * b.z};
    }
    Vector3 operator*(Vector3 v) const {
        const Vector3 u{x, y, z};
        return u * (2 * Dot(u, v)) + v * (w * w - Dot(u, u)) + Cross(u, v) * (2 * w);
    }
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;
    Vector3 EulerAngles() const;  // each from 0 to 360
};
Quaternion Slerp(Quaternion a, Quaternion b, float t);
Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees);
float AngleBetween(Quaternion a, Quaternion b);

// Columns one after the other, as OpenGL takes them.
struct Matrix4 {
    std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static Matrix4 Place(Vector3 position, Quaternion rotation, Vector3 scale);
    // Left-handed: looks along +z; depth runs from -1 to 1.
    static Matrix4 Perspective(float verticalDegrees, float aspect, float nearPlane, float farPlane);
    static Matrix4 Orthographic(float left, float right, float bottom, float top, float nearPlane, float farPlane);

    Matrix4 operator*(const Matrix4& b) const;
    Vector4 operator*(Vector4 v) const;
    Vector3 Point(Vector3 p) const {
        return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
                m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
    }
    Vector3 Direction(Vector3 d) const {
        return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z,
                m[2] * d.x + m[6] * d.y + m[10] * d.z};
    }
    Matrix4 Inverse() const;
    bool operator==(const Matrix4&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // x and y are the lower left corner
    bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    Vector2 Centre() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rect&) const = default;
};

struct Ray {
    Vector3 origin, direction;
    Vector3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
