#pragma once
#include "engine/render/Material.h"
#include "presentation/camera/post_process/PostProcessEffect.h"

namespace TamberQnt::PostProcess {

// Softens the picture by way of a smaller one.
class SimpleBlurPostProcessEffect : public PostProcessEffect {
public:
    void SetBlur(float blur);
    void Render(RenderTexture& source, RenderTexture* destination) override;

    FIELDS(_materialBlur, _downScale)

private:
    Link<Material> _materialBlur;
    float _downScale = 0.25f;
};

}  // namespace TamberQnt::PostProcess
