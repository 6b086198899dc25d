#pragma once
#include <functional>

// Lets the player pick power-ups for the level about to begin. Until there is a choice, play begins at once.
class PreLevelBoosterPopupController {
public:
    using Callback = std::function<void()>;

    void Show(bool isRetry, const Callback& playAction, const Callback& closeAction = {});
};
