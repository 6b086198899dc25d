#pragma once
#include "engine/render/Drawable.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Changes an input of the shader for some renderers alone.
class MBTweenShader : public MBTweenBase {
public:
    std::vector<Link<Drawable>> renderers;
    std::string propertyName;

    FIELDS_OF(MBTweenBase, renderers, propertyName)
};

}  // namespace MBTweens
