#pragma once
#include "engine/ui/InterfacePart.h"

// Something drawn in its object's rectangle.
class Graphic : public InterfacePart {
public:
    Color color;                // colours what it draws
    bool takesTouches = false;  // keeps them from what lies behind it

    bool IsListed() const override { return color.a > 0 || takesTouches; }
    bool TakesTouches() const override { return takesTouches; }

    FIELDS(color, takesTouches)
};
