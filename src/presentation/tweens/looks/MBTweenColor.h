#pragma once
#include "presentation/tweens/MBTweenBase.h"

class Graphic;
class Material;

namespace MBTweens {

// Colours something of the interface, or the materials of a mesh.
class MBTweenColor : public MBTweenBase {
public:
    ::Color startColor, endColor;

    ::Color Color() const;

    FIELDS_OF(MBTweenBase, startColor, endColor, target)

protected:
    void Awake() override;
    void UpdateTweenWithFactor(float factor) override;

private:
    void FindTargets();

    Link<SceneObject> target;  // itself if none is set
    std::vector<Link<Material>> materials;
    Link<Graphic> uiGraphicElement;
};

}  // namespace MBTweens
