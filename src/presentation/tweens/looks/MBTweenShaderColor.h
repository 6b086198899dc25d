#pragma once
#include "presentation/tweens/looks/MBTweenShader.h"

namespace MBTweens {

// Changes a colour of some renderers.
class MBTweenShaderColor : public MBTweenShader {
public:
    Color startColor, endColor;

    FIELDS_OF(MBTweenShader, startColor, endColor)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
