/*
 * Defines the statics through which the level states share their data.
 */
#include "level/flow/states/GameplayStateBase.h"

#include "level/flow/LevelsBasedGameplay.h"

Ref<LevelsBasedGameplay> GameplayStateBase::_gameplay;
bool GameplayStateBase::_shouldSkipMeta = false;
