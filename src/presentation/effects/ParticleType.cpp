/*
 * Registers a marker component that has no behaviour of its own.
 */
#include "presentation/effects/ParticleType.h"

REGISTER_COMPONENT(ParticleType);
