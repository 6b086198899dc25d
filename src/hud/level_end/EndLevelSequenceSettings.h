#pragma once
#include <memory>

#include "engine/animation/AnimationCurve.h"
#include "engine/scene/DataAsset.h"

struct OrbSpawnDefinition;

// The power-ups that rain on the board after a win, by weight.
class EndLevelSequencePowerups : public DataAsset {
public:
    EndLevelSequencePowerups();
    ~EndLevelSequencePowerups() override;

    const OrbSpawnDefinition& Powerups() const { return *powerups; }

    FIELDS(powerups)

private:
    std::unique_ptr<OrbSpawnDefinition> powerups;
};

// How long a board may take to come to rest after the last move, and what rains on it after a win.
struct EndLevelSequenceSettings {
    float maxSpeed = 3;      // times the usual one, for who taps
    int waitToLoseTime = 5;  // seconds
    int waitToEndSequenceToFinishTime = 10, maxPowerupsToSpawn = 10;
    Link<EndLevelSequencePowerups> powerupsSettings;
    AnimationCurve delayCurve, flyTimeCurve;  // from the first particle to the last
    int particlesPerCurve = 10;

    float GetFlyTimeForParticle(int i) const { return flyTimeCurve.Evaluate(ShareOf(i)); }
    float GetDelayTimeForParticle(int i) const { return delayCurve.Evaluate(ShareOf(i)); }

    FIELDS(maxSpeed, waitToLoseTime, waitToEndSequenceToFinishTime, maxPowerupsToSpawn, powerupsSettings, delayCurve,
           flyTimeCurve, particlesPerCurve)

private:
    float ShareOf(int i) const { return i < particlesPerCurve ? float(i) / float(particlesPerCurve) : 1; }
};
