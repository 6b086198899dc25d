#pragma once
#include "engine/scene/SceneObject.h"

// Opens the shop from wherever its button stands: beside the coins, for one.
class OpenStoreButton : public Component {
protected:
    void Start() override;

private:
    Subscription _buttonDisposable;
};
