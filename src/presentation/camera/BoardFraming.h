#pragma once
#include "engine/scene/SceneObject.h"

// Stands the camera of the board so that the whole board is seen between the panels of the HUD, on every screen and
// clear of its notch.
class BoardFraming : public Component {
public:
    FIELDS(_board, _leastWidth, _panelsAbove, _panelsBelow, _spareBelow, _fieldOfView)

protected:
    void Awake() override { Frame(); }
    void LateUpdate() override { Frame(); }

private:
    void Frame();

    Rect _board{-3.9f, -0.25f, 7.8f, 10.5f};       // with its frame, in the world
    float _leastWidth = 8.4f;                      // that is always seen
    float _panelsAbove = 322, _panelsBelow = 240;  // canvas units that the HUD takes
    float _spareBelow = 0.6f;                      // of the height that the board leaves; boosters rise into it
    float _fieldOfView = 60;

    Vec2 _framedSize{0};  // of the canvas
    Rect _framedSafeArea;
};
