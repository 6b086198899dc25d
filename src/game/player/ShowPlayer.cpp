#include "core/services/ServiceLocator.h"
#include "driver/Script.h"
#include "game/player/PlayerDataSystem.h"

// For scripts: the record as it is now, which may be ahead of its file.
static json::value DescribePlayer() {
    const auto* system = ServiceLocator::GetService<PlayerDataSystem>();
    if (!system || !system->PlayerData()) return nullptr;
    return system->PlayerData()->Describe();
}
SHOW("player", DescribePlayer);
