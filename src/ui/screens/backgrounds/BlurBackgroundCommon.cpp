/*
 * Takes two pictures of what a camera shows, one sharp and one blurred, and lets the image's
 * material mix them by a single number. Init has to come first, since it notes the mix value that
 * DestroyTexture puts back.
 */
#include "ui/screens/backgrounds/BlurBackgroundCommon.h"

#include "engine/render/Material.h"
#include "presentation/camera/post_process/PostProcessSystem.h"

namespace {
const ShaderProperty FirstTex = "_FirstTex", SecondTex = "_SecondTex", LerpValue = "_LerpValue";
}

void BlurBackgroundCommon::Init(const Picture& image) {
    _blurInitialValue = image.material->properties.GetFloat(LerpValue);
}

void BlurBackgroundCommon::OnShow(Picture& image, BlurEffect& blurEffect, std::string_view postProcessId) {
    // Frees the pictures of an earlier show and resets the mix, even if no camera is found below.
    DestroyTexture(image);
    auto* cameras = TamberQnt::PostProcess::PostProcessSystem::Instance();
    image.SetEnabled(cameras && cameras->HasCamera(postProcessId));
    if (!image.IsEnabled()) return;

    const auto take = [&](float blur) {
        blurEffect.SetBlur(blur);
        return cameras->GenerateTextureFromPostProcessEffect(postProcessId, blurEffect);
    };
    // The effect stays on the camera only while the two pictures are taken.
    cameras->AddPostProcessEffect(postProcessId, blurEffect);
    _normalTexture = take(0);
    _blurTexture = take(1);
    cameras->RemovePostProcessEffect(postProcessId, blurEffect);
    image.material->properties.SetTexture(FirstTex, _normalTexture.get());
    image.material->properties.SetTexture(SecondTex, _blurTexture.get());
}

void BlurBackgroundCommon::SetBlur(Picture& image, float blurValue) const {
    image.material->properties.SetFloat(LerpValue, blurValue);
}

void BlurBackgroundCommon::DestroyTexture(Picture& image) {
    SetBlur(image, _blurInitialValue);
    // The material lets go of the textures before they are freed, or it would keep pointers to
    // dead ones.
    for (const ShaderProperty& texture : {FirstTex, SecondTex}) image.material->properties.SetTexture(texture, nullptr);
    _normalTexture.reset();
    _blurTexture.reset();
}
