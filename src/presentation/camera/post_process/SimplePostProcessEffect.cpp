/*
 * Draws the source to the destination in a single pass through the effect's material, so the look
 * is entirely up to that material.
 */
#include "presentation/camera/post_process/SimplePostProcessEffect.h"

#include "engine/assets/Assets.h"
#include "engine/render/Graphics.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace TamberQnt::PostProcess {

REGISTER_ASSET(SimplePostProcessEffect);

void SimplePostProcessEffect::Render(RenderTexture& source, RenderTexture* destination) {
    Graphics::Blit(source, destination, _material.Get());
}

}  // namespace TamberQnt::PostProcess
