#pragma once
#include "engine/ui/InterfacePart.h"

// Fades everything below it together, and says whether fingers reach it.
class CanvasGroup : public InterfacePart {
public:
    float alpha = 1;
    bool takesTouches = true;

    void Surround(Surroundings& surroundings) override {
        surroundings.tint.a *= Clamp01(alpha);
        surroundings.groupTakesTouches &= takesTouches;
    }

    FIELDS(alpha, takesTouches)
};
