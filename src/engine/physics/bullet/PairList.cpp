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

btBroadphasePair* PairList::addOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b) {
    const int before = GetCount();
    btBroadphasePair* pair = btHashedOverlappingPairCache::addOverlappingPair(a, b);
    if (GetCount() == before) return pair;
    _partners[a].push_back(b);
    _partners[b].push_back(a);
    return pair;
}

void* PairList::removeOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b, btDispatcher* dispatcher) {
    const int before = GetCount();
    void* const own = btHashedOverlappingPairCache::removeOverlappingPair(a, b, dispatcher);
    if (GetCount() == before) return own;
    for (const auto& [one, other] : {std::pair(a, b), std::pair(b, a)}) {
        auto& partners = _partners[one];
        *std::ranges::find(partners, other) = partners.back();
        partners.pop_back();
    }
    return own;
}

const std::vector<btBroadphasePair*>& PairList::PairsOf(btBroadphaseProxy* proxy) {
    _found.clear();
    const auto partners = _partners.find(proxy);
    if (partners != _partners.end())
        for (btBroadphaseProxy* other : partners->second) _found.push_back(findPair(proxy, other));
    std::ranges::sort(_found);
    return _found;
}

void PairList::cleanProxyFromPairs(btBroadphaseProxy* proxy, btDispatcher* dispatcher) {
    for (btBroadphasePair* pair : PairsOf(proxy)) cleanOverlappingPair(*pair, dispatcher);
}

// Each one that goes is replaced by the last of all, which may be the next to go.
void PairList::removeOverlappingPairsContainingProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) {
    constexpr std::size_t kMany = 32;
    const auto partners = _partners.find(proxy);
    if (partners == _partners.end()) return;
    if (partners->second.size() > kMany)
        btHashedOverlappingPairCache::removeOverlappingPairsContainingProxy(proxy, dispatcher);
    while (!partners->second.empty()) {
        const btBroadphasePair first = *PairsOf(proxy).front();
        removeOverlappingPair(first.m_pProxy0, first.m_pProxy1, dispatcher);
    }
    _partners.erase(proxy);
}
