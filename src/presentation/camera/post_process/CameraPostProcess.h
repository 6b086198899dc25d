/*
 * Declares the link between a camera and its effects: the camera's drawing calls are handed on to
 * a list that others may change at run time.
 */
#pragma once
#include "engine/render/Camera.h"
#include "presentation/camera/post_process/PostProcessEffects.h"

namespace TamberQnt::PostProcess {

// Beside a camera: what is done to its picture. Others know the camera by its id.
class CameraPostProcess : public Component, public CameraEffect {
public:
    void AddEffect(PostProcessEffect& effect);
    void RemoveEffect(PostProcessEffect& effect);
    std::unique_ptr<Texture> GenerateTexture(PostProcessEffect& effect);
    void RenderTo(RenderTexture& destination);
    // Asks about the object, not this component, so it can be true while there are no effects.
    bool IsCameraEnabled() const { return Owner().IsActive(); }

    void BeforeDrawing(Camera& camera) override;
    bool ChangesPicture() const override { return !_postProcessEffects.empty(); }
    void ChangePicture(RenderTexture& source, RenderTexture* target) override;
    void AfterDrawing(Camera& camera) override;

    FIELDS(_cameraId, _postProcessEffects)

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void CheckEnable() { SetEnabled(!_postProcessEffects.empty()); }

    // Must not change between Awake and OnDestroy, since the entry is removed under the same id.
    std::string _cameraId;
    std::vector<Link<PostProcessEffect>> _postProcessEffects;
    // Found in Awake; GenerateTexture and RenderTo need it.
    Link<Camera> _camera;
};

}  // namespace TamberQnt::PostProcess
