#include "engine/physics/bullet/ContactList.h"

#include "engine/physics/RigidBody.h"

void ContactList::Find(btDispatcher& dispatcher) {
    _found.clear();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold* manifold = dispatcher.getManifoldByIndexInternal(i);
        if (!manifold->getNumContacts()) continue;
        const btManifoldPoint& first = manifold->getContactPoint(0);
        Collider* a = ColliderOf(*manifold->getBody0(), first.m_index0);
        Collider* b = ColliderOf(*manifold->getBody1(), first.m_index1);
        if (!a || !b) continue;
        if (a->Order() > b->Order()) std::swap(a, b);
        bool isTouching = false;
        for (int p = 0; p < manifold->getNumContacts(); ++p) {
            const btManifoldPoint& point = manifold->getContactPoint(p);
            isTouching |= point.getDistance() <= 0 || point.getAppliedImpulse() > 0;
        }
        _found.push_back({std::uint64_t(a->Order()) << 32 | b->Order(), a, b, manifold, isTouching});
        if (!isTouching) continue;
        if (a->_body) a->_body->_isTouching = true;
        if (b->_body) b->_body->_isTouching = true;
    }
    // A fast ball has a second manifold for what lies ahead; the one that touches speaks for both.
    std::ranges::sort(_found, [](const Pair& x, const Pair& y) {
        return x.key != y.key ? x.key < y.key : x.isTouching > y.isTouching;
    });
    const auto twice = std::ranges::unique(_found, {}, &Pair::key);
    _found.erase(twice.begin(), twice.end());
}

// A pair begins when it touches and ends when the two are no longer close, so that a resting pile doesn't flicker.
void ContactList::Update(btDispatcher& dispatcher, std::vector<ContactEvent>& events) {
    Find(dispatcher);
    _kept.clear();
    auto old = _pairs.begin();
    const auto endOlder = [&](std::uint64_t key) {
        for (; old != _pairs.end() && old->key < key; ++old)
            if (old->IsWhole()) events.push_back({ContactEvent::End, old->a, old->b});
    };
    for (const Pair& pair : _found) {
        endOlder(pair.key);
        const bool isKnown = old != _pairs.end() && old->key == pair.key;
        const bool wasThere = isKnown && old->IsWhole();
        if (isKnown) ++old;
        if (!wasThere && !pair.isTouching) continue;
        _kept.push_back(pair);
        if (!wasThere || IsWorthTelling(pair))
            events.push_back(Describe(wasThere ? ContactEvent::Stay : ContactEvent::Begin, pair));
    }
    endOlder(~0ull);
    Replace();
}

// Each collider knows the first of its pairs, and each pair the next ones.
void ContactList::Replace() {
    for (const Pair& pair : _pairs)
        for (Collider* collider : {pair.a, pair.b})
            if (collider) collider->_firstPair = -1;
    std::swap(_pairs, _kept);
    for (int i = 0; i < int(_pairs.size()); ++i) {
        _pairs[i].afterA = std::exchange(_pairs[i].a->_firstPair, i);
        _pairs[i].afterB = std::exchange(_pairs[i].b->_firstPair, i);
    }
}

void ContactList::Repeat(std::vector<ContactEvent>& events) const {
    for (const Pair& pair : _pairs)
        if (pair.IsWhole() && (pair.a->IsTrigger() || pair.b->IsTrigger()))
            events.push_back({ContactEvent::Stay, pair.a, pair.b});
}

bool ContactList::IsWorthTelling(const Pair& pair) {
    if (pair.a->IsTrigger() || pair.b->IsTrigger()) return true;
    return (pair.a->_body && !pair.a->_body->IsSleeping()) || (pair.b->_body && !pair.b->_body->IsSleeping());
}

ContactEvent ContactList::Describe(ContactEvent::Change change, const Pair& pair) {
    ContactEvent event{change, pair.a, pair.b};
    if (pair.a->IsTrigger() || pair.b->IsTrigger()) return event;
    event.pointCount = pair.manifold->getNumContacts();
    for (int i = 0; i < event.pointCount; ++i)
        event.points[i] = FromBullet(pair.manifold->getContactPoint(i).getPositionWorldOnB());
    const auto speed = [&](const RigidBody* body) { return body ? body->VelocityBefore(event.points[0]) : Vec3(0); };
    event.relativeVelocity = speed(pair.b->_body) - speed(pair.a->_body);
    return event;
}

void ContactList::Forget(Collider& collider) {
    for (int i = std::exchange(collider._firstPair, -1); i >= 0;) {
        Pair& pair = _pairs[i];
        i = pair.After(collider);
        (pair.a == &collider ? pair.a : pair.b) = nullptr;
    }
}
