#pragma once
#include <memory>

#include "engine/render/Material.h"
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

namespace TamberQnt::PostProcess {

// Softens the picture, and takes small pictures for what stands behind a pop-up.
class KawaseBlurPostProcessEffect : public PostProcessEffect {
public:
    int DownSample() const { return _downSample; }
    void SetDownSample(int downSample) { _downSample = downSample; }
    void SetBlur(float blur);  // 0 is sharp, 1 as behind a pop-up
    void UpdateBlur();

    void Render(RenderTexture& source, RenderTexture* destination) override;
    std::unique_ptr<Texture> GenerateTexture(Camera& camera) override;

    FIELDS(_materialBlur, _blurAmount, _downSample)

private:
    Link<Material> _materialBlur;
    float _blurAmount = 1;
    int _downSample = 8;
};

}  // namespace TamberQnt::PostProcess

namespace TamberQnt::PostProcess {

// Softens the picture by way of a smaller one.
class SimpleBlurPostProcessEffect : public PostProcessEffect {
public:
    void SetBlur(float blur);
    void Render(RenderTexture& source, RenderTexture* destination) override;

    FIELDS(_materialBlur, _downScale)

private:
    Link<Material> _materialBlur;
    float _downScale = 0.25f;
};

}  // namespace TamberQnt::PostProcess

namespace TamberQnt::PostProcess {

// Whatever its material makes of the picture.
class SimplePostProcessEffect : public PostProcessEffect {
public:
    void Render(RenderTexture& source, RenderTexture* destination) override;

    FIELDS(_material)

private:
    Link<Material> _material;
};

}  // namespace TamberQnt::PostProcess
