#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

class BackgroundTextureLoader;
class SpriteRenderer;

// Shows the picture of the episode behind the board, as large as the camera sees. Its clouds sail on; its ground comes
// up while the camera goes down through the rooms of a level.
class EpisodeBackground : public Component {
public:
    FIELDS(_renderer, _loader, _clouds, _distance)

protected:
    void Awake() override { ShowBackground(); }
    void LateUpdate() override;
    void OnDestroy() override;

private:
    Task<> ShowBackground();

    Link<SpriteRenderer> _renderer;
    Link<BackgroundTextureLoader> _loader;
    Link<SceneObject> _clouds;  // placed in shares of the picture's height
    float _distance = 30;       // from the camera
    float _firstRoom = -1e9f;   // where the camera was at its highest
};
