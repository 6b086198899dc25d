/*
 * Registers the component that replays particles; its method is inline.
 */
#include "presentation/effects/ParticleSystemResetTrigger.h"

REGISTER_COMPONENT(ParticleSystemResetTrigger);
