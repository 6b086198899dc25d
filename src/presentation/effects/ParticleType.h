#pragma once
#include "engine/scene/Component.h"

// Marks an effect for those who author them.
class ParticleType : public Component {};
