#include "engine/base/Math.h"

#include <charconv>
#include <cmath>

float MoveTowards(float from, float to, float most) {
    return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}

Vec3 MoveTowards(const Vec3& from, const Vec3& to, float most) {
    const float far = glm::length(to - from);
    return far <= most || far == 0 ? to : from + (to - from) * (most / far);
}

bool Approximately(float a, float b) {
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * 1.17549435e-38f);
}

Quat Euler(const Vec3& degrees) {
    const Vec3 r = glm::radians(degrees);
    return glm::angleAxis(r.y, Vec3(0, 1, 0)) * glm::angleAxis(r.x, Vec3(1, 0, 0)) * glm::angleAxis(r.z, Vec3(0, 0, 1));
}

Vec3 EulerAngles(const Quat& q) {
    const glm::mat3 m = glm::mat3_cast(q);
    const float sinX = -m[2][1];
    Vec3 r;
    if (std::abs(sinX) > 0.99999f) {  // looking straight up or down: yaw and roll are one turn
        r = {std::copysign(kPi / 2, sinX), std::atan2(-m[0][2], m[0][0]), 0};
    } else {
        r = {std::asin(sinX), std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])};
    }
    Vec3 degrees = glm::degrees(r);
    for (int i = 0; i < 3; ++i)
        if (degrees[i] < 0) degrees[i] += 360;
    return degrees;
}

Mat4 Placement(const Vec3& position, const Quat& rotation, const Vec3& scale) {
    Mat4 m = glm::mat4_cast(rotation);
    m[0] *= scale.x;
    m[1] *= scale.y;
    m[2] *= scale.z;
    m[3] = Vec4(position, 1);
    return m;
}

Color Color::FromHex(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    unsigned bits = 0;
    const auto end = std::from_chars(text.data(), text.data() + text.size(), bits, 16).ptr;
    if (end != text.data() + text.size() || (text.size() != 6 && text.size() != 8))
        throw std::invalid_argument("not a colour: " + std::string(text));
    if (text.size() == 6) bits = bits << 8 | 0xff;
    return {(bits >> 24 & 255) / 255.f, (bits >> 16 & 255) / 255.f, (bits >> 8 & 255) / 255.f, (bits & 255) / 255.f};
}

std::string Color::ToHex() const {
    const auto byte = [](float x) { return int(std::lround(Clamp01(x) * 255)); };
    return fmt::format("{:02X}{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b), byte(a));
}

bool Bounds::Contains(const Vec3& p) const {
    const Vec3 low = Min(), high = Max();
    return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y && p.z >= low.z && p.z <= high.z;
}

void Bounds::Encapsulate(const Vec3& p) { *this = FromCorners(glm::min(Min(), p), glm::max(Max(), p)); }

void Bounds::Encapsulate(const Bounds& other) {
    *this = FromCorners(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
}

Bounds Bounds::Transformed(const Mat4& m) const {
    const glm::mat3 turn(m);
    const glm::mat3 size(glm::abs(turn[0]), glm::abs(turn[1]), glm::abs(turn[2]));
    return {TransformPoint(m, center), size * extents};
}
