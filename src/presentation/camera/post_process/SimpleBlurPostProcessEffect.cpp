/*
 * Blurs by drawing the picture into a smaller temporary texture and from there to the destination,
 * with the blur material both times.
 */
#include "presentation/camera/post_process/SimpleBlurPostProcessEffect.h"

#include "engine/assets/Assets.h"
#include "engine/render/Graphics.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace TamberQnt::PostProcess {

REGISTER_ASSET(SimpleBlurPostProcessEffect);

namespace {
const ShaderProperty BlurValue = "_BlurValue";
}

void SimpleBlurPostProcessEffect::SetBlur(float blur) { _materialBlur->properties.SetFloat(BlurValue, blur); }

void SimpleBlurPostProcessEffect::Render(RenderTexture& source, RenderTexture* destination) {
    // At the default 0.25 a 1920 by 1080 picture passes through one of 480 by 270.
    RenderTexture small(Vec2Int(Vec2(source.Size()) * _downScale), false);
    Graphics::Blit(source, &small, _materialBlur.Get());
    Graphics::Blit(small, destination, _materialBlur.Get());
}

}  // namespace TamberQnt::PostProcess
