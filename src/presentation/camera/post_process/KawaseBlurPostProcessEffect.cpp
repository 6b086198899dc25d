/*
 * Blurs a finished picture by copying it through a material, and can also have a camera draw into
 * a small texture, which the blur material does not touch.
 */
#include "presentation/camera/post_process/KawaseBlurPostProcessEffect.h"

#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/render/Graphics.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace TamberQnt::PostProcess {

REGISTER_ASSET(KawaseBlurPostProcessEffect);

namespace {
const ShaderProperty BLUR_AMOUNT_PROPERTY = "_BlurValue";
}

void KawaseBlurPostProcessEffect::SetBlur(float blur) {
    _blurAmount = blur;
    UpdateBlur();
}

void KawaseBlurPostProcessEffect::UpdateBlur() {
    // Goes to the material itself, so a blur amount that didn't come through SetBlur shows only
    // after this call.
    _materialBlur->properties.SetFloat(BLUR_AMOUNT_PROPERTY, _blurAmount);
}

void KawaseBlurPostProcessEffect::Render(RenderTexture& source, RenderTexture* destination) {
    Graphics::Blit(source, destination, _materialBlur.Get());
}

std::unique_ptr<Texture> KawaseBlurPostProcessEffect::GenerateTexture(Camera& camera) {
    // Whole-number division: 1080 by 1920 at 8 gives 135 by 240. The divisor must not be zero.
    auto picture = std::make_unique<RenderTexture>(Vec2Int(Input::ScreenSize()) / _downSample);
    camera.SetTarget(picture.get());
    camera.Render();
    camera.SetTarget(nullptr);
    return picture;
}

}  // namespace TamberQnt::PostProcess
