#pragma once
#include "engine/ui/InterfacePart.h"

// Makes its object as large as what it holds: the text of a label, or what a layout group arranges.
class ContentFitter final : public InterfacePart {
public:
    bool fitsWidth = false, fitsHeight = true;
    Vec2 padding{0};  // in all

    Vec2 FittedSize() const;  // negative where it doesn't fit
    void Arrange() override;
    bool GivesSize() const override { return true; }

    FIELDS(fitsWidth, fitsHeight, padding)
};
