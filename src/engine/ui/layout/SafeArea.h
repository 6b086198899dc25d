#pragma once
#include "engine/ui/InterfacePart.h"

// Keeps its object's rectangle inside the part of the screen that no notch covers. It stands directly on a canvas.
class SafeArea final : public InterfacePart {
public:
    void Arrange() override;

    FIELDS()

protected:
    void Awake() override { Arrange(); }  // whoever has no rectangle yet gets one
};
