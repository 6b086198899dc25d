#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

class BackgroundTextureLoader;
class SpriteRenderer;

// Shows the picture of the episode behind the board, as large as the camera sees.
class EpisodeBackground : public Component {
public:
    FIELDS(_renderer, _loader, _distance)

protected:
    void Awake() override { ShowBackground(); }
    void LateUpdate() override;
    void OnDestroy() override;

private:
    Task<> ShowBackground();

    Link<SpriteRenderer> _renderer;
    Link<BackgroundTextureLoader> _loader;
    float _distance = 30;  // from the camera
};
