#pragma once
#include <memory>

#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

class CameraTransposer;

// A plain camera that can be sent somewhere.
class CameraController : public Component {
public:
    Vec3 GetCameraPos() const { return _camera->Owner().Position(); }
    Vec3 GetWorldPosFromScreenPos(const Vec2& screenPos, float depth) const {
        return _camera->ScreenToWorldPoint(Vec3(screenPos, depth));
    }
    Vec3 GetScreenPosFromWorldPos(const Vec3& worldPos) const { return _camera->WorldToScreenPoint(worldPos); }
    Routine GoTo(Vec3 pos, float time, float waitTime);

    FIELDS(_camera)

private:
    Link<Camera> _camera;
};

// Fits a following camera to screens of another shape than the one that it was set up for.
class CameraRigResize : public Component {
public:
    void Resize();

    FIELDS(_aspectRatioBase, _recalculateInUpdate, _resizeBiggerAspect)

protected:
    void Awake() override;
    void Start() override { Resize(); }
    void Update() override;

private:
    Vec2Int _aspectRatioBase{9, 16};
    bool _recalculateInUpdate = false;
    bool _resizeBiggerAspect = false;  // on wider screens it steps back instead
    Link<Camera> _camera;
    Link<CameraTransposer> _transposer;
    float _cameraAspecRatioBase = 60;
    Vec3 _cameraPosBase{0};
};

// Keeps its object, a camera, at an offset from what it follows.
class CameraTransposer : public Component {
public:
    Link<SceneObject> follow;
    Vec3 followOffset{0, 0, -10};

    FIELDS(follow, followOffset)

protected:
    void LateUpdate() override {
        if (follow) Owner().SetPosition(follow->Position() + followOffset);
    }
};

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

namespace Ruver2048 {

// Changes how several renderers look, all at once.
class MaterialChanger : public Component {
public:
    const std::vector<Link<Drawable>>& Renders() const { return _renderers; }

    void SetMaterial(Material& material);
    void SetColor(ShaderProperty property, const Color& color);  // what else they have of their own stays
    void SetFloat(ShaderProperty property, float value);

    FIELDS(_renderers)

private:
    std::vector<Link<Drawable>> _renderers;
};

}  // namespace Ruver2048
