#pragma once
#include "engine/streams/Subject.h"

// A value that tells of its changes. Writing an equal value is silent. What is passed on is the value that was written,
// also when a listener has written another one by then. Whoever has it as const can read and subscribe.
template <class T>
class Reactive {
public:
    using Value = T;

    Reactive() = default;
    explicit Reactive(T value) : _value(std::move(value)) {}
    // A copy has the value, not the listeners.
    Reactive(const Reactive& other) : _value(other._value) {}
    Reactive& operator=(const Reactive& other) {
        Set(other._value);
        return *this;
    }

    const T& Get() const { return _value; }
    void Set(T value) {
        if (value == _value) return;
        _value = value;
        _changed.Emit(value);
    }

    // The current value at once, then every change.
    template <class F>
    Subscription Subscribe(F listener) const {
        const T now = _value;
        auto shared = std::make_shared<F>(std::move(listener));
        Subscription subscription = _changed.Subscribe([shared](const T& value) { Tell(*shared, value); });
        Tell(*shared, now);
        return subscription;
    }

    // Changes only.
    template <class F>
    Subscription OnChange(F listener) const {
        return _changed.Subscribe(std::move(listener));
    }

    // Each change as (previous, current).
    template <class F>
    Subscription OnPair(F listener) const {
        return _changed.Subscribe([listener = std::move(listener), previous = _value](const T& value) mutable {
            const T before = std::exchange(previous, value);
            listener(before, value);
        });
    }

private:
    template <class F>
    static void Tell(F& listener, const T& value) {
        if constexpr (std::invocable<F&, const T&>)
            listener(value);
        else
            listener();
    }

    T _value{};
    mutable Subject<T> _changed;
};
