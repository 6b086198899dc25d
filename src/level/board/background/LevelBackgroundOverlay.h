#pragma once
#include "engine/scene/SceneObject.h"

class Animator;

// The shade that falls on the board while the player picks a piece or is shown something.
class LevelBackgroundOverlay : public Component {
public:
    void Show(bool isTutorial);
    void Hide();

    FIELDS(_zOffset, _zOffsetTutorial)

protected:
    void Awake() override;

private:
    void ResetTriggers();

    float _zOffset = 4, _zOffsetTutorial = -1;  // behind the pieces, or before them
    Link<Animator> _animator;
};
