#pragma once
#include "presentation/tweens/looks/MBTweenShader.h"

namespace MBTweens {

// Changes a number of some renderers.
class MBTweenShaderFloat : public MBTweenShader {
public:
    float startParam = 0, endParam = 1;

    FIELDS_OF(MBTweenShader, startParam, endParam)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
