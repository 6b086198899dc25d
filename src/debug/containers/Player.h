#pragma once
#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"

namespace DebugPanels {

// Whose game it is.
inline PlayerData& Player() { return *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData(); }

}  // namespace DebugPanels
