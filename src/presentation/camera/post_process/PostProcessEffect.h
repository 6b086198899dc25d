#pragma once
#include <memory>

#include "engine/scene/DataAsset.h"

class Camera;
class RenderTexture;
class Texture;

namespace TamberQnt::PostProcess {

// Something done to the finished picture of a camera.
class PostProcessEffect : public DataAsset {
public:
    virtual void PreRender(Camera&) {}
    virtual void Render(RenderTexture& source, RenderTexture* destination) = 0;  // none: the screen
    virtual void PostRender(Camera&) {}
    virtual std::unique_ptr<Texture> GenerateTexture(Camera&);  // what the camera sees now; none if it can't

    FIELDS()
};

}  // namespace TamberQnt::PostProcess
