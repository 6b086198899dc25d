#pragma once
#include "engine/ui/InterfacePart.h"

// What an object asks of the group that arranges it. Negative sizes: its own.
class LayoutElement final : public InterfacePart {
public:
    bool ignoresLayout = false;
    Vec2 least{0};
    Vec2 preferred{-1};
    Vec2 flexible{0};  // its part of the room that is left over

    Vec2 PreferredSize() const override { return preferred; }

    FIELDS(ignoresLayout, least, preferred, flexible)
};
