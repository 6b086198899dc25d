#pragma once
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"

// How a change speeds up and slows down on its way from 0 to 1. Back and Elastic go past their ends.
enum class Ease {
    Linear,
    Hold,  // stays at the start until the very end
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InCircular,
    OutCircular,
    InOutCircular,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};
ENUM_NAMES(Ease, Linear, Hold, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InCircular, OutCircular,
           InOutCircular, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce,
           InOutBounce)

// The changed share for a share of the time, both from 0 to 1; held at the ends.
float Eased(Ease ease, float time);
