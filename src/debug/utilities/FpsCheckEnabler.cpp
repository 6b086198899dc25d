#include "debug/utilities/FpsCheckEnabler.h"

#include <numeric>

REGISTER_COMPONENT(FpsCheckEnabler);

void FpsCheckEnabler::Awake() {
    _active = true;
    _fpsHistoric.assign(std::size_t(std::max(_totalFrames, 1)), 0);
    CheckFps();
}

Routine FpsCheckEnabler::CheckFps() {
    while (_active) {
        Check();
        co_await Seconds(_checkTimeInSeconds);
    }
}

void FpsCheckEnabler::Check() {
    const double frame = Clock::UnscaledDelta();
    _fpsHistoric[_currentIndex] = frame > 0 ? int(1 / frame) : MaxFPS;
    _currentIndex = (_currentIndex + 1) % _fpsHistoric.size();
    _validCalculation |= _currentIndex == 0;
    const int fps = AverageFps();
    if (fps < _fpsToDisable) Activate(false);
    if (fps > _fpsToEnable) Activate(true);
}

int FpsCheckEnabler::AverageFps() {
    if (!_validCalculation) return MaxFPS;
    _sorted = _fpsHistoric;
    std::ranges::sort(_sorted);
    const auto first = _sorted.begin() + std::max(_discardedFramesLimit - 1, 0);
    const auto end = _sorted.end() - _discardedFramesLimit - 1;
    return first < end ? std::accumulate(first, end, 0) / int(end - first) : MaxFPS;
}

void FpsCheckEnabler::Activate(bool isOn) {
    _active = isOn;
    _target->SetActive(isOn);
}
