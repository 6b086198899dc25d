/*
 * Borrows an object, places it under the generator, draws it once with a camera that is active
 * only meanwhile, and gives it back to its old parent and world position.
 */
#include "presentation/camera/helpers/CameraTextureGenerator.h"

#include "engine/render/surfaces/RenderTexture.h"

REGISTER_COMPONENT(CameraTextureGenerator);

std::unique_ptr<Texture> CameraTextureGenerator::GenerateTextureFrom(SceneObject& fromObject, float objectSize,
                                                                     float textureMargin) {
    const Vec3 position = fromObject.Position();
    SceneObject* parent = fromObject.Parent();
    fromObject.SetParent(&Owner(), Keep::Local);

    constexpr int kSamples = 8;
    auto picture = std::make_unique<RenderTexture>(_textureSize, true, kSamples);
    _projectionCamera->Owner().SetActive(true);
    // Half of the object with a margin on both sides: size 2 and margin 0.1 give 2 * 1.2 / 2 =
    // 1.2.
    _projectionCamera->orthographicSize = objectSize * (1 + 2 * textureMargin) / 2;
    _projectionCamera->SetTarget(picture.get());
    _projectionCamera->Render();
    _projectionCamera->SetTarget(nullptr);
    _projectionCamera->Owner().SetActive(false);

    fromObject.SetParent(parent, Keep::Local);
    fromObject.SetPosition(position);
    return picture;
}
