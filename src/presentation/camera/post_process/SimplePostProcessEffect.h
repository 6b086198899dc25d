#pragma once
#include "engine/render/Material.h"
#include "presentation/camera/post_process/PostProcessEffect.h"

namespace TamberQnt::PostProcess {

// Whatever its material makes of the picture.
class SimplePostProcessEffect : public PostProcessEffect {
public:
    void Render(RenderTexture& source, RenderTexture* destination) override;

    FIELDS(_material)

private:
    Link<Material> _material;
};

}  // namespace TamberQnt::PostProcess
