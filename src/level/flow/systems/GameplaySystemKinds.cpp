#include "level/flow/systems/GameplaySystemKinds.h"

#include <map>

namespace {
std::map<int, GameplaySystemKinds::Maker>& Makers() {
    static std::map<int, GameplaySystemKinds::Maker> makers;
    return makers;
}
}  // namespace

bool GameplaySystemKinds::Add(int place, Maker maker) { return Makers().emplace(place, maker).second; }

void GameplaySystemKinds::MakeAll(GameplaySystems& systems, LevelsBasedGameplay& level) {
    for (const auto& [place, make] : Makers()) make(systems, level);
}
