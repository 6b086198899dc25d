/*
 * Holds helpers around cameras: a timed move, a fit of the view to the screen's shape, a picture
 * taken of a scene object, and setters that reach a whole group of renderers. They share no state
 * with each other.
 */
#include "presentation/camera/CameraHelpers.h"

#include "engine/input/Input.h"
#include "engine/render/surfaces/RenderTexture.h"

REGISTER_COMPONENT(CameraController);

Routine CameraController::GoTo(Vec3 pos, float time, float waitTime) {
    co_await Seconds(waitTime);
    const Vec3 from = Owner().Position();
    for (float elapsed = 0; elapsed < time;) {
        elapsed += Clock::kPhysicsStep;
        Owner().SetPosition(Lerp(from, pos, elapsed / time));
        co_await PhysicsStep();
    }
    // Lands on the exact target, since the last step may overshoot the time; with a time of 0 the
    // loop is skipped and this is the whole move.
    Owner().SetPosition(pos);
}

REGISTER_COMPONENT(CameraRigResize);

void CameraRigResize::Awake() {
    _camera = Owner().GetComponent<Camera>();
    // Resize starts from these stored values and not from its own last result, so running it in
    // every update doesn't add up.
    _cameraAspecRatioBase = _camera->fieldOfView;
    _transposer = Owner().GetComponent<CameraTransposer>();
    if (_transposer) _cameraPosBase = _transposer->followOffset;
}

void CameraRigResize::Update() {
    if (_recalculateInUpdate) Resize();
}

void CameraRigResize::Resize() {
    if (!_transposer) return;
    const Vec2 screen = Input::ScreenSize(), base = _aspectRatioBase;
    // With a base of 9 by 16, a screen of 3 by 4 gives 0.75 / 0.5625, about 1.33.
    const float ratio = screen.x / screen.y / (base.x / base.y);
    if (ratio > 1 && _resizeBiggerAspect) {
        _camera->fieldOfView = _cameraAspecRatioBase / ratio;
        _transposer->followOffset = _cameraPosBase * Vec3(1, 1, ratio);
    } else {
        _camera->fieldOfView = _cameraAspecRatioBase * ratio;
    }
}

REGISTER_COMPONENT(CameraTransposer);

REGISTER_COMPONENT(CameraTextureGenerator);

std::unique_ptr<Texture> CameraTextureGenerator::GenerateTextureFrom(SceneObject& fromObject, float objectSize,
                                                                     float textureMargin) {
    const Vec3 position = fromObject.Position();
    SceneObject* parent = fromObject.Parent();
    fromObject.SetParent(&Owner(), Keep::Local);

    constexpr int kSamples = 8;
    auto picture = std::make_unique<RenderTexture>(_textureSize, true, kSamples);
    _projectionCamera->Owner().SetActive(true);
    // The margin is added on both sides: size 2 with margin 0.1 gives 2 * 1.2 / 2 = 1.2.
    _projectionCamera->orthographicSize = objectSize * (1 + 2 * textureMargin) / 2;
    _projectionCamera->SetTarget(picture.get());
    _projectionCamera->Render();
    // Let go before the picture is returned, so that the camera keeps no pointer to a texture the
    // caller now owns.
    _projectionCamera->SetTarget(nullptr);
    _projectionCamera->Owner().SetActive(false);

    fromObject.SetParent(parent, Keep::Local);
    // The world position was noted before the object moved under the camera's owner, and is put
    // back last, after the parent.
    fromObject.SetPosition(position);
    return picture;
}

namespace Ruver2048 {

REGISTER_COMPONENT(MaterialChanger);

void MaterialChanger::SetMaterial(Material& material) {
    for (const auto& renderer : _renderers) renderer->SetSharedMaterial(&material);
}

void MaterialChanger::SetColor(ShaderProperty property, const Color& color) {
    // Goes to the properties of each renderer, not to the material handed over in SetMaterial.
    for (const auto& renderer : _renderers) renderer->Properties().SetColor(property, color);
}

void MaterialChanger::SetFloat(ShaderProperty property, float value) {
    for (const auto& renderer : _renderers) renderer->Properties().SetFloat(property, value);
}

}  // namespace Ruver2048
