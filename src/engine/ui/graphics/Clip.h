#pragma once
#include "engine/ui/InterfacePart.h"

// What is below it shows, and takes touches, only inside its rectangle.
class Clip final : public InterfacePart {
public:
    void Surround(Surroundings& surroundings) override;

    FIELDS()
};
