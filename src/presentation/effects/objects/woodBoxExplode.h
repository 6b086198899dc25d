#pragma once
#include "engine/scene/SceneObject.h"

// A box that breaks when the player walks into it.
class woodBoxExplode : public Component {
public:
    FIELDS(brokenBox)

protected:
    void OnTriggerEnter(Collider& other) override;

private:
    Link<SceneObject> brokenBox;
};
