#include "tutorials/overlay/RescueStickMenTuto.h"

#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(RescueStickMenTuto);

void RescueStickMenTuto::Init(std::function<void()> closePopup) {
    _closePopup = std::move(closePopup);
    _closeButton->Init([this] { OnClosePopup(); });
}

void RescueStickMenTuto::OnClosePopup() const {
    if (_closePopup) _closePopup();
}
