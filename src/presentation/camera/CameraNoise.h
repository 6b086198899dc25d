#pragma once
#include "engine/scene/SceneObject.h"

class CameraImpulseSettings;

// Lets whatever stands below it tremble: the camera of the board, when something bursts.
class CameraNoise : public Component {
public:
    float amplitudeGain = 0;  // of the lasting shake; 0 is still

    void AddImpulse(const CameraImpulseSettings& signal, float sustainTime);  // fades out after that time
    void Stop();

    FIELDS(_shakeAmplitude, _shakeFrequency, _impulseFadeTime)

protected:
    void LateUpdate() override;
    void OnDisable() override { Stop(); }

private:
    struct Impulse {
        Vec3 amplitude{0};
        float frequency = 0, sustainTime = 0, age = 0;
    };
    static Vec3 Swing(float phase);
    Vec3 AdvanceImpulses();

    Vec3 _shakeAmplitude{0.3f, 0.3f, 0};
    float _shakeFrequency = 11, _impulseFadeTime = 0.25f;

    std::vector<Impulse> _impulses;
    float _time = 0;
    bool _isStill = true;
};
