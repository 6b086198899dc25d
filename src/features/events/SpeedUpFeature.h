#pragma once
#include "game/features/Feature.h"

class RemoteSettingsSystem;

// Lets the whole game run faster or slower than it was made.
class SpeedUpFeature : public Feature {
public:
    void Enable() override;
    void Disable() override;

    FIELDS_OF(Feature, _remoteSettingsSystem)

private:
    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    float _originalTimeScale = 1;
};
