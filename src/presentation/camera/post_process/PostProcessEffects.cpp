/*
 * Holds the effects that copy a camera's picture through a material on its way to the destination.
 * The simple effect and the Kawase blur do so in one copy, the simple blur in two by way of a
 * smaller texture. Only the Kawase blur also takes pictures by itself; the others inherit the null
 * result.
 */
#include "presentation/camera/post_process/PostProcessEffects.h"

#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/render/Graphics.h"
#include "engine/render/Texture.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace TamberQnt::PostProcess {
std::unique_ptr<Texture> PostProcessEffect::GenerateTexture(Camera&) { return nullptr; }
}  // namespace TamberQnt::PostProcess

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
    // The stored amount has no effect on the picture until it is written to the material here.
    _materialBlur->properties.SetFloat(BLUR_AMOUNT_PROPERTY, _blurAmount);
}

void KawaseBlurPostProcessEffect::Render(RenderTexture& source, RenderTexture* destination) {
    Graphics::Blit(source, destination, _materialBlur.Get());
}

std::unique_ptr<Texture> KawaseBlurPostProcessEffect::GenerateTexture(Camera& camera) {
    auto picture = std::make_unique<RenderTexture>(Vec2Int(Input::ScreenSize()) / _downSample);
    camera.SetTarget(picture.get());
    camera.Render();
    // Taken off again before the picture goes to the caller, who then owns it.
    camera.SetTarget(nullptr);
    return picture;
}

}  // namespace TamberQnt::PostProcess

namespace TamberQnt::PostProcess {

REGISTER_ASSET(SimpleBlurPostProcessEffect);

namespace {
// Needs a name of its own: unnamed namespaces within the same namespace and source file share one
// scope.
const ShaderProperty BlurValue = "_BlurValue";
}

void SimpleBlurPostProcessEffect::SetBlur(float blur) { _materialBlur->properties.SetFloat(BlurValue, blur); }

void SimpleBlurPostProcessEffect::Render(RenderTexture& source, RenderTexture* destination) {
    // A scale of 0.25 turns 1080 by 1920 into 270 by 480. The texture is local and lasts just for
    // the two copies.
    RenderTexture small(Vec2Int(Vec2(source.Size()) * _downScale), false);
    Graphics::Blit(source, &small, _materialBlur.Get());
    // The material is applied a second time on the way back up, so the blur works twice.
    Graphics::Blit(small, destination, _materialBlur.Get());
}

}  // namespace TamberQnt::PostProcess

namespace TamberQnt::PostProcess {

REGISTER_ASSET(SimplePostProcessEffect);

void SimplePostProcessEffect::Render(RenderTexture& source, RenderTexture* destination) {
    Graphics::Blit(source, destination, _material.Get());
}

}  // namespace TamberQnt::PostProcess
