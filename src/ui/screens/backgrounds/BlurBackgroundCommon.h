#pragma once
#include <memory>

#include "engine/render/Texture.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/camera/post_process/PostProcessEffects.h"

// A still picture of the game behind a pop-up, which can go from sharp to soft and back.
class BlurBackgroundCommon {
public:
    using BlurEffect = TamberQnt::PostProcess::KawaseBlurPostProcessEffect;

    void Init(const Picture& image);
    // Without such a camera the image stays away.
    void OnShow(Picture& image, BlurEffect& blurEffect, std::string_view postProcessId);
    void SetBlur(Picture& image, float blurValue) const;  // 0 is sharp
    void DestroyTexture(Picture& image);

private:
    std::unique_ptr<Texture> _normalTexture, _blurTexture;
    float _blurInitialValue = 0;
};
