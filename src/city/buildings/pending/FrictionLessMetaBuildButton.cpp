#include "city/buildings/pending/FrictionLessMetaBuildButton.h"

#include "engine/ui/graphics/Label.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(FrictionLessMetaBuildButton);

void FrictionLessMetaBuildButton::Init(int notificationNumber, std::function<void()> onClick) {
    SetNotificationNumber(notificationNumber);
    _button->Init(std::move(onClick));
}

void FrictionLessMetaBuildButton::SetNotificationNumber(int notificationNumber) {
    _notificationBadgeLbl->Owner().Parent()->SetActive(notificationNumber > (_showNotificationIfOne ? 0 : 1));
    _notificationBadgeLbl->SetText(std::to_string(notificationNumber));
}
