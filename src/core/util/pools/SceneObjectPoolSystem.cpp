/*
 * Registers the system as a component with the engine.
 */
#include "core/util/pools/SceneObjectPoolSystem.h"

REGISTER_COMPONENT(SceneObjectPoolSystem);
