#include "ui/main_screen/events/EventsButton.h"

#include "engine/streams/Timers.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(EventsButton);
REGISTER_COMPONENT(EventsTimerButton);

void EventsButton::CommonInit(std::function<void()> onOpen) {
    _button->Init(std::move(onOpen));
    SetButton();
}

void EventsButton::UpdateBadge(bool active) { _badge->SetActive(active); }

void EventsTimerButton::SetButton() {
    _timer = Timers::Every(1, [this] { UpdateTimer(); });
}
