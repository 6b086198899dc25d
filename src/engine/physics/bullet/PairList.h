#pragma once
#include <vector>

#include "engine/physics/bullet/Bullet.h"

// The pairs whose boxes overlap, looked at in an order that plays the same in every world. The library sorts all of
// them in each step for that; only those that are new need it.
class PairList : public btHashedOverlappingPairCache {
public:
    void processAllOverlappingPairs(btOverlapCallback* callback, btDispatcher* dispatcher,
                                    const btDispatcherInfo&) override;

private:
    std::vector<btBroadphasePair*> _newcomers;
};
