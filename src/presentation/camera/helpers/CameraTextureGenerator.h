#pragma once
#include <memory>

#include "engine/render/Camera.h"
#include "engine/render/Texture.h"

// Takes a picture of an object, with nothing around it.
class CameraTextureGenerator : public Component {
public:
    float TextureMargin() const { return _textureMargin; }

    std::unique_ptr<Texture> GenerateTextureFrom(SceneObject& fromObject, float objectSize) {
        return GenerateTextureFrom(fromObject, objectSize, _textureMargin);
    }
    std::unique_ptr<Texture> GenerateTextureFrom(SceneObject& fromObject, float objectSize, float textureMargin);

    FIELDS(_projectionCamera, _textureSize, _textureMargin)

protected:
    void Awake() override { _projectionCamera->Owner().SetActive(false); }

private:
    Link<Camera> _projectionCamera;  // stands before the generator
    Vec2Int _textureSize{256, 256};
    float _textureMargin = 0;  // on each side, as a share of the object
};
