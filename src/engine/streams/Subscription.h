#pragma once
#include <utility>
#include <vector>

// Somebody who is told of something: one allocation when subscribing, none when told. Lives until both sides let go.
class Listener {
public:
    virtual ~Listener() = default;

    bool IsLive() const { return _live; }
    void End() { _live = false; }
    void Hold() { ++_holders; }
    void LetGo() {
        if (--_holders == 0) delete this;
    }

private:
    int _holders = 2;  // the stream and the subscription
    bool _live = true;
};

// Takes those that ended out of a list, and only then lets go of them: what they held may add to the list as it goes.
template <class L>
void LetGoOfEnded(std::vector<L*>& listeners) {
    std::vector<L*> ended;
    std::erase_if(listeners, [&ended](L* listener) {
        if (!listener->IsLive()) ended.push_back(listener);
        return !listener->IsLive();
    });
    for (L* listener : ended) listener->LetGo();
}

// Ends what it stands for when it goes out of scope.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(Listener* listener) : _listener(listener) {}
    Subscription(Subscription&& other) noexcept : _listener(std::exchange(other._listener, nullptr)) {}
    Subscription& operator=(Subscription&& other) noexcept {
        if (this != &other) {
            End();
            _listener = std::exchange(other._listener, nullptr);
        }
        return *this;
    }
    ~Subscription() { End(); }

    bool IsLive() const { return _listener && _listener->IsLive(); }
    void End() {
        if (Listener* listener = std::exchange(_listener, nullptr)) {
            listener->End();
            listener->LetGo();
        }
    }
    // Lets the stream's owner decide how long it lasts.
    void Forget() {
        if (Listener* listener = std::exchange(_listener, nullptr)) listener->LetGo();
    }

private:
    Listener* _listener = nullptr;
};

// Subscriptions that end together: cleared, or destroyed with their owner. Clearing it from inside a delivery is
// normal.
class Subscriptions {
public:
    void Add(Subscription subscription) {
        if (_all.size() == _all.capacity()) std::erase_if(_all, [](const Subscription& s) { return !s.IsLive(); });
        _all.push_back(std::move(subscription));
    }
    void operator+=(Subscription subscription) { Add(std::move(subscription)); }
    void Clear() { auto ended = std::exchange(_all, {}); }

private:
    std::vector<Subscription> _all;
};
