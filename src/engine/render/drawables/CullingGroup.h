#pragma once
#include <functional>

#include "engine/render/Camera.h"

// Tells when spheres come into a camera's sight and when they leave it. All begin out of sight.
class CullingGroup {
public:
    struct Sphere {
        Vec3 center{0};
        float radius = 1;
    };
    std::vector<Sphere> spheres;
    std::function<void(int index, bool isVisible)> onChange;

    void SetCamera(Camera* camera) { _camera = camera; }
    bool IsVisible(int index) const { return index < int(_visible.size()) && _visible[index]; }

    void Update();  // by its owner, once a frame

private:
    Ref<Camera> _camera;
    std::vector<bool> _visible;
};
