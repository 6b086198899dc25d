#pragma once
#include "engine/scene/Component.h"

// The component that a coroutine belongs to: its first argument that is one, so its own object in a member function.
inline Component* OwnerOf() { return nullptr; }
template <class First, class... Rest>
Component* OwnerOf(const First& first, const Rest&... rest) {
    using T = std::remove_cvref_t<First>;
    if constexpr (std::derived_from<T, Component>)
        return const_cast<T*>(&first);
    else
        return OwnerOf(rest...);
}

// The first argument that is any other object with a life of its own.
inline const Object* ObjectOf() { return nullptr; }
template <class First, class... Rest>
const Object* ObjectOf(const First& first, const Rest&... rest) {
    if constexpr (std::derived_from<First, Object>)
        return &first;
    else
        return ObjectOf(rest...);
}

// What both kinds of coroutine can wait for with co_await.
struct NextFrame {};
struct PhysicsStep {};
struct EndOfFrame {};
struct Seconds {  // of scaled time
    double seconds;
    explicit Seconds(double s) : seconds(s) {}
};
struct RealSeconds {  // of unscaled time
    double seconds;
    explicit RealSeconds(double s) : seconds(s) {}
};
struct Until {  // tested once a frame
    std::function<bool()> condition;
    explicit Until(std::function<bool()> c) : condition(std::move(c)) {}
};
