#include "engine/physics/bullet/PairList.h"

void PairList::processAllOverlappingPairs(btOverlapCallback* callback, btDispatcher*, const btDispatcherInfo&) {
    _newcomers.clear();
    btBroadphasePairArray& pairs = getOverlappingPairArray();
    for (int i = 0; i < pairs.size(); ++i) {
        if (pairs[i].m_algorithm)
            callback->processOverlap(pairs[i]);
        else
            _newcomers.push_back(&pairs[i]);
    }
    std::ranges::sort(_newcomers, {}, [](const btBroadphasePair* pair) {
        return std::pair(pair->m_pProxy0->m_uniqueId, pair->m_pProxy1->m_uniqueId);
    });
    for (btBroadphasePair* pair : _newcomers) callback->processOverlap(*pair);
}
