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

    void Forget(Collider& collider);  // without telling an end
    template <class Call>
    void EachTouching(const Collider& collider, Call call) const {
        for (int i = collider._firstPair; i >= 0; i = _pairs[i].After(collider))
            if (_pairs[i].IsWhole()) call(_pairs[i].a == &collider ? *_pairs[i].b : *_pairs[i].a);
    }

private:
    struct Pair {
        std::uint64_t key;
        Collider *a, *b;                       // none for one that was forgotten
        const btPersistentManifold* manifold;  // of this step
        bool isTouching;
        int afterA = -1, afterB = -1;  // the next pair with that collider

        bool IsWhole() const { return a && b; }
        int After(const Collider& collider) const { return a == &collider ? afterA : afterB; }
    };
    void Find(btDispatcher& dispatcher);
    void Replace();
    static bool IsWorthTelling(const Pair& pair);
    static ContactEvent Describe(ContactEvent::Change change, const Pair& pair);

    std::vector<Pair> _pairs, _found, _kept;
};
