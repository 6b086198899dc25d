/*
 * Destroys its owner on waking, except in debug builds, where it stays.
 */
#include "presentation/effects/objects/DestroyOnRelease.h"

REGISTER_COMPONENT(DestroyOnRelease);

void DestroyOnRelease::Awake() {
    if (!DEBUG_BUILD) Owner().Destroy();
}
