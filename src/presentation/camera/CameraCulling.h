#pragma once
#include <memory>

#include "engine/animation/Animator.h"
#include "engine/render/Drawable.h"
#include "engine/render/drawables/CullingGroup.h"

// Hides an object, and lets its animations rest, while the main camera doesn't see it.
class CameraCulling : public Component {
public:
    bool IsVisible() const { return _isVisible; }
    void SetVisible(bool visible);
    void SetAutoCulling(bool on);  // off, it is always there
    Subject<bool>& OnVisibilityChanged() { return _onVisibilityChanged; }

    FIELDS(size, autoCulling)

protected:
    void Awake() override;
    void Start() override;
    void Update() override;

private:
    float size = 1;  // of the sphere around it
    bool autoCulling = true;
    std::unique_ptr<CullingGroup> culling;
    std::vector<Link<Animator>> animators;
    std::vector<Link<Drawable>> renderers;
    bool _isVisible = false;
    Subject<bool> _onVisibilityChanged;
};
