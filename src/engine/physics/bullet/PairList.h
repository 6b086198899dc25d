#pragma once
#include <unordered_map>
#include <vector>

#include "engine/physics/bullet/Bullet.h"

// The pairs whose boxes overlap, looked at in an order that plays the same in every world. The library sorts all of
// them in each step for that; only those that are new need it. And it goes through all of them for each body that
// leaves; here each one knows its partners.
class PairList : public btHashedOverlappingPairCache {
public:
    void processAllOverlappingPairs(btOverlapCallback* callback, btDispatcher* dispatcher,
                                    const btDispatcherInfo&) override;
    btBroadphasePair* addOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b) override;
    void* removeOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b, btDispatcher* dispatcher) override;
    void cleanProxyFromPairs(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;
    void removeOverlappingPairsContainingProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;

private:
    // In the library's own order, which decides how a board plays.
    const std::vector<btBroadphasePair*>& PairsOf(btBroadphaseProxy* proxy);

    std::unordered_map<btBroadphaseProxy*, std::vector<btBroadphaseProxy*>> _partners;
    std::vector<btBroadphasePair*> _found;
    std::vector<btBroadphasePair*> _newcomers;
};
