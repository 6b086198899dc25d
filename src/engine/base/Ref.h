#pragma once
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <utility>

// What a reference looks at to learn whether its object still lives. Entries are recycled, never freed, so even the
// oldest reference can look.
struct Life {
    std::uint32_t births = 1;  // raised when the object is freed
    std::uint32_t uses = 1;    // raised when it is destroyed, freed, or goes back to its pool
};

// Anything that others may hold on to: scene objects, components, data assets.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // From now on every Ref to it reads as none. Called when it is destroyed and when it returns to its pool.
    void EndUse() { ++_life->uses; }
    Life* GetLife() const { return _life; }

private:
    Life* _life;
};

struct ObjectIsGone : std::logic_error {
    ObjectIsGone() : std::logic_error("the object is gone") {}
};
[[noreturn, gnu::cold, gnu::noinline]] void ThrowGone();

// A reference that reads as none once its object is gone. Using it then throws, which ends the callback and is logged.
// Copies, tests and members work with a forward-declared T. Never use it as a map key: all dead ones are equal.
template <class T, std::uint32_t Life::*Count>
class Reference {
public:
    using Target = T;

    Reference() = default;
    Reference(std::nullptr_t) {}
    Reference(T* object)
        : _object(object), _life(object ? object->GetLife() : nullptr), _count(_life ? _life->*Count : 0) {}
    Reference(T& object) : Reference(&object) {}
    template <class U, std::uint32_t Life::*C>
    requires(!std::same_as<U, T> || C != Count) && std::convertible_to<U*, T*> Reference(const Reference<U, C>& other)
        : Reference(static_cast<T*>(other.Get())) {}

    T* Get() const { return _life && _life->*Count == _count ? _object : nullptr; }
    T* operator->() const {
        if (T* object = Get()) [[likely]]
            return object;
        ThrowGone();
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }

    friend bool operator==(const Reference& a, const Reference& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Reference& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Reference& a, std::nullptr_t) { return !a.Get(); }

private:
    T* _object = nullptr;
    Life* _life = nullptr;
    std::uint32_t _count = 0;
};

// Holds another object: none after its destruction and after it went back to its pool.
template <class T>
using Ref = Reference<T, &Life::uses>;

// Holds a part of one's own template, or a data asset: stays valid while a pooled object waits to be used again.
template <class T>
using Link = Reference<T, &Life::births>;
