#pragma once
#include "engine/render/Drawable.h"

// Lets the liquid in a bottle slosh as the bottle moves.
class Wobble : public Component {
public:
    void TriggerWobble();

    FIELDS(MaxWobble, WobbleSpeed, Recovery)
    METHODS(TriggerWobble)

protected:
    void Start() override;
    void Update() override;

private:
    void TakeMotion(float seconds);

    float MaxWobble = 0.03f, WobbleSpeed = 1, Recovery = 1;
    Material* material = nullptr;  // its renderer's own
    Vec3 lastPos{0}, velocity{0}, lastRot{0}, angularVelocity{0};
    float wobbleAmountToAddX = 0, wobbleAmountToAddZ = 0, wobbleWaveAmountToAddX = 0, wobbleWaveAmountToAddZ = 0;
    float time = 0.5f;
};
