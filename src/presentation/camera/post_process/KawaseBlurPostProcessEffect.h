#pragma once
#include "engine/render/Material.h"
#include "presentation/camera/post_process/PostProcessEffect.h"

namespace TamberQnt::PostProcess {

// Softens the picture, and takes small pictures for what stands behind a pop-up.
class KawaseBlurPostProcessEffect : public PostProcessEffect {
public:
    int DownSample() const { return _downSample; }
    void SetDownSample(int downSample) { _downSample = downSample; }
    void SetBlur(float blur);  // 0 is sharp, 1 as behind a pop-up
    void UpdateBlur();

    void Render(RenderTexture& source, RenderTexture* destination) override;
    std::unique_ptr<Texture> GenerateTexture(Camera& camera) override;

    FIELDS(_materialBlur, _blurAmount, _downSample)

private:
    Link<Material> _materialBlur;
    float _blurAmount = 1;
    int _downSample = 8;
};

}  // namespace TamberQnt::PostProcess
