#include "ui/screens/CloseButtonPopup.h"

#include "engine/ui/controls/Button.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(CloseButtonPopup);
REGISTER_COMPONENT(NoConnectionPopup);

void CloseButtonPopup::OnEnable() {
    UiScreen::OnEnable();
    _closeClicks = closeButton->Clicked().Subscribe([this] { OnCloseButton(); });
}

// One that stands in for another is stacked under its own class.
void CloseButtonPopup::OnCloseButton() {
    if (UiSystem::IsTopScreen<CloseButtonPopup>()) UiSystem::CloseScreen(ShortTypeNameOf(*this), _onRemoved);
}
