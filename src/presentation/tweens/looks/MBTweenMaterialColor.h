#pragma once
#include "engine/render/Material.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Changes a colour of materials, for all that share them.
class MBTweenMaterialColor : public MBTweenBase {
public:
    std::vector<Link<Material>> materials;
    std::string colorShaderName;
    Color startColor, endColor;

    FIELDS_OF(MBTweenBase, materials, colorShaderName, startColor, endColor)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
