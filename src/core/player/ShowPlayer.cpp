#include "core/player/PlayerDataSystem.h"
#include "core/services/ServiceLocator.h"
#include "driver/Script.h"

// For scripts: the record as it is now, which may be ahead of its file.
static json::value DescribePlayer() {
    const auto* system = ServiceLocator::GetService<PlayerDataSystem>();
    if (!system || !system->PlayerData()) return nullptr;
    return system->PlayerData()->Describe();
}
SHOW("player", DescribePlayer);
