#pragma once
#include "engine/ui/InterfacePart.h"
#include "engine/ui/TouchReceiver.h"

// A part that fingers use: its whole rectangle takes touches.
class Control : public InterfacePart, public TouchReceiver {
public:
    bool interactable = true;

    bool IsInteractable() const override { return interactable; }
    bool IsListed() const override { return true; }
    bool TakesTouches() const override { return true; }

    FIELDS(interactable)
};
