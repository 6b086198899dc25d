/*
 * Declares the lookup that links camera ids to their post-processing, with one instance reachable
 * from everywhere. The map holds references and not the cameras themselves, so an entry can
 * outlast its camera, and each lookup has to check for that.
 */
#pragma once
#include <map>

#include "core/services/System.h"
#include "engine/render/Texture.h"
#include "engine/render/surfaces/RenderTexture.h"

namespace TamberQnt::PostProcess {

class CameraPostProcess;
class PostProcessEffect;

// Finds cameras by their id, for those who want something done to their picture. An id that no camera has is an error:
// ask first.
class PostProcessSystem : public Corvex::System {
public:
    // Awake sets what this returns, so it's of no use to code that runs earlier.
    static PostProcessSystem* Instance() { return _instance.Get(); }

    void AddCameraPostProcess(const std::string& cameraId, CameraPostProcess& cameraPostProcess);
    void RemoveCameraPostProcess(const std::string& cameraId, CameraPostProcess& cameraPostProcess);
    bool HasCamera(std::string_view cameraId) const;

    void AddPostProcessEffect(std::string_view cameraId, PostProcessEffect& postProcessEffect);
    void RemovePostProcessEffect(std::string_view cameraId, PostProcessEffect& postProcessEffect);
    std::unique_ptr<Texture> GenerateTextureFromPostProcessEffect(std::string_view cameraId,
                                                                  PostProcessEffect& postProcessEffect);
    void RenderPostProcessToTexture(std::string_view cameraId, RenderTexture& dest);

protected:
    void Awake() override { _instance = this; }

private:
    CameraPostProcess& Find(std::string_view cameraId) const;

    static inline Ref<PostProcessSystem> _instance;
    // std::less<> lets find take a string_view without building a std::string; only adding an
    // entry needs a real string as its key.
    std::map<std::string, Ref<CameraPostProcess>, std::less<>> _camerasPostProcess;
};

}  // namespace TamberQnt::PostProcess
