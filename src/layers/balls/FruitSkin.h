#pragma once
#include <vector>

#include "engine/base/Math.h"

class PieceLayerRenderer;

// While a level of the bonus fruits is played, balls look like fruit.
struct FruitSkin {
    static bool IsOn();

    // Takes the number off a ball and gives it the colours of its fruit, which are listed by number.
    static void Paint(PieceLayerRenderer& renderer, int tier, const std::vector<Color>& tints,
                      const std::vector<Color>& speculars, const std::vector<Color>& emissions);
};
