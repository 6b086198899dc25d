#pragma once
#include <functional>

#include "ui/screens/UiScreen.h"

// One way of coming or going, under way on one screen.
class UITransition {
public:
    enum class Emode { In = 0, Out = 1 };

    UITransition(UiScreen& screen, UiTransitionDef& def, Emode mode) : _screen(screen), _def(def), _mode(mode) {}

    void Transtion(std::function<void()> onTransitionFinished);  // begins it
    void Update(float deltaTime);
    void ForceEnd();  // as if its time had passed

    bool IsOwner(const UiScreen& screen) const { return _screen == &screen; }
    bool HasFinished() const { return _hasFinished; }

private:
    void Finish();

    Ref<UiScreen> _screen;
    Link<UiTransitionDef> _def;
    Emode _mode;
    std::function<void()> _onTransitionFinished;
    float _remainingTime = 0;
    bool _hasFinished = false;
};
