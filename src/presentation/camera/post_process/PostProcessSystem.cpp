/*
 * Keeps a map from camera id to camera and passes effect requests on to the camera found there.
 * Cameras enter and leave by AddCameraPostProcess and RemoveCameraPostProcess. The effect calls
 * all go through Find, which throws for an id without a live camera, so a camera must be added
 * before anyone asks for its picture.
 */
#include "presentation/camera/post_process/PostProcessSystem.h"

#include "presentation/camera/post_process/CameraPostProcess.h"

namespace TamberQnt::PostProcess {

REGISTER_COMPONENT(PostProcessSystem);

void PostProcessSystem::AddCameraPostProcess(const std::string& cameraId, CameraPostProcess& cameraPostProcess) {
    // A second camera with the same id replaces the first without a word.
    _camerasPostProcess[cameraId] = cameraPostProcess;
}

// Another camera may have taken the id over meanwhile.
void PostProcessSystem::RemoveCameraPostProcess(const std::string& cameraId, CameraPostProcess& cameraPostProcess) {
    const auto found = _camerasPostProcess.find(cameraId);
    // An entry whose reference has gone empty is erased whoever asks, since no camera holds it any
    // more.
    if (found != _camerasPostProcess.end() && (!found->second || found->second == &cameraPostProcess))
        _camerasPostProcess.erase(found);
}

// An entry with an empty reference counts as no camera, which is what lets Find dereference what
// it gets.
bool PostProcessSystem::HasCamera(std::string_view cameraId) const {
    const auto found = _camerasPostProcess.find(cameraId);
    return found != _camerasPostProcess.end() && found->second;
}

CameraPostProcess& PostProcessSystem::Find(std::string_view cameraId) const {
    if (!HasCamera(cameraId)) throw std::out_of_range(fmt::format("no camera has the id \"{}\"", cameraId));
    return *_camerasPostProcess.find(cameraId)->second;
}

void PostProcessSystem::AddPostProcessEffect(std::string_view cameraId, PostProcessEffect& postProcessEffect) {
    Find(cameraId).AddEffect(postProcessEffect);
}

void PostProcessSystem::RemovePostProcessEffect(std::string_view cameraId, PostProcessEffect& postProcessEffect) {
    Find(cameraId).RemoveEffect(postProcessEffect);
}

std::unique_ptr<Texture> PostProcessSystem::GenerateTextureFromPostProcessEffect(std::string_view cameraId,
                                                                                 PostProcessEffect& postProcessEffect) {
    return Find(cameraId).GenerateTexture(postProcessEffect);
}

void PostProcessSystem::RenderPostProcessToTexture(std::string_view cameraId, RenderTexture& dest) {
    Find(cameraId).RenderTo(dest);
}

}  // namespace TamberQnt::PostProcess
