#pragma once
// Vectors, rotations, boxes and colours. Space is left-handed: x right, y up, z forward; a positive yaw turns clockwise
// seen from above. Only the projection of a camera flips it for the screen.
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtx/component_wise.hpp>
#include <string>
#include <string_view>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Vec2Int = glm::ivec2;
using Vec3Int = glm::ivec3;
using Quat = glm::quat;
using Mat4 = glm::mat4;

inline constexpr float kPi = 3.14159274f;
inline const Quat kNoRotation{1, 0, 0, 0};

inline float Clamp01(float x) { return x < 0 ? 0 : x > 1 ? 1 : x; }

// Blends with the share held between 0 and 1; the Unclamped form goes on past the ends.
template <class T>
T LerpUnclamped(const T& a, const T& b, float t) {
    return a + (b - a) * t;
}
template <class T>
T Lerp(const T& a, const T& b, float t) {
    return LerpUnclamped(a, b, Clamp01(t));
}
inline Quat Slerp(const Quat& a, const Quat& b, float t) { return glm::slerp(a, b, Clamp01(t)); }
inline float InverseLerp(float a, float b, float x) { return a == b ? 0 : Clamp01((x - a) / (b - a)); }

float MoveTowards(float from, float to, float most);
Vec3 MoveTowards(const Vec3& from, const Vec3& to, float most);
bool Approximately(float a, float b);

// Degrees about x, y and z, applied in the order z, x, y.
Quat Euler(const Vec3& degrees);
inline Quat Euler(float x, float y, float z) { return Euler(Vec3(x, y, z)); }
Vec3 EulerAngles(const Quat& rotation);

// Places a thing: scale first, then turn, then move.
Mat4 Placement(const Vec3& position, const Quat& rotation, const Vec3& scale);
inline Vec3 TransformPoint(const Mat4& m, const Vec3& p) { return Vec3(m * Vec4(p, 1)); }
inline Vec3 TransformDirection(const Mat4& m, const Vec3& d) { return Vec3(m * Vec4(d, 0)); }

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static Color FromHex(std::string_view text);  // "#RRGGBB" or "#RRGGBBAA"
    std::string ToHex() const;                    // RRGGBBAA
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend Color operator+(const Color& x, const Color& y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend Color operator-(const Color& x, const Color& y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend Color operator*(const Color& x, float s) { return {x.r * s, x.g * s, x.b * s, x.a * s}; }
    friend Color operator*(const Color& x, const Color& y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    bool operator==(const Color&) const = default;
};

// A rectangle by its lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    Vec2 Size() const { return {width, height}; }
    bool Contains(const Vec2& p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    bool Contains(const Rect& o) const { return o.x >= x && o.Right() <= Right() && o.y >= y && o.Top() <= Top(); }
    bool Overlaps(const Rect& o) const { return o.x < Right() && o.Right() > x && o.y < Top() && o.Top() > y; }
    Rect Inset(float by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
    bool operator==(const Rect&) const = default;
};

// An upright box in space; its border counts as inside.
struct Bounds {
    Vec3 center{0}, extents{0};

    static Bounds FromCorners(const Vec3& least, const Vec3& most) {
        return {(least + most) / 2.f, (most - least) / 2.f};
    }
    Vec3 Min() const { return center - extents; }
    Vec3 Max() const { return center + extents; }
    Vec3 Size() const { return extents * 2.f; }
    bool Contains(const Vec3& p) const;
    void Encapsulate(const Vec3& p);
    void Encapsulate(const Bounds& other);
    void Expand(float amount) { extents += amount / 2; }
    Bounds Transformed(const Mat4& m) const;
};

struct Ray {
    Vec3 origin{0}, direction{0, 0, 1};
    Vec3 At(float distance) const { return origin + direction * distance; }
};
