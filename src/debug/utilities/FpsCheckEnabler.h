#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

// Takes a decoration away when the device can't keep up, until the player comes back to the game.
class FpsCheckEnabler : public Component {
public:
    void EnableChecking() { Activate(true); }
    void Activate(bool isOn);

    FIELDS(_target, _totalFrames, _discardedFramesLimit, _fpsToEnable, _fpsToDisable, _checkTimeInSeconds)

protected:
    void Awake() override;
    void OnApplicationFocus(bool) override { EnableChecking(); }

private:
    static constexpr int MaxFPS = 60;  // until enough is known

    Routine CheckFps();
    void Check();
    int AverageFps();  // without the best and the worst frames

    Link<SceneObject> _target;
    int _totalFrames = 100, _discardedFramesLimit = 25;
    int _fpsToEnable = 55, _fpsToDisable = 45;
    float _checkTimeInSeconds = 0.1f;

    std::vector<int> _fpsHistoric;  // a ring
    std::vector<int> _sorted;       // kept, so that a resting frame allocates nothing
    std::size_t _currentIndex = 0;
    bool _validCalculation = false;  // the ring has been filled once
    bool _active = false;
};
