#pragma once
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"

enum class HapticKind {
    Selection,
    Success,
    Warning,
    Failure,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    RigidImpact,
    SoftImpact,
    None
};
ENUM_NAMES(HapticKind, Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, RigidImpact,
           SoftImpact, None)

// What the player feels in the hand, where the device can. Each is an event "haptic" in the log. Whether the player
// wants them is the caller's to ask.
class Haptics {
public:
    static void Play(HapticKind kind);
    static float Duration(HapticKind kind);  // seconds

    // --- for the engine
    static void Open();
    static void Close();
};
