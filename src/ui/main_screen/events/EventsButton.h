#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class UiButton;

// A feature's button among the events.
class EventsButton : public Component {
public:
    void CommonInit(std::function<void()> onOpen);
    void UpdateBadge(bool active);  // something waits there

    FIELDS(_button, _badge)

protected:
    virtual void SetButton() {}  // texts and pictures

private:
    Link<UiButton> _button;
    Link<SceneObject> _badge;
};

// One that counts down.
class EventsTimerButton : public EventsButton {
protected:
    void SetButton() override;
    virtual void UpdateTimer() {}  // once a second

private:
    Subscription _timer;
};
