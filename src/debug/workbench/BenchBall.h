#pragma once
#include "engine/animation/tweens/Tween.h"

// A ball of the workbench that can be seen, heard and felt when it hits something.
class BenchBall : public Component {
public:
    void Grow();  // from nothing to its size

    FIELDS(_view)

protected:
    void OnContactEnter(const Contact& contact) override;

private:
    void Squash(float impact);

    Link<SceneObject> _view;
    Tween _change;  // of the view's scale
};
