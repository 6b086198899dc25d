#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class LevelsBasedGameplay;

// Offers the player of a lost level to go on with a few more moves. Until there are offers, it declines for them.
class EGPManager : public Component {
public:
    using Callback = std::function<void()>;

    void Init(LevelsBasedGameplay& gameplay) {}
    void ShowEGP(const Callback& onFinished, const Callback& onClosed);  // one of them is called
};
