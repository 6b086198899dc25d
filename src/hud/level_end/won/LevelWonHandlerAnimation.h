#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

// Tells a won screen what its animation has come to.
class LevelWonHandlerAnimation : public Component {
public:
    using Call = std::function<void()>;

    void Init(Call showContinue, Call starAdded, Call starIdle, Call piggyHide);

    FIELDS()
    METHODS(AddStartEvent, IdleEvent, HideEvent, ShowContinueButtonEvent)

private:
    void AddStartEvent() { Tell(_starAdded); }
    void IdleEvent() { Tell(_starIdle); }
    void HideEvent() { Tell(_piggyHide); }
    void ShowContinueButtonEvent() { Tell(_showContinue); }
    static void Tell(const Call& callback) {
        if (callback) callback();
    }

    Call _starAdded, _starIdle, _piggyHide, _showContinue;
};
