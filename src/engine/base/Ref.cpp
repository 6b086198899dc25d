/*
 * Lends each Object a Life from a shared free list, refilled by the block, and takes it back with
 * both counts raised, so that older references still read as none once another object has the
 * entry.
 */
#include "engine/base/Ref.h"

#include <vector>

namespace {
std::vector<Life*>& FreeLives() {
    static auto* lives = new std::vector<Life*>;  // outlives every static object that may still hold a reference
    return *lives;
}

Life* TakeLife() {
    constexpr int kBlock = 1024;
    auto& lives = FreeLives();
    if (lives.empty()) {
        Life* block = new Life[kBlock];
        for (int i = kBlock; i-- > 0;) lives.push_back(block + i);
    }
    Life* life = lives.back();
    lives.pop_back();
    return life;
}
}  // namespace

Object::Object() : _life(TakeLife()) {}

Object::~Object() {
    ++_life->births;
    ++_life->uses;
    FreeLives().push_back(_life);
}

void ThrowGone() { throw ObjectIsGone(); }
