#pragma once
#include "engine/scene/SceneObject.h"

class Canvas;

// Lifts notifications above everything else while the main screen is on top.
class MainScreenNotificationsCanvasOrder : public Component {
public:
    FIELDS(_canvas)

protected:
    void Start() override;

private:
    void Lift(bool isLifted);

    Link<Canvas> _canvas;
    Subscription _screenActivatedDisposable;
};
