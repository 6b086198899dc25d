/*
 * Gives each kind of haptic a fixed length and strength and plays it as a rumble on the first
 * device that SDL lists. The handle of that device is shared: Open sets it and Close clears it.
 * Without one, Play still logs the event but drives nothing.
 */
#include "engine/haptics/Haptics.h"

#include <SDL.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {
struct Pulse {
    float seconds, strength;
};

Pulse PulseOf(HapticKind kind) {
    switch (kind) {
        case HapticKind::Selection: return {0.08f, 0.25f};
        case HapticKind::Success: return {0.16f, 0.6f};
        case HapticKind::Warning: return {0.2f, 0.7f};
        case HapticKind::Failure: return {0.28f, 0.8f};
        case HapticKind::LightImpact: return {0.02f, 0.35f};
        case HapticKind::MediumImpact: return {0.04f, 0.6f};
        case HapticKind::HeavyImpact: return {0.08f, 1};
        case HapticKind::RigidImpact: return {0.02f, 1};
        case HapticKind::SoftImpact: return {0.08f, 0.3f};
        case HapticKind::None: break;
    }
    return {0, 0};
}

SDL_Haptic* motor = nullptr;
}  // namespace

void Haptics::Play(HapticKind kind) {
    const Pulse pulse = PulseOf(kind);
    // None lasts 0 seconds, so it ends here and isn't logged either.
    if (pulse.seconds <= 0) return;
    Log::Event("haptic", EnumText(kind));
    // SDL counts in milliseconds: 0.2 seconds become 200.
    if (motor) SDL_HapticRumblePlay(motor, pulse.strength, Uint32(pulse.seconds * 1000));
}

float Haptics::Duration(HapticKind kind) { return PulseOf(kind).seconds; }

void Haptics::Open() {
    Close();
    if (Clock::IsSimulated() || SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return;
    motor = SDL_NumHaptics() > 0 ? SDL_HapticOpen(0) : nullptr;
    if (motor && SDL_HapticRumbleInit(motor) == 0) return;
    if (motor) SDL_HapticClose(std::exchange(motor, nullptr));
    // Takes back the successful init above. With the motor null, a later Close does nothing and
    // can't quit the subsystem twice.
    SDL_QuitSubSystem(SDL_INIT_HAPTIC);
}

void Haptics::Close() {
    if (!motor) return;
    SDL_HapticClose(std::exchange(motor, nullptr));
    SDL_QuitSubSystem(SDL_INIT_HAPTIC);
}
