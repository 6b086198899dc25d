#pragma once
#include <vector>

#include "engine/physics/bullet/Bullet.h"

// Something to be told of two colliders.
struct ContactEvent {
    enum Change { Begin, Stay, End } change;
    Collider *a, *b;
    Vec3 relativeVelocity{0};  // of b as seen from a, before the impact
    int pointCount = 0;
    std::array<Vec3, MANIFOLD_CACHE_SIZE> points;
};

// Who touches whom, from one step to the next, in the order of the colliders.
class ContactList {
public:
    // What changed with the step that was just made, and what stays; sleepers say nothing, except inside a trigger.
    void Update(btDispatcher& dispatcher, std::vector<ContactEvent>& events);
    void Repeat(std::vector<ContactEvent>& events) const;  // for a step in which nothing moved

    void Forget(const Collider& collider);  // without telling an end
    template <class Call>
    void EachTouching(const Collider& collider, Call call) const {
        for (const Pair& pair : _pairs) {
            if (pair.a == &collider) call(*pair.b);
            if (pair.b == &collider) call(*pair.a);
        }
    }

private:
    struct Pair {
        std::uint64_t key;
        Collider *a, *b;
        const btPersistentManifold* manifold;  // of this step
        bool isTouching;
    };
    void Find(btDispatcher& dispatcher);
    static bool IsWorthTelling(const Pair& pair);
    static ContactEvent Describe(ContactEvent::Change change, const Pair& pair);

    std::vector<Pair> _pairs, _found, _kept;
};
