/*
 * Runs a list of effects around a camera's drawing, in list order: before it, on the picture, and
 * after it. Awake enters the component in the PostProcessSystem under its camera id, and OnDestroy
 * takes it out. Each change through AddEffect or RemoveEffect also switches the component on or
 * off, so that it is off with an empty list.
 */
#include "presentation/camera/post_process/CameraPostProcess.h"

#include "engine/render/Texture.h"
#include "presentation/camera/post_process/PostProcessSystem.h"

namespace TamberQnt::PostProcess {

REGISTER_COMPONENT(CameraPostProcess);

void CameraPostProcess::Awake() {
    _camera = Owner().GetComponent<Camera>();
    if (auto* system = PostProcessSystem::Instance()) system->AddCameraPostProcess(_cameraId, *this);
    CheckEnable();
}

void CameraPostProcess::OnDestroy() {
    if (auto* system = PostProcessSystem::Instance()) system->RemoveCameraPostProcess(_cameraId, *this);
}

void CameraPostProcess::AddEffect(PostProcessEffect& effect) {
    _postProcessEffects.push_back(effect);
    CheckEnable();
}

void CameraPostProcess::RemoveEffect(PostProcessEffect& effect) {
    const auto found = std::ranges::find(_postProcessEffects, &effect, &Link<PostProcessEffect>::Get);
    // Takes out the first match only: an effect that was added twice stays in once.
    if (found != _postProcessEffects.end()) _postProcessEffects.erase(found);
    CheckEnable();
}

std::unique_ptr<Texture> CameraPostProcess::GenerateTexture(PostProcessEffect& effect) {
    // Null if the effect keeps the base class's version.
    return effect.GenerateTexture(*_camera);
}

void CameraPostProcess::RenderTo(RenderTexture& destination) {
    _camera->SetTarget(&destination);
    _camera->Render();
    // The camera ends without a target; one set before this call is not put back.
    _camera->SetTarget(nullptr);
}

// --- while the camera draws

void CameraPostProcess::BeforeDrawing(Camera& camera) {
    for (const auto& effect : _postProcessEffects) effect->PreRender(camera);
}

// Each works on the picture as the camera drew it: the last one is what is seen.
void CameraPostProcess::ChangePicture(RenderTexture& source, RenderTexture* target) {
    for (const auto& effect : _postProcessEffects) effect->Render(source, target);
}

void CameraPostProcess::AfterDrawing(Camera& camera) {
    for (const auto& effect : _postProcessEffects) effect->PostRender(camera);
}

}  // namespace TamberQnt::PostProcess
