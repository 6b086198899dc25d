#pragma once
#include "engine/scene/DataAsset.h"

// How a renderer changes its look for a while.
class IAnimationData : public DataAsset {};

enum class EAnimationType { Color, Number };
ENUM_NAMES(EAnimationType, Color, Number)
