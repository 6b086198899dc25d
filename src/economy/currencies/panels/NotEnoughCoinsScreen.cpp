#include "economy/currencies/panels/NotEnoughCoinsScreen.h"

#include "ui/screens/UiButton.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(NotEnoughCoinsScreen);

void NotEnoughCoinsScreen::Init(std::function<void()> onGoToShop, std::function<void()> onClose) {
    _goToShopButton->Init([onGoToShop] { UiSystem::CloseScreen<NotEnoughCoinsScreen>(onGoToShop); });
    _closeButton->Init([onClose] { UiSystem::CloseScreen<NotEnoughCoinsScreen>(onClose); });
}
