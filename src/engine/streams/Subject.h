#pragma once
#include <concepts>
#include <memory>

#include "engine/streams/Subscription.h"

struct Nothing {
    bool operator==(const Nothing&) const = default;
};

// A stream of events: whoever subscribed when one is emitted is told at once, in the order of subscribing. Subscribing,
// ending and emitting inside a delivery are normal; so is the death of the subject itself. An exception in a listener
// ends the delivery and reaches the one who emits.
template <class T = Nothing>
class Subject {
public:
    Subject() = default;
    Subject(const Subject&) = delete;
    Subject& operator=(const Subject&) = delete;
    ~Subject() {
        if (_died) *_died = true;
        EndAll();
        for (Call* call : std::exchange(_calls, {})) call->LetGo();
    }

    // The listener takes the value, or nothing if it doesn't care.
    template <class F>
    Subscription Subscribe(F listener) {
        Call* call = new CallOf<F>(std::move(listener));
        if (!_deliveries && _calls.size() == _calls.capacity()) LetGoOfEnded(_calls);
        _calls.push_back(call);
        return Subscription(call);
    }

    void Emit(const T& value = {}) {
        Delivery delivery(*this);
        for (std::size_t i = 0, count = _calls.size(); i < count && !delivery.subjectDied; ++i) {
            Call* call = _calls[i];
            if (!call->IsLive()) continue;
            call->Hold();
            const std::unique_ptr<Call, void (*)(Call*)> held(call, [](Call* c) { c->LetGo(); });
            call->Tell(value);
        }
    }

    // Ends all subscriptions: a stream that outlives a run begins the next one afresh.
    void Clear() {
        EndAll();
        if (!_deliveries) LetGoOfEnded(_calls);
    }

    bool HasSubscribers() const {
        for (const Call* call : _calls)
            if (call->IsLive()) return true;
        return false;
    }

private:
    struct Call : Listener {
        virtual void Tell(const T& value) = 0;
    };
    template <class F>
    struct CallOf final : Call {
        explicit CallOf(F f) : listener(std::move(f)) {}
        void Tell(const T& value) override {
            if constexpr (std::invocable<F&, const T&>)
                listener(value);
            else
                listener();
        }
        F listener;
    };

    // Keeps the list in place while it is walked, and notices when the subject dies on the way.
    struct Delivery {
        explicit Delivery(Subject& s) : subject(s), outer(std::exchange(s._died, &subjectDied)) { ++s._deliveries; }
        ~Delivery() {
            if (subjectDied) {
                if (outer) *outer = true;
                return;
            }
            subject._died = outer;
            if (--subject._deliveries == 0) LetGoOfEnded(subject._calls);
        }
        Subject& subject;
        bool subjectDied = false;
        bool* outer;
    };

    void EndAll() {
        for (Call* call : _calls) call->End();
    }

    std::vector<Call*> _calls;
    int _deliveries = 0;
    bool* _died = nullptr;
};
