/*
 * Lets effects that take no pictures inherit a null result, which callers must expect.
 */
#include "presentation/camera/post_process/PostProcessEffect.h"

#include "engine/render/Texture.h"

namespace TamberQnt::PostProcess {
std::unique_ptr<Texture> PostProcessEffect::GenerateTexture(Camera&) { return nullptr; }
}  // namespace TamberQnt::PostProcess
